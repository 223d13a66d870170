/*
 * Plays battles from made-up records and checks that the field ends up as the record says.
 * waveOf() builds a won wave against given enemies, and waveWith() adds one scene action to it.
 * Simple tests call a Battlefield directly; those of actions, flights and pictures run a whole
 * fightMainScene through the director, frame by frame. Waits for a battle are bounded by a number
 * of frames, so one that hangs fails instead of running on. Several tests hold weak references, to
 * see what is let go.
 */
#include "battle/cards/bossHpBar.h"
#include "battle/field/Battlefield.h"
#include "battle/fightMainScene.h"
#include "core/game.h"
#include "engine/anim/Armature.h"
#include "engine/anim/Rig.h"
#include "engine/draw/Texture.h"
#include "engine/scene/Coroutine.h"
#include "model/WaveRecord.h"
#include "model/messages/battle.h"
#include "model/messages/fightParam.h"
#include "tables/CardCut.h"
#include "tables/Group.h"
#include "tables/Stage.h"
#include "tests/support/Engine.h"

#include <algorithm>

using namespace FU;

namespace {

class FieldTest : public EngineTest {
protected:
    // The game starts on an engine that the base class has set up, and is reset before that engine
    // is torn down.
    FieldTest() { game.startup(); }
    void TearDown() override {
        game.reset();
        EngineTest::TearDown();
    }
};

// The first stage of that type in the table. The result of the search is dereferenced unchecked,
// so the table must have one.
const StageRow& stageOf(EStageType type) { return *std::ranges::find(tb::Stage, type, &StageRow::StageType); }

// The player's five cards are the same each time; `cards` names the enemies alone. Places count
// from 1 in the order given, and an empty id still takes its place, so {A, {}, B} puts B at 3.
// Everybody's life is `life`.
GroupRecord waveOf(const std::vector<CharId>& cards, std::int64_t life = 1000) {
    std::vector<WaveRecord::Fighter> friends, enemies;
    for (const char* card : {"H001", "H002", "H003", "H004", "R001"})
        friends.emplace_back(int(friends.size()) + 1, CharId(card), life);
    for (const CharId card : cards) enemies.emplace_back(int(enemies.size()) + 1, card, life);
    WaveRecord wave({1, 2, 3, 4, 5}, {1, 2, 3, 4, 5});
    wave.friends(friends);
    wave.enemies(enemies);
    wave.record().bWin = true;
    return wave.record();
}
const std::vector<CharId> soldiers{"P001"_id, "P002"_id, "P003"_id, "P004"_id, "P005"_id};

} // namespace

// ---- floors and line-ups ------------------------------------------------------------------------------------------

TEST_F(FieldTest, EachWaveHasAFloorOfItsOwn) {
    const double screen = director.visibleSize().height;
    struct Case {
        EStageType type;
        int waves;
        double height; // of the whole map
    };
    // Common stages have one map for any number of waves here, while the hundred floors get a
    // taller one when there are 100 of them. One wave has no way to fly, and max() keeps the
    // divisor at 1. On a screen 1280 high, 3000 and three waves give (3000 - 80 - 1280) / 2 = 820
    // for each flight.
    for (const auto& [type, waves, height] :
         {Case{EStageType::StageCommon, 3, 3000}, Case{EStageType::StageCommon, 1, 3000},
          Case{EStageType::StageHundred, 3, 3000}, Case{EStageType::StageHundred, 100, 75375}}) {
        const Ref<Battlefield> field = make<Battlefield>(Battlefield::Setting{.stage = &stageOf(type), .waves = waves});
        EXPECT_EQ(field->uiLayoutMap().totalMapHeight(), height) << waves;
        EXPECT_NEAR(field->flySpan(), (height - 80 - screen) / std::max(waves - 1, 1), 0.01) << waves;
        // The last floor, as floors count from 0 and waves from 1.
        field->climbTo(waves - 1);
        EXPECT_NEAR(field->getCenterPosY() + field->mapRest().y, screen / 2, 0.01)
            << "the floor is in the middle of the screen";
    }
}

