/*
 * Fights thousands of battles with fightWave and checks the records that it returns. Most tests
 * build two troops, set the enemies' power as a multiple of the friends', and hand over a seed, so
 * a failure can be repeated from its trace. Some look at the outcome, such as victory, stars and
 * length; others walk through the actions of a wave and carry the life of both sides from record
 * to record. The last test gathers what the records contain and compares it with a list of moments
 * that must come up.
 */
#include "server/fight/Fate.h"
#include "server/fight/battles.h"
#include "server/roles.h"
#include "tables/CardCut.h"
#include "tests/support/veterans.h"

#include <algorithm>
#include <gtest/gtest.h>
#include <set>
#include <sstream>

namespace {

// Compares each friend's life at the start with the last record. A place that began with 0 is
// empty and doesn't count, so totals of 900, 800, 0, 0, 0 that end as 0, 300, 0, 0, 0 give 1. The
// wave needs at least one record.
int fallen(const GroupRecord& wave) {
    int count = 0;
    for (std::size_t i = 0; i < 5; ++i) count += wave.FTotB[i] > 0 && wave.ActDefs.back().FBld[i] == 0;
    return count;
}

const char* const stages[]{"N001", "N020", "N197", "B000", "J001", "K001", "L001", "F000", "MG01", "U001", "NN01"};

} // namespace

// Luck changes the strengths by 8 % at most.
TEST(FightWaveTest, TheStrongerWinAndWhoFallsCostsAStar) {
    const Troop friends = veterans();
    // The strengths keep away from 1 so that luck can't change the winner: 0.91 raised by 8 % is
    // 0.983, and 1.1 lowered by 8 % is 1.012.
    for (const double strength : {0.1, 0.7, 0.85, 0.91, 1.1, 3.0})
        for (std::uint64_t seed = 1; seed <= 200; ++seed) {
            Troop enemies = enemiesOf(tb::Stage["N020"_id], 3);
            enemies.power = friends.power * strength;
            const Fought fought = fightWave(friends, enemies, {.seed = seed, .wave = 3, .waves = 3});
            SCOPED_TRACE(std::to_string(strength) + ", seed " + std::to_string(seed));
            ASSERT_EQ(fought.record.bWin, strength < 1);
            // A defeat brings no star. A victory brings three less the fallen, but at least one:
            // two fallen leave 1, and four would give -1, which is lifted to 1.
            ASSERT_EQ(fought.stars, strength > 1 ? 0 : std::max(3 - fallen(fought.record), 1));
            // For 0.1 and 0.7 the victory must be so clear that no friend falls. From 0.85 on,
            // losses are allowed.
            ASSERT_TRUE(strength > 0.72 || fought.stars == 3);
        }
}

// A fight takes its time when it is close, and is soon over when it isn't.
TEST(FightWaveTest, NobodyWaitsForTheEnd) {
    const RoleRecord beginner = newRole("子龙", "R001"_id);
    const Troop alone = troopOf(*beginner.player, {0});
    // A single beginner and a full troop face the same range, from enemies of a hundredth of their
    // power to a thousandfold one.
    for (const Troop& friends : {alone, veterans()})
        for (const double strength : {0.01, 0.3, 0.9, 1.2, 5.0, 1000.0})
            for (std::uint64_t seed = 1; seed <= 50; ++seed) {
                Troop enemies = enemiesOf(tb::Stage["N020"_id], 1);
                enemies.power = friends.power * strength;
                const GroupRecord wave = fightWave(friends, enemies, {.seed = seed}).record;
                ASSERT_EQ(wave.bWin, strength < 1);
                ASSERT_LT(wave.ActDefs.size(), 60u) << strength << ", seed " << seed;
            }
}

TEST(FightWaveTest, TheRecommendedPowerWinsNineOfTen) {
    for (const char* const code : {"N076", "B000", "J007"}) {
        const StageRow& stage = tb::Stage[CharId(code)];
        const int last = int(stage.Group.size());
        Troop friends = veterans();
        // Only the friends' power is replaced by the recommended one. The enemies keep the power
        // that their stage gives them.
        friends.power = stage.Recommend;
        int won = 0;
        // The stage's last wave is fought, so the same number serves as the wave and as the count
        // of waves.
        for (std::uint64_t seed = 1; seed <= 1000; ++seed)
            won += fightWave(friends, enemiesOf(stage, last), {.seed = seed, .wave = last, .waves = last}).record.bWin;
        // Between 870 and 930 victories in 1000 fights pass. The seeds are fixed, so the count
        // doesn't vary from run to run.
        EXPECT_NEAR(won, 900, 30) << code;
    }
}

