/*
 * Keeps what the player owns: cards, equipment and spirits in numbered slots, items as one row for
 * each id with a count. Lookups return pointers into the player's lists, or null for what isn't
 * there, and the changes work on the same lists. Table lookups by reference fall back to a fixed
 * row for unknown ids. Some changes reach further: a new card can bring a beauty into the harem,
 * which raises the harem level, and VIP experience can add tower attempts.
 */
#include "model/inventory.h"

#include "core/DF/limits.h"
#include "core/util.h"
#include "engine/base/log.h"
#include "model/album.h"
#include "model/harem.h"
#include "model/levels.h"
#include "model/power.h"
#include "tables/Fragment.h"
#include "tables/GroupUp.h"
#include "tables/Harem.h"
#include "tables/VipExp.h"
#include "tables/Vitality.h"

#include <algorithm>

namespace {

void logMissing(const char* what, CharId id) {
    logs::warning("the tables know no " + std::string(what) + " " + id.text());
}

// Gives something new its place. The server has it anyway: when no slot is free, the next role answer brings it.
template <class Row> void addOnFreeSlot(std::vector<Row>& rows, Row row, int first = 0) {
    const auto slot = freeSlot(rows, first);
    if (!slot) return logs::warning("all slots are taken: something new is left out until the next login");
    row.m_iSlotId = *slot;
    rows.push_back(row);
}

// She lives in the harem as the first card of her line, whichever of them comes.
void meetBeauty(const CardRow& card) {
    if (card.ActorType != EActorType::HouGong) return;
    CharId girl = card.ID;
    // Walks back from a grown card to the one it came from until a card has a harem row or nothing
    // comes before it.
    while (const GroupUpRow* before = tb::HaremOfCard.find(girl) ? nullptr : tb::GroupUpTo.find(girl))
        girl = before->ID;
    // A beauty already on record is left as she is, so further copies of her card change nothing
    // here.
    if (rowWith(player().m_kConcubines, &Concubine::uiCardID, girl)) return;
    const HaremRow* first = tb::HaremOfCard.find(girl);
    if (!first) return logMissing("harem row for", card.ID);
    player().m_kConcubines.push_back(
        {.uiBeautyId = first->ID, .uiCardID = girl, .bActive = 2, .LvUpExp = int(first->Exp)});
    // The stored level is a sum over the beauties, so it has to be counted again once she is in
    // the list.
    player().m_uiHaremLv = getHaremBeautyLvs();
}

template <class Rows, class Member, class Value>
std::vector<int> slotsOf(const Rows& rows, Member member, const Value& value) {
    std::vector<int> slots;
    for (const auto& row : rows)
        if (row.*member == value) slots.push_back(row.m_iSlotId);
    return slots;
}

} // namespace

// ---- cards --------------------------------------------------------------------------------------------------------

const CardRow& getCardForID(CharId card) {
    // An unknown id is logged and gets a fixed card's row, so callers can read fields without a
    // check. Where an unknown card must be told apart, the code asks tb::Card.find instead.
    if (const CardRow* row = tb::Card.find(card)) return *row;
    logMissing("card", card);
    return tb::Card["A021"_id];
}

// Null when the slot is empty. The pointer leads into a vector, so don't keep it across addCard or
// deleteCard, which may move the rows.
CardInfo* getBagInfo(int slot) { return rowWith(player().m_kCards, &CardInfo::m_iSlotId, slot); }

CharId getCardIdWithSlot(int slot) {
    const CardInfo* card = getBagInfo(slot);
    return card ? card->m_uiCardId : CharId{};
}

std::vector<int> getCardSlot(CharId card) { return slotsOf(player().m_kCards, &CardInfo::m_uiCardId, card); }
int getCardNum(CharId card) { return int(getCardSlot(card).size()); }

std::vector<CharId> getCampCardID() {
    std::vector<CharId> cards;
    for (const CampInfo& camp : player().m_kCamp) {
        // Index 0 is the leader and emptySlot a free place; neither is reported.
        if (camp.m_uiCardIndex == 0 || camp.m_uiCardIndex == emptySlot) continue;
        if (const CardInfo* card = getBagInfo(camp.m_uiCardIndex)) cards.push_back(card->m_uiCardId);
    }
    return cards;
}

int cardRankWithSlot(int slot) {
    const CardInfo* asked = getBagInfo(slot);
    if (!asked) return 0;
    const auto order = [](const CardInfo& card) {
        const std::int64_t power = getShenBing({.cardId = card.m_uiCardId, .campLv = 1, .cardLv = card.m_uiCardLv});
        // The power is negated so that the strongest card comes first; id and slot settle ties, so
        // equal cards still get different ranks.
        return std::tuple(-power, card.m_uiCardId, card.m_iSlotId);
    };
    const auto own = order(*asked);
    // The rank is one more than the number of cards ahead: with powers 900, 700 and 500, the card
    // of 700 gets 2. An empty slot has rank 0.
    return 1 + int(std::ranges::count_if(player().m_kCards, [&](const CardInfo& card) { return order(card) < own; }));
}

