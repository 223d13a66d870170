/*
 * Works out what a card's next step is, what it costs and what comes of it. There are two paths:
 * ordinary cards use up other cards, while red cards, and cards at the highest ordinary level that
 * have a red successor, pay a price list. getRedStep decides between them: an empty list means
 * that the card isn't on the red path, and isCanEvolveUp then looks for material cards instead.
 * Slot 0 has neither material nor a red price.
 */
#include "model/growth.h"

#include "core/util.h"
#include "model/album.h"
#include "model/formations.h"
#include "model/grade.h"
#include "model/inventory.h"
#include "tables/GroupUp.h"
#include "tables/Upgrade.h"
#include "tables/redcardlevel.h"
#include "tables/redcardup.h"

#include <algorithm>

namespace {

enum class Band { low, middle, top }; // 0 to 5, 6 to 10, 11
Band getCardLvType(int cardLv) {
    if (cardLv == DF::LEVEL_LIMIT_MAX_CARDLV) return Band::top;
    return hasStar(cardLv) ? Band::middle : Band::low;
}

bool isRed(CharId card) { return getCardForID(card).Quality == EQuality::RedQuality; }

// The level to be reached decides how strict the choice is. From 4 to 5, a card of the same
// quality in the low band will do. From 5 to 6 it must be the same card, at whatever level, and
// from 10 to 11 the same card in the middle band.
bool mayServe(const CardInfo& material, const CardInfo& grown, Band next) {
    if (next == Band::low)
        return getCardForID(material.m_uiCardId).Quality == getCardForID(grown.m_uiCardId).Quality &&
               getCardLvType(material.m_uiCardLv) == Band::low;
    if (material.m_uiCardId != grown.m_uiCardId) return false;
    return next == Band::middle || getCardLvType(material.m_uiCardLv) == Band::middle;
}

} // namespace

double getMapLevel(int cardLv) {
    constexpr double steps[] = {0, 1, 2, 3, 4, 5, 7, 9, 11, 13, 15, 18};
    // The upper levels count for more than their number: level 6 counts 7 and level 11 counts 18.
    // A level outside the table counts 0.
    return cardLv >= 0 && std::size_t(cardLv) < std::size(steps) ? steps[cardLv] : 0;
}

double getHongMapLevel(CharId card, int cardLv) {
    const redcardupRow* growth = tb::redcardup.find(card);
    const redcardlevelRow* level = growth ? tb::redcardlevelAt.find(cardLv) : nullptr;
    // The card's growth type picks the column in the level's row, so it has to be a valid index
    // there. Without a row for the card or the level, the plain level counts.
    return level ? level->GrowType[growth->GrowType] : cardLv;
}

CharId isHaveHongKaUp(CharId card) {
    const GroupUpRow* row = tb::GroupUp.find(card);
    // A successor counts here only when it is itself red; an ordinary one gives the empty id.
    return row && row->GrowToID && isRed(row->GrowToID) ? row->GrowToID : CharId{};
}

CharId isCanFaYu(CharId card) {
    const GroupUpRow* row = tb::GroupUp.find(card);
    return row && row->CanGrow == 1 ? row->GrowToID : CharId{};
}

std::vector<CardInfo> getEvolveMaterial(int slot) {
    const CardInfo* grown = slot == 0 ? nullptr : getBagInfo(slot);
    if (!grown) return {};
    const EQuality quality = getCardForID(grown->m_uiCardId).Quality;
    // Cards below blue, red cards and cards at the highest level don't grow by using up others.
    if (quality < EQuality::BlueQuality || quality == EQuality::RedQuality ||
        grown->m_uiCardLv >= DF::LEVEL_LIMIT_MAX_CARDLV)
        return {};
    const Band next = getCardLvType(grown->m_uiCardLv + 1);
    std::vector<CardInfo> materials;
    // The card itself, the leader in slot 0 and locked cards are never offered. The lock that
    // haremTroop.cpp adds counts here too, so the harem's troop is spared.
    for (const CardInfo& card : player().m_kCards)
        if (card.m_iSlotId != slot && card.m_iSlotId != 0 && card.m_uiCardLock == 0 && mayServe(card, *grown, next))
            materials.push_back(card);
    // False sorts before true, so cards outside battle come first, then the lower levels. Id and
    // slot come last and settle ties, which keeps the order the same from call to call.
    util::powerSort(materials, util::rising([](const CardInfo& card) { return isCardBattle(card.m_iSlotId); }),
                    util::rising(&CardInfo::m_uiCardLv),
                    util::rising([](const CardInfo& card) { return getCardForID(card.m_uiCardId).Leader; }),
                    util::rising(&CardInfo::m_uiCardId), util::rising(&CardInfo::m_iSlotId));
    return materials;
}