TEST(FightWaveTest, ABlessingTurnsAFight) {
    const Troop friends = veterans();
    Troop enemies = enemiesOf(tb::Stage["N020"_id], 3), blessed = friends;
    // Both fights use the same default terms and the same enemies, so the blessing on the copied
    // troop is the only difference between defeat and victory.
    enemies.power = friends.power * 1.25;
    EXPECT_FALSE(fightWave(friends, enemies, {}).record.bWin);
    bless(blessed, tb::Bless["zf03"_id]); // twice the attack
    EXPECT_TRUE(fightWave(blessed, enemies, {}).record.bWin);
}

TEST(FightWaveTest, TheSameSeedFightsTheSameBattle) {
    const auto fight = [](std::uint64_t seed) {
        // Comparing the JSON text covers every part of the record that toJson writes, not just the
        // result.
        return toJson(fightWave(veterans(), enemiesOf(tb::Stage["N020"_id], 1), {.seed = seed}).record);
    };
    EXPECT_EQ(fight(7), fight(7));
    EXPECT_NE(fight(7), fight(8));
}

// Whatever the client sees of a wave fits what it has seen before.
TEST(FightWaveTest, EachRecordFollowsFromTheOneBefore) {
    for (const char* const code : stages)
        for (std::uint64_t seed = 1; seed <= 60; ++seed) {
            const StageRow& stage = tb::Stage[CharId(code)];
            Troop friends = veterans(), enemies = enemiesOf(stage, 1);
            friends.fighters[3].card = {"H002"_id, 11}; // a hero with an instinct
            // The seeds double as a scale of strength, from 0.22 for seed 1 to 1.4 for seed 60, so
            // easy, close and lost fights all occur.
            enemies.power = friends.power * (0.2 + 0.02 * double(seed));
            const GroupRecord wave = fightWave(friends, enemies, {.seed = seed, .kind = stage.StageType}).record;
            // Enemies come first and friends second, so that a flag such as bTarCardF can serve as
            // the index: false is 0, true is 1.
            std::array<std::vector<std::int64_t>, 2> life{wave.ETotB, wave.FTotB};
            double time = 0;
            for (std::size_t n = 0; n < wave.ActDefs.size(); ++n) {
                const BattleAction& action = wave.ActDefs[n];
                SCOPED_TRACE(std::string(code) + ", seed " + std::to_string(seed) + ", record " + std::to_string(n) +
                             " " + action.ActID.text());
                ASSERT_GT(std::exchange(time, action.ExcTime), -1);
                ASSERT_GE(time, action.ExcTime);
                // Only the side that is aimed at can lose life by this record, so its life is
                // copied and the hits are worked into the copy.
                std::vector<std::int64_t> expected = life[action.bTarCardF];
                for (std::size_t i = 0; i < action.kSDamage.TGs.size(); ++i) {
                    const Hits::Target& hit = action.kSDamage.DBs.at(i);
                    // Targets are counted from 1 in the record and from 0 here.
                    std::int64_t& left = expected.at(std::size_t(action.kSDamage.TGs[i] - 1));
                    ASSERT_GT(left, 0) << "nobody hits the fallen";
                    // A hit takes Da for each of its Ti times but never goes below 0: 500 left
                    // with Da 120 and Ti 3 leaves 140. A negative Da adds life, and a Da of 1
                    // leaves the expected life as it is.
                    if (hit.Da != 1) left = std::max<std::int64_t>(left - std::int64_t(hit.Da) * hit.Ti, 0);
                }
                for (const bool isFriend : {true, false}) {
                    const std::vector<std::int64_t>& before = life[isFriend];
                    const std::vector<std::int64_t>& now = isFriend ? action.FBld : action.EBld;
                    for (std::size_t i = 0; i < 5; ++i) {
                        // For the side that isn't aimed at, the life of the previous record is
                        // what must be kept.
                        const std::int64_t hit = isFriend == action.bTarCardF ? expected[i] : before[i];
                        const std::int64_t whole = (isFriend ? wave.FTotB : wave.ETotB)[i];
                        // A heal can lift the expected life above the whole: 90 of 100 and a heal
                        // of 30 give 120, and then 100 is enough. More life than expected is
                        // accepted as well, less is not.
                        ASSERT_GE(now[i], std::min(hit, whole)) << "only hits cost life";
                        // Somebody who stood before and whose expected life is 0 must be at 0 in
                        // this very record, even if something could raise him again.
                        ASSERT_TRUE(before[i] == 0 || hit > 0 || now[i] == 0) << "who falls rises with a later record";
                    }
                    life[isFriend] = now;
                }
            }
        }
}

