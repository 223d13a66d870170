/*
 * Runs the spring festival's two reward tracks, recharges and red packets, and sells its gift
 * packs along with those of the lantern festival. Both tracks share one record per season:
 * festivalToday opens it and notes whether the day's recharges suffice, isReady judges a row, and
 * claimDay pays it once. At midnight the recharge rewards earned but not claimed are sent on if
 * the season has ended.
 */
#include "server/answers/festivals.h"
#include "server/calendar.h"
#include "server/dealings.h"
#include "server/recharged.h"
#include "tables/ContinueReward.h"

#include <utility>

// Spring festival. It has seven days, of which one comes at each of its turns; then it begins anew.

namespace {

struct SpringFestival {
    Once<CharId> taken{};
    Once<int> reached{}; // days with enough recharged
    FIELDS(taken, reached)
};

int festivalDay(std::int64_t day) {
    constexpr int festivalDays = 7;
    // Numbers 0 to 6 give days 1 to 7, and number 7 is day 1 again.
    return numberOf(GameEvent::springFestival, day) % festivalDays + 1;
}

// Who has recharged enough on a day can claim its reward on the later ones too.
SpringFestival& festivalToday(LocalServer::Account& account) {
    SpringFestival& mine = account.round<SpringFestival>(GameEvent::springSeason);
    // The first recharge row sets the target for all the days.
    const int target = tb::ContinueRewardOf.all(recharges).front()->ReciveCounts;
    // Goes by account.day, not dayNumber(), so that at midnight the recharges still count for the
    // day that is ending. The day is noted when this function runs, so call it before reading
    // reached.
    if (festivalOf(account.day) == DF::ACTIVITYTPYE::A_CHUNJIE && account.today<RechargedToday>().diamonds >= target)
        mine.reached.add(festivalDay(account.day));
    return mine;
}

bool isReady(const SpringFestival& mine, const ContinueRewardRow& day) {
    if (!isOn(GameEvent::springFestival)) return false;
    // A recharge row needs its own day to have been reached. Other rows open with time: on day 3,
    // those of days 1 to 3 are ready.
    return day.TypeInNum == recharges ? mine.reached.has(day.Serial) : day.Serial <= festivalDay(dayNumber());
}

std::vector<FestivalDay> daysOf(LocalServer::Account& account, FestivalTrack track) {
    const SpringFestival& mine = festivalToday(account);
    std::vector<FestivalDay> days;
    // The status is 3 for taken, 2 for ready to claim and 1 for not ready; taken is tested first,
    // as a taken row may still count as ready.
    for (const ContinueRewardRow* row : tb::ContinueRewardOf.all(track))
        days.push_back({row->Serial, row->ID, mine.taken.has(row->ID) ? 3 : isReady(mine, *row) ? 2 : 1});
    return days;
}

void claimDay(LocalServer::Account& account, CharId id, ChunJieChongZhiGet::Answer& answer) {
    demandDayOf(GameEvent::springFestival);
    SpringFestival& mine = festivalToday(account);
    const ContinueRewardRow& day = need(tb::ContinueReward.find(id), notYet);
    demand(isReady(mine, day), notYet);
    // add both tests and records the claim, so it has to follow the other demands: a refused claim
    // must not be marked as taken.
    demand(mine.taken.add(id), taken);
    answer.uiActivityID = id;
    answer.uiDay = day.Serial;
    pay(account, rewardsOf(day));
}

} // namespace

AT_MIDNIGHT(keepRecharges) {
    // Must come before the season check, as it notes the last day's recharges.
    const SpringFestival& mine = festivalToday(account);
    if (!hasEnded(account, GameEvent::springSeason)) return;
    Rewards left;
    // Just the recharge track is looked at, so unclaimed red packets lapse.
    for (const ContinueRewardRow* day : tb::ContinueRewardOf.all(recharges))
        if (mine.reached.has(day->Serial) && !mine.taken.has(day->ID)) append(left, rewardsOf(*day));
    sendUnfetched(server, account, "春节充值", left);
}

ANSWER(ChunJieChongZhiEnter) {
    answer.uiDay = festivalDay(dayNumber());
    answer.uiBuyDiamondsToday = account.today<RechargedToday>().diamonds;
    answer.kContinueRechargeStatus = daysOf(account, recharges);
}
ANSWER(ChunJieChongZhiGet) { claimDay(account, request.uiActivityID, answer); }
ANSWER(ChunJieHongBaoEnter) { answer.kNewYearGiftStatus = daysOf(account, redPackets); }
ANSWER(ChunJieHongBaoGet) { claimDay(account, request.uiActivityID, answer); }

ANSWER(ChunJieGiftEnter) {
    // The last digit of the list id is ignored: 120 to 129 would all give 12.
    const bool isLantern = request.uiActivityListID / 10 == std::uint32_t(DF::ACTIVITYTPYE::A_YUANXIAO);
    answer.uiActivityID = goodsOf(isLantern ? EGoodsState::GS_YUANXIAOXIANDING : EGoodsState::GS_CHUNJIEXIANDING).ID;
}

ANSWER(ChunJieGiftBuy) {
    const MallRow& pack = need(tb::Mall.find(request.uiActivityID), noPurchases);
    const bool isSpring = pack.GoodsState == EGoodsState::GS_CHUNJIEXIANDING;
    demandDayOf(isSpring ? GameEvent::springFestival : GameEvent::lanterns);
    demand((isSpring || pack.GoodsState == EGoodsState::GS_YUANXIAOXIANDING) &&
               (request.uiBuyCount == 1 || request.uiBuyCount == 10),
           noPurchases);
    // Ten packs cost as much as nine: at a price of 50 that is 450. The demand above leaves no
    // other count than 1 or 10.
    spend(player(account).m_uiMoney, pack.Price * (request.uiBuyCount == 1 ? 1 : 9), noDiamonds);
    pay(account, {{.id = pack.TargetID, .num = request.uiBuyCount}});
    answer.uiRewardID = pack.ID;
    answer.uiBuyCount = request.uiBuyCount;
}
