#include "model/messages/cards.h"

#include "engine/base/random.h"
#include "model/albumNations.h"
#include "model/equipment.h"
#include "model/growth.h"
#include "model/inventory.h"
#include "model/levels.h"
#include "server/dealings.h"
#include "server/people.h"
#include "tables/Barrack.h"
#include "tables/Compose.h"
#include "tables/VipExp.h"
#include "tables/xianling.h"

#include <algorithm>

// The bag, cards, equipment and spirits.

namespace {

CardInfo& cardIn(PlayerRecord& role, int slot) {
    return need(rowWith(role.m_kCards, &CardInfo::m_iSlotId, slot), noCard);
}
EquipInfo& equipIn(PlayerRecord& role, int slot) {
    return need(rowWith(role.m_kEquips, &EquipInfo::m_iSlotId, slot), noEquip);
}
MeachineInfo& spiritIn(PlayerRecord& role, int slot) {
    return need(rowWith(role.m_kMechines, &MeachineInfo::m_iSlotId, slot), noSpirit);
}
CampInfo& campIn(PlayerRecord& role, int index) {
    demand(index >= 0 && std::size_t(index) < role.m_kCamp.size(), noCamp);
    return role.m_kCamp[std::size_t(index)];
}

template <class Row> void remove(std::vector<Row>& rows, int slot) {
    std::erase_if(rows, [slot](const Row& row) { return row.m_iSlotId == slot; });
}

void removeEquip(PlayerRecord& role, int slot) {
    remove(role.m_kEquips, slot);
    for (CampInfo& camp : role.m_kCamp)
        if (CampEquip* worn = rowWith(camp.m_akEquips, &CampEquip::m_uiEquipIndex, slot))
            worn->m_uiEquipIndex = emptySlot;
}

// ---- composing ----------------------------------------------------------------------------------------------------

bool fits(const CardRow& card, const ComposeRow& recipe, int part) {
    if (recipe.SrcCardID[part]) return card.ID == recipe.SrcCardID[part];
    const ECardNation nation = recipe.CardNation[part];
    return card.Quality == recipe.Quality[part] && (nation == ECardNation::None || card.CardNation == nation);
}

// Which cards the recipe would take: the first that fit each part.
ComposableCard planOf(const ComposeRow& recipe) {
    ComposableCard plan{recipe.ID, 1};
    for (int part = 1; part <= 5; ++part) {
        if (!recipe.SrcCardID[part] && recipe.Quality[part] == EQuality::NoColor) continue;
        const auto found = std::ranges::find_if(player().m_kCards, [&](const CardInfo& card) {
            return card.m_iSlotId != 0 && card.m_uiCardLock == 0 &&
                   std::ranges::count(plan.kStuffCards, card.m_iSlotId) == 0 &&
                   fits(gameUtil::getCardForID(card.m_uiCardId), recipe, part);
        });
        if (found == player().m_kCards.end())
            plan.bCan = 0;
        else
            plan.kStuffCards.push_back(found->m_iSlotId);
    }
    return plan;
}

std::vector<ComposableCard> plans() {
    std::vector<ComposableCard> all;
    for (const ComposeRow& recipe : tb::Compose)
        if (recipe.Activated == 1) all.push_back(planOf(recipe));
    return all;
}

void refund(int cardSlot, gameUtil::FragmentUse use) {
    const auto [fragment, count] = gameUtil::getFragmentWithSlot(cardSlot, use);
    if (count > 0) gameUtil::addItem(fragment, count);
    gameUtil::deleteCard(cardSlot);
}

} // namespace

// ---- the bag ------------------------------------------------------------------------------------------------------

