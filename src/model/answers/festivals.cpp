/*
 * Books what the festival events give and cost. The usual path is to find the goods or prize in a
 * table by an ID from the answer or the request, turn it into Rewards, apply those to the player's
 * record and then show them. An ID without a row grants nothing. The dragon-boat gift and the
 * mid-autumn exchange also need the data kept from an earlier answer and do nothing without it.
 */
#include "model/messages/festivals.h"

#include "core/lr.h"
#include "core/notices.h"
#include "engine/scene/Director.h"
#include "model/answers/totals.h"
#include "model/inventory.h"
#include "model/reveals.h"
#include "tables/ContinueReward.h"
#include "tables/Mall.h"
#include "tables/Panicbuy.h"

#include <algorithm>

using namespace answers;

namespace {

// Pays the first row of this track whose Serial is the day; a day without a row pays nothing.
void payDay(FestivalTrack track, int day) {
    const auto row = std::ranges::find_if(
        tb::ContinueReward, [&](const ContinueRewardRow& r) { return r.TypeInNum == track && r.Serial == day; });
    if (row != tb::ContinueReward.end()) applyRewards(rewardsOf(*row));
}

void revealLater(const Rewards& won) {
    // The list is copied into the timer, as the caller's own is gone when it fires half a second
    // later. With no running scene nothing is shown, but the caller has applied the rewards by
    // then.
    if (Scene* scene = director.running()) scene->after(0.5, [won] { reveal(won); });
}

} // namespace

HANDLER(FestivalAcitvity) {
    if (roleDate) roleDate->uiOpenActivityType = answer.uiOpenActivityType;
}

// ---- spring festival ----------------------------------------------------------------------------------------------

HANDLER(ChunJieChongZhiGet) { payDay(recharges, answer.uiDay); }

HANDLER(ChunJieHongBaoGet) { payDay(redPackets, answer.uiDay); }

HANDLER(ChunJieGiftBuy) {
    const MallRow* pack = tb::Mall.find(answer.uiRewardID);
    if (!pack || answer.uiBuyCount <= 0) return;
    addItem(pack->TargetID, answer.uiBuyCount);
    if (pack->GoodsStyle != EGoodsStyle::GSY_ITEM) return;
    // A count of 1 costs the price, another count nine times it: at 20 diamonds, 1 costs 20 and 10
    // cost 180. The cast comes before the multiplication, so that it is done in 64 bits.
    player().m_uiMoney -= std::int64_t(pack->Price) * (answer.uiBuyCount == 1 ? 1 : 9); // ten for the price of nine
}

// ---- Valentine's day ----------------------------------------------------------------------------------------------

HANDLER(QingRenJieGet) {
    if (const MallRow* gift = tb::Mall.find(answer.uiRewardID)) addEquipWithOutSlot(gift->TargetID, 0);
}

HANDLER(ValentineSongLi) {
    total(player().m_uiMoney, answer.uiMoney);
    for (const CharId card : answer.uiData) ValentineSongLiListData.push_back({answer.uiFriendName, card});
    Rewards won;
    constexpr std::size_t most = 2;
    // uiSelfData holds Panicbuy IDs, of which the first two at most are paid; one without a row or
    // a reward is passed over.
    for (std::size_t i = 0; i < std::min(answer.uiSelfData.size(), most); ++i)
        if (const PanicbuyRow* prize = tb::Panicbuy.find(answer.uiSelfData[i]))
            if (const auto reward = rewardOf(*prize)) won.push_back(*reward);
    applyRewards(won);
    reveal(won);
}

// ---- lantern festival ---------------------------------------------------------------------------------------------

HANDLER(YuanXiaoDuiHuan) {
    const MallRow* goods = tb::Mall.find(answer.uiExchangeID);
    if (!goods) return;
    if (goods->GoodsStyle == EGoodsStyle::GSY_CARD) addCard(goods->TargetID);
    // The count is what is left of the item paid with, so it is set as a total and not added.
    if (answer.uiYuanXiaoCount) addItem2(goods->NeededItemID, *answer.uiYuanXiaoCount);
}

