#include "battle/fightMainScene.h"
#include "core/game.h"
#include "core/gameAudio.h"
#include "model/WaveRecord.h"
#include "server/fight/Fate.h"
#include "server/fight/battles.h"
#include "tables/CardCut.h"
#include "tables/Skill.h"
#include "tests/support/Engine.h"
#include "tests/support/veterans.h"

#include <algorithm>
#include <cstdlib>
#include <map>

// The local server's fights as the client shows them, without pictures and as fast as it goes: whatever a record does
// to somebody is seen.

namespace {

// Anybody's skills may meet in a troop.
Troop anyHeroes(Dice& dice) {
    static const std::vector<CharId> all = [] {
        std::vector<CharId> heroes;
        for (const CardCutRow& card : tb::CardCut)
            if (card.ActorType != EActorType::Boss && !card.Skills.empty()) heroes.push_back(card.ID);
        return heroes;
    }();
    Troop troop = veterans();
    for (Fighter& hero : troop.fighters) {
        hero.card = {all[dice.next() % all.size()], 11};
        hero.skills = tb::CardCut[hero.card.cardID].Skills;
    }
    return troop;
}

// The first waves of any stage, up to the one that is lost, or a revival in the first; some fight other players or the
// world's boss.
std::vector<GroupRecord> anyBattle(Dice& dice) {
    const StageRow& stage = *std::next(tb::Stage.begin(), std::ptrdiff_t(dice.next() % tb::Stage.count()));
    const Troop friends = anyHeroes(dice);
    if (dice.isBelow(0.1)) return {fightPlayers(friends, anyHeroes(dice), dice.next())};
    if (dice.isBelow(0.05)) return {fightWorldBoss(friends, "H998"_id, 100'000'000, 100'000'000).record};
    const double strength = friends.power * dice.between(0.3, 1.3);
    Terms terms{.seed = dice.next(),
                .waves = std::min(int(stage.Group.size()), 3),
                .kind = stage.StageType,
                .helper = {"H009"_id, 5}};
    if (dice.isBelow(0.1)) terms.enemiesLeft = {0, 0.3, 1, 0.02, 0.5}, terms.waves = 1;
    std::vector<GroupRecord> waves;
    for (; terms.wave <= terms.waves && (waves.empty() || waves.back().bWin); ++terms.wave) {
        Troop enemies = enemiesOf(stage, terms.wave);
        enemies.power = strength;
        waves.push_back(fightWave(friends, enemies, terms).record);
        waves.back().stageID = stage.ID;
        waves.back().groupNum = terms.wave;
    }
    return waves;
}

// A blow of this skill that fells somebody, as a wave of its own.
GroupRecord lastBlow(CharId skill) {
    Troop friends = veterans(), enemies = enemiesOf(tb::Stage["N020"_id], 3);
    enemies.power = friends.power * 0.3;
    for (Fighter& fighter : friends.fighters) fighter.skills = {skill};
    for (std::uint64_t seed = 1; seed < 30; ++seed) {
        const GroupRecord wave = fightWave(friends, enemies, {.seed = seed}).record;
        for (std::size_t n = 1; n < wave.ActDefs.size(); ++n) {
            const auto fallen = [&](std::size_t record) { return std::ranges::count(wave.ActDefs[record].EBld, 0); };
            if (wave.ActDefs[n].ActID == skill && fallen(n) > fallen(n - 1)) return cutOut(wave, n);
        }
    }
    return {};
}

} // namespace

