/*
 * Handles the requests that sell, lock, evolve, upgrade, exchange or take apart a player's cards.
 * Handlers that use the model's helpers first set up an ActingFor, because those helpers take no
 * account and work on the current player. refund() is the shared way to use up a card: evolving,
 * decomposing and composing call it to turn the card into fragments.
 */
#include "model/messages/cards.h"

#include "model/album.h"
#include "model/albumNations.h"
#include "model/growth.h"
#include "model/haremTroop.h"
#include "model/inventory.h"
#include "server/answers/cards.h"
#include "server/dealings.h"

#include <algorithm>

// Cards are sold, locked, looked at, evolved and taken apart.

void refund(int cardSlot, FragmentUse use) {
    // The fragments are worked out from the slot, so this must come before deleteCard empties it.
    // Callers need an ActingFor in force.
    const auto [fragment, count] = getFragmentWithSlot(cardSlot, use);
    if (count > 0) addItem(fragment, count);
    deleteCard(cardSlot);
}

ANSWER(CardSell) {
    PlayerRecord& role = player(account);
    for (const int slot : request.uiCardIdx) {
        const CardInfo& card = cardIn(role, slot);
        // Slot 0 is the leader, who can't be sold whatever the lock says.
        demand(slot != 0 && card.m_uiCardLock == 0, cardIsLocked);
        // The price is read while the card is still there: `card` refers into the list that
        // removeFrom changes next.
        role.m_uiGold += tb::Card[card.m_uiCardId].GoldValue;
        removeFrom(role.m_kCards, slot);
    }
    answer.uiCardIdx = request.uiCardIdx;
    answer.uiGold = role.m_uiGold;
}

ANSWER(cardProtect) {
    CardInfo& card = cardIn(player(account), request.uiCardSlot);
    // A lock of haremTroopLock or above can't be changed by this request; lower ones may be
    // replaced.
    demand(card.m_uiCardLock < haremTroopLock, cardIsLocked);
    card.m_uiCardLock = request.uiLockType;
    answer.uiCardSlot = request.uiCardSlot;
    answer.uiLockType = request.uiLockType;
}

ANSWER(cardBox) { // the princess comes when the player has looked at the last of her nation's heroes
    const ActingFor theirs(account);
    // Seen heroes are marked before the nations are examined, so this very request can complete a
    // nation. Ids without a row in the volume are passed over.
    for (const CharId seen : request.uiCardIds)
        if (VolumeCard* card = rowWith(player(account).m_kVolume, &VolumeCard::uiCardId, seen)) card->eStatus = 1;
    for (const AlbumNation& nation : albumNations) {
        // The first id alone decides which nation is meant; the test for an empty list must
        // precede front().
        if (request.uiCardIds.empty() || !nation.holds(request.uiCardIds.front()) || !nation.isWon()) continue;
        addCard(nation.princess);
        answer.uiPrinCessId = nation.princess;
    }
}

ANSWER(ChangeProSkill) { answer.uiSkillCardIds = player(account).m_uiSkillsCardIds = request.uiSkillCardIds; }

ANSWER(CardLvUp) {
    const ActingFor theirs(account);
    CardInfo& grown = cardIn(player(), request.iSlot);
    const auto materials = getEvolveMaterial(request.iSlot);
    // The client names the material, but it must be among those that the model offers for this
    // card.
    demand(std::ranges::count(materials, request.iStuffSlot, &CardInfo::m_iSlotId) == 1, noCards);
    // Price and next level are taken from the card before grownCard overwrites it.
    answer.uiCostGolds = getUpgradeGold(request.iSlot, grown.m_uiCardLv + 1);
    spend(player().m_uiGold, *answer.uiCostGolds, noGold);
    grown = grownCard(request.iSlot);
    answer.kCard = grown;
    answer.iSlot = request.iSlot;
    answer.iStuffSlot = request.iStuffSlot;
    addVolume(grown.m_uiCardId, grown.m_uiCardLv);
    // Comes after the last use of `grown`, which refers into the card list and may not survive a
    // deletion.
    refund(request.iStuffSlot, FragmentUse::evolveReturn);
    tellPower(account, answer);
}

ANSWER(HongKaShengJi) {
    const ActingFor theirs(account);
    const auto price = getRedStep(request.iSlot);
    demand(!price.empty(), noCard);
    // The whole price is checked before growRed is called, so a lack of the last item refuses the
    // request with nothing changed.
    for (const Cost& cost : price) {
        if (cost.tType == DF::MAILATTACHTYPE::SAT_ITEM_GIFT) demand(getItemNum(cost.id) >= cost.num, noItems);
        if (cost.tType == DF::MAILATTACHTYPE::SAT_GOLD_GIFT) demand(player().m_uiGold >= cost.num, noGold);
        if (cost.tType == DF::MAILATTACHTYPE::SAT_DIAMOND_GIFT) demand(player().m_uiMoney >= cost.num, noDiamonds);
    }
    growRed(request.iSlot);
    tellPower(account, answer);
}

ANSWER(FragmentDeal) {
    answer.uiCardID = request.uiCardID;
    answer.eFragmentDisposeType = request.eFragmentDisposeType;
    answer.eExchangePatchType = request.eExchangePatchType;
    const ActingFor theirs(account);
    if (request.eFragmentDisposeType == 1) {
        // For taking apart, uiCardID is the card's slot; for an exchange, below, it is the id of a
        // row in the Exchange table.
        demand(cardIn(player(), int(request.uiCardID)).m_uiCardLock == 0, cardIsLocked);
        return refund(int(request.uiCardID), FragmentUse::decompose);
    }
    const ExchangeRow& goods = tb::Exchange[CharId(request.uiCardID)];
    const bool first = request.eExchangePatchType == 1;
    demand(first ? goods.Activated1 == 1 : goods.Activated2 == 0, noItems);
    takeItem(player(), first ? goods.ItemID : goods.itemID2, first ? goods.ItemCounts : goods.ItemCounts2);
    if (goods.EXCHANGE_TYPE == EEXCHANGE_TYPE::EX_TY_CARD) addCard(goods.ID);
    if (goods.EXCHANGE_TYPE == EEXCHANGE_TYPE::EX_TY_EQUIP) addEquipWithOutSlot(goods.ID, 0);
    if (goods.EXCHANGE_TYPE == EEXCHANGE_TYPE::EX_TY_ITEM) addItem(goods.ID, 1);
}