void addCard(CharId card, int cardLv, std::optional<int> slot) {
    if (!card) return;
    const CardRow* row = tb::Card.find(card);
    if (!row) return logMissing("card", card);
    // This and the harem entry come before the search for a slot, so they take effect even when
    // the bag is full.
    enterNewCard(*row, cardLv);
    meetBeauty(*row);
    const CardInfo fresh{.m_uiCardId = card, .m_uiCardLv = cardLv};
    // The search starts at 1 because slot 0 is the leader's.
    if (!slot) return addOnFreeSlot(player().m_kCards, fresh, 1);
    // A slot that the caller names is taken without a look at whether it is in use, so the caller
    // must know it to be free.
    player().m_kCards.push_back(fresh);
    player().m_kCards.back().m_iSlotId = *slot;
}

void deleteCard(int slot) {
    std::erase_if(player().m_kCards, [slot](const CardInfo& card) { return card.m_iSlotId == slot; });
}

void changeLeaderId(CharId card) {
    // The leader's card id is kept in three places: the role, the card in slot 0 and the camp row
    // that points to slot 0. They have to change together, or the screens would disagree on who
    // leads.
    player().m_uiLeaderCard = card;
    if (CardInfo* leader = getBagInfo(0)) leader->m_uiCardId = card;
    if (CampInfo* camp = rowWith(player().m_kCamp, &CampInfo::m_uiCardIndex, 0)) camp->m_uiCardId = card;
}

// ---- items --------------------------------------------------------------------------------------------------------

const ItemRow& getItem(CharId item) {
    // An unknown item is logged and gets the table's first row, so the table must not be empty.
    if (const ItemRow* row = tb::Item.find(item)) return *row;
    logMissing("item", item);
    return *tb::Item.begin();
}

std::int64_t getItemNum(CharId item) {
    const ItemInfo* held = rowWith(player().m_kItems, &ItemInfo::m_uiItemID, item);
    return held ? held->m_uiNum : 0;
}

void addTo(std::vector<ItemInfo>& items, CharId item, std::int64_t count) {
    // Adds to the row that is there, which keeps one row for each id; getItemNum reads a single
    // row and relies on this.
    if (ItemInfo* held = rowWith(items, &ItemInfo::m_uiItemID, item))
        held->m_uiNum += count;
    else
        items.push_back({item, count});
}

void takeFrom(std::vector<ItemInfo>& items, CharId item, std::int64_t count) {
    ItemInfo* held = rowWith(items, &ItemInfo::m_uiItemID, item);
    // The subtraction happens inside the condition, and only when the item is held. A row that
    // falls to 0 or below is removed, so taking 5 from 3 leaves no row and no debt.
    if (held && (held->m_uiNum -= count) <= 0) items.erase(items.begin() + (held - items.data()));
}

void addItem(CharId item, std::int64_t count) {
    if (!tb::Item.find(item)) return logMissing("item", item);
    addTo(player().m_kItems, item, count);
}

// Takes the new total, not an increase: holding 7 with a total of 5 adds -2. The row stays even
// when it reaches 0.
void addItem2(CharId item, std::int64_t total) { addItem(item, total - getItemNum(item)); }
void deleteItem(CharId item, std::int64_t count) { takeFrom(player().m_kItems, item, count); }
// Unlike addItem, this accepts ids that the item table doesn't know.
void addAnyItem(CharId item, std::int64_t count) { addTo(player().m_kItems, item, count); }

// Takes the whole amount or nothing, and tells which. An empty id costs nothing and succeeds.
// Unlike takeFrom, it leaves a row of 0 in the list.
bool removeAnyItem(CharId item, std::int64_t count) {
    if (!item) return true;
    ItemInfo* held = rowWith(player().m_kItems, &ItemInfo::m_uiItemID, item);
    if (!held || held->m_uiNum <= 0 || held->m_uiNum < count) return false;
    held->m_uiNum -= count;
    return true;
}

CharId getFragmentId(EQuality quality) {
    switch (quality) {
    case EQuality::OrangeQuality: return "I040"_id;
    case EQuality::GoldQuality: return "I041"_id;
    default: return "I039"_id;
    }
}