class ShowsTest : public EngineTest, public testing::WithParamInterface<int> {
protected:
    ShowsTest() {
        game.startup();
        gameAudio.setSound(); // off
        zuAction::onUntold = [this](const BattleAction& record, const cardData& card, std::int64_t left) {
            if (record.ActID == "LOAD"_id) return; // how they stand before a blow that is cut out
            const bool isPig = card.kind == cardData::Kind::pig && card.isDead;           // comes back by itself
            const bool isRest = left > card.currentHp && frame_ - seen_[&card].rose < 60; // of a heal that was seen
            constexpr int rounding = 10;                                                  // of a blow in ten parts
            if (isPig || isRest || (left > 0 && std::abs(left - card.currentHp) <= rounding)) return;
            ADD_FAILURE() << record.ActID.text() << " shows nothing of what takes position " << card.posIndex
                          << (card.isEnemy() ? " of the enemies" : " of the friends") << " from " << card.currentHp
                          << " to " << left;
        };
    }
    void TearDown() override {
        zuAction::onUntold = nullptr;
        game.reset();
        EngineTest::TearDown();
    }

    void watch(std::vector<GroupRecord> waves) {
        director.replace(make<fightMainScene>(std::move(waves)));
        director.frame(0);
        const auto& scene = dynamic_cast<fightMainScene&>(*director.running());
        seen_.clear();
        for (frame_ = 0; !scene.isOver() && frame_ < 600 * 30; ++frame_) {
            frame();
            for (const cardData* card : scene.field.everybody()) look(*card);
        }
        EXPECT_TRUE(scene.isOver());
    }

private:
    struct Seen {
        std::int64_t life = 0;
        int rose = -1000; // in which frame
        int wrongFor = 0; // so many frames
        bool wasDead = false;
    };
    void look(const cardData& card) {
        if (card.isBoss || card.kind == cardData::Kind::clone) return; // they go in ways of their own
        Seen& seen = seen_.try_emplace(&card, Seen{.life = card.currentHp, .wasDead = card.isDead}).first->second;
        if (card.currentHp > std::exchange(seen.life, card.currentHp)) seen.rose = frame_;
        const bool wasDead = std::exchange(seen.wasDead, card.isDead);
        EXPECT_TRUE(wasDead || !card.isDead || card.falls) << card.cardID.text() << " vanishes";
        if (card.kind != cardData::Kind::card || card.isDead) return;
        constexpr std::string_view sheep = "res/card/actor/A021.png";
        const std::string& picture = card.model->shown();
        const bool isRight = card.hasBuf(EBufBit::sheep)         ? picture == sheep
                             : card.hasBuf(EBufBit::transformed) ? picture != sheep
                                                                 : picture == card.portrait();
        seen.wrongFor = isRight ? 0 : seen.wrongFor + 1;
        constexpr int puff = 10; // hides the change
        EXPECT_NE(seen.wrongFor, puff) << card.cardID.text() << " looks like " << picture;
    }

    std::map<const cardData*, Seen> seen_;
    int frame_ = 0;
};

TEST_P(ShowsTest, TellWhateverHappensInAWave) {
    Dice dice{std::uint64_t(GetParam())};
    for (int waves = 0; waves < 250 && !HasFailure();) {
        const std::vector<GroupRecord> battle = anyBattle(dice);
        waves += int(battle.size());
        SCOPED_TRACE(battle.front().stageID.text() + ", after " + std::to_string(waves) + " waves");
        for (const GroupRecord& wave : battle) EXPECT_LE(wave.ActDefs.size(), 80u);
        watch(battle);
    }
}
INSTANTIATE_TEST_SUITE_P(Seeds, ShowsTest, testing::Range(1, 9));

// Whoever falls is seen to be struck down, also by skills that few heroes have.
TEST_F(ShowsTest, TellOfEachSkillsLastBlow) {
    constexpr CharId others[]{"BATK"_id, "RRRR"_id, "ARLV"_id, "T308"_id}; // a boss's blow, and revivals
    int felled = 0;
    for (const SkillRow& skill : tb::Skill) {
        if (std::ranges::find(others, skill.ID) != std::end(others)) continue;
        const GroupRecord wave = lastBlow(skill.ID);
        if (wave.ActDefs.empty()) continue;
        ++felled;
        SCOPED_TRACE(skill.ID.text());
        watch({wave});
    }
    EXPECT_GT(felled, 150);
}
