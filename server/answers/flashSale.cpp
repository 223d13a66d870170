/*
 * Sells prizes for diamonds, with a free purchase after each pause, and ranks the buyers of the
 * day. Everything hangs on the Sale record of the day: its count decides which prizes are certain,
 * gives the player a place among ten fixed rivals and is read once more at midnight for the letter
 * with the rank reward. The time the sale has left comes from the role instead, and without it
 * nothing can be bought.
 */
#include "engine/base/clock.h"
#include "model/messages/activities.h"
#include "server/answers/festivals.h"
#include "server/dealings.h"
#include "server/people.h"
#include "server/ranking.h"
#include "tables/Panicbuy.h"

#include <algorithm>

// The flash sale, its prizes and its ranking.

namespace {

// Kept by the day, so the count towards certain prizes and the ranking both start again with a new
// one.
struct Sale {
    int bought = 0;          // since it began
    std::int64_t freeAt = 0; // in seconds of the clock
    FIELDS(bought, freeAt)

    static constexpr int pause = 8 * anHour;
    int toFree() const { return pauseLeft(freeAt, pause); }
};
// Serves both as the pool of the prizes and as the activity type of the rank rewards.
constexpr int saleType = 1;

// A role without a time counts as one whose sale is over.
bool isRunning(LocalServer::Account& account) { return account.role->uiTimelyExtractRemainTime.value_or(0) > 0; }

// Some prizes are certain at each tenth or fiftieth purchase. All else is luck.
std::vector<const PanicbuyRow*> prizesOf(int purchase) {
    // HitTimes must be above 0 before it is used as a divisor. Several rows can fit one purchase:
    // the 50th brings those of each tenth as well as those of each fiftieth. Only if none fits is
    // one prize drawn by weight.
    std::vector<const PanicbuyRow*> prizes;
    for (const PanicbuyRow* row : tb::PanicbuyOfPool.all(saleType))
        if (row->HitTimes > 0 && purchase % row->HitTimes == 0) prizes.push_back(row);
    if (prizes.empty()) prizes.push_back(&prizeFrom(saleType));
    return prizes;
}

// The player's own place is among them from the first purchase on.
std::vector<RankRow> ranksWith(int bought, const std::string& name) {
    std::vector<RankRow> ranks;
    // The rivals have 60, 55 and so on down to 15 purchases. Somebody with 22 comes ninth, ahead
    // of those with 20 and 15.
    for (int i = 0; i < 10; ++i) ranks.push_back({0, people()[std::size_t(i)].m_acPlayerName, 60 - 5 * i});
    if (bought > 0) ranks.push_back({0, name, bought});
    rank(ranks, &RankRow::count);
    return ranks;
}

RankReward band(int from, int to, int goldenFragments) {
    RankReward reward{.ActivityType = saleType, .RankFrom = from, .RankTo = to};
    reward.TEWARD_TYPE[2] = ETEWARD_TYPE::TEWARD_TYPE_ITEM;
    reward.RewardID[2] = "I041"_id;
    reward.Counts[2] = goldenFragments;
    return reward;
}

std::vector<RankReward> rankRewards() {
    RankReward first = band(1, 1, 20);
    first.TEWARD_TYPE[1] = ETEWARD_TYPE::TEWARD_TYPE_CARD;
    first.RewardID[1] = "H008"_id;
    // The bands end at place 10, but the list can have eleven rows. A buyer with fewer than 15
    // purchases comes eleventh and gets no letter.
    return {first, band(2, 3, 15), band(4, 10, 10)};
}

int rankOf(LocalServer::Account& account) {
    const std::string& name = player(account).m_acPlayerName;
    // Before the first purchase the name isn't in the list, which ends as -1 below.
    const int place = placeOf(name, ranksWith(account.today<Sale>().bought, name));
    return place > 0 ? place : -1; // as the page reads it
}

} // namespace

ANSWER(FlashSale) {
    const Sale& sale = account.today<Sale>();
    answer.uiExtractType = saleType;
    answer.uiReward.assign(tb::Panicbuy.begin(), tb::Panicbuy.end());
    answer.uiExtractCount = sale.bought;
    answer.uiFreeRemainTime = sale.toFree();
    answer.uiActivitiyRemainTime = account.role->uiTimelyExtractRemainTime.value_or(0);
    answer.iRank = rankOf(account);
}

// Each purchase brings a golden fragment and what is due.
ANSWER(FlashSaleLottery) {
    constexpr int price = 280;
    demand(isRunning(account), over);
    Sale& sale = account.today<Sale>();
    PlayerRecord& role = player(account);
    // A free purchase starts the pause anew; a paid one leaves it alone. Both count towards the
    // certain prizes.
    if (sale.toFree() == 0)
        sale.freeAt = wallTime::seconds() + Sale::pause;
    else
        spend(role.m_uiMoney, price, noDiamonds);
    // The count goes up before the prizes are chosen, so the first purchase is number 1 and the
    // tenth really is the one divisible by ten.
    for (const PanicbuyRow* prize : prizesOf(++sale.bought)) {
        // A row that yields no reward pays nothing, though its ID is still reported. The amount
        // comes from the row's CardCount.
        if (const auto won = rewardOf(*prize)) pay(account, rewardsOf(won->kind, won->id, prize->CardCount, won->lv));
        answer.uiData.push_back(prize->ID);
    }
    pay(account, {{.id = "I041"_id}});
    answer.uiItemId = "I041"_id;
    answer.uiItemSize = 1;
    answer.uiExtractCount = sale.bought;
    answer.iRank = rankOf(account);
    answer.iFreeRemainTime = sale.toFree();
    answer.iActivitiyRemainTime = account.role->uiTimelyExtractRemainTime.value_or(0);
    // Read last, after the price and the prizes have gone through the purse.
    answer.uiMoney = player(account).m_uiMoney;
}

ANSWER(FlashSaleRank) {
    answer.kRanks = ranksWith(account.today<Sale>().bought, player(account).m_acPlayerName);
    answer.uiRankRewardRes = rankRewards();
}

AT_MIDNIGHT(payBuyers) {
    // Without a purchase there is no place, and so no letter.
    if (account.today<Sale>().bought == 0) return;
    const int own = rankOf(account);
    payRank(server, account, rankRewards(), own, DF::MAILTYPE::SMT_GIFT_MESSAGE,
            "限时抢购落幕，主公名列第" + std::to_string(own) + "，奖励奉上。");
}
