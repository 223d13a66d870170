/*
 * Describes a bond for its page: who belongs to it, who is there, and what it brings. `storyOf`
 * collects the cards in the camps and among the substitutes, lets `fill` and `nameOf` work through
 * the places, counted from 1, and leaves the wording of the bonus to `tellBonus`. An empty `hero`
 * means that the leader's page asks, which limits the words for strength.
 */
#include "model/bondStory.h"

#include "model/art.h"
#include "model/inventory.h"

#include <algorithm>
#include <array>
#include <cmath>

namespace {

constexpr std::string_view leader = "主角";

// ---- who is there -------------------------------------------------------------------------------------------------

// A bond of friends whose last place anybody of its nation may take, unless it belongs to a princess.
bool takesAnybody(const LuckySkillRow& bond) {
    constexpr std::array princesses{"H103"_id, "H104"_id, "H105"_id, "H106"_id, "H107"_id, "H108"_id};
    const auto& last = bond.members(bond.HeroCount);
    return bond.CardNation != ECardNation::None && bond.Target == ETarget::Friend &&
           std::ranges::find_first_of(last, princesses) == last.end();
}

// How often a place is filled by those who stand there.
int fill(const LuckySkillRow& bond, int place, const std::vector<int>& slots, CharId hero) {
    int count = 0;
    for (const int slot : slots) {
        const CharId card = slot == 0 ? CharId{} : getCardIdWithSlot(slot); // the leader joins by name
        if (!card) continue;
        // A card counts once for a place, even if the place lists it twice.
        count += int(std::ranges::count(bond.members(place), card) > 0);
        // One taker of the open place is enough, so the search ends here. The hero whose bond this
        // is can't fill it as a mere countryman.
        if (place == bond.HeroCount && card != hero && takesAnybody(bond) &&
            getCardForID(card).CardNation == bond.CardNation)
            return count + 1;
    }
    return count;
}

std::string nameOf(const LuckySkillRow& bond, int place) {
    const bool isOfNation = bond.CardNation != ECardNation::None && bond.HeroName[1] != leader &&
                            bond.DamageRateW == 0 && bond.DamageRateM == 0 && bond.GoldDropAcc == 0;
    return isOfNation && place == bond.HeroCount ? "任意" + getCardNationForCH(bond.CardNation) + "武将"
                                                 : bond.HeroName[place];
}

// ---- what it brings -----------------------------------------------------------------------------------------------

struct Strength {
    const char* word;
    double most;
};
// In rising order, as the first limit that isn't exceeded decides; the last one is there to catch
// all the rest.
constexpr std::array strengths{Strength{"微量", 0.05}, Strength{"少量", 0.1},  Strength{"中量", 0.15},
                               Strength{"大量", 0.2},  Strength{"巨量", 0.29}, Strength{"海量", 1e9}};

// The leader's page knows five.
std::size_t strengthOf(double rate, bool ofLeader) {
    const auto found = std::ranges::find_if(strengths, [rate](const Strength& one) { return rate <= one.most; });
    // A rate of 0.12 is above 0.1 but within 0.15, so index 2. A rate of 0.5 reaches index 5 for a
    // hero, but is held at 4 for the leader.
    return std::min<std::size_t>(std::size_t(found - strengths.begin()), strengths.size() - (ofLeader ? 2 : 1));
}

std::string occupied(const LuckySkillRow& bond) {
    constexpr std::array occupations{"", "智", "敏", "王"};
    // Occupation 0 adds no word; `at` throws for a value above 3.
    return std::string(occupations.at(std::size_t(bond.Occupation))) + "武将";
}
std::string whom(const LuckySkillRow& bond) { return getCardNationForCH(bond.CardNation) + occupied(bond); }

void tellBonus(const LuckySkillRow& bond, bool ofLeader, BondStory& story) {
    const bool isAgainst = bond.Target == ETarget::Enemy;
    const auto strength = [&](double rate) {
        const std::size_t index = strengthOf(rate, ofLeader);
        // Only index 5 sets the mark, so a bond on the leader's page is never strong.
        story.isStrong |= index == strengths.size() - 1;
        return std::string(strengths[index].word);
    };
    // The kinds exclude each other in this order: damage, then gold, then stats. Reductions are
    // negative, hence the absolute value; `joining` in `storyOf` tells the direction.
    if (bond.DamageRateW != 0 && bond.DamageRateM != 0) {
        story.bonus = (isAgainst ? "对敌方" : "敌方") + whom(bond) + strength(std::abs(bond.DamageRateW)) + "伤害";
        return;
    }
    if (!isAgainst && bond.GoldDropAcc != 0) {
        story.bonus = "金钱掉落";
        return;
    }
    const std::pair<const char*, double> rates[]{
        {"攻击", bond.AttackRate}, {"暴击", bond.CritRate},  {"闪避", bond.DodgeRate}, {"血量", bond.HPRate},
        {"魔抗", bond.MoFangRate}, {"速度", bond.SpeedRate}, {"护甲", bond.WuFangRate}};
    std::string stats;
    // Stats of equal strength share one word, weakest group first: attack and crit at 0.08 with HP
    // at 0.18 give "少量攻击、暴击，大量血量". Rates of zero or below are left out.
    for (std::size_t index = 0; index < strengths.size(); ++index) {
        std::string group;
        for (const auto& [stat, rate] : rates)
            if (rate > 0 && strengthOf(rate, ofLeader) == index)
                group += (group.empty() ? strength(rate) : "、") + stat;
        if (!group.empty()) stats += (stats.empty() ? "" : "，") + group;
    }
    const bool hasOccupation = int(bond.Occupation) != 0;
    story.bonus = (isAgainst ? "对敌方" + whom(bond) : hasOccupation ? occupied(bond) : "") + stats;
}

} // namespace

BondStory storyOf(const LuckySkillRow& bond, CharId hero) {
    std::vector<int> camps, substitutes;
    // Needs a player. Empty slots may go into the lists, as `fill` skips them.
    for (const CampInfo& camp : player().m_kCamp) camps.push_back(camp.m_uiCardIndex);
    for (const BackupCamp& place : player().m_kBackupCamp) substitutes.push_back(place.cardSlot);
    BondStory story;
    for (int place = 1; place <= std::min(bond.HeroCount, 5); ++place) {
        // The leader is always present, so a place that bears his name starts at 1.
        const int there =
            int(bond.HeroName[place] == leader) + fill(bond, place, camps, hero) + fill(bond, place, substitutes, hero);
        story.partners.push_back({nameOf(bond, place), there > 0});
        story.count += there;
    }
    story.isComplete = story.count >= bond.HeroCount;
    story.joining = bond.DamageRateW < 0 || bond.DamageRateM < 0 ? "一起上阵减少" : "一起上阵增加";
    tellBonus(bond, !hero, story);
    return story;
}