// Who the client has seen fall is down in the record, too, leaves his card, and stays there unless an action raises
// him.
void expectNaturalFalls(const GroupRecord& wave, bool arePigs) {
    constexpr CharId revivals[]{"RRRR"_id, "ARLV"_id, "T308"_id};
    // The enemies start from what the first record shows of them, the friends from their totals.
    std::array<std::vector<std::int64_t>, 2> life{wave.ActDefs.front().EBld, wave.FTotB};
    for (std::size_t n = 0; n < wave.ActDefs.size(); ++n) {
        const BattleAction& action = wave.ActDefs[n];
        SCOPED_TRACE("record " + std::to_string(n) + " " + action.ActID.text());
        // This is the life that a viewer works out from the hits alone. It may drop below zero,
        // for example 40 - 25 * 2 = -10, and is therefore tested with <= 0.
        std::array<std::vector<std::int64_t>, 2> seen = life;
        for (std::size_t i = 0; i < action.kSDamage.TGs.size(); ++i) {
            const Hits::Target& hit = action.kSDamage.DBs[i];
            const std::size_t place = std::size_t(action.kSDamage.TGs[i] - 1);
            seen[action.bTarCardF].at(place) -= std::int64_t(hit.Da) * hit.Ti;
            // A hit on an enemy must carry the drop flag exactly when that enemy is at 0 in the
            // same record. This holds only for terms that let every place drop.
            ASSERT_TRUE(action.bTarCardF || hit.Dr == (action.EBld[place] == 0)) << "a card to win isn't seen";
        }
        const bool raises = std::ranges::find(revivals, action.ActID) != std::end(revivals);
        for (const bool isFriend : {true, false}) {
            const std::vector<std::int64_t>& now = isFriend ? action.FBld : action.EBld;
            for (std::size_t i = 0; i < 5; ++i) {
                const bool rises = life[isFriend][i] == 0 && now[i] > 0;
                ASSERT_TRUE(!rises || raises || (arePigs && !isFriend)) << "stands up again";
                // Unless he rises, a fighter is down by the hits if and only if he is down in the
                // record. A hit that takes his last life and a record that still shows him
                // standing would fail here, and so would the reverse.
                ASSERT_TRUE(rises || (seen[isFriend][i] <= 0) == (now[i] == 0)) << "falls on one side only";
            }
            life[isFriend] = now;
        }
    }
}

// How often somebody has struck before anybody else did.
int longestTurn(const GroupRecord& wave) {
    int longest = 0, turns = 0;
    std::pair<bool, int> last;
    for (const BattleAction& action : wave.ActDefs) {
        // A skipped record neither lengthens a turn nor breaks it.
        if (action.ActType != BattleAction::action || action.ActID == "ABUF"_id) continue; // follows from another one
        const std::pair actor{action.bActCardF, action.ActCardIdx};
        // The exchange stores the new actor and returns the one before him. The actors A, A, B, A
        // count 1, 2, 1, 1, so the longest is 2. The first action gives 1 even if it equals the
        // initial pair, since turns starts at 0.
        turns = std::exchange(last, actor) == actor ? turns + 1 : 1;
        longest = std::max(longest, turns);
    }
    return longest;
}

