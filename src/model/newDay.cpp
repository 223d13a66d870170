/*
 * Gives the player's record its fresh daily and weekly allowances, and turns day numbers into
 * running counts of weeks and meals. A caller can compare two such counts to learn whether a new
 * week or banquet has come between them.
 */
#include "model/newDay.h"

#include "model/levels.h"
#include "model/stages.h"
#include "tables/Details.h"
#include "tables/VipExp.h"

namespace {

constexpr CharId weekChest = "Q005"_id; // the other chests of daily activity begin with Q too

}

void forgetDay() {
    PlayerRecord& role = player();
    upDataStageInfo();
    role.m_kVitalities.clear();
    // The week's chest survives midnight, and only forgetWeek takes it off the list.
    std::erase_if(role.m_kReward, [](CharId claimed) { return claimed.text()[0] == 'Q' && claimed != weekChest; });
    role.m_uiExGoldDayNum = role.m_uiExCmapExpDayNum = role.uiTodayShareTimes = 0;
    roleDate->uiFriendPointDailyValue = 0;
    roleDate->uiCheckInIsGet = 1; // today's rewards wait
    roleDate->towerProgressInfo.uiFTimes = getVipPrivileges().HundredFreeLevels;
    roleDate->towerProgressInfo.uiCTimes = getVipPrivileges().HundredChargeTimes;
    role.m_kNationStageRedFlag = getPlayerLv() >= nationStagesFromLv;
    if (hasLoginReward()) role.m_kLandRewards.front().bCanGet = 1;
}

void forgetWeek() {
    player().m_uiScore = 0;
    std::erase(player().m_kReward, weekChest);
}

// With day 0 a Thursday, as in Unix time, Sunday is day 3 and gives 6 / 7 = 0, and Monday is day 4
// and gives 7 / 7 = 1.
std::int64_t weekOf(std::int64_t day) { return (day + 3) / 7; }

// On day 10 this is 20 in the morning, 21 from noon and 22 from six. Day 11 starts at 22 too, so
// midnight serves no meal.
std::int64_t mealOf(std::int64_t day, int secondOfDay) {
    constexpr int noon = 12 * 3600, evening = 18 * 3600;
    return 2 * day + (secondOfDay >= noon) + (secondOfDay >= evening);
}

void serveBanquet() { player().m_uiRemainPapapaNums = std::max(player().m_uiRemainPapapaNums, 1); }

bool hasLoginReward() {
    const auto& days = player().m_kLandRewards;
    // The test for an empty list comes first, since front() needs an element. forgetDay relies on
    // this before it writes to front().
    return !days.empty() && std::size_t(days.front().uiDayNum) < tb::Details.count();
}