TEST_F(FieldTest, TheNextEnemiesWaitOnTheirFloor) {
    const StageRow& stage = tb::Stage["N008"_id];
    const Ref<Battlefield> field = make<Battlefield>(Battlefield::Setting{.stage = &stage, .waves = 3});
    const GroupRow& group = tb::Group[stage.Group[1]];
    std::vector<CharId> next;
    // The same enemies as in the stage's own table, so that the record of the next wave names
    // those who are already waiting.
    for (int place = 1; place <= 5; ++place) next.push_back(group.EnemyID[place]);
    field->initEnemyCards(waveOf(next));
    field->initFriendCards(waveOf(next));
    cardData* const fallen = field->cardAt(enemy, 1);
    // Held by a reference, because the identity of this very card is compared at the end.
    const Ref<cardData> keeper = field->friendCardData[0];
    // 5000 is more than the 1000 that everybody has, so both fall.
    fallen->changeHp(-5000);
    keeper->changeHp(-5000);

    // The next wave is set up while the field is still on the first floor, as a flight needs it.
    field->initEnemyCardsWithStageRes(2);
    const Ref<cardData> waiting = field->enemyCardData[0];
    ASSERT_TRUE(waiting);
    // The last argument looks one floor ahead; after the climb the same place is reached without
    // it.
    EXPECT_EQ(waiting->home, field->homeOf(enemy, 1, 1));
    field->climbTo(1);
    // 700 instead of 1000 tells that the waiting card is kept but takes its life from the record.
    field->initEnemyCards(waveOf(next, 700));
    EXPECT_EQ(field->enemyCardData[0], waiting) << "the one that the flight has shown";
    EXPECT_EQ(waiting->currentHp, 700);

    // Without a flight the same sort of enemy comes anew: whole, to be seen, and on this floor.
    waiting->changeHp(-5000);
    field->climbTo(2);
    field->initEnemyCards(waveOf(next));
    EXPECT_NE(field->enemyCardData[0], waiting);
    EXPECT_TRUE(field->enemyCardData[0]->isThere());
    EXPECT_EQ(field->enemyCardData[0]->home, field->homeOf(enemy, 1));

    // Other than the enemies, the player's card is the same object as on the first floor, and
    // stands again after its fall.
    field->initFriendCards(waveOf(next));
    EXPECT_EQ(field->friendCardData[0], keeper) << "the player's cards stay who they are";
    EXPECT_FALSE(keeper->isDead);
}

// The lower edge of a card's hit-point bar: nothing else on it is that flat.
double lifeOf(const Node& node) {
    const Rect box = node.worldBox();
    // A sprite counts as the bar when it is more than five times as wide as high: 60 by 10 does,
    // 50 by 10 doesn't. Anything else yields 1e9, which the minimum over the children passes over.
    double lowest = dynamic_cast<const Sprite*>(&node) && box.width > 5 * box.height ? box.y : 1e9;
    for (const Ref<Node>& child : node.children()) lowest = std::min(lowest, lifeOf(*child));
    return lowest;
}

TEST_F(FieldTest, ThePlayersFrontRowHidesNobodysLife) {
    constexpr double halfCard = 70; // on low screens
    for (const auto& [width, height] : {std::pair{640, 853}, {448, 672}, {768, 1280}, {1080, 2400}})
        for (const EStageType type : {EStageType::StageCommon, EStageType::StagePigs, EStageType::StageGold}) {
            // Set before the field is built, so that the field is laid out for this screen.
            director.setScreenSize(width, height);
            const Ref<Scene> scene = make<Scene>();
            Battlefield& field =
                scene->add(make<Battlefield>(Battlefield::Setting{.stage = &stageOf(type), .waves = 3}));
            field.initEnemyCards(waveOf(soldiers));
            field.initFriendCards(waveOf(soldiers));
            director.replace(scene);
            frame();
            // The player's first card stands opposite the first enemy. The enemy's bar has to lie
            // above a point 70 over that card's origin, measured in world coordinates because the
            // two models have different parents or places.
            const cardModel& opposite = *field.cardAt(friends, 1)->model;
            EXPECT_GT(lifeOf(*field.cardAt(enemy, 1)->model), opposite.toWorld({0, halfCard}).y)
                << int(type) << " at " << width << "x" << height;
        }
}

