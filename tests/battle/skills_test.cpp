#include "battle/fightMainScene.h"
#include "core/game.h"
#include "engine/base/guard.h"
#include "engine/base/log.h"
#include "engine/scene/Coroutine.h"
#include "tables/CardCut.h"
#include "tables/Skill.h"
#include "tests/support/Engine.h"

#include <algorithm>
#include <numeric>

// Plays the show of every skill by itself, for both sides and for every kind of record that a server may send. Whatever
// a show does, the battle goes on, ends as the record says, and nothing stays behind.

namespace {

struct Case {
    const char* name;
    std::vector<int> targets;
    int hits = 1, misses = 0;
    double damage = 100;
    bool kills = false, isBoss = false, hasOrder = false, hasChild = false, isUltimate = false;
};
const Case cases[] = {
    {"one hit", {1}},
    {"many hits on all", {3, 1, 5, 2, 4}, 4, 1},
    {"nobody", {}},
    {"no hits", {2}, 0},
    {"the last blow", {1, 2, 3, 4, 5}, 2, 0, 500, true},
    {"a boss", {5, 1}, 2, 0, 100, false, true},
    {"the server's own order", {1, 3}, 3, 0, 100, false, false, true},
    {"a heal", {1, 2}, 1, 0, -50},
    {"a child that follows the first hit", {1, 2}, 2, 0, 100, false, false, false, true},
    {"an ultimate", {1, 2}, 2, 0, 100, false, false, false, false, true},
};

constexpr std::int64_t life = 1000;

GroupRecord waveOf(CharId skill, const Case& c, bool byEnemy) {
    GroupRecord wave{.bWin = true,
                     .FOrds = {1, 2, 3, 4, 5},
                     .EOrds = {1, 2, 3, 4, 5},
                     .FTotB = std::vector(5, life),
                     .ETotB = std::vector(5, life)};
    for (const char* card : {"H001", "H002", "H003", "H004", "R001"}) wave.FCamps.push_back({CharId(card), 1});
    wave.ECamps = wave.FCamps;
    if (c.isBoss)
        (byEnemy ? wave.FCamps : wave.ECamps)[4].cardID =
            std::ranges::find(tb::CardCut, EActorType::Boss, &CardCutRow::ActorType)->ID;
    BattleAction action{.ActID = skill,
                        .ActCardIdx = 5,
                        .bActCardF = !byEnemy,
                        .bTarCardF = byEnemy,
                        .FBld = wave.FTotB,
                        .EBld = wave.ETotB};
    for (const int target : c.targets) {
        action.kSDamage.TGs.push_back(target);
        action.kSDamage.DBs.push_back({.Da = c.damage, .Ti = c.hits, .Mt = c.misses});
        if (c.hasOrder) action.kSDamage.DBSeq.push_back({.In = target, .Da = c.damage, .Cr = true});
        auto& left = (byEnemy ? action.FBld : action.EBld)[std::size_t(target - 1)];
        left = c.kills ? 0 : std::clamp<std::int64_t>(left - std::int64_t(c.damage) * c.hits, 0, life);
    }
    action.bIsStroke = c.isUltimate;
    wave.ActDefs = {action};
    if (c.hasChild) {
        action.ActID = "S121"_id;
        action.ActType = BattleAction::skillPass;
        wave.ActDefs.push_back(action);
    }
    return wave;
}

int nodesBelow(const Node& node) {
    return std::accumulate(node.children().begin(), node.children().end(), int(node.children().size()),
                           [](int sum, const Ref<Node>& child) { return sum + nodesBelow(*child); });
}

} // namespace

class SkillsTest : public EngineTest, public testing::WithParamInterface<std::string> {
protected:
    SkillsTest() { game.startup(); }
    void TearDown() override {
        setCrashHook(nullptr);
        game.reset();
        EngineTest::TearDown();
    }

    void play(const Case& c, bool byEnemy) {
        SCOPED_TRACE(std::string(c.name) + (byEnemy ? ", by an enemy" : ""));
        const CharId code(std::string_view(GetParam()).substr(7));
        const GroupRecord wave = waveOf(code, c, byEnemy);
        const Ref<fightMainScene> scene = make<fightMainScene>(std::vector{wave});
        director.replace(scene);
        const int warnings = logs::warningCount();
        director.frame(0);
        int before = 0, frames = 0;
        for (; !scene->isOver() && frames < 30 * 60; ++frames) {
            if (frames == 0) before = int(scene->field.uiLayoutMap().children().size());
            frame();
        }
        EXPECT_LT(frames, 30 * 30) << "the battle stands still";
        scene->lasting.clear(); // what stays as long as a buff
        this->frames(6);        // what fades away after the show
        EXPECT_EQ(logs::warningCount(), warnings) << logs::lastWarning();
        for (const FU::Camp camp : {FU::friends, FU::enemy})
            for (const Ref<cardData>& card : scene->field.sideOf(camp)) {
                const std::int64_t left = (camp == FU::friends ? wave.ActDefs[0].FBld
                                                               : wave.ActDefs[0].EBld)[std::size_t(card->posIndex - 1)];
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
            EXPECT_EQ(std::exchange(crash, ""), "") << c.name;
            if (HasFailure()) return;
        }
}

// The player may leave at any moment: whatever the show has begun goes with the scene.
TEST_P(SkillsTest, MayBeLeftAtAnyMoment) {
    const GroupRecord wave = waveOf(CharId(std::string_view(GetParam()).substr(7)), cases[1], false);
    for (int after = 1; after < 120; after += 7) {
        director.replace(make<fightMainScene>(std::vector{wave}));
        for (int i = 0; i < after; ++i) frame();
        director.replace(make<Scene>());
        frames(0.1);
        ASSERT_EQ(Coroutine::count(), 0) << "left after " << after << " frames";
    }
}

std::vector<std::string> skills() {
    std::vector<std::string> all = zuActionManager::names();
    std::erase_if(all, [](const std::string& name) { return !name.starts_with("zuSkill"); });
    return all;
}
INSTANTIATE_TEST_SUITE_P(All, SkillsTest, testing::ValuesIn(skills()), [](const auto& test) { return test.param; });