ANSWER(BagItemUse) {
    PlayerRecord& role = player(account);
    const ItemRow& item = tb::Item[request.m_uiItemId];
    answer.uiItemId = item.ID;
    answer.uiItemNum = 1;
    takeItem(role, item.ID, 1);
    if (item.TreasureID) {
        if (item.relatedID) takeItem(role, item.relatedID, 1);
        answer.akWares = {boxed(giveInSlot(account, drawFrom(item.TreasureID)), BoxLayout::chest)};
        answer.uiMoney = role.m_uiMoney;
    } else if (item.ID == "I031"_id || item.ID == "I033"_id) {
        role.m_uiStamina = std::min(role.m_uiStamina + 50, DF::MAX_LIMIT_TILI);
    } else if (item.ID == "I042"_id || item.ID == "I043"_id) {
        role.m_uiCampExp += item.AddEffect;
    } else if (item.ID == "IB01"_id || item.ID == "IB02"_id) {
        account.role->iBossRemainTime += item.AddEffect * 3600;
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
    const VipExpRow& vip = tb::VipExp[gameUtil::getVipRank() + 1];
    const bool gold = request.uiExType == 1;
    int& today = gold ? role.m_uiExGoldDayNum : role.m_uiExCmapExpDayNum;
    demand(today < (gold ? vip.ChargedMineCount : vip.ChargedTrainingCount), noTimes);
    const ExchangeXRow& price = need(gameUtil::getDiamondWithTimes(today + 1, gold ? EChangeToType::CHANGERTO_GOLD
                                                                                   : EChangeToType::CHANGERTO_CAMPEXP),
                                     noTimes);
    spend(role.m_uiMoney, price.ConsumeDiamond, noDiamonds);
    answer.uiExType = request.uiExType;
    answer.uiPayMoney = price.ConsumeDiamond;
    answer.uiCrit = chance::between(1, 10) == 1 ? 5 : 1;
    const int playerLv = gameUtil::getPlayerLv();
    answer.uiExParam =
        std::int64_t(gold ? (playerLv * price.LevelParam + 1) * price.Fold : playerLv * price.Fold) * answer.uiCrit;
    answer.uiExNum = ++today;
    (gold ? role.m_uiGold : role.m_uiCampExp) += *answer.uiExParam;
    countAct(account, gold ? "V014"_id : "V015"_id);
}

ANSWER(BuyUnLock) {
    constexpr int price = 200;
    PlayerRecord& role = player(account);
    BackupCamp& place = need(rowWith(role.m_kBackupCamp, &BackupCamp::index, request.uiOpenParam), noCamp);
    demand(!place.unlocked, alreadyTaken);
    spend(role.m_uiMoney, price, noDiamonds);
    place.unlocked = true;
    answer.uiLeftNum = role.m_uiMoney;
}

// ---- cards --------------------------------------------------------------------------------------------------------

ANSWER(CardSell) {
    PlayerRecord& role = player(account);
    for (const int slot : request.uiCardIdx) {
        const CardInfo& card = cardIn(role, slot);
        demand(slot != 0 && card.m_uiCardLock == 0, cardIsLocked);
        role.m_uiGold += tb::Card[card.m_uiCardId].GoldValue;
        remove(role.m_kCards, slot);
    }
    answer.uiCardIdx = request.uiCardIdx;
    answer.uiGold = role.m_uiGold;
}

ANSWER(cardProtect) {
    cardIn(player(account), request.uiCardSlot).m_uiCardLock = request.uiLockType;
    answer.uiCardSlot = request.uiCardSlot;
    answer.uiLockType = request.uiLockType;
}

ANSWER(cardBox) { // the princess comes when the player has looked at the last of her nation's heroes
    const ActingFor theirs(account);
    for (const CharId seen : request.uiCardIds)
        if (VolumeCard* card = rowWith(player(account).m_kVolume, &VolumeCard::uiCardId, seen)) card->eStatus = 1;
    for (const gameUtil::AlbumNation& nation : gameUtil::albumNations) {
        if (request.uiCardIds.empty() || !nation.holds(request.uiCardIds.front()) || !nation.isWon()) continue;
        gameUtil::addCard(nation.princess);
        answer.uiPrinCessId = nation.princess;
    }
}

ANSWER(ChangeProSkill) { answer.uiSkillCardIds = player(account).m_uiSkillsCardIds = request.uiSkillCardIds; }

ANSWER(QueryComposeCard) {
    const ActingFor theirs(account);
    answer.kComCard = plans();
}

ANSWER(ComposeCard) {
    const ActingFor theirs(account);
    const ComposeRow& recipe = tb::Compose[request.uiTargetCardId];
    const ComposableCard plan = planOf(recipe);
    demand(plan.bCan == 1, noCards);
    spend(player().m_uiGold, recipe.GoldsConsumption, noGold);
    for (const int slot : plan.kStuffCards) refund(slot, gameUtil::FragmentUse::composeReturn);
    gameUtil::addCard(recipe.ID);
    answer.kCard = player().m_kCards.back();
    answer.uiCardSlot = plan.kStuffCards;
    answer.uiCostGolds = recipe.GoldsConsumption;
    answer.kComCard = plans();
}

ANSWER(CardLvUp) {
    const ActingFor theirs(account);
    CardInfo& grown = cardIn(player(), request.iSlot);
    const auto materials = gameUtil::getEvolveMaterial(request.iSlot);
    demand(std::ranges::count(materials, request.iStuffSlot, &CardInfo::m_iSlotId) == 1, noCards);
    answer.uiCostGolds = gameUtil::getUpgradeGold(request.iSlot, grown.m_uiCardLv + 1);
    spend(player().m_uiGold, *answer.uiCostGolds, noGold);
    ++grown.m_uiCardLv;
    answer.kCard = grown;
    answer.iSlot = request.iSlot;
    answer.iStuffSlot = request.iStuffSlot;
    refund(request.iStuffSlot, gameUtil::FragmentUse::evolveReturn);
    tellPower(account, answer);
}

ANSWER(HongKaShengJi) {
    const ActingFor theirs(account);
    CardInfo& grown = cardIn(player(), request.iSlot);
    const auto price = gameUtil::getRedStep(request.iSlot);
    demand(!price.empty(), noCard);
    for (const gameUtil::Cost& cost : price) {
        if (cost.tType == DF::MAILATTACHTYPE::SAT_ITEM_GIFT) takeItem(player(), cost.id, cost.num);
        if (cost.tType == DF::MAILATTACHTYPE::SAT_GOLD_GIFT) spend(player().m_uiGold, cost.num, noGold);
        if (cost.tType == DF::MAILATTACHTYPE::SAT_DIAMOND_GIFT) spend(player().m_uiMoney, cost.num, noDiamonds);
    }
    const CharId red = gameUtil::isHaveHongKaUp(grown.m_uiCardId);
    grown.m_uiCardLv = red ? 0 : grown.m_uiCardLv + 1;
    if (red) grown.m_uiCardId = red;
    tellPower(account, answer);
}

ANSWER(FragmentDeal) {
    answer.uiCardID = request.uiCardID;
    answer.eFragmentDisposeType = request.eFragmentDisposeType;
    answer.eExchangePatchType = request.eExchangePatchType;
    const ActingFor theirs(account);
    if (request.eFragmentDisposeType == 1) {
        demand(cardIn(player(), int(request.uiCardID)).m_uiCardLock == 0, cardIsLocked);
        return refund(int(request.uiCardID), gameUtil::FragmentUse::decompose);
    }
    const ExchangeRow& goods = tb::Exchange[CharId(request.uiCardID)];
    const bool first = request.eExchangePatchType == 1;
    takeItem(player(), first ? goods.ItemID : goods.itemID2, first ? goods.ItemCounts : goods.ItemCounts2);
    if (goods.EXCHANGE_TYPE == EEXCHANGE_TYPE::EX_TY_CARD) gameUtil::addCard(goods.ID);
    if (goods.EXCHANGE_TYPE == EEXCHANGE_TYPE::EX_TY_EQUIP) gameUtil::addEquipWithOutSlot(goods.ID, 0);
    if (goods.EXCHANGE_TYPE == EEXCHANGE_TYPE::EX_TY_ITEM) gameUtil::addItem(goods.ID, 1);
}

ANSWER(CampUp) {
    PlayerRecord& role = player(account);
    CampInfo& camp = campIn(role, request.iCampIndex);
    CampPro& stats = role.kCampPro.at(std::size_t(request.iCampIndex));
    const BarrackRow& price = tb::Barrack[stats.uiLv];
    spend(role.m_uiCampExp, price.NeedExp, noLevel);
    spend(role.m_uiGold, price.NeedGold, noGold);
    ++stats.uiLv;
    camp.m_uiExp += price.NeedExp;
    answer.uiCampSlot = request.iCampIndex;
    answer.iExp = camp.m_uiExp;
    answer.iCampExp = role.m_uiCampExp;
    answer.uiGold = role.m_uiGold;
    tellPower(account, answer);
}

// ---- equipment ----------------------------------------------------------------------------------------------------

ANSWER(changeEuqip) {
    PlayerRecord& role = player(account);
    campIn(role, request.uiCampIndex).m_akEquips.at(std::size_t(request.uiEquipType)).m_uiEquipIndex =
        request.uiEquipIndex;
    answer.uiCampIndex = request.uiCampIndex;
    answer.uiEquipType = request.uiEquipType;
    answer.uiEquipIndex = request.uiEquipIndex;
    const CombatPower now = powerOf(account);
    answer.uiShengBing = role.m_uiShenbing = *now.uiShenbing;
    answer.uiCampShenbing = role.m_uiCampShenbing = *now.uiCampShenbing;
}

ANSWER(EquipSell) {
    PlayerRecord& role = player(account);
    answer.uiGold = 0;
    for (const int slot : request.auiEquipSoltId) {
        *answer.uiGold += tb::Equip[equipIn(role, slot).m_uiEquipId].Price;
        removeEquip(role, slot);
    }
    role.m_uiGold += *answer.uiGold;
    answer.uiEquipSlot = request.auiEquipSoltId;
}

ANSWER(equipHecheng) {
    PlayerRecord& role = player(account);
    const auto price = gameUtil::equipHCCost(request.uiArtifactID);
    demand(price.has_value(), noEquip);
    spend(role.m_uiGold, price->CostGold, noGold);
    for (const CharId part : price->CostEquips) {
        const int slot = need(rowWith(role.m_kEquips, &EquipInfo::m_uiEquipId, part), noEquip).m_iSlotId;
        removeEquip(role, slot);
        answer.uiDeleteEquipSoltIDs.push_back(slot);
    }
    answer.uiSlotId = freeSlot(role.m_kEquips).value();
    answer.uiEquipID = request.uiArtifactID;
    role.m_kEquips.push_back({answer.uiSlotId, answer.uiEquipID});
    answer.uiGold = role.m_uiGold;
    tellPower(account, answer);
}

ANSWER(equipQianghua) {
    PlayerRecord& role = player(account);
    EquipInfo& equip = equipIn(role, request.uiSlotId);
    const costRow& price = need(gameUtil::equipQHCost(equip.m_uiEquipId, equip.m_uiEquipLv), noEquip);
    spend(role.m_uiGold, price.GoldCost, noGold);
    for (std::size_t i = 0; i < price.MaterialIDs.size(); ++i)
        takeItem(role, price.MaterialIDs[i], price.MaterialCounts.at(i));
    answer.uiSlotId = request.uiSlotId;
    answer.uiOldLv = equip.m_uiEquipLv;
    answer.uiNewLv = ++equip.m_uiEquipLv;
    tellPower(account, answer);
}

ANSWER(equipFenJie) {
    PlayerRecord& role = player(account);
    const EquipInfo equip = equipIn(role, request.uiSlotId);
    removeEquip(role, equip.m_iSlotId);
    const gameUtil::Refund refund = gameUtil::equipFJGet(equip.m_uiEquipId, equip.m_uiEquipLv);
    Rewards back{{.kind = DF::DROPTYPE::ESTAGEDROPTYPE_GOLD, .num = refund.price}};
    for (const ItemInfo& item : refund.item)
        if (item.m_uiNum > 0)
            back.push_back({.kind = DF::DROPTYPE::ESTAGEDROPTYPE_ITEM, .id = item.m_uiItemID, .num = item.m_uiNum});
    pay(account, back);
    answer.uiSlotId = request.uiSlotId;
    tellPower(account, answer);
}

// ---- spirits ------------------------------------------------------------------------------------------------------

ANSWER(XianLingShangZheng) {
    PlayerRecord& role = player(account);
    CampMeachine& place = campIn(role, request.uiCampIndex).m_akMeachines.at(std::size_t(request.uiMechineIndex));
    place = {};
    if (request.uiMechineSlot != emptySlot) {
        const MeachineInfo& spirit = spiritIn(role, request.uiMechineSlot);
        place = {spirit.m_iSlotId, spirit.m_uiMeachineId, spirit.m_uiMeachineLv};
    }
    answer.uiCampIndex = request.uiCampIndex;
    answer.uiMeachineIndex = request.uiMechineIndex;
    answer.uiMeachineSlot = request.uiMechineSlot;
    answer.uiShengBing = role.m_uiShenbing = *powerOf(account).uiShenbing;
}

// A spirit eats equipment and other spirits.
ANSWER(XianLingShengJi) {
    constexpr int equipment = 1;
    PlayerRecord& role = player(account);
    int eaten = 0;
    for (std::size_t i = 0; i < request.iValue.size(); ++i) {
        const int slot = request.iValue[i];
        if (request.iType.at(i) == equipment) {
            eaten += tb::Equip[equipIn(role, slot).m_uiEquipId].EatExp;
            removeEquip(role, slot);
        } else {
            const MeachineInfo& food = spiritIn(role, slot);
            const xianlingRow* row = tb::xianlingAt.find(food.m_uiMeachineId, food.m_uiMeachineLv);
            eaten += food.m_uiMeachineExp + (row ? row->SelfExp : 0);
            remove(role.m_kMechines, slot);
        }
    }
    MeachineInfo& spirit = spiritIn(role, request.uiLvUpSolt);
    spirit.m_uiMeachineExp += eaten;
    while (const xianlingRow* next = tb::xianlingAt.find(spirit.m_uiMeachineId, spirit.m_uiMeachineLv + 1)) {
        if (next->MeachineExp > spirit.m_uiMeachineExp) break;
        ++spirit.m_uiMeachineLv;
    }
    for (CampInfo& camp : role.m_kCamp)
        for (CampMeachine& place : camp.m_akMeachines)
            if (place.m_uiMeachineIndex == spirit.m_iSlotId) place.m_uiMeachineLv = spirit.m_uiMeachineLv;
    answer.uiMeachineSlot = spirit.m_iSlotId;
    answer.uiMeachineLV = spirit.m_uiMeachineLv;
    answer.uiMeachineExp = spirit.m_uiMeachineExp;
    answer.uiShengBing = role.m_uiShenbing = *powerOf(account).uiShenbing;
}
