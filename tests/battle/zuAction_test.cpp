/*
 * Feeds hand-written battle records to a real fightMainScene and checks how they are carried out.
 * Most tests go through the same steps: record() appends an action at full life, the test fills in
 * targets, damage or clones, and fight() plays the wave. The action zuTest plays no effects but
 * copies what it was given into the variables below, where the tests read it. Those variables
 * outlive a single test, so what accumulates in them has to be reset.
 */
#include "battle/fightMainScene.h"
#include "core/game.h"
#include "tables/Skill.h"
#include "tests/support/Engine.h"

#include <algorithm>

// What every skill relies on: who is hit in which order, which module plays a record, and what outlasts an action.

namespace {

// zuTest replaces hits and victims each time it plays, so a test sees the last play. The victims
// are plain pointers into the scene, good only as long as the fixture holds it.
std::vector<Hit> hits;
std::vector<cardData*> victims;
std::vector<std::size_t> childrenOfVictim; // each time
int atOnce = 0, mostAtOnce = 0;

} // namespace

// The wait between ++ and -- makes overlap visible: a second zuTest that starts during it lifts
// mostAtOnce to 2. The children are counted after the wait.
ACTION(zuTest) { // tells what it is given
    hits = DamageSeqS();
    victims = targets();
    mostAtOnce = std::max(mostAtOnce, ++atOnce);
    waitAMoment(5);
    --atOnce;
    if (!victims.empty()) childrenOfVictim.push_back(victims[0]->model->children().size());
}

class zuActionTest : public EngineTest {
protected:
    zuActionTest() {
        game.startup();
        wave.FOrds = wave.EOrds = {1, 2, 3, 4, 5};
        wave.FTotB = wave.ETotB = std::vector<std::int64_t>(5, 1000);
        for (const char* card : {"H001", "H002", "H003", "H004", "R001"}) wave.FCamps.push_back({CharId(card), 1});
        wave.ECamps = wave.FCamps;
        wave.bWin = true;
    }
    void TearDown() override {
        // zuTest only appends to this list, so counts from one test would shift the indices of the
        // next.
        childrenOfVictim.clear();
        game.reset();
        EngineTest::TearDown();
    }
    // The reference points into the vector ActDefs, so the next record() may invalidate it: finish
    // one action before adding another. Life starts at the full 1000 for everybody, and a test
    // must lower it itself where its action does harm.
    BattleAction& record(CharId code) {
        return wave.ActDefs.emplace_back(BattleAction{.ActID = code,
                                                      .ActCardIdx = 1,
                                                      .bActCardF = true,
                                                      .FBld = wave.FTotB,
                                                      .EBld = wave.ETotB,
                                                      .FBufBits = {0, 0, 0, 0, 0},
                                                      .EBufBits = {0, 0, 0, 0, 0}});
    }
    // The scene gets a copy of the wave, so later changes to it have no effect. A short limit
    // stops the battle midway, which lets a test look at a moment in between.
    void fight(double seconds = 60) {
        scene = make<fightMainScene>(std::vector{wave});
        director.replace(scene);
        for (double time = 0; time < seconds && !scene->isOver(); time += 1 / 30.0) frame();
    }
    GroupRecord wave;
    Ref<fightMainScene> scene;
};

TEST_F(zuActionTest, NobodyFallsBeforeTheLastHits) {
    BattleAction& action = record("Test"_id);
    action.kSDamage.TGs = {2, 4};
    // Entry i belongs to target i, and misses come on top of hits: 3 + 1 for place 2 and 1 for
    // place 4 make 5. The last hits of both come at the end, at indices 3 and 4.
    action.kSDamage.DBs = {{.Da = 10, .Ti = 3, .Mt = 1}, {.Da = 20, .Ti = 1}};
    fight(1);
    ASSERT_EQ(hits.size(), 5u);
    for (std::size_t i = 0; i < hits.size(); ++i) {
        EXPECT_EQ(hits[i].isLast, i >= 3) << i;
        EXPECT_EQ(hits[i].number, int(i) + 1);
    }
    EXPECT_EQ(std::ranges::count(hits, true, &Hit::isDodged), 1);
}

TEST_F(zuActionTest, WhatFollowsFromNoHitComesInTurn) {
    record("S206"_id);
    for (int i = 0; i < 3; ++i) record("Test"_id).ActType = BattleAction::skillPass;
    // Reset here because other tests play zuTest as well. The result must be exactly 1: 0 would
    // mean that none of the three was played, 2 that two overlapped.
    mostAtOnce = 0;
    fight();
    EXPECT_EQ(mostAtOnce, 1);
}

TEST_F(zuActionTest, TheServersOwnOrderHolds) {
    BattleAction& action = record("Test"_id);
    action.kSDamage.TGs = {1, 3};
    action.kSDamage.DBs = {{.Da = 10, .Ti = 2}, {.Da = 20, .Ti = 1}};
    // In is a place, not an index into TGs. The sequence wins over DBs: place 3 is struck first,
    // and place 1 takes 4 instead of 10.
    action.kSDamage.DBSeq = {{.In = 3, .Da = 20, .Cr = true}, {.In = 1, .Da = 4}, {.In = 1, .Da = 0, .Do = true}};
    fight(1);
    ASSERT_EQ(hits.size(), 3u);
    EXPECT_EQ(hits[0].target->posIndex, 3);
    EXPECT_TRUE(hits[0].isCritical);
    EXPECT_EQ(hits[1].damage, 4);
    EXPECT_TRUE(hits[2].isDodged);
}

