/*
 * Turns what the player owns into something else: an item into its effect or the contents of a
 * chest, items into gold, diamonds into gold, camp experience or a place for a substitute. Each
 * answer checks its limits, takes the price, changes the record and then reads the new balance
 * from it, so the client is told what is really there.
 */
#include "model/bossFragments.h"
#include "model/inventory.h"
#include "model/levels.h"
#include "model/mall.h"
#include "model/messages/cards.h"
#include "model/substitutes.h"
#include "server/dealings.h"
#include "server/doubled.h"

#include <algorithm>

// The bag: items are used and sold, and diamonds changed into gold and experience.

ANSWER(BagItemUse) {
    // The calls below that take no account, such as player() and applyRewards(), work on the one
    // set here, so it must live until the end of the answer.
    const ActingFor theirs(account);
    PlayerRecord& role = player();
    const ItemRow& item = tb::Item[request.m_uiItemId];
    const Rewards effect = effectOf(item.ID);
    const bool isFood = !effect.empty() && effect.front().kind == RewardKind::stamina;
    // Asked before the item is taken, so that a full player keeps the food.
    demand(!isFood || !staminaIsFull(), staminaFull);
    answer.uiItemId = item.ID;
    answer.uiItemNum = 1;
    takeItem(role, item.ID, 1);
    applyRewards(effect);
    prolongTruce(item.ID);
    if (item.TreasureID) {
        // Some chests use up a second item, too, one for each chest.
        if (item.relatedID) takeItem(role, item.relatedID, 1);
        answer.akWares = {boxed(giveInSlot(account, drawFrom(item.TreasureID)), BoxLayout::chest)};
        answer.uiMoney = role.m_uiMoney;
    }
}

ANSWER(BagItemSell) {
    PlayerRecord& role = player(account);
    for (const ItemInfo& sold : request.acData) {
        takeItem(role, sold.m_uiItemID, sold.m_uiNum);
        role.m_uiGold += sold.m_uiNum * tb::Item[sold.m_uiItemID].SellPrice;
    }
    answer.uiGold = role.m_uiGold;
}

ANSWER(DiamondExchange) {
    const ActingFor theirs(account);
    PlayerRecord& role = player();
    const VipExpRow& vip = vipOf(account);
    // Type 1 is gold; whatever else is asked counts as camp experience.
    const bool gold = request.uiExType == 1;
    // A reference into the record: the increment below is what counts the exchange.
    int& today = gold ? role.m_uiExGoldDayNum : role.m_uiExCmapExpDayNum;
    demand(today < (gold ? vip.ChargedMineCount : vip.ChargedTrainingCount), noTimes);
    // The price is that of the coming exchange: after two today, the third is looked up.
    const ExchangeXRow& price =
        need(getDiamondWithTimes(today + 1, gold ? EChangeToType::CHANGERTO_GOLD : EChangeToType::CHANGERTO_CAMPEXP),
             noTimes);
    spend(role.m_uiMoney, price.ConsumeDiamond, noDiamonds);
    answer.uiExType = request.uiExType;
    answer.uiPayMoney = price.ConsumeDiamond;
    answer.uiCrit = multiplierOf(price);
    // The multiplier is taken from the answer and not drawn again, so that the one shown is the
    // one paid: 1000 with a multiplier of 2 on a doubled day gives 4000.
    answer.uiExParam = amountOf(price) * answer.uiCrit * timesToday(gold ? Output::gold : Output::campExp);
    answer.uiExNum = ++today;
    (gold ? role.m_uiGold : role.m_uiCampExp) += *answer.uiExParam;
    countAct(account, gold ? "V014"_id : "V015"_id);
}

ANSWER(BuyUnLock) {
    PlayerRecord& role = player(account);
    BackupCamp& place = need(rowWith(role.m_kBackupCamp, &BackupCamp::index, request.uiOpenParam), noCamp);
    demand(!place.unlocked, alreadyTaken);
    // Places are indexed from 0 but priced from 1: index 2 costs what place 3 does.
    const int number = request.uiOpenParam + 1;
    spend(role.m_uiMoney, substitutePlace(number, SubstitutesOf::mainTeam).cost, noDiamonds);
    place.unlocked = true;
    answer.uiLeftNum = role.m_uiMoney;
}
