/*
 * Brings the player's record up to date from the server's answers about items, cards, camps,
 * equipment and spirits. Some answers carry new totals, which replace what is held, others amounts
 * to add or subtract. What an answer leaves out is read back from the sent request with lr.sent.
 * Fragments and refunds are found through a slot, so they are reckoned first, then the slot is
 * emptied, and newcomers are added after that.
 */
#include "model/messages/cards.h"

#include "core/events/player.h"
#include "core/game.h"
#include "core/lr.h"
#include "core/notices.h"
#include "model/album.h"
#include "model/answers/totals.h"
#include "model/bossFragments.h"
#include "model/equipment.h"
#include "model/formations.h"
#include "model/growth.h"
#include "model/inventory.h"
#include "model/power.h"
#include "tables/Fragment.h"

#include <algorithm>

using namespace answers;

namespace {

// A camp knows a worn piece by its bag slot. When the slot is emptied this has to be cleared too,
// or the camp would go on pointing at it and at whatever lands there next.
void takeOff(int equipSlot) {
    for (CampInfo& camp : player().m_kCamp)
        if (CampEquip* worn = rowWith(camp.m_akEquips, &CampEquip::m_uiEquipIndex, equipSlot))
            worn->m_uiEquipIndex = emptySlot;
}

// Sales answer with the new total; their screens show what was earned.
void earn(std::optional<std::int64_t>& gold) {
    // exchange stores the new total and hands back the old one: 1000 held and 1300 answered leave
    // 1300 in the purse and 300 in the answer. A second call would take that 300 for a total, so
    // call it once.
    if (gold) gold = *gold - std::exchange(player().m_uiGold, *gold);
}

Rewards openChest(CharId chest, const std::vector<BoxItem>& wares) {
    deleteItem(chest, 1);
    deleteItem(getItem(chest).relatedID, 1); // its key
    const Rewards contents = rewardsOf(wares, BoxLayout::chest);
    applyRewards(contents);
    return contents;
}

void exchangeFragments(const ExchangeRow& goods, int way) {
    if (way == 1) deleteItem(goods.ItemID, goods.ItemCounts);
    if (way == 2) deleteItem(goods.itemID2, goods.ItemCounts2);
    const Rewards received = rewardsOf(kindOf(goods.EXCHANGE_TYPE), goods.ID, 1);
    applyRewards(received);
    game.dispatch(CardsChanged{});
    showRewards(received, "兑换成功");
}

void partWith(const std::vector<int>& cardSlots) {
    for (const int slot : cardSlots) deleteCard(slot);
    dismissMissing();
    game.dispatch(CardsChanged{}); // before anybody new takes their slots
}

void takeApart(int cardSlot) {
    Rewards fragments;
    // Has to come before partWith, which deletes the card that the fragments are found by. With a
    // count of 0 the card goes all the same.
    if (const auto [fragment, count] = getFragmentWithSlot(cardSlot, FragmentUse::decompose); count != 0)
        fragments.push_back({.kind = RewardKind::item, .id = fragment, .num = count});
    applyRewards(fragments);
    partWith({cardSlot});
    showRewards(fragments, "分解成功");
}

// What is worn changes its camp's power, life and attack, of which these answers tell only the sum.
template <class Sum> void tellCamps(const Sum& sum) {
    // powerNow takes nothing from the answer, so the caller must have changed the camp already, or
    // the old line-up would be reckoned.
    power(powerNow());
    total(player().m_uiShenbing, sum);
}

} // namespace

// ---- items --------------------------------------------------------------------------------------------------------

HANDLER(BagItemUse) {
    PlayerRecord& role = player();
    const CharId item = answer.uiItemId;
    Rewards won = effectOf(item);
    applyRewards(won);
    prolongTruce(item);
    // A chest's contents replace the item's own effect in won, so they alone are shown, though the
    // effect has been applied above.
    if (answer.akWares)
        won = openChest(item, *answer.akWares);
    else
        deleteItem(item, answer.uiItemNum);
    total(role.m_uiMoney, answer.uiMoney); // after the chest: the total counts its diamonds already
    if (answer.akWares || !won.empty())
        showRewards(won);
    else
        say("使用成功！");
}

HANDLER(BagItemSell) {
    if (const auto sale = lr.sent<BagItemSell>())
        for (const ItemInfo& sold : sale->acData) deleteItem(sold.m_uiItemID, sold.m_uiNum);
    earn(answer.uiGold);
}

HANDLER(FragmentDeal) {
    // uiCardID has two meanings: with a non-zero type it is the bag slot of a card to take apart,
    // with zero the ID of a row in the Exchange table.
    if (answer.eFragmentDisposeType != 0)
        takeApart(int(answer.uiCardID));
    else if (const ExchangeRow* goods = tb::Exchange.find(CharId(answer.uiCardID)))
        exchangeFragments(*goods, answer.eExchangePatchType);
}

