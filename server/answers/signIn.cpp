/*
 * Answers the monthly sign-in calendar and the rewards of the first logins. The month's record
 * keeps one mark per day, and monthOf fits it to the current month before either calendar answer
 * reads it, so an entry's index is the day of the month less one. Rewards are not stored with the
 * marks: calendarOf works them out anew, and payDay books the one claimed. Login rewards run on a
 * separate counter in the player's record.
 */
#include "engine/base/clock.h"
#include "model/levels.h"
#include "model/messages/activities.h"
#include "server/calendar.h"
#include "server/dealings.h"
#include "server/firstDay.h"

#include <algorithm>

// Signing in day by day, and the rewards of the first logins.

namespace {

enum Refusal { taken = 8433, alreadySigned = 8497, nothingMissed = 8498 };

// What the days of this month bring.
std::vector<CheckInReward> calendarOf(int month, int days) {
    // Every fifth day takes a hero: day 5 gives index 0 and day 30 index 5, the last of the six.
    constexpr CharId heroes[]{"H030"_id, "H031"_id, "H037"_id, "H038"_id, "H039"_id, "H017"_id};
    // Days 1, 6, 11 and so on take index day / 5, so day 31 reaches index 6, the last one here.
    constexpr CharId things[]{"I040"_id, "I031"_id, "I036"_id, "I033"_id, "I027"_id, "I028"_id, "I043"_id};
    std::vector<CheckInReward> rewards;
    for (int day = 1; day <= days; ++day) {
        CheckInReward reward{.m_uiMouth = month};
        switch (day % 5) {
        case 0:
            reward.m_uiRewardGoodsID1 = heroes[day / 5 - 1];
            reward.m_eRewardGoodsStyle1 = ERewardGoodsStyle::RIS_CARD;
            reward.m_uiRewardGoodsNum1 = 1;
            break;
        case 1:
            reward.m_uiRewardGoodsID1 = things[day / 5];
            reward.m_eRewardGoodsStyle1 = ERewardGoodsStyle::RGS_ITEM;
            reward.m_uiRewardGoodsNum1 = 2;
            reward.m_uiIsDouble = 1;
            // Day 6 doubles from VIP rank 2, day 11 from rank 3 and day 16 from rank 0.
            reward.m_uiLimitVipLevel = day % 4;
            reward.m_uiBet = 2;
            break;
        case 2: reward.m_uiGolds = 1000 * day; break;
        case 3: reward.m_uiDiamonds = 5 * day; break;
        case 4: reward.m_uiExp = 500 * day; break;
        }
        rewards.push_back(reward);
    }
    return rewards;
}

struct Month {
    std::vector<QianDaoEnter::Day> days{};
    FIELDS(days)
};

Month& monthOf(LocalServer::Account& account) {
    Month& month = account.round<Month>(GameEvent::month);
    const Round dates = roundOf(GameEvent::month, dayNumber());
    month.days.resize(std::size_t(dates.end - dates.first));
    // If the account's first day lies four days after the month's start, days 1 to 4 are marked
    // beforeFirst. For an older account the difference is negative and clamps to 0, so no day is
    // marked.
    const std::int64_t before = std::clamp<std::int64_t>(firstDayOf(account) - dates.first, 0, month.days.size());
    std::fill_n(month.days.begin(), before, QianDaoEnter::Day{QianDaoEnter::beforeFirst});
    return month;
}

void payDay(LocalServer::Account& account, const CheckInReward& day) {
    // getVipRank and player() take no account, so this scope has to stand before them.
    const ActingFor theirs(account);
    const bool isDoubled = day.m_uiIsDouble == 1 && getVipRank() >= day.m_uiLimitVipLevel;
    const std::int64_t times = isDoubled ? day.m_uiBet : 1;
    player().m_uiGold += times * day.m_uiGolds;
    player().m_uiMoney += times * day.m_uiDiamonds;
    player().m_uiCampExp += times * day.m_uiExp;
    applyRewards(rewardsOf(kindOf(day.m_eRewardGoodsStyle1), day.m_uiRewardGoodsID1, times * day.m_uiRewardGoodsNum1));
}

int today() { return wallTime::local().day; }

} // namespace

ANSWER(QianDaoEnter) {
    const Month& month = monthOf(account);
    answer.uiToday = today();
    answer.uiIsCheckIn = month.days[std::size_t(answer.uiToday - 1)].uiGet;
    answer.kCheckInRewardInfos = calendarOf(wallTime::local().month, int(month.days.size()));
    answer.kCheckInGetInfos = month.days;
}

ANSWER(QianDaoGet) {
    Month& month = monthOf(account);
    // The earliest day still at 0. If there is none, day becomes one past the month's length,
    // which the check below refuses before using it as an index.
    const auto missed = std::ranges::find(month.days, 0, &QianDaoEnter::Day::uiGet);
    const int day = request.uiType == SignIn::today ? today() : int(missed - month.days.begin()) + 1;
    // For a missed day the bool subtracts 1: on the 10th, day 9 is the latest that can be made up.
    if (day > today() - (request.uiType == SignIn::missedDay) || month.days[std::size_t(day - 1)].uiGet != 0)
        throw Refused{request.uiType == SignIn::today ? alreadySigned : nothingMissed};
    if (request.uiType == SignIn::missedDay) spend(player(account).m_uiMoney, getSundryNum("A034"_id), noDiamonds);
    month.days[std::size_t(day - 1)].uiGet = 1;
    if (day == today()) account.role->uiCheckInIsGet = 0;
    // The calendar is built just up to this day, so its last entry is the day's reward.
    payDay(account, calendarOf(wallTime::local().month, day).back());
    answer.uiCheckDay = day;
    answer.uiIsCheckIn = month.days[std::size_t(today() - 1)].uiGet;
    answer.kCheckInGetInfos = month.days;
}

ANSWER(LoginReward) {
    LandReward& login = player(account).m_kLandRewards.at(0);
    // uiDayNum counts the rewards already taken, hence the + 1. An empty list fails the demand
    // before anything changes.
    const Rewards won = rewardsOfLoginDay(login.uiDayNum + 1);
    demand(login.bCanGet && !won.empty(), taken);
    ++login.uiDayNum;
    login.bCanGet = false;
    pay(account, won);
}
