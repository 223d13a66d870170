/*
 * Gathers what a shop shows of its goods and works out the next price and the yield for this
 * player, from the tables, the player's record and the dianjiangEnter answer.
 */
#include "model/mall.h"

#include "model/inventory.h"
#include "model/levels.h"
#include "model/messages/shops.h"

#include <cmath>

Ware wareOf(EGoodsStyle kind, CharId id) {
    switch (kind) {
    case EGoodsStyle::GSY_CARD: return {getCardForID(id).Name, getCardForID(id).Intro, getCardNum(id)};
    case EGoodsStyle::GSY_ITEM: return {getItem(id).Name, getItem(id).Dec, getItemNum(id)};
    case EGoodsStyle::GSY_EQUIP: return {getEquipForID(id).Name, getEquipForID(id).Discribe, getEquipNum(id)};
    case EGoodsStyle::GSY_STAMINA: return {"体力", "体力", player().m_uiStamina};
    case EGoodsStyle::GSY_GOLD: return {"金币", "金币", player().m_uiGold};
    default: return {};
    }
}

int purchasesLeft(CharId goods) {
    // Until that answer is there, nothing counts as left to buy.
    if (!dianjiangEnterData) return 0;
    const PurchasesLeft* left = rowWith(dianjiangEnterData->mallPayInfos, &PurchasesLeft::GoodsId, goods);
    return left ? left->LeftPayDayNum : 0;
}

int nextPrice(const MallRow& goods) {
    const bool isStamina = goods.GoodsStyle == EGoodsStyle::GSY_STAMINA;
    if (!isStamina && goods.ID != stoneGoods) return goods.Price;
    // The purchases already made, plus one: a limit of 5 with 3 left makes the next one the third.
    const int next = goods.PurchaseLimit[getVipRank()] - purchasesLeft(goods.ID) + 1;
    const ExchangeXRow* price =
        getDiamondWithTimes(next, isStamina ? EChangeToType::CHANGERTO_STAMINA : EChangeToType::CHANGERTO_STONE);
    return price ? price->ConsumeDiamond : 0;
}

std::int64_t amountOf(const ExchangeXRow& exchange) {
    if (exchange.ChangeToType != EChangeToType::CHANGERTO_GOLD) return std::int64_t(getPlayerLv()) * exchange.Fold;
    // At level 10, LevelParam 0.5 and Fold 100 bring (5 + 1) * 100 = 600 gold. Rounding comes
    // last, so no fraction is lost before the multiplication.
    return std::llround((getPlayerLv() * exchange.LevelParam + 1) * exchange.Fold);
}