TEST_F(FieldTest, HelpComesToTheFloorThatIsFoughtOn) {
    const Ref<Battlefield> field =
        make<Battlefield>(Battlefield::Setting{.stage = &stageOf(EStageType::StageCommon), .waves = 3});
    GroupRecord wave = waveOf(soldiers);
    wave.AsCamp = {{"H009"_id, 1}};
    field->initAssistanceCard(wave);
    // Goes from the first floor straight to the third, so the helper's home has to follow the
    // floor itself and not a count of flights.
    for (const int floor : {0, 2}) {
        field->climbTo(floor);
        EXPECT_EQ(field->assistCardData->home.y, field->getCenterPosWithCamp(friends)) << floor;
    }
}

TEST_F(FieldTest, WhoIsHiddenComesWithAnAction) {
    const StageRow& stage = stageOf(EStageType::StageBoss);
    for (const bool hasEntrance : {true, false}) {
        const Ref<Battlefield> field = make<Battlefield>(Battlefield::Setting{.stage = &stage, .waves = 3});
        GroupRecord wave = waveOf(soldiers);
        // The entrance is an action of the record. With it the enemy at place 2 stays hidden until
        // the action is played; without it nothing would ever show him.
        if (hasEntrance) wave.ActDefs = {{.ActID = "ACAP"_id}};
        field->initEnemyCards(wave);
        EXPECT_EQ(field->cardAt(enemy, 2)->model->isVisible(), !hasEntrance) << "nobody stays unseen for want of one";
    }
}

TEST_F(FieldTest, TheWorldBossIsAsOthersHaveLeftIt) {
    const Ref<Battlefield> field =
        make<Battlefield>(Battlefield::Setting{.stage = &tb::Stage["N702"_id], .isSaber = true});
    GroupRecord wave = waveOf(soldiers);
    // What is left of each enemy by place: the fifth, the boss, has 350 of its 1000.
    wave.ActDefs = {{.ActID = "WAIT"_id, .EBld = {1000, 1000, 1000, 1000, 350}}};
    for (const auto& [form, layers] : {std::pair{1, 3}, {2, 2}, {3, 1}, {0, 3}, {4, 3}}) { // others count as the first
        wave.uiBossForm = form;
        field->initEnemyCards(wave);
        EXPECT_EQ(field->cardAt(enemy, 5)->currentHp, 350);
        // The bar is taken as the last child, the one that was added by the line-up just made.
        const Node& bar = *field->bossUI.children().back();
        EXPECT_EQ(int(bar.children().size()) - 2, layers) << form; // beside its ground and the number
    }
    // Five line-ups have been made on the same field, so each must have replaced the bar of the
    // one before.
    EXPECT_EQ(field->bossUI.children().size(), 1u);
}

TEST_F(FieldTest, ARevivedLineUpMeetsWhoeverWasLeft) {
    const Ref<Battlefield> field =
        make<Battlefield>(Battlefield::Setting{.stage = &stageOf(EStageType::StageBoss), .waves = 3});
    GroupRecord wave = waveOf(soldiers);
    // One enemy fell earlier and one is hurt. The first has to stay unseen, and the second starts
    // with 300 instead of its full 1000.
    wave.ActDefs = {{.ActID = "RLIV"_id, .EBld = {0, 300, 1000, 1000, 1000}}};
    field->initEnemyCards(wave);
    EXPECT_FALSE(field->cardAt(enemy, 1)->model->isVisible());
    EXPECT_EQ(field->cardAt(enemy, 2)->currentHp, 300);
}

// ---- life ---------------------------------------------------------------------------------------------------------