std::vector<Cost> getHongKaMaterial(CharId redCard, int targetLv) {
    const redcardupRow* price = tb::redcardup.find(redCard);
    const redcardlevelRow* level =
        price && targetLv <= DF::LEVEL_HONG_MAX_CARDLV ? tb::redcardlevelAt.find(targetLv) : nullptr;
    if (!level) return {};
    std::vector<Cost> costs;
    const std::vector<int>& counts = level->FanBeiType[price->FanBeiType];
    // Ids and counts belong together by position, and the shorter list ends the pairing. Only
    // these counts depend on the target level; gold and diamonds are the same at each step.
    for (std::size_t i = 0; i < price->NeedID.size() && i < counts.size(); ++i)
        costs.push_back({DF::MAILATTACHTYPE::SAT_ITEM_GIFT, price->NeedID[i], counts[i]});
    if (price->NeedGold != 0) costs.push_back({DF::MAILATTACHTYPE::SAT_GOLD_GIFT, {}, price->NeedGold});
    if (price->NeedDiamond != 0) costs.push_back({DF::MAILATTACHTYPE::SAT_DIAMOND_GIFT, {}, price->NeedDiamond});
    return costs;
}

std::vector<Cost> getRedStep(int slot) {
    const CardInfo* card = slot == 0 ? nullptr : getBagInfo(slot);
    if (!card) return {};
    // Past the highest red level getHongKaMaterial returns nothing, so a finished red card has no
    // further step.
    if (isRed(card->m_uiCardId)) return getHongKaMaterial(card->m_uiCardId, card->m_uiCardLv + 1);
    if (card->m_uiCardLv != DF::LEVEL_LIMIT_MAX_CARDLV) return {};
    const CharId red = isHaveHongKaUp(card->m_uiCardId);
    // Turning red is priced as reaching level 0 of the red card.
    return red ? getHongKaMaterial(red, 0) : std::vector<Cost>{};
}

void growRed(int slot) {
    // The price has to be taken before the card changes, as it depends on the present id and
    // level. Nothing below checks that the player can pay, so callers must have made sure of it.
    const std::vector<Cost> price = getRedStep(slot);
    CardInfo* card = getBagInfo(slot);
    if (price.empty() || !card) return;
    for (const Cost& cost : price) {
        if (cost.tType == DF::MAILATTACHTYPE::SAT_ITEM_GIFT) deleteItem(cost.id, cost.num);
        if (cost.tType == DF::MAILATTACHTYPE::SAT_GOLD_GIFT) player().m_uiGold -= cost.num;
        if (cost.tType == DF::MAILATTACHTYPE::SAT_DIAMOND_GIFT) player().m_uiMoney -= cost.num;
    }
    // Kept in a variable because the id may change below, after which the card would count as red
    // in either case.
    const bool isRedAlready = isRed(card->m_uiCardId);
    card->m_uiCardLv = isRedAlready ? card->m_uiCardLv + 1 : 0;
    if (!isRedAlready) card->m_uiCardId = isHaveHongKaUp(card->m_uiCardId);
    addVolume(card->m_uiCardId, card->m_uiCardLv);
}

bool isCanEvolveUp(int slot) {
    const std::vector<Cost> price = getRedStep(slot);
    // A red card at its highest level ends up here too and gets false, since getEvolveMaterial
    // turns red cards away.
    if (price.empty()) return !getEvolveMaterial(slot).empty();
    return std::ranges::all_of(price, [](const Cost& cost) {
        return cost.tType != DF::MAILATTACHTYPE::SAT_ITEM_GIFT || getItemNum(cost.id) >= cost.num;
    });
}

CardInfo grownCard(int slot) {
    const CardInfo* card = getBagInfo(slot);
    if (!card) return {};
    // The copy keeps the slot and the other fields; the card in the bag stays as it is.
    CardInfo next = *card;
    const auto becomes = [&next](CharId other) { next.m_uiCardId = other, next.m_uiCardLv = 0; };
    const GroupUpRow* growth = tb::GroupUp.find(card->m_uiCardId);
    const bool grows = growth && growth->Activated == 1 && growth->CanGrow == 1 && growth->GrowToID;
    // The order of the cases matters. A red card rises within its own limit, and a card at level
    // 11 turns red if it can. A card at 10 whose growth is activated becomes its successor at
    // level 0 instead of reaching 11. What is left rises by one level.
    if (isRed(card->m_uiCardId))
        next.m_uiCardLv = std::min(card->m_uiCardLv + 1, DF::LEVEL_HONG_MAX_CARDLV);
    else if (card->m_uiCardLv == DF::LEVEL_LIMIT_MAX_CARDLV && isHaveHongKaUp(card->m_uiCardId))
        becomes(isHaveHongKaUp(card->m_uiCardId));
    else if (grows && card->m_uiCardLv + 1 == DF::LEVEL_LIMIT_MAX_CARDLV)
        becomes(growth->GrowToID);
    else
        next.m_uiCardLv = evolveCard(slot);
    return next;
}

int evolveCard(int slot) {
    const CardInfo* card = getBagInfo(slot);
    // Level 10 gives 11, and 11 stays 11. At 10 this is still 11 where grownCard already shows
    // another card at level 0.
    return card ? std::min(card->m_uiCardLv + 1, DF::LEVEL_LIMIT_MAX_CARDLV) : 0;
}

int getUpgradeGold(int slot, int targetLv) {
    const CardInfo* card = getBagInfo(slot);
    if (!card) return 0;
    // The price goes by the card's quality and the target level, not by the single card; a pair
    // without a row costs 0.
    const UpgradeRow* step = tb::UpgradeTo.find(getCardForID(card->m_uiCardId).Quality, targetLv);
    return step ? step->UpgradeGolds : 0;
}