HANDLER(DiamondExchange) {
    PlayerRecord& role = player();
    spend(role.m_uiMoney, answer.uiPayMoney);
    const bool gold = answer.uiExType == 1;
    if (!gold && answer.uiExType != 2) return;
    addVitality(gold ? "V014"_id : "V015"_id);
    // Type 1 buys gold and type 2 camp experience, and each has its own counter of the day's
    // exchanges.
    gain(gold ? role.m_uiGold : role.m_uiCampExp, answer.uiExParam);
    total(gold ? role.m_uiExGoldDayNum : role.m_uiExCmapExpDayNum, answer.uiExNum);
}

HANDLER(BuyUnLock) {
    // uiLeftNum is what remains of the currency that uiLeftType names: 0 for diamonds, 1 for gold.
    if (answer.uiLeftType == 0) total(player().m_uiMoney, answer.uiLeftNum);
    if (answer.uiLeftType == 1) total(player().m_uiGold, answer.uiLeftNum);
    const auto bought = lr.sent<BuyUnLock>();
    if (!bought) return;
    if (BackupCamp* place = rowWith(player().m_kBackupCamp, &BackupCamp::index, bought->uiOpenParam))
        place->unlocked = true;
}

// ---- cards --------------------------------------------------------------------------------------------------------

HANDLER(CardSell) {
    partWith(answer.uiCardIdx);
    earn(answer.uiGold);
}

HANDLER(ChangeProSkill) {
    if (!answer.uiSkillCardIds.empty()) player().m_uiSkillsCardIds = answer.uiSkillCardIds;
}

HANDLER_OF_ALL(cardBox) {
    if (answer.uiPrinCessId) addCard(answer.uiPrinCessId);
}

HANDLER(cardProtect) {
    if (CardInfo* card = getBagInfo(answer.uiCardSlot)) card->m_uiCardLock = answer.uiLockType;
    game.dispatch(CardsChanged{});
}

HANDLER(ComposeCard) {
    for (const CharId card : answer.kVolCards) addVolume(card);
    spend(player().m_uiGold, answer.uiCostGolds);
    answer.fragment.clear();
    for (const int slot : answer.uiCardSlot) {
        const auto [fragment, count] = getFragmentWithSlot(slot, FragmentUse::composeReturn);
        if (count == 0) continue;
        addItem(fragment, count);
        addTo(answer.fragment, fragment, count);
    }
    // Must come before addCard: the new card may get one of the slots just freed, and deleting
    // afterwards would remove the newcomer.
    partWith(answer.uiCardSlot);
    if (QueryComposeCardData) QueryComposeCardData->kComCard = answer.kComCard;
    addCard(answer.kCard.m_uiCardId, answer.kCard.m_uiCardLv, answer.kCard.m_iSlotId);
}

HANDLER(CardLvUp) {
    spend(player().m_uiGold, answer.uiCostGolds);
    std::tie(answer.fragmentId, answer.fragmentNum) = getFragmentWithSlot(answer.iStuffSlot, FragmentUse::evolveReturn);
    if (answer.fragmentNum != 0) addItem(answer.fragmentId, answer.fragmentNum);
    partWith({answer.iStuffSlot});
    if (answer.kCard) {
        CardInfo evolved = *answer.kCard;
        // The answer's card replaces the old one whole, so the player's lock is carried over. It
        // has to be read before deleteCard, after which the pointer is of no use.
        if (const CardInfo* before = getBagInfo(answer.iSlot)) evolved.m_uiCardLock = before->m_uiCardLock;
        deleteCard(answer.iSlot);
        player().m_kCards.push_back(evolved);
        addVolume(evolved.m_uiCardId, evolved.m_uiCardLv);
    }
    power(answer);
}

HANDLER(HongKaShengJi) {
    if (const auto step = lr.sent<HongKaShengJi>()) growRed(step->iSlot);
    power(answer);
    game.dispatch(CardsChanged{});
}

HANDLER(CampUp) {
    PlayerRecord& role = player();
    if (CampInfo* camp = campAt(answer.uiCampSlot)) total(camp->m_uiExp, answer.iExp);
    total(role.m_uiCampExp, answer.iCampExp);
    total(role.m_uiShenbing, answer.uiShenbing);
    total(role.m_uiCampShenbing, answer.uiCampShenbing);
    total(role.m_uiGold, answer.uiGold);
    total(role.kCampPro, answer.kCampPro);
}

// ---- equipment ----------------------------------------------------------------------------------------------------

