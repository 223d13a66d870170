/*
 * Runs each registered zuSkill action through whole one-wave battles built in memory. waveOf()
 * turns a Case into a record, play() steps a fightMainScene through it frame by frame and then
 * compares life, position, rotation and visibility of the cards with the last action of that
 * record. A second test drops the scene in mid-show instead and looks for coroutines left running.
 * The skill's code comes from the test parameter, so the names that skills() lets through decide
 * what is played.
 */
#include "battle/fightMainScene.h"
#include "core/game.h"
#include "core/gameAudio.h"
#include "engine/base/guard.h"
#include "engine/base/log.h"
#include "engine/scene/Coroutine.h"
#include "model/WaveRecord.h"
#include "tables/CardCut.h"
#include "tables/Skill.h"
#include "tests/support/Engine.h"

#include <algorithm>

// Plays the show of every skill by itself, for both sides and for every kind of record that a server may send. Whatever
// a show does, the battle goes on, ends as the record says, and nothing stays behind.

namespace {

// hits and misses apply to each target, and a negative damage heals. An empty targets list still
// yields an action, one that strikes nobody.
struct Case {
    const char* name;
    std::vector<int> targets;
    int hits = 1, misses = 0;
    double damage = 100;
    bool isBoss = false, hasOrder = false, hasChild = false, isUltimate = false;
};
// MayBeLeftAtAnyMoment picks its case by index, so the second row has to stay the one with many
// hits. In the last blow, two hits of 500 match the life of 1000.
const Case cases[] = {
    {"one hit", {1}},
    {"many hits on all", {3, 1, 5, 2, 4}, 4, 1},
    {"nobody", {}},
    {"no hits", {2}, 0},
    {"the last blow", {1, 2, 3, 4, 5}, 2, 0, 500},
    {"a boss", {5, 1}, 2, 0, 100, true},
    {"the server's own order", {1, 3}, 3, 0, 100, false, true},
    {"a heal", {1, 2}, 1, 0, -50},
    {"a child that follows the first hit", {1, 2}, 2, 0, 100, false, false, true},
    {"an ultimate", {1, 2}, 2, 0, 100, false, false, false, true},
};

constexpr std::int64_t life = 1000;

GroupRecord waveOf(CharId skill, const Case& c, bool byEnemy) {
    std::vector<WaveRecord::Fighter> friends;
    for (const char* card : {"H001", "H002", "H003", "H004", "R001"})
        friends.emplace_back(int(friends.size()) + 1, BattleCard{CharId(card), 1}, life);
    // Copied before the boss is set, so that only the side facing the actor gets him. He takes
    // place 5, which the boss case lists among its targets.
    std::vector<WaveRecord::Fighter> enemies = friends;
    if (c.isBoss)
        (byEnemy ? friends : enemies)[4].card.cardID =
            std::ranges::find(tb::CardCut, EActorType::Boss, &CardCutRow::ActorType)->ID;
    WaveRecord wave({1, 2, 3, 4, 5}, {1, 2, 3, 4, 5});
    wave.friends(friends);
    wave.enemies(enemies);
    const auto act = [&](CharId code) -> BattleAction& {
        WaveRecord::Action action = wave.act(!byEnemy, 5, code);
        Hits& hits = action.record.kSDamage;
        for (const int target : c.targets) {
            action.hits(target, c.damage, c.hits);
            // Relies on hits() having just appended this target's entry to DBs. The explicit order
            // below gets a single critical entry per target, even where hits is 3.
            hits.DBs.back().Mt = c.misses;
            if (c.hasOrder) hits.DBSeq.push_back({.In = target, .Da = c.damage, .Cr = true});
        }
        return action.record;
    };
    // The child has to be recorded after the skill it follows. It goes through the same lambda and
    // so strikes the same targets.
    act(skill).bIsStroke = c.isUltimate;
    if (c.hasChild) act("S121"_id).ActType = BattleAction::skillPass;
    return wave.record();
}

} // namespace

class SkillsTest : public EngineTest, public testing::WithParamInterface<std::string> {
protected:
    SkillsTest() {
        game.startup();
        gameAudio.setSound(); // off: to make the sounds would take longer than the battles
    }
    // The hook set by the test body refers to a string local to that body, which is gone by now,
    // so it is removed before anything else is torn down.
    void TearDown() override {
        setCrashHook(nullptr);
        game.reset();
        EngineTest::TearDown();
    }

