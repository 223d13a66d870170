#include "engine/base/clock.h"
#include "model/messages/activities.h"
#include "server/answers/festivals.h"
#include "server/dealings.h"
#include "server/people.h"

#include <algorithm>

// The flash sale, its prizes and its ranking.

namespace {

struct Sale {
    int bought = 0;
    std::int64_t freeAt = 0; // in seconds of the clock
    FIELDS(bought, freeAt)

    int toFree() const { return int(std::max<std::int64_t>(freeAt - wallTime::seconds(), 0)); }
};
constexpr int saleType = 1;

} // namespace

ANSWER(FlashSale) {
    const Sale& sale = account.of<Sale>();
    answer.uiExtractType = saleType;
    answer.uiReward.assign(tb::Panicbuy.begin(), tb::Panicbuy.end());
    answer.uiExtractCount = sale.bought;
    answer.uiFreeRemainTime = sale.toFree();
    answer.uiActivitiyRemainTime = account.role->uiTimelyExtractRemainTime;
    answer.iRank = sale.bought == 0 ? -1 : 3;
}

// Each purchase brings a golden fragment and a prize; the screen books the prize.
ANSWER(FlashSaleLottery) {
    constexpr int price = 280;
    Sale& sale = account.of<Sale>();
    PlayerRecord& role = player(account);
    if (sale.toFree() == 0)
        sale.freeAt = wallTime::seconds() + 3600;
    else
        spend(role.m_uiMoney, price, noDiamonds);
    ++sale.bought;
    const PanicbuyRow& prize = prizeFrom(saleType);
    if (const auto won = rewardOf(prize)) pay(account, {*won, {.id = "I041"_id}});
    answer.uiData = {prize.ID};
    answer.uiItemId = "I041"_id;
    answer.uiItemSize = 1;
    answer.uiExtractCount = sale.bought;
    answer.iRank = 3;
    answer.iFreeRemainTime = sale.toFree();
    answer.iActivitiyRemainTime = account.role->uiTimelyExtractRemainTime;
    answer.uiMoney = player(account).m_uiMoney;
}

ANSWER(FlashSaleRank) {
    for (int i = 0; i < 10; ++i) answer.kRanks.push_back({i + 1, people()[std::size_t(i)].m_acPlayerName, 60 - 5 * i});
    RankReward band{.ActivityType = saleType, .RankFrom = 1, .RankTo = 1};
    band.TEWARD_TYPE[1] = ETEWARD_TYPE::TEWARD_TYPE_CARD;
    band.RewardID[1] = "H008"_id;
    band.TEWARD_TYPE[2] = ETEWARD_TYPE::TEWARD_TYPE_ITEM;
    band.RewardID[2] = "I041"_id;
    band.Counts[2] = 20;
    answer.uiRankRewardRes = {band};
    band.RankFrom = 2;
    band.RankTo = 10;
    answer.uiRankRewardRes.push_back(band);
}