TEST_F(zuActionTest, ClonesAreHitToo) {
    // Gives the enemy at place 2 a clone with 300 life. The next action strikes it for 50 and
    // records the remaining 250. Place 4 has no clone, so its entry must be dropped.
    record("S206"_id).ECB = {{.In = 2, .InC = 1, .Bl = 300}};
    BattleAction& action = record("Test"_id);
    action.ECB = {{.In = 2, .InC = 1, .Bl = 250}};
    action.kSDamage.CBs = {{.In = 2, .InC = 1, .Da = 50, .Ti = 1}, {.In = 4, .InC = 1, .Da = 50, .Ti = 1}};
    fight();
    ASSERT_EQ(victims.size(), 1u) << "the other one has no clone";
    EXPECT_EQ(victims[0]->kind, cardData::Kind::clone);
    EXPECT_EQ(victims[0]->currentHp, 250);
}

TEST_F(zuActionTest, ClonesAreNoKills) {
    record("S206"_id).ECB = {{.In = 2, .InC = 1, .Bl = 300}};
    BattleAction& action = record("S107"_id);
    // Two fall in this action, the card at place 3 and the clone of place 2, but only the card may
    // count as a kill.
    action.EBld[2] = 0;
    action.kSDamage.TGs = {3};
    action.kSDamage.DBs = {{.Da = 1000, .Ti = 1}};
    action.kSDamage.CBs = {{.In = 2, .InC = 1, .Da = 300, .Ti = 1}};
    fight();
    EXPECT_EQ(scene->field.cardAt(FU::friends, 1)->killCounts, 1);
}

// Whose card the game doesn't know can't come to help: what he has done is there all the same.
TEST_F(zuActionTest, AHelperWhoIsUnknownShowsNothing) {
    BattleAction& action = record("S107"_id);
    action.bAssCard = true;
    // The 1000 less the 600 of damage. The life has to arrive although no show is played and no
    // words appear.
    action.EBld[0] = 400;
    action.kSDamage.TGs = {1};
    action.kSDamage.DBs = {{.Da = 600, .Ti = 1}};
    fight(0.2);
    EXPECT_TRUE(scene->isOver());
    EXPECT_TRUE(scene->field.words.children().empty());
    EXPECT_EQ(scene->field.cardAt(FU::enemy, 1)->currentHp, 400);
}

TEST_F(zuActionTest, ARecordWithoutAnActionTakesNoTime) {
    record({});
    fight(0.2);
    EXPECT_TRUE(scene->isOver());
}

// The last one to fall in a wave is seen to fall, though the next show begins.
TEST_F(zuActionTest, WhoeverIsStruckDownBreaksApart) {
    record("S206"_id).ECB = {{.In = 2, .InC = 1, .Bl = 300}};
    BattleAction& action = record("S107"_id);
    action.EBld[0] = 0;
    action.kSDamage.TGs = {1};
    action.kSDamage.DBs = {{.Da = 1000, .Ti = 1}};
    action.kSDamage.CBs = {{.In = 2, .InC = 1, .Da = 300, .Ti = 1}};
    // record() fills in full life, so the fallen card's 0 has to be repeated here.
    record("WAIT"_id).EBld[0] = 0;
    // Stops while both are dead but still in sight. After 0.6 seconds more, they must have
    // vanished.
    fight(0.4);
    const cardData* const fallen[]{scene->field.cardAt(FU::enemy, 1), scene->field.cardAt(FU::enemy, 2, 1)};
    for (const cardData* card : fallen) {
        EXPECT_TRUE(card->isDead);
        EXPECT_TRUE(card->model->isVisible());
    }
    frames(0.6);
    for (const cardData* card : fallen) EXPECT_FALSE(card->model->isVisible());
}

TEST_F(zuActionTest, AnAuraStaysAsLongAsItsBuff) {
    // BufferTime is divided by 200 to get steps of ExcTime. With 3 steps, an aura begun at 2 is
    // still there at 4 and gone at 5. zuTest looks at times 1, 4 and 6, hence the three counts
    // below.
    const double steps = tb::Skill["S126"_id].BufferTime / 200;
    ASSERT_GT(steps, 2);
    for (const auto& [code, time] : {std::pair{"Test"_id, 1.0},
                                     {"S126"_id, 2.0},
                                     {"Test"_id, 1 + steps}, // its last step
                                     {"S206"_id, 2 + steps},
                                     {"Test"_id, 3 + steps}}) {
        BattleAction& action = record(code);
        action.ExcTime = time;
        action.kSDamage.TGs = {1};
        action.kSDamage.DBs = {{.Da = 0, .Ti = 1}};
    }
    fight();
    ASSERT_EQ(childrenOfVictim.size(), 3u);
    EXPECT_EQ(childrenOfVictim[1], childrenOfVictim[0] + 1);
    EXPECT_EQ(childrenOfVictim[2], childrenOfVictim[0]);
}

// A show may go on with an effect whose card has left the field.
TEST_F(zuActionTest, AnEffectThatHasGoneIsHarmless) {
    Ref<Armature> art = makeArmature("res/skills/s145/s145.ExportJson");
    const Effect effect(art, true);
    // Drops the last strong reference, so the Effect turns false while calls through it must still
    // work.
    art = nullptr;
    ASSERT_FALSE(effect);
    effect->setOpacity(20);
    effect->run(fadeIn(1));
    // Each of these must report that it has already come, or a show waiting for it would never go
    // on.
    EXPECT_TRUE(effect.ended()->hasCome && effect.moveTo({1, 1}, 5)->hasCome && effect.cue()->hasCome);
}
