/*
 * Runs the festival's exchange: one answer lists the offers with the player's counts, the other
 * trades goods for goods. Both build the same list through offers and share the counts kept in
 * festivalWeek. A trade checks its limit, items and diamonds before it takes the first thing.
 */
#include "model/inventory.h"
#include "server/answers/festivals.h"
#include "server/calendar.h"
#include "server/dealings.h"

// The mid-autumn festival: what goes into a mooncake against the mooncake.

namespace {

std::vector<ZhongQiuHuoDong::Offer> offers() {
    constexpr CharId mould = "I161"_id, lotus = "I162"_id, yolk = "I163"_id, cake = "I164"_id, feast = "I165"_id;
    // The values follow the order of Offer's fields, so a field added or moved there changes what
    // these rows mean.
    return {
        {"ZQ01"_id, 1, 10, {{mould, 1}, {lotus, 1}, {yolk, 1}}, 0, 1000, {{cake, 1}}},
        {"ZQ02"_id, 1, 5, {{mould, 2}, {lotus, 2}, {yolk, 2}}, 0, 5000, {{feast, 1}}},
        {"ZQ03"_id, 1, 5, {{lotus, 1}}, 20, 0, {{yolk, 2}}},
        {"ZQ04"_id, 1, 20, {{mould, 3}}, 0, 0, {}, 0, 20'000},
    };
}

} // namespace

ANSWER(ZhongQiuHuoDong) {
    answer.iEndLeftSeconds = secondsLeft(GameEvent::festivalWeek);
    answer.kExchangeRess = offers();
    for (const auto& offer : answer.kExchangeRess)
        answer.kExchangeInfos.push_back({offer.m_uiID, festivalWeek(account).festivals.exchanges[offer.m_uiID]});
}

ANSWER(ZhongQiuDuiHuan) {
    const auto all = offers();
    const auto offer = std::ranges::find(all, request.uiExchangeID, &ZhongQiuHuoDong::Offer::m_uiID);
    demand(offer != all.end(), noMore);
    // A reference into the stored counts, so the increment further down is what uses up the limit.
    int& times = festivalWeek(account).festivals.exchanges[offer->m_uiID];
    demand(times < offer->m_uiMaxCount, noMore);
    for (const auto& need : offer->NeedItems)
        demand(countOf(account, need.m_uiNeedItemIDs) >= need.m_uiNeedItemCounts, noItems);
    // Diamonds are checked ahead of the gold, because the next line takes gold at once. Otherwise
    // a player short of diamonds could pay gold for a trade that is then refused.
    demand(player(account).m_uiMoney >= offer->m_uiNeedIngot, noDiamonds);
    spend(player(account).m_uiGold, offer->m_uiNeedGold, noGold);
    spend(player(account).m_uiMoney, offer->m_uiNeedIngot, noDiamonds);
    answer.uiExchangeID = offer->m_uiID;
    answer.uiExchangeCount = ++times;
    // deleteItem, addItem and player() name no account and work on the acting player, so this must
    // last to the end.
    const ActingFor theirs(account);
    for (const auto& need : offer->NeedItems) deleteItem(need.m_uiNeedItemIDs, need.m_uiNeedItemCounts);
    for (const auto& get : offer->GetItems) addItem(get.m_uiGetItemIDs, get.m_uiGetItemNums);
    player().m_uiGold += offer->m_uiGetGold;
}