std::pair<CharId, int> getFragmentWithSlot(int slot, FragmentUse use) {
    const CardInfo* held = getBagInfo(slot);
    const CardRow* card = held ? tb::Card.find(held->m_uiCardId) : nullptr;
    if (!card) return {};
    // Level and quality together pick the row. Without one the fragment's id still comes back,
    // with a count of 0; an empty slot gives an empty id.
    const auto row = std::ranges::find_if(
        tb::Fragment, [&](const FragmentRow& r) { return r.Lv == held->m_uiCardLv && r.CardQuality == card->Quality; });
    if (row == tb::Fragment.end()) return {getFragmentId(card->Quality), 0};
    const int counts[] = {row->DeComposeCounts, row->ComposeReturnCounts, row->EvolveReturnCounts};
    // FragmentUse counts from 1, so the counts must stand in the order of its values.
    return {getFragmentId(card->Quality), counts[int(use) - 1]};
}

const ExchangeRow* heroWuJiangSuiPian(CharId item) { return tb::ExchangeOfFragment.find(item); }

const ExchangeXRow* getDiamondWithTimes(int times, EChangeToType kind) { return tb::ExchangeXOf.find(kind, times); }

std::int64_t priceOfNext(EChangeToType kind, int done, int count) {
    constexpr int last = 200;
    std::int64_t sum = 0;
    // Prices the purchases after those already made, one by one. With 199 done and 3 wanted,
    // numbers 200, 201 and 202 all cost what the 200th does. A number without a row adds nothing.
    for (int time = done + 1; time <= done + count; ++time)
        if (const ExchangeXRow* price = getDiamondWithTimes(std::min(time, last), kind)) sum += price->ConsumeDiamond;
    return sum;
}

// ---- equipment and spirits ----------------------------------------------------------------------------------------

const EquipRow& getEquipForID(CharId equip) {
    const EquipRow* row = tb::Equip.find(equip);
    // Falls back to a fixed row as the cards do, but without a warning.
    return row ? *row : tb::Equip["A001"_id];
}

EquipInfo* getEquipInfo(int slot) { return rowWith(player().m_kEquips, &EquipInfo::m_iSlotId, slot); }
std::vector<int> getEquipSlot(CharId equip) { return slotsOf(player().m_kEquips, &EquipInfo::m_uiEquipId, equip); }
int getEquipNum(CharId equip) { return int(getEquipSlot(equip).size()); }

void addEquip(int slot, CharId equip, int equipLv) { player().m_kEquips.push_back({slot, equip, equipLv}); }
void addEquipWithOutSlot(CharId equip, int equipLv) {
    addOnFreeSlot(player().m_kEquips, {.m_uiEquipId = equip, .m_uiEquipLv = equipLv});
}
void deleteEquip(int slot) {
    std::erase_if(player().m_kEquips, [slot](const EquipInfo& equip) { return equip.m_iSlotId == slot; });
}
void addXianLingWithOutSlot(CharId spirit, int spiritLv) {
    addOnFreeSlot(player().m_kMechines, {.m_uiMeachineId = spirit, .m_uiMeachineLv = spiritLv});
}

// ---- what is no thing ---------------------------------------------------------------------------------------------

bool staminaIsFull() { return player().m_uiStamina >= DF::MAX_LIMIT_TILI; }
void addStamina(std::int64_t count) {
    int& stamina = player().m_uiStamina;
    // The limit stops the gain but takes nothing away: stamina already above it stays as it is. A
    // negative count has no effect either.
    stamina = std::max(stamina, int(std::min<std::int64_t>(stamina + count, DF::MAX_LIMIT_TILI)));
}

void addVipExp(std::int64_t exp) {
    // Has to be read before the experience grows, as the rank follows from it.
    const VipExpRow& before = getVipPrivileges();
    player().m_uiVipEXP += exp;
    const VipExpRow& now = getVipPrivileges();
    // Adds only what the new rank has more than the old, so attempts already used stay used: from
    // 3 to 5 brings 2. Within the same rank the difference is 0. Role data must be present.
    roleDate->towerProgressInfo.uiFTimes += now.HundredFreeLevels - before.HundredFreeLevels;
    roleDate->towerProgressInfo.uiCTimes += now.HundredChargeTimes - before.HundredChargeTimes;
}

// ---- daily tasks --------------------------------------------------------------------------------------------------

void addVitality(CharId vitality) {
    const VitalityRow& task = tb::Vitality[vitality];
    Vitality* done = rowWith(player().m_kVitalities, &Vitality::uiVitalityId, vitality);
    // The first time a task is done today's row doesn't exist yet and is added with its count at
    // the start.
    if (!done) done = &player().m_kVitalities.emplace_back(Vitality{vitality});
    if (done->uiDayNum >= task.TouchTimes) return;
    // The reward comes once, at the step that reaches the goal. With a goal of 3 the third call
    // pays, and the fourth has already returned above.
    if (++done->uiDayNum == task.TouchTimes) player().m_uiScore += task.Reward;
}
