/*
 * Gathers pointers to table rows in three lists, one entry for each copy, sorts them by quality
 * and only then turns them into icons. The rows come from the drops in the message, the ids handed
 * over by the caller and the cards in `kCards`. Ids that their table does not know are passed
 * over.
 */
#include "screens/campaign/spoils.h"

#include "core/util.h"
#include "model/inventory.h"
#include "tables/Stage.h"
#include "widgets/icons.h"

namespace {

constexpr int mostCopies = 99; // of one thing in view

// The count is held between 0 and 99 before it becomes unsigned: -1 gives 0 instead of a huge
// number, and 250 gives 99.
template <class Row> void addCopies(std::vector<const Row*>& rows, const Row* row, std::int64_t count) {
    if (row) rows.insert(rows.end(), std::size_t(std::clamp<std::int64_t>(count, 0, mostCopies)), row);
}

} // namespace

std::vector<Ref<Widget>> spoilsOf(const Spoils& spoils, const std::vector<CharId>& itemIds,
                                  const std::vector<CharId>& equipIds, const StageRow& stage) {
    const bool isCommon = stage.StageType == EStageType::StageCommon,
               isElite = stage.StageType == EStageType::StageElite;
    std::vector<const EquipRow*> equips;
    std::vector<const ItemRow*> items;
    std::vector<const CardRow*> cards;
    for (const DropItem& drop : spoils.uiDropItem) {
        if (drop.uiDropType == RewardKind::item) addCopies(items, tb::Item.find(drop.uiID), 1);
        if (drop.uiDropType == RewardKind::card) addCopies(cards, tb::Card.find(drop.uiID), drop.uiCount);
        if (drop.uiDropType == RewardKind::equip) addCopies(equips, tb::Equip.find(drop.uiID), drop.uiCount);
    }
    // The rate applies to this one item and only in common stages: at a rate of 3 it fills three
    // places, while another id fills one.
    for (const CharId id : itemIds)
        addCopies(items, tb::Item.find(id), isCommon && id == "I501"_id ? spoils.uiDropRateCommenStone : 1);
    for (const CharId id : equipIds) addCopies(equips, tb::Equip.find(id), isElite ? spoils.uiDropRateEliteEquip : 1);
    // Cards have a rate of their own in common and in elite stages; in other kinds each is shown
    // once.
    for (const CardInfo& card : spoils.kCards)
        addCopies(cards, tb::Card.find(card.m_uiCardId),
                  isCommon  ? spoils.uiDropRateCommenCard
                  : isElite ? spoils.uiDropRateEliteCard
                            : 1);

    util::powerSort(equips, util::falling(&EquipRow::Quality));
    util::powerSort(items, util::falling(&ItemRow::PinZhi));
    util::powerSort(cards, util::falling(&CardRow::Quality));
    std::vector<Ref<Widget>> icons;
    for (const EquipRow* equip : equips) icons.push_back(getEquipNode(*equip, 0));
    for (const ItemRow* item : items) icons.push_back(getItemNode(*item, {.count = 1}));
    for (const CardRow* card : cards) icons.push_back(getMinCardNode(*card, 0));
    return icons;
}