    void play(const Case& c, bool byEnemy) {
        SCOPED_TRACE(std::string(c.name) + (byEnemy ? ", by an enemy" : ""));
        // Cuts off the seven letters of "zuSkill", so "zuSkillS201" gives S201.
        const CharId code(std::string_view(GetParam()).substr(7));
        const GroupRecord wave = waveOf(code, c, byEnemy);
        const Ref<fightMainScene> scene = make<fightMainScene>(std::vector{wave});
        director.replace(scene);
        const int warnings = logs::warningCount();
        // Enters the scene without letting time pass, so that the boss can be looked up on the
        // field before the show moves him.
        director.frame(0);
        int before = 0, frames = 0;
        const cardData* boss = c.isBoss ? scene->field.cardAt(byEnemy ? FU::friends : FU::enemy, 5) : nullptr;
        double pushed = 0;
        bool stands = true;
        // The loop gives up after 1800 frames, but 900 already count as a failure below. The wider
        // limit lets a slow show finish, so that its end state is still checked.
        for (; !scene->isOver() && frames < 30 * 60; ++frames) {
            // Counted before the first step, so that what belongs to the field from the start
            // isn't taken for a leftover.
            if (frames == 0) before = int(scene->field.uiLayoutMap().children().size());
            frame();
            stands = stands && scene->field.depth() == 0;
            if (boss) pushed = std::max(pushed, (boss->model->position() - boss->home).length());
        }
        EXPECT_TRUE(pushed == 0 || GetParam() == "zuSkillS201") << "only an earthquake moves a boss";
        EXPECT_TRUE(stands) << "the bosses' life bars sink with the ground";
        EXPECT_LT(frames, 30 * 30) << "the battle stands still";
        // Both lines have to come before the checks: lasting effects would otherwise count as
        // leftovers, and fading ones need these seconds to go. The local counter hides the method
        // frames(), hence the this->.
        scene->lasting.clear(); // what stays as long as a buff
        this->frames(6);        // what fades away after the show
        EXPECT_EQ(logs::warningCount(), warnings) << logs::lastWarning();
        for (const FU::Camp camp : {FU::friends, FU::enemy})
            for (const Ref<cardData>& card : scene->field.sideOf(camp)) {
                // The last action holds the final life of both sides, indexed from 0 while
                // posIndex starts at 1. With a child, that last action is the child's.
                const std::int64_t left =
                    (camp == FU::friends ? wave.ActDefs.back().FBld
                                         : wave.ActDefs.back().EBld)[std::size_t(card->posIndex - 1)];
                EXPECT_EQ(card->currentHp, left) << card->posIndex;
                EXPECT_EQ(card->model->isVisible(), left > 0) << card->posIndex;
                EXPECT_EQ(card->model->position(), card->home) << card->posIndex;
                EXPECT_EQ(card->model->rotation(), 0);
            }
        EXPECT_EQ(int(scene->field.uiLayoutMap().children().size()), before) << "something stays on the field";
        EXPECT_EQ(Coroutine::count(), 1) << "the battle's own";
    }
};

TEST_P(SkillsTest, EndsAsTheRecordSays) {
    std::string crash;
    setCrashHook([&](const CrashReport& report) { crash = report.message + "\n" + report.backtrace.substr(0, 600); });
    for (const Case& c : cases)
        for (const bool byEnemy : {false, true}) {
            play(c, byEnemy);
            // exchange() empties the message, so a crash is reported for the case that caused it
            // and not again for the next one.
            EXPECT_EQ(std::exchange(crash, ""), "") << c.name;
            if (HasFailure()) return;
        }
}

// The player may leave at any moment: whatever the show has begun goes with the scene.
TEST_P(SkillsTest, MayBeLeftAtAnyMoment) {
    const GroupRecord wave = waveOf(CharId(std::string_view(GetParam()).substr(7)), cases[1], false);
    // Leaves after 1, 8, 15 and so on up to 113 frames. The scene is handed straight to the
    // director, so no reference in the test keeps it alive after the switch.
    for (int after = 1; after < 120; after += 7) {
        director.replace(make<fightMainScene>(std::vector{wave}));
        for (int i = 0; i < after; ++i) frame();
        director.replace(make<Scene>());
        frames(0.1);
        ASSERT_EQ(Coroutine::count(), 0) << "left after " << after << " frames";
    }
}

// GoogleTest evaluates this while it initialises, before a fixture has started the game. The
// filter also protects substr(7), which throws for a name shorter than seven letters, such as
// zuTest.
std::vector<std::string> skills() {
    std::vector<std::string> all = zuActionManager::names();
    std::erase_if(all, [](const std::string& name) { return !name.starts_with("zuSkill"); });
    return all;
}
INSTANTIATE_TEST_SUITE_P(All, SkillsTest, testing::ValuesIn(skills()), [](const auto& test) { return test.param; });