HANDLER(YuanXiaoGuss) {
    const PanicbuyRow* prize = tb::Panicbuy.find(answer.uiRewardID);
    const auto won = prize ? rewardOf(*prize) : std::nullopt;
    if (!won) return;
    applyRewards({*won});
    if (won->kind == RewardKind::gold)
        say("获得" + std::to_string(won->num) + "金币");
    else
        revealLater({*won});
}

HANDLER(YuanXiaoGussRefresh) { total(player().m_uiMoney, answer.uiLeftDiamonds); }

// ---- dragon-boat festival -----------------------------------------------------------------------------------------

HANDLER(DuanWuBuy) {
    total(player().m_uiMoney, answer.uiMoney);
    const Rewards won{{.kind = RewardKind::item, .id = answer.uiRewardItemID}};
    applyRewards(won);
    showRewards(won, "前进获得");
}

// A gift for all once their boat has come so far.
HANDLER(DuanWuZongZiRewardGet) {
    const auto request = lr.sent<DuanWuZongZiRewardGet>();
    if (!request || !DuanWuEnterData) return;
    // The division drops a part of a day: two and a half lengths give day 2, which is place 1 in
    // the lists, and less than one length gives 0 and is turned away below. The upper bound is the
    // shorter list, as both are read at the same place.
    const int day = request->uiMeter / DuanWuEnter::dayLength;
    DuanWuEnter::Answer& race = *DuanWuEnterData;
    if (day < 1 || day > int(std::min(race.kDayGets.size(), race.kDayRewards.size()))) return;
    race.kDayGets[std::size_t(day - 1)].uiIsGet = 1;
    const Rewards won = getRewardTab(race.kDayRewards[std::size_t(day - 1)]);
    applyRewards(won);
    showRewards(won);
}

HANDLER(DuanWuExchange) {
    if (answer.uiZongYeCount) addItem2("I150"_id, *answer.uiZongYeCount);
    const auto request = lr.sent<DuanWuExchange>();
    const MallRow* goods = request ? tb::Mall.find(request->uiExchangeID) : nullptr;
    if (!goods) return;
    const Rewards won = rewardsOf(kindOf(goods->GoodsStyle), goods->TargetID, 1);
    applyRewards(won);
    if (!won.empty()) showRewards(won);
}

HANDLER(DuanWuZongZiOpen) {
    const Rewards won = rewardsOf(answer.kWares, BoxLayout::chest);
    applyRewards(won);
    showRewards(won);
}

// ---- mid-autumn festival ------------------------------------------------------------------------------------------

HANDLER(ZhongQiuDuiHuan) {
    if (!ZhongQiuHuoDongData) return;
    const auto* offer =
        rowWith(ZhongQiuHuoDongData->kExchangeRess, &ZhongQiuHuoDong::Offer::m_uiID, answer.uiExchangeID);
    if (!offer) return;
    // Price and gain are both worked out here from the kept offer, since the answer is asked for
    // nothing but its ID.
    for (const auto& need : offer->NeedItems) deleteItem(need.m_uiNeedItemIDs, need.m_uiNeedItemCounts);
    player().m_uiMoney -= offer->m_uiNeedIngot;
    player().m_uiGold -= offer->m_uiNeedGold;
    Rewards won;
    if (offer->m_uiGetIngot > 0) won.push_back({.kind = RewardKind::diamond, .num = offer->m_uiGetIngot});
    if (offer->m_uiGetGold > 0) won.push_back({.kind = RewardKind::gold, .num = offer->m_uiGetGold});
    for (const auto& get : offer->GetItems)
        won.push_back({.kind = RewardKind::item, .id = get.m_uiGetItemIDs, .num = get.m_uiGetItemNums});
    applyRewards(won);
    showRewards(won, "活动兑换成功");
}