TEST_F(FieldTest, LifeFollowsTheRecord) {
    const Ref<Battlefield> field = make<Battlefield>(Battlefield::Setting{});
    field->initEnemyCards(waveOf(soldiers));
    cardData& card = *field->cardAt(enemy, 1);
    // The buffs are bits of a 64-bit mask. The 1 is widened before the shift, since a plain int
    // would not reach the upper bits.
    card.addBufferWith(std::uint64_t{1} << int(EBufBit::undying));
    // The steps build on each other. A blow of 5000 stops at 1 for the undying, and setting 0
    // directly doesn't kill; only the blow with `true` goes past the buff. After that a heal
    // changes nothing, whereas setting 300 brings the card back.
    card.changeHp(-5000);
    EXPECT_EQ(card.currentHp, 1) << "who can't die keeps a little";
    card.setCurrentHp(0);
    EXPECT_FALSE(card.isDead) << "whatever the record leaves";
    card.changeHp(-5000, true);
    EXPECT_TRUE(card.isDead);
    card.changeHp(50);
    EXPECT_TRUE(card.isDead) << "a heal revives nobody";
    card.setCurrentHp(300);
    EXPECT_TRUE(card.isThere());
    card.setTotalHp(0); // a record without life
    EXPECT_TRUE(card.isDead);
}

TEST_F(FieldTest, ClonesComeAndGoWithTheRecord) {
    const Ref<Battlefield> field = make<Battlefield>(Battlefield::Setting{});
    field->initFriendCards(waveOf(soldiers));
    // Two clones of the player's second card are named, one with 400 life and one with none; only
    // the first may appear.
    BattleAction record{.FCB = {{.In = 2, .InC = 1, .Bl = 400}, {.In = 2, .InC = 2, .Bl = 0}}};
    field->updateClones(record);
    // Places count from 1 and the array from 0, so index 1 is place 2; clones keep their own
    // number. The reference keeps the clone alive for the question after it has left the field.
    const Ref<cardData> clone = field->friendCardData[1]->clones[1];
    ASSERT_TRUE(clone);
    EXPECT_EQ(field->cardAt(friends, 2, 1), clone.get());
    EXPECT_EQ(field->cardAt(friends, 2, 2), nullptr);
    record.FCB.clear();
    field->updateClones(record);
    EXPECT_TRUE(clone->isDead) << "a clone that no record names is gone";
}