TEST(FightWaveTest, WavesOfAllKindsEndSoonAndNobodyFallsUnseen) {
    int usual = 0, endless = 0;
    const RoleRecord beginner = newRole("子龙", "R001"_id);
    const Troop troops[]{troopOf(*beginner.player, {0}), veterans()};
    Dice dice(1);
    for (std::uint64_t seed = 1; seed <= 2000; ++seed) {
        const StageRow& stage = *std::next(tb::Stage.begin(), std::ptrdiff_t(dice.next() % tb::Stage.count()));
        // The remainder runs from 0 to waves - 1, so adding one gives a wave that the stage has.
        const int waves = int(stage.Group.size()), wave = int(dice.next() % std::uint64_t(waves)) + 1;
        // The comparison picks the index: every fifth seed sends the beginner alone, the others
        // the veterans.
        Troop friends = troops[seed % 5 > 0], enemies = enemiesOf(stage, wave);
        // Every third seed makes the sides nearly equal, where fights are longest and most likely
        // to stall.
        enemies.power = friends.power * (seed % 3 == 0 ? dice.between(0.99, 1.01) : dice.between(0.1, 3));
        Terms terms{.seed = seed, .wave = wave, .waves = waves, .kind = stage.StageType, .isPvp = seed % 11 == 0};
        if (seed % 4 == 0) terms.helper = {"H009"_id, 5};
        if (seed % 7 == 0) terms.enemiesLeft = {0, 0.3, 1, 0.02, 0.5};
        // Needed by expectNaturalFalls, which expects a drop from each enemy that falls by a hit.
        terms.drops.fill(true);
        SCOPED_TRACE(stage.ID.text() + ", seed " + std::to_string(seed));
        const GroupRecord record = fightWave(friends, enemies, terms).record;
        ASSERT_LE(record.ActDefs.size(), 60u);
        expectNaturalFalls(record, stage.StageType == EStageType::StagePigs);
        if (HasFatalFailure()) return;
        // Only defeats are sorted. One in which the same fighter struck five times or more in a
        // row counts as endless.
        if (!record.bWin) ++(longestTurn(record) < 5 ? usual : endless);
    }
    // The division rounds down: 700 usual defeats give a limit of 3, so at most 2 endless ones
    // pass. With fewer than 200 the limit would be 0, which nothing can stay below.
    EXPECT_LT(endless, usual / 200) << "somebody strikes again and again, and nobody else moves";
}

// His fall is the last that is seen of a battle.
TEST(FightWaveTest, ABossOutlivesHisGuards) {
    for (const char* const code : {"B000", "NN04"})
        for (std::uint64_t seed = 1; seed <= 300; ++seed) {
            const StageRow& stage = tb::Stage[CharId(code)];
            Troop enemies = enemiesOf(stage, 3);
            // The share of the veterans' power grows with the seed, from 0.003 to 0.9, so the
            // friends remain the stronger side.
            enemies.power = veterans().power * 0.003 * double(seed);
            const GroupRecord wave =
                fightWave(veterans(), enemies, {.seed = seed, .wave = 3, .waves = 3, .kind = stage.StageType}).record;
            // The boss stands in the fifth place. The first record that shows him at 0 must show
            // the whole side at 0, which means that no guard is left behind him.
            const auto fall =
                std::ranges::find_if(wave.ActDefs, [](const BattleAction& one) { return one.EBld[4] == 0; });
            SCOPED_TRACE(std::string(code) + ", seed " + std::to_string(seed));
            ASSERT_TRUE(fall == wave.ActDefs.end() || fall->EBld == std::vector<std::int64_t>(5, 0));
            // The battle closes with this action after a victory, and with another one after a
            // defeat.
            ASSERT_EQ(wave.ActDefs.back().ActID == "ABDP"_id, wave.bWin);
        }
}

// The guide speaks before the last record but one, and after the last.
TEST(FightWaveTest, AStrokeOfLuckEndsAFightOfAnyLengthWhereItIsWanted) {
    Troop enemies = enemiesOf(tb::Stage["N076"_id], 3);
    for (std::uint64_t seed = 1; seed <= 500; ++seed) {
        // With powers from 0.0018 to 0.9 of the veterans', the fights range from a single blow's
        // worth to a close one, and each must still end with the same pair of records.
        enemies.power = veterans().power * 0.0018 * double(seed);
        const Fought fought = fightWave(veterans(), enemies, {.seed = seed, .wave = 3, .waves = 3, .endsByLuck = true});
        const std::vector<BattleAction>& records = fought.record.ActDefs;
        ASSERT_TRUE(fought.record.bWin);
        ASSERT_EQ(records.back().ActID, "ADHT"_id) << "seed " << seed;
        ASSERT_EQ(records[records.size() - 2].ActType, BattleAction::action) << "seed " << seed;
    }
}

