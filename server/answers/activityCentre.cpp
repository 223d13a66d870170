#include "server/answers/activityCentre.h"

#include "core/DF/levels.h"
#include "model/bonds.h"
#include "model/levels.h"
#include "server/answers/festivals.h"
#include "server/calendar.h"
#include "server/dealings.h"
#include "server/doubled.h"
#include "server/people.h"
#include "server/recharged.h"
#include "tables/LuckySkill.h"
#include "tables/Stage.h"

#include <algorithm>
#include <map>

// The activity centre. A claim is named by the activity's kind and its step.

namespace {

using Kind = EOpenningActivityType;

// The places of a race, from the prize of each day to those of its end, and how many steps they are worth.
struct Band {
    int first, last, worth;
};
constexpr Band bands[]{{0, 10, 1}, {1, 1, 10}, {2, 3, 6}, {4, 10, 3}};

// What the player has claimed, by the id that names the claim: for good, today, or in this round.
struct ActivityClaims {
    Once<std::uint32_t> done{};
    FIELDS(done)
};

bool isStreak(Kind kind) {
    return kind == Kind::ACTIVITY_TYPE_CONTINUS_CHARGE || kind == Kind::ACTIVITY_TYPE_DAILY_CONTUINE_CHARGE_2;
}
bool isRace(Kind kind) { return kind == Kind::ACTIVITY_TYPE_SHENBIN_RATE || kind == Kind::ACTIVITY_TYPE_HAREM_RUSHL; }
int stepsOf(Kind kind) { return isStreak(kind) ? 15 : isRace(kind) ? int(std::size(bands)) : 6; }

// Some come back each day, and one streak after the other.
bool isDaily(Kind kind, int step) {
    return kind == Kind::ACTIVITY_TYPE_DAILY_ACCUM_CHARGE || (isRace(kind) && step == 1);
}
Once<std::uint32_t>& claimsOf(LocalServer::Account& account, Kind kind, int step) {
    if (kind == Kind::ACTIVITY_TYPE_DAILY_CONTUINE_CHARGE_2)
        return account.round<ActivityClaims>(GameEvent::streak).done;
    return isDaily(kind, step) ? account.today<ActivityClaims>().done : account.of<ActivityClaims>().done;
}

// The first five run for fifteen days from the player's first look at them, the others are about a day.
constexpr int openingDays = 15;
struct Opening {
    std::int64_t day = 0;
    FIELDS(day)
};
int secondsSince(LocalServer::Account& account) {
    const std::int64_t first = account.of<Opening>().day;
    return first == 0 ? 0 : int(account.day - first) * aDay + secondOfDay();
}
int secondsLeft(LocalServer::Account& account, Kind kind) {
    if (kind == Kind::ACTIVITY_TYPE_DAILY_CONTUINE_CHARGE_2) return secondsLeft(GameEvent::streak);
    if (kind > Kind::ACTIVITY_TYPE_ACCUM_CHARGE) return aDay - secondOfDay();
    return std::max(openingDays * aDay - secondsSince(account), 0);
}

// Of a streak: one day's reward a day. Once all are taken, the day after the last one has come.
bool isPaidToday(LocalServer::Account& account, Kind kind) {
    return account.today<ActivityClaims>().done.has(std::uint32_t(kind));
}
int dayOf(LocalServer::Account& account, Kind kind) {
    int paid = 0;
    while (paid < stepsOf(kind) && claimsOf(account, kind, paid + 1).has(claimOf(kind, paid + 1).number())) ++paid;
    return isPaidToday(account, kind) ? paid : paid + 1;
}

// The packs of a level are for the whole server: the first level's are gone in two days, the last one's in twelve.
constexpr int packs = 100;
int packsGone(LocalServer::Account& account, int step) {
    const Kind kind = Kind::ACTIVITY_TYPE_LEVEL_RUSH;
    const int own = claimsOf(account, kind, step).has(claimOf(kind, step).number());
    return std::min(2 * (secondsSince(account) / anHour) / step + own, packs);
}

// Where the player stood in the races when the last day ended: among the first ten, or nowhere (0).
struct Places {
    int power = 0, harem = 0;
    FIELDS(power, harem)
};
int placeIn(LocalServer::Account& account, Kind kind) {
    const Places& places = account.of<Places>();
    return kind == Kind::ACTIVITY_TYPE_SHENBIN_RATE ? places.power : places.harem;
}

template <class Score> int placeAmongOthers(std::int64_t own, Score score) {
    const int place = 1 + int(std::ranges::count_if(people(), [&](const auto& one) { return score(one) > own; }));
    return own > 0 && place <= bands[0].last ? place : 0;
}

int haremStagesWon(const PlayerRecord& role) {
    return int(std::ranges::count_if(role.m_kStageInfo, [](const StageInfo& stage) {
        const StageRow* row = tb::Stage.find(stage.uiStageID);
        return row && row->StageType == EStageType::StageGirl && stage.uiWinTotal > 0;
    }));
}
// The others have won one for each three levels above those at which the harem's stages open.
int haremStagesWon(const OtherPlayer& one) {
    return std::max(getRoleLvByExp(one.m_uiEXP) - DF::LEVEL_LIMIT_HOUGONGGUANKA, 0) / 3;
}
int placeNow(LocalServer::Account& account, Kind kind) {
    const PlayerRecord& role = player(account);
    return kind == Kind::ACTIVITY_TYPE_SHENBIN_RATE
               ? placeAmongOthers(role.m_uiShenbing, [](const OtherPlayer& one) { return one.m_uiShenbing; })
               : placeAmongOthers(haremStagesWon(role), [](const OtherPlayer& one) { return haremStagesWon(one); });
}
// The first but for the player.
std::string leaderOf(LocalServer::Account& account, Kind kind) {
    return placeIn(account, kind) == 1 ? player(account).m_acPlayerName : people().front().m_acPlayerName;
}

RewardInfo rewardOf(Kind kind, int step) {
    constexpr int sums[]{60, 300, 980, 1980, 3280, 6480};
    RewardInfo reward = rewardOfStep(step);
    switch (kind) {
    case Kind::ACTIVITY_TYPE_LEVEL_RUSH:
        reward.uiConValue1 = 10 * step;
        reward.uiSpeciluiSpecilItemCountsItemID = packs;
        break;
    case Kind::ACTIVITY_TYPE_SHENBIN_RATE:
    case Kind::ACTIVITY_TYPE_HAREM_RUSHL: {
        const Band& band = bands[step - 1];
        reward = rewardOfStep(band.worth);
        reward.uiConValue1 = band.first;
        reward.uiConValue2 = band.last;
        if (band.first == 1 && kind == Kind::ACTIVITY_TYPE_SHENBIN_RATE) {
            reward.uiRewardCardIDs = {"H003"_id};
            reward.uiRewardCardCounts = {1};
        }
        break;
    }
    case Kind::ACTIVITY_TYPE_LUCKYSKILL_CUSTOM_MADE:
        reward.uiConValueID = std::next(tb::LuckySkill.begin(), 7 * step)->ID;
        break;
    case Kind::ACTIVITY_TYPE_CONTINUS_CHARGE:
    case Kind::ACTIVITY_TYPE_DAILY_CONTUINE_CHARGE_2: {
        constexpr int firstPrize = 7, secondPrize = 15;
        reward.uiConValue1 = sums[0];
        if (step == firstPrize) {
            reward.uiRewardCardIDs = {reward.uiSpecilItemID = "H001"_id};
            reward.uiRewardCardCounts = {1};
            reward.uiRewardType = 3;
        } else if (step == secondPrize) {
            reward.uiRewardEquipIDs = {reward.uiSpecilItemID = "E402"_id};
            reward.uiRewardEquipCounts = {1};
            reward.uiRewardType = 2;
        }
        break;
    }
    default: reward.uiConValue1 = sums[step - 1];
    }
    return reward;
}

bool isReached(LocalServer::Account& account, Kind kind, int step) {
    const RewardInfo reward = rewardOf(kind, step);
    switch (kind) {
    case Kind::ACTIVITY_TYPE_ACCUM_CHARGE: return player(account).m_uiVipEXP >= reward.uiConValue1;
    case Kind::ACTIVITY_TYPE_DAILY_ACCUM_CHARGE: return account.today<RechargedToday>().diamonds >= reward.uiConValue1;
    case Kind::ACTIVITY_TYPE_CONTINUS_CHARGE:
    case Kind::ACTIVITY_TYPE_DAILY_CONTUINE_CHARGE_2:
        return secondsLeft(account, kind) > 0 && step == dayOf(account, kind) && !isPaidToday(account, kind) &&
               account.today<RechargedToday>().diamonds >= reward.uiConValue1;
    case Kind::ACTIVITY_TYPE_SHENBIN_RATE:
    case Kind::ACTIVITY_TYPE_HAREM_RUSHL: { // the first step is for each day, the others come at the end
        const bool isOver = secondsLeft(account, kind) == 0;
        const int place = placeIn(account, kind);
        return isOver == (step > 1) && place > 0 && reward.uiConValue1 <= place && place <= reward.uiConValue2;
    }
    case Kind::ACTIVITY_TYPE_LEVEL_RUSH:
        return packsGone(account, step) < packs && getRoleLvByExp(player(account).m_uiEXP) >= reward.uiConValue1;
    case Kind::ACTIVITY_TYPE_LUCKYSKILL_CUSTOM_MADE: {
        const ActingFor theirs(account);
        return LuckSkillIsComplete(reward.uiConValueID);
    }
    default: return false; // it has no goals
    }
}

std::map<Kind, WaitsInCentre::Asked>& ownWaits() {
    static std::map<Kind, WaitsInCentre::Asked> all; // filled before main() begins
    return all;
}

bool isWaiting(LocalServer::Account& account, Kind kind, int step) {
    return isReached(account, kind, step) && !claimsOf(account, kind, step).has(claimOf(kind, step).number());
}
bool canClaim(LocalServer::Account& account, Kind kind) {
    if (const auto own = ownWaits().find(kind); own != ownWaits().end()) return !own->second(account).empty();
    for (int step = 1; step <= stepsOf(kind); ++step)
        if (isWaiting(account, kind, step)) return true;
    return false;
}

// Of a streak one reward a day.
Rewards claim(LocalServer::Account& account, Kind kind, int step) {
    claimsOf(account, kind, step).add(claimOf(kind, step).number());
    if (isStreak(kind)) account.today<ActivityClaims>().done.add(std::uint32_t(kind));
    return rewardsOf(rewardOf(kind, step));
}

// A race ranks its players each night, also those who are away. The latest prize waits on the page while the race goes
// on; nobody can fetch those before it, nor the very last one.
Rewards prizesMissed(LocalServer::Account& account, Kind kind) {
    const std::int64_t end = account.of<Opening>().day + openingDays;
    std::int64_t nights = std::min(dayNumber(), end) - account.day - (dayNumber() < end);
    Rewards prizes;
    if (placeNow(account, kind) == 0) return prizes;
    for (; nights > 0; --nights) append(prizes, rewardsOf(rewardOf(kind, 1)));
    return prizes;
}

} // namespace