TEST_F(FieldTest, TheMoreLifeTheMoreLayers) {
    // The pairs lie on both sides of the first step: 127195 still gives 5 layers, 127196 gives 6.
    // No life at all still has 5, and a huge one stops at 10.
    for (const auto& [life, layers] : {std::pair{std::int64_t{0}, 5},
                                       {1, 5},
                                       {127'195, 5},
                                       {127'196, 6},
                                       {237'226, 8},
                                       {350'682, 10},
                                       {9'000'000, 10}})
        EXPECT_EQ(layeredHpBar::layersFor(life), layers) << life;
}

// ---- what floats over the cards -----------------------------------------------------------------------------------

TEST_F(FieldTest, NumbersAndWords) {
    struct Case {
        const char* what;
        std::function<void(hitWords&)> place;
        int shown; // at once
    };
    // Blows of 0 and 1 show nothing, unless they are dodged: then there is a word instead of a
    // number.
    const Case cases[] = {
        {"a scratch", [](hitWords& words) { words.placeBloodWordWithPos({}, 1); }, 0},
        {"nothing", [](hitWords& words) { words.placeBloodWordWithPos({}, 0); }, 0},
        {"a hit", [](hitWords& words) { words.placeBloodWordWithPos({}, 1234); }, 1},
        {"a dodge", [](hitWords& words) { words.placeBloodWordWithPos({}, 0, true); }, 1},
        {"a critical hit has a word too", [](hitWords& words) { words.placeBloodWordWithPos({}, 500, false, 1); }, 2},
        {"a buff without a word", [](hitWords& words) { words.placeBufferWordWithPos({}, EBufBit::channels); }, 0},
        {"a buff", [](hitWords& words) { words.placeBufferWordWithPos({}, EBufBit::dizzy); }, 1},
    };
    for (const Case& c : cases) {
        const Ref<Scene> scene = make<Scene>();
        hitWords& words = scene->add(make<hitWords>());
        director.replace(scene);
        frame();
        c.place(words);
        // Counted right after placing, before a frame has passed; later all of them have to remove
        // themselves.
        EXPECT_EQ(int(words.children().size()), c.shown) << c.what;
        frames(3);
        EXPECT_TRUE(words.children().empty()) << c.what;
    }
}

// ---- actions that move the scene ----------------------------------------------------------------------------------

constexpr const char* sceneActions[] = {"AFLY", "ABAS", "ACAP", "CAAP", "ABAP", "ABDP", "ADHT", "RLIV",
                                        "WAIT", "MOVE", "ABUC", "ABUD", "ABUF", "PVPT", "rint"};

// In a boss stage, against its boss and three others.
GroupRecord waveWith(const char* code) {
    // Any boss will do, so the first in the table is taken. He stands at place 5, and place 3
    // stays empty.
    const CharId boss = std::ranges::find(tb::CardCut, EActorType::Boss, &CardCutRow::ActorType)->ID;
    GroupRecord wave = waveOf({"P001"_id, "P002"_id, {}, "P004"_id, boss});
    wave.stageID = stageOf(EStageType::StageBoss).ID;
    // What the action leaves: the player's side is unhurt, the first enemy has 400, the second
    // nothing. The boss at place 5 is the one who acts.
    BattleAction action{
        .ActID = CharId(std::string_view(code)), .ActCardIdx = 5, .FBld = wave.FTotB, .EBld = {400, 0, 0, 1000, 1000}};
    // Agrees with the lives above: 1000 - 600 = 400 for the first target, and 1000 - 1000 = 0 for
    // the second.
    action.kSDamage.TGs = {1, 2};
    action.kSDamage.DBs = {{.Da = 600, .Ti = 1}, {.Da = 1000, .Ti = 1}};
    wave.ActDefs = {action};
    return wave;
}

TEST_F(FieldTest, SceneActionsEndAsTheRecordSays) {
    for (const char* code : sceneActions) {
        SCOPED_TRACE(code);
        const Ref<fightMainScene> scene = make<fightMainScene>(std::vector{waveWith(code)});
        director.replace(scene);
        frame(0);
        // At most 1200 frames; an action that doesn't end is then caught by the check below.
        for (int i = 0; i < 30 * 40 && !scene->isOver(); ++i) frame();
        EXPECT_TRUE(scene->isOver());
        if (std::string_view(code) != "AFLY" && std::string_view(code) != "rint") { // nobody has fought yet
            EXPECT_EQ(scene->field.cardAt(enemy, 1)->currentHp, 400);
            EXPECT_TRUE(scene->field.cardAt(enemy, 2)->isDead);
        }
        // Whatever an action does to the player's cards on its way, it has to leave them visible
        // and at home.
        for (const Ref<cardData>& card : scene->field.friendCardData) {
            EXPECT_TRUE(card->model->isVisible());
            EXPECT_EQ(card->model->position(), card->home);
        }
    }
}

TEST_F(FieldTest, TheDiamondStrikeSaysHowHardItHits) {
    const Ref<fightMainScene> scene = make<fightMainScene>(std::vector{waveWith("ADHT")});
    director.replace(scene);
    frame(0);
    std::size_t numbers = 0;
    // The numbers vanish again, so the largest count of the whole fight is kept. The damage names
    // two targets, hence 2.
    for (int i = 0; i < 30 * 10 && !scene->isOver(); ++i, frame())
        numbers = std::max(numbers, scene->field.words.children().size());
    EXPECT_EQ(numbers, 2u) << "of the two whom it hurts";
}

TEST_F(FieldTest, SceneActionsMayBeLeftAtAnyMoment) {
    for (const char* code : sceneActions)
        for (int after = 1; after < 120; after += 17) {
            director.replace(make<fightMainScene>(std::vector{waveWith(code)}));
            for (int i = 0; i < after; ++i) frame();
            director.replace(make<Scene>());
            frames(0.1);
            // A coroutine that outlives its scene would go on with cards that are gone. The test
            // stops here, since a leftover would be counted against the next rounds too.
            ASSERT_EQ(Coroutine::count(), 0) << code << " left after " << after << " frames";
        }
}

TEST_F(FieldTest, ABattleTakesItsPicturesWithIt) {
    GroupRecord wave = waveOf(soldiers);
    wave.stageID = "N076"_id;
    // Held here as well, so that replacing the scene doesn't end the battle yet: it lives on until
    // the reference is cleared.
    Ref<Scene> battle = make<fightMainScene>(std::vector{wave});
    director.replace(battle);
    frame();
    // Weak, or the test itself would keep the picture in memory.
    const Weak<Texture> ground = textures.frame("res/fight/scene/n03/floor.png").texture;
    ASSERT_TRUE(ground);
    director.replace(make<Scene>());
    frame();
    Weak<Object> next; // of what comes for another battle, while this one is still in sight
    const std::string effect = skillFile("ue022_dz01");
    // The effect is loaded while the old battle still exists. Ending that battle has to free its
    // own floor, but not a picture that arrived in the meantime for the next one.
    armatureFiles.addLater(effect, [&](bool) {
        next = textures.frame(loadRig(effect)->figures.front().bones.front().pictures.front()).place;
    });
    frame();
    battle = nullptr;
    frames(0.1);
    EXPECT_FALSE(ground);
    EXPECT_TRUE(next);
}

TEST_F(FieldTest, EnemiesTakeTheirPicturesWithThem) { // however high a tower is climbed
    const Ref<fightMainScene> scene = make<fightMainScene>(
        std::vector{waveOf(soldiers), waveOf({"H005"_id, "H006"_id, "H007"_id, "H008"_id, "H009"_id})});
    director.replace(scene);
    frame();
    const auto portraitOf = [&scene](Camp camp) {
        return Weak<Object>(textures.frame(scene->field.cardAt(camp, 1)->portrait()).place);
    };
    const Weak<Object> friendly = portraitOf(friends), hostile = portraitOf(enemy);
    ASSERT_TRUE(friendly && hostile);
    // Runs until the battle moves on to its second group; the frames after it leave time for the
    // pictures to be let go.
    for (int i = 0; i < 30 * 40 && fightParam.uiCurrentGroup == 1; ++i) frame();
    frames(0.1);
    EXPECT_TRUE(friendly);
    EXPECT_FALSE(hostile);
}

// A climb that begins above the ground rushes past the lower floors, and is dealt where it stops.
TEST_F(FieldTest, TheLeaderRushesUpToTheFirstFloorThatIsFoughtOn) {
    GroupRecord wave = waveOf(soldiers);
    // The climb begins at the seventh group of a hundred, so there are floors below it to rush
    // past.
    wave.groupNum = 7;
    // Nine actions that leave both sides with their full life, so the line-up that is checked at
    // the end hasn't been changed by a fight.
    wave.ActDefs.assign(9, {.ActID = "WAIT"_id, .FBld = wave.FTotB, .EBld = wave.ETotB});
    // The scene below gets only a Waves without arguments, so the battle is put into these two
    // globals before it is made. Assigning the whole of fightParam also resets the fields that
    // aren't named.
    fightParam = {.uiCurrentStageID = stageOf(EStageType::StageHundred).ID, .uiMaxGroup = 100};
    fightGroupData = wave;
    const Ref<fightMainScene> scene = make<fightMainScene>(std::make_shared<Waves>());
    director.replace(scene);
    frame(0);
    const Battlefield& field = scene->field;
    // Checked right after the first frame, before the rush has moved the map.
    EXPECT_EQ(field.uiLayoutMap().position().y, -40) << "from the ground";
    frames(1);
    // The first card stays away during the rush, so its being there marks the end; the frames
    // after it let the others be dealt.
    for (int i = 0; i < 30 * 20 && !field.friendCardData[0]->isThere(); ++i) frame(); // the leader runs alone
    frames(3);
    // The map must have come to rest exactly at the floor's own position, and each card at its
    // place on that floor.
    EXPECT_EQ(field.uiLayoutMap().position(), field.mapRest());
    for (const Ref<cardData>& card : field.friendCardData)
        EXPECT_EQ(card->model->position(), field.homeOf(friends, card->posIndex));
}