TEST(FightWaveTest, TheLastOfAWorldBossesLifeCanBeTaken) {
    for (int fight = 0; fight < 100; ++fight) { // it never rises again
        const Fought fought = fightWorldBoss(veterans(), "H998"_id, 100'000'000, 1000);
        // The boss has 1000 left, and the damage reported must stop there, however hard the
        // veterans hit. No seed is handed in, hence the many repetitions.
        ASSERT_EQ(fought.damage, 1000);
        ASSERT_EQ(fought.record.ActDefs.back().EBld[4], 0);
    }
}

// Everything that the client can show comes up in play.
TEST(FightWaveTest, BattlesAreFullOfSurprises) {
    std::vector<CharId> heroes;
    for (const CardCutRow& card : tb::CardCut)
        if (card.Quality >= EQuality::OrangeQuality && card.ActorType == EActorType::WuJiang) heroes.push_back(card.ID);
    // Runs on through all stages and seeds instead of starting anew in each fight, so that the
    // heroes take turns and their skills get a chance to show.
    std::size_t next = 0;
    std::set<std::string> seen;
    for (const char* const code : stages)
        for (std::uint64_t seed = 1; seed <= 400; ++seed) {
            const StageRow& stage = tb::Stage[CharId(code)];
            const int waves = int(stage.Group.size()), wave = int(seed) % waves + 1;
            Troop friends = veterans(), enemies = enemiesOf(stage, wave);
            for (Fighter& hero : friends.fighters) {
                hero.card = {heroes[next++ % heroes.size()], 11};
                // The skills must be set along with the card; otherwise the fighter would keep
                // those of the veteran he replaces.
                hero.skills = tb::CardCut[hero.card.cardID].Skills;
                hero.weapon = 101;
            }
            enemies.power = friends.power * (0.4 + double(seed % 7) / 10);
            const Fought fought = fightWave(friends, enemies,
                                            {.seed = seed,
                                             .wave = wave,
                                             .waves = waves,
                                             .kind = stage.StageType,
                                             .helper = {"H009"_id, 5},
                                             .drops = {true, true, true, true, true}});
            for (const BattleAction& action : fought.record.ActDefs) {
                seen.insert(action.ActID.text());
                if (action.bIsStroke) seen.insert("an ultimate");
                if (action.bAssCard) seen.insert("a friend's help");
                if (action.ActTypeX) seen.insert("badge " + std::to_string(action.ActTypeX));
                // EX packs three things: the remainder by 4 is the style, the next ten bits are
                // the weapon, and what is above 4095 marks resistance. For 4502 these are 2, 4502
                // / 4 % 1024 = 101 and 4502 / 4096 = 1.
                if (action.EX % 4 == int(EDamageStyle::Mofa)) seen.insert("magic");
                if (action.EX / 4 % 1024) seen.insert("a divine weapon");
                if (action.EX / 4096) seen.insert("somebody who resists");
                if (!action.FCB.empty()) seen.insert("a clone");
                if (!action.kSDamage.CBs.empty()) seen.insert("a hit on a clone");
                if (action.ActType == BattleAction::clonePass) seen.insert("a clone's blow");
                for (const Hits::Single& hit : action.kSDamage.DBSeq) {
                    if (hit.Cr) seen.insert("a critical hit");
                    if (hit.Do) seen.insert("a dodge among them");
                }
                for (const Hits::Target& hit : action.kSDamage.DBs) {
                    if (hit.Mt) seen.insert("a dodge");
                    if (hit.Dr) seen.insert("a drop");
                    if (hit.Da < 0) seen.insert("a heal");
                }
                for (const std::uint64_t mask : action.EBufBits)
                    if (mask) seen.insert("buffs");
            }
        }
    std::istringstream moments("AFLY, ABAS, ACAP, CAAP, ABAP, ABDP, ABUF, ADHT, RRRR, ARLV, T308, S107, S119, S135, "
                               "S174, S454, S994, ASFB, S132, an ultimate, a friend's help, badge 2, badge 4, badge "
                               "8, magic, a divine weapon, somebody who resists, a clone, a hit on a clone, a clone'"
                               "s blow, a critical hit, a dodge among them, a dodge, a drop, a heal, buffs");
    // Splits the list at its commas and skips the blanks after each one, while blanks inside a
    // name stay. A name must be spelled exactly as it was put into the set above, such as "badge
    // 2" for an ActTypeX of 2.
    for (std::string moment; std::getline(moments >> std::ws, moment, ',');)
        EXPECT_TRUE(seen.contains(moment)) << moment;
}