WaitsInCentre::WaitsInCentre(Kind kind, Asked unfetched) { ownWaits().emplace(kind, unfetched); }

RewardInfo rewardOfStep(int step) {
    return {.uiRewardItemIDs = {"I040"_id, "I501"_id},
            .uiRewardItemCounts = {step, 10 * step},
            .uiMoneys = 20 * step,
            .uiGolds = 10'000 * step};
}

AT_MIDNIGHT(endDailyRewards) {
    for (const ActivityTBRow& tab : tb::ActivityTB) {
        const Kind kind = tab.OpenningActivityType;
        Rewards left;
        for (int step = 1; step <= stepsOf(kind); ++step)
            if ((isDaily(kind, step) || isStreak(kind)) && isWaiting(account, kind, step))
                append(left, claim(account, kind, step));
        if (isRace(kind)) append(left, prizesMissed(account, kind));
        sendUnfetched(server, account, tab.Name, left);
    }
}

AT_MIDNIGHT(rankRacers) {
    const std::int64_t first = account.of<Opening>().day;
    if (first == 0 || account.day >= first + openingDays) return;
    account.of<Places>() = {placeNow(account, Kind::ACTIVITY_TYPE_SHENBIN_RATE),
                            placeNow(account, Kind::ACTIVITY_TYPE_HAREM_RUSHL)};
}

ANSWER(AcitvityNewMsg) {
    answer.kActivityTBInfo.assign(tb::ActivityTB.begin(), tb::ActivityTB.end());
    std::ranges::stable_sort(answer.kActivityTBInfo, {}, &ActivityTBRow::Index);
    std::int64_t& opened = account.of<Opening>().day;
    if (opened == 0) opened = dayNumber();
    constexpr int ownOfTheClient = 1000; // from there on
    for (const ActivityTBRow& row : answer.kActivityTBInfo) {
        const Kind kind = row.OpenningActivityType;
        if (int(kind) >= ownOfTheClient) continue;
        const bool isWaiting = canClaim(account, kind);
        if (isWaiting || secondsLeft(account, kind) > 0) answer.uiActivityTypeInfo.push_back({kind, isWaiting});
    }
}

ANSWER(AcitvityNewInfoMsg) {
    const Kind kind = request.uiSubActivityType;
    answer.ileftSec = secondsLeft(account, kind);
    if (isRace(kind)) answer.uiRank = placeIn(account, kind);
    if (kind == Kind::ACTIVITY_TYPE_MOREDROP) {
        for (int output = 0; output < int(Output::count); ++output)
            answer.uiActivityDetailInfo.push_back({timesToday(Output(output))});
        return;
    }
    answer.uiConRechargeDay = dayOf(account, kind);
    answer.uiTodayRechargeValue = account.today<RechargedToday>().diamonds;
    answer.uiIsGet = isPaidToday(account, kind);
    const bool isDaily = kind == Kind::ACTIVITY_TYPE_DAILY_ACCUM_CHARGE;
    for (int step = 1; step <= stepsOf(kind); ++step) {
        const CharId claim = claimOf(kind, step);
        answer.uiActivityDetailInfo.push_back(
            {.uiActivityID = claim,
             .uiIsGet = claimsOf(account, kind, step).has(claim.number()),
             .uiGetCount = packsGone(account, step),
             .uiTotalRechargeValue = isDaily ? answer.uiTodayRechargeValue : player(account).m_uiVipEXP,
             .acRankName = isRace(kind) ? leaderOf(account, kind) : "",
             .RewardInfo = rewardOf(kind, step)});
    }
}

ANSWER(AcitvityNewGetMsg) {
    const Kind kind = answer.uiActivityType = Kind(request.uiActivityID.number() / claimsPerKind);
    const int step = int(request.uiActivityID.number() % claimsPerKind);
    demand(step >= 1 && step <= stepsOf(kind), notYet);
    demand(!claimsOf(account, kind, step).has(request.uiActivityID.number()), taken);
    if (kind == Kind::ACTIVITY_TYPE_LEVEL_RUSH) demand(packsGone(account, step) < packs, soldOut);
    demand(isReached(account, kind, step), notYet);
    pay(account, claim(account, kind, step));
    if (kind == Kind::ACTIVITY_TYPE_LEVEL_RUSH) answer.uiValue = packsGone(account, step);
}
