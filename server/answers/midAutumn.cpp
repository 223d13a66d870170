#include "model/inventory.h"
#include "server/answers/festivals.h"
#include "server/dealings.h"

// Mid-autumn festival.

namespace {

std::vector<ZhongQiuHuoDong::Offer> offers() {
    return {{.m_uiID = "ZQ01"_id,
             .m_uiIsOpen = 1,
             .m_uiMaxCount = 10,
             .NeedItems = {{"I161"_id, 1}, {"I162"_id, 1}, {"I163"_id, 1}},
             .m_uiNeedGold = 1000,
             .GetItems = {{"I164"_id, 1}}},
            {.m_uiID = "ZQ02"_id,
             .m_uiIsOpen = 1,
             .m_uiMaxCount = 5,
             .NeedItems = {{"I161"_id, 2}, {"I162"_id, 2}, {"I163"_id, 2}},
             .GetItems = {{"I165"_id, 1}},
             .m_uiGetGold = 20'000}};
}

} // namespace

ANSWER(ZhongQiuHuoDong) {
    answer.iEndLeftSeconds = aWeek;
    answer.kExchangeRess = offers();
    for (const auto& offer : answer.kExchangeRess)
        answer.kExchangeInfos.push_back({offer.m_uiID, account.of<Festivals>().exchanges[offer.m_uiID]});
}

ANSWER(ZhongQiuDuiHuan) {
    const auto all = offers();
    const auto offer = std::ranges::find(all, request.uiExchangeID, &ZhongQiuHuoDong::Offer::m_uiID);
    demand(offer != all.end(), noMore);
    int& times = account.of<Festivals>().exchanges[offer->m_uiID];
    demand(times < offer->m_uiMaxCount, noMore);
    for (const auto& need : offer->NeedItems)
        demand(countOf(account, need.m_uiNeedItemIDs) >= need.m_uiNeedItemCounts, noItems);
    spend(player(account).m_uiGold, offer->m_uiNeedGold, noGold);
    answer.uiExchangeID = offer->m_uiID;
    answer.uiExchangeCount = ++times;
    const ActingFor theirs(account);
    for (const auto& need : offer->NeedItems) gameUtil::deleteItem(need.m_uiNeedItemIDs, need.m_uiNeedItemCounts);
    for (const auto& get : offer->GetItems) gameUtil::addItem(get.m_uiGetItemIDs, get.m_uiGetItemNums);
    player().m_uiGold += offer->m_uiGetGold;
}
