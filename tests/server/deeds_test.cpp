/*
 * Lets two troops fight with chosen skills and reads the record of the wave to see whether skills
 * and marks have the effect they claim. A fight is tied to its seed, so the tests go through many
 * seeds and name the failing one where it helps.
 */
#include "server/fight/Fate.h"
#include "server/fight/deeds.h"
#include "server/fight/troops.h"
#include "tables/CardCut.h"
#include "tables/Skill.h"
#include "tests/support/veterans.h"

#include <algorithm>
#include <gtest/gtest.h>
#include <set>

// What skills promise, fights do.

namespace {

// Everybody on both sides has these skills.
GroupRecord fightOf(const std::vector<CharId>& skills, std::uint64_t seed) {
    Troop friends = veterans(), enemies = enemiesOf(tb::Stage["N020"_id], 3);
    // With 95 percent of the friends' power the enemies are nearly their equals.
    enemies.power = friends.power * 0.95;
    for (Troop* troop : {&friends, &enemies})
        for (Fighter& fighter : troop->fighters) fighter.skills = skills;
    return fightWave(friends, enemies, {.seed = seed}).record;
}

bool uses(const GroupRecord& wave, CharId skill) {
    return std::ranges::find(wave.ActDefs, skill, &BattleAction::ActID) != wave.ActDefs.end();
}

} // namespace

TEST(DeedsTest, HeroesUseEachSkillThatTheyLearn) {
    std::set<CharId> learnt;
    for (const CardCutRow& card : tb::CardCut) learnt.insert(card.Skills.begin(), card.Skills.end());
    for (const CharId skill : learnt) {
        bool isUsed = false;
        // Chance may keep a skill from being used in one fight, so up to 39 seeds are tried.
        for (std::uint64_t seed = 1; seed < 40 && !isUsed; ++seed) isUsed = uses(fightOf({skill}, seed), skill);
        EXPECT_TRUE(isUsed) << skill.text() << " " << tb::Skill[skill].Name;
    }
}

TEST(DeedsTest, NoMarkIsForShowAlone) {
    for (const SkillRow& skill : tb::Skill) {
        const Marks marks = marksOf(skill.ID);
        for (const std::uint64_t mask : {marks.actor, marks.targets})
            EXPECT_TRUE(mask == 0 || conditionOf(mask) != Condition{}) << skill.ID.text() << " " << skill.Name;
    }
}

TEST(DeedsTest, WhoeverIsSpellboundUsesNoSkill) {
    constexpr std::uint64_t bound = buffs::helpless | bit(EBufBit::silenced);
    const std::vector<CharId> skills{"S278"_id, "S441"_id, "S140"_id, "S508"_id}; // silence, pigs, and two ambushes
    int spellbound = 0;
    for (std::uint64_t seed = 1; seed < 200; ++seed) {
        const GroupRecord wave = fightOf(skills, seed);
        // Starts at 1, because each record is compared with the one before it.
        for (std::size_t n = 1; n < wave.ActDefs.size(); ++n) {
            const BattleAction& action = wave.ActDefs[n];
            const auto marks = [&](const BattleAction& record) {
                // The actor's side chooses the list, and its index counts from 1.
                return (action.bActCardF ? record.FBufBits : record.EBufBits).at(std::size_t(action.ActCardIdx - 1));
            };
            // The same mark must stand in both records. One found in a single record may have come
            // or gone with this very action, which proves nothing.
            const bool isBound = marks(wave.ActDefs[n - 1]) & marks(action) & bound; // before and after
            spellbound += isBound;
            EXPECT_FALSE(isBound && std::ranges::find(skills, action.ActID) != skills.end())
                << action.ActID.text() << ", seed " << seed << ", record " << n;
        }
    }
    // Without enough spellbound actions the check above would pass without having tested anything.
    EXPECT_GT(spellbound, 50);
}
