/*
 * Finds the quality of a reward in the table of its kind, and sorts heroes by descending keys.
 */
#include "model/qualities.h"

#include "core/util.h"
#include "model/inventory.h"
#include "tables/Card.h"
#include "tables/Equip.h"
#include "tables/Item.h"

EQuality qualityOf(const Reward& thing) {
    if (thing.kind == RewardKind::card) {
        if (const CardRow* card = tb::Card.find(thing.id)) return card->Quality;
    } else if (thing.kind == RewardKind::equip) {
        if (const EquipRow* equip = tb::Equip.find(thing.id)) return equip->Quality;
    } else if (thing.kind == RewardKind::item) {
        // The item table keeps its quality as another type, hence the cast.
        if (const ItemRow* item = tb::Item.find(thing.id)) return EQuality(item->PinZhi);
    }
    return EQuality::WhiteQuality;
}

void noblestFirst(std::vector<CardInfo>& heroes) {
    const auto kind = [](auto CardRow::*column) {
        return util::falling([column](const CardInfo& hero) { return getCardForID(hero.m_uiCardId).*column; });
    };
    // A later key decides just where all earlier ones tie; the id at the end gives different cards
    // a fixed order.
    util::powerSort(heroes, kind(&CardRow::Quality), util::falling(&CardInfo::m_uiCardLv), kind(&CardRow::Leader),
                    util::falling(&CardInfo::m_uiCardId));
}
