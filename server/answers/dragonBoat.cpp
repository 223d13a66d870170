/*
 * Answers the pages of a festival that lasts a week. A stroke adds metres to the player's
 * FestivalWeek and brings a mystery item; those metres, added to a computed total for the other
 * players, open the rewards of the days and give a place among ten named rowers. Leaves, which
 * dumplings bring, are traded for goods through exchange(). Once the week has ended, payRowers
 * sends the reward for the place and then whatever was reached but not fetched. Opened dumplings
 * are counted by the day, metres and exchanges by the week.
 */
#include "engine/base/clock.h"
#include "model/levels.h"
#include "server/answers/activityCentre.h"
#include "server/answers/festivals.h"
#include "server/calendar.h"
#include "server/dealings.h"
#include "server/people.h"
#include "server/ranking.h"
#include "server/recharged.h"

#include <algorithm>

// The dragon-boat festival: the race, leaves against goods, and the mystery dumplings.

namespace {

struct DragonBoatToday {
    int opened = 0; // dumplings
    FIELDS(opened)
};

enum Refusal { noDumplings = 8479 };

constexpr CharId leaf = "I150"_id, mystery = "I142"_id;
// A stroke is worth 500 metres; dayLength is the distance in metres from one day's reward to the
// next.
constexpr int stroke = 500, dayLength = DuanWuEnter::dayLength;

// Free strokes come each two hours, those of the night in the morning; then they wait for the rower.
std::int64_t nextFreeStroke() {
    // With a pause of two hours, a stroke at 21:00 would fall due at 23:00 and waits nine hours
    // more, until 8:00; one at 23:00 would fall due at 1:00 and waits seven more. Adding aDay
    // before the remainder keeps the difference positive when the due time is later than morning.
    constexpr int morning = 8 * anHour, night = 22 * anHour;
    const int pause = getSundryNum("A032"_id), then = (secondOfDay() + pause) % aDay;
    const bool isByDay = then >= morning && then < night;
    return wallTime::seconds() + pause + (isByDay ? 0 : (morning - then + aDay) % aDay);
}
// The span handed on is a day and not the pause itself, as a stroke in the evening waits through
// the night as well.
int secondsToFree(const FestivalWeek& mine) { return pauseLeft(mine.freeStrokeAt, aDay); }

// Day 1 gives 12,000 metres, day 7 gives 30,000. The total has to stay a multiple of 1,000, or the
// division in rowers() would lose metres.
int othersRowed(int day = dayOfWeek()) { return 9000 + 3000 * day; }

// Ten others have rowed all that the player hasn't.
std::vector<DuanRank::Row> rowers(LocalServer::Account& account, int own, int day = dayOfWeek()) {
    std::vector<DuanRank::Row> all;
    // The factors 145, 135 and so on down to 55 add up to 1,000, so the ten shares make up
    // othersRowed(day) exactly. On day 1 the first has 12 * 145 = 1,740 metres and the last 12 *
    // 55 = 660.
    for (int i = 0; i < 10; ++i)
        all.push_back({0, people()[std::size_t(i)].m_acPlayerName, othersRowed(day) / 1000 * (145 - 10 * i)});
    // Somebody who hasn't rowed gets no row, and so no place.
    if (own > 0) all.push_back({0, player(account).m_acPlayerName, own});
    rank(all, &DuanRank::Row::Meter);
    return all;
}

// Ten are for everybody each day; each hundred recharged diamonds bring another one.
int dumplings(LocalServer::Account& account) {
    // With 250 diamonds recharged and three dumplings opened today, 10 + 2 - 3 = 9 are left. The
    // division drops the odd 50 diamonds.
    return 10 + int(account.today<RechargedToday>().diamonds / 100) - account.today<DragonBoatToday>().opened;
}

RewardInfo dayReward(int day) {
    return {.uiRewardItemIDs = {"I040"_id}, .uiRewardItemCounts = {day}, .uiGolds = 10'000 * day};
}

std::vector<RankReward> rankRewards() {
    std::vector<RankReward> bands{
        {.RankFrom = 1, .RankTo = 1}, {.RankFrom = 2, .RankTo = 5}, {.RankFrom = 6, .RankTo = 50}};
    // The first two bands get a card in slot 1; all three get items in slot 2, namely 10, 6 and 2
    // of them.
    for (std::size_t i = 0; i < bands.size(); ++i) {
        if (i < 2) bands[i].TEWARD_TYPE[1] = ETEWARD_TYPE::TEWARD_TYPE_CARD;
        if (i < 2) bands[i].RewardID[1] = i == 0 ? "H021"_id : "H014"_id;
        bands[i].TEWARD_TYPE[2] = ETEWARD_TYPE::TEWARD_TYPE_ITEM;
        bands[i].RewardID[2] = "I041"_id;
        bands[i].Counts[2] = 10 - 4 * int(i);
    }
    return bands;
}

} // namespace

static Rewards unfetched(LocalServer::Account& account, int today) {
    const FestivalWeek& mine = festivalWeek(account);
    Rewards waiting;
    // The rewards open in order of distance, so the loop may stop at the first day that isn't
    // reached. The number of the day serves as its key in taken, and DuanWuZongZiRewardGet must
    // use the same key.
    for (int day = 1; day <= 7 && day * dayLength <= othersRowed(today) + mine.metres; ++day)
        if (!mine.festivals.taken.has(CharId(std::uint32_t(day)))) append(waiting, rewardsOf(dayReward(day)));
    return waiting;
}
static const WaitsInCentre inDragonBoat(EOpenningActivityType::ACTIVITY_TYPE_LONGZHOU,
                                        [](LocalServer::Account& account) { return unfetched(account, dayOfWeek()); });

ANSWER(DuanWuEnter) {
    FestivalWeek& mine = festivalWeek(account);
    const Once<CharId>& claimed = mine.festivals.taken;
    answer.uiSelfMeter = mine.metres;
    answer.uiTotalMeter = othersRowed() + mine.metres;
    answer.uiAdvanceItemID = mystery;
    answer.iActivityRemainTime = secondsLeft(GameEvent::festivalWeek);
    answer.iRemainTime = secondsToFree(mine);
    // One free stroke or none: they don't pile up while the rower is away.
    answer.uiFreeCount = answer.iRemainTime == 0;
    answer.uiToday = dayOfWeek();
    for (int day = 1; day <= 7; ++day) {
        answer.kDayGets.push_back({claimed.has(CharId(std::uint32_t(day))), day * dayLength});
        answer.kDayRewards.push_back(dayReward(day));
    }
    answer.kRankRewards = rankRewards();
}

ANSWER(DuanWuBuy) {
    constexpr int price = 50;
    FestivalWeek& mine = festivalWeek(account);
    PlayerRecord& role = player(account);
    // Only a free stroke moves freeStrokeAt. A paid one leaves the wait as it is.
    if (secondsToFree(mine) == 0)
        mine.freeStrokeAt = nextFreeStroke();
    else
        spend(role.m_uiMoney, price, noDiamonds);
    mine.metres += stroke;
    pay(account, {{.id = mystery}});
    answer.uiRewardItemID = mystery;
    answer.uiSelfMeter = mine.metres;
    answer.uiTotalMeter = othersRowed() + mine.metres;
    answer.iRemainTime = secondsToFree(mine);
    answer.uiFreeCount = answer.iRemainTime == 0;
    answer.uiMoney = role.m_uiMoney;
}

ANSWER(DuanWuZongZiRewardGet) {
    // The page names a reward by its metres, which the division turns back into the day. Anything
    // shorter than one dayLength gives day 0 and is refused.
    const int day = request.uiMeter / dayLength;
    FestivalWeek& mine = festivalWeek(account);
    demand(day >= 1 && day * dayLength <= othersRowed() + mine.metres, notYet);
    // add() both asks and marks: it is true the first time, so a second request for the same day
    // is answered with taken and pays nothing.
    if (mine.festivals.taken.add(CharId(std::uint32_t(day))))
        pay(account, rewardsOf(dayReward(day)));
    else
        answer.result = taken;
}

ANSWER(DuanRank) {
    // The whole list, at most eleven rows, goes out with the first page; later pages stay empty.
    if (request.uiQueryRank <= 1) answer.kRanks = rowers(account, festivalWeek(account).metres);
}

AT_MIDNIGHT(payRowers) {
    constexpr int sunday = 7;
    const int metres = festivalWeek(account).metres;
    // Without a stroke of their own, players get neither of the two letters.
    if (metres == 0 || !hasEnded(account, GameEvent::festivalWeek)) return;
    // Sunday is passed on, here and to unfetched(), so that the others' metres are those of the
    // last day, whatever day the clock shows by now. The player's own row is in the list, as
    // metres isn't 0 here.
    const int own = placeOf(player(account).m_acPlayerName, rowers(account, metres, sunday));
    payRank(server, account, rankRewards(), own, DF::MAILTYPE::SMT_GIFT_MESSAGE,
            "龙舟赛落幕，主公名列第" + std::to_string(own) + "，奖励奉上。");
    sendUnfetched(server, account, "上一轮全民龙舟", unfetched(account, sunday));
}

ANSWER(DuanWuExchangeEnter) {
    answer.uiZongYeCount = int(countOf(account, leaf));
    answer.iActivityRemainTime = secondsLeft(GameEvent::festivalWeek);
    answer.kExchangeInfos = exchangesOf(festivalWeek(account).festivals, EGoodsState::GS_DUANWU);
}

ANSWER(DuanWuExchange) {
    Festivals& mine = festivalWeek(account).festivals;
    demand(exchange(account, mine, tb::Mall[request.uiExchangeID]), noItems);
    // Counted after exchange() has succeeded, since that checks the limit against the earlier
    // exchanges. The list below is built afterwards and shows the new count.
    ++mine.exchanges[request.uiExchangeID];
    answer.uiZongYeCount = int(countOf(account, leaf));
    answer.kExchangeInfos = exchangesOf(mine, EGoodsState::GS_DUANWU);
}

ANSWER(DuanWuZongZiEnter) {
    answer.uiCanOpenCount = dumplings(account);
    answer.iActivityRemainTime = secondsLeft(GameEvent::festivalWeek);
}

// One of them, or all.
ANSWER(DuanWuZongZiOpen) {
    // Type 2 opens whatever is left, any other type a single one. With nine left, type 2 brings
    // 270 leaves and 45,000 gold.
    const int left = dumplings(account), opened = request.uiType == 2 ? left : 1;
    demand(left > 0, noDumplings);
    account.today<DragonBoatToday>().opened += opened;
    answer.uiCanOpenCount = left - opened;
    answer.kWares = {{DF::BOXITEMTPYE::B_ITEM, leaf.number(), 30 * opened}, {DF::BOXITEMTPYE::B_GOLD, 5000 * opened}};
    // What is paid is read back from the wares shown, so the two can't differ.
    pay(account, rewardsOf(answer.kWares, BoxLayout::chest));
}