HANDLER(changeEuqip) {
    constexpr int equipTypes = 5;
    CampInfo* camp = campAt(answer.uiCampIndex);
    if (CampEquip* worn = camp ? placeAt(camp->m_akEquips, answer.uiEquipType, equipTypes) : nullptr)
        worn->m_uiEquipIndex = answer.uiEquipIndex;
    tellCamps(answer.uiShengBing);
    total(player().m_uiCampShenbing, answer.uiCampShenbing);
}

HANDLER(EquipSell) {
    gain(player().m_uiGold, answer.uiGold);
    for (const int slot : answer.uiEquipSlot) deleteEquip(slot);
}

HANDLER(equipHecheng) {
    for (const int slot : answer.uiDeleteEquipSoltIDs) {
        takeOff(slot);
        deleteEquip(slot);
    }
    addEquip(answer.uiSlotId, answer.uiEquipID, answer.uiEquipLv);
    power(answer);
    total(player().m_uiGold, answer.uiGold);
    game.dispatch(UpdateSmallData{});
}

HANDLER(equipQianghua) {
    power(answer);
    EquipInfo* equip = getEquipInfo(answer.uiSlotId);
    if (!equip) return;
    // The price goes by the level before the upgrade. Material IDs and counts are parallel lists,
    // read up to the end of the shorter one. Without a price row nothing is paid, but the new
    // level still counts.
    if (const costRow* price = equipQHCost(equip->m_uiEquipId, answer.uiOldLv)) {
        player().m_uiGold -= price->GoldCost;
        for (std::size_t i = 0; i < price->MaterialIDs.size() && i < price->MaterialCounts.size(); ++i)
            deleteItem(price->MaterialIDs[i], price->MaterialCounts[i]);
    }
    equip->m_uiEquipLv = answer.uiNewLv;
}

HANDLER(equipFenJie) {
    power(answer);
    const EquipInfo* equip = getEquipInfo(answer.uiSlotId);
    if (!equip) return;
    // The refund hangs on the piece's ID and level, so it is reckoned before deleteEquip; equip
    // must not be used after that.
    const Refund refund = equipFJGet(equip->m_uiEquipId, equip->m_uiEquipLv);
    add(player().m_uiGold, refund.price);
    for (const ItemInfo& item : refund.item)
        if (item.m_uiNum > 0) addItem(item.m_uiItemID, item.m_uiNum);
    takeOff(answer.uiSlotId);
    deleteEquip(answer.uiSlotId);
}

// ---- spirits ------------------------------------------------------------------------------------------------------

HANDLER(XianLingShangZheng) {
    constexpr int spiritPlaces = 8;
    CampInfo* camp = campAt(answer.uiCampIndex);
    // The place is emptied first, so a slot that matches no spirit leaves it empty. Otherwise it
    // gets its own copy of slot, ID and level, which XianLingShengJi has to keep in step.
    if (CampMeachine* place = camp ? placeAt(camp->m_akMeachines, answer.uiMeachineIndex, spiritPlaces) : nullptr) {
        *place = {};
        if (const MeachineInfo* spirit = rowWith(player().m_kMechines, &MeachineInfo::m_iSlotId, answer.uiMeachineSlot))
            *place = {spirit->m_iSlotId, spirit->m_uiMeachineId, spirit->m_uiMeachineLv};
    }
    tellCamps(answer.uiShengBing);
}

HANDLER(XianLingShengJi) {
    constexpr int equipment = 1;
    const auto meal = lr.sent<XianLingShengJi>();
    // iValue and iType are parallel lists, read up to the shorter: type 1 is equipment, another
    // type a spirit, both given by slot. Without a request nothing is eaten.
    for (std::size_t i = 0; meal && i < meal->iValue.size() && i < meal->iType.size(); ++i) {
        const int slot = meal->iValue[i];
        if (meal->iType[i] == equipment) {
            takeOff(slot);
            deleteEquip(slot);
        } else {
            std::erase_if(player().m_kMechines, [slot](const MeachineInfo& eaten) { return eaten.m_iSlotId == slot; });
        }
    }
    // The level stands twice, in the camp's copy and in the bag, and both must change before
    // tellCamps reckons the power.
    for (CampInfo& camp : player().m_kCamp)
        for (CampMeachine& place : camp.m_akMeachines)
            if (place.m_uiMeachineIndex == answer.uiMeachineSlot) place.m_uiMeachineLv = answer.uiMeachineLV;
    // Looked up after the feeding, because erasing from m_kMechines moves its rows and would spoil
    // an earlier pointer.
    if (MeachineInfo* spirit = rowWith(player().m_kMechines, &MeachineInfo::m_iSlotId, answer.uiMeachineSlot)) {
        spirit->m_uiMeachineLv = answer.uiMeachineLV;
        spirit->m_uiMeachineExp = answer.uiMeachineExp;
    }
    tellCamps(answer.uiShengBing);
}
