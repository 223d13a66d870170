/*
 * Swaps the saved harem troop and moves its lock from the old cards to the new ones. The old troop
 * is released first, so a card in both ends up locked.
 */
#include "model/haremTroop.h"

#include "model/inventory.h"
#include "model/messages/battle.h"

namespace {

void lock(const TroopFormation& troop, bool on) {
    for (const auto* rows : {&troop.kCamp, &troop.kBackup})
        for (const CardSlot& row : *rows) {
            CardInfo* card = getBagInfo(row.uiCardSlot);
            // Adds 4 to the lock or takes it back, so a player's lock of 1 becomes 5 and then 1
            // again. The comparison keeps the same card from being counted twice.
            if (card && (card->m_uiCardLock >= haremTroopLock) != on)
                card->m_uiCardLock += on ? haremTroopLock : -haremTroopLock;
        }
}

} // namespace

void takeHaremTroop(TroopFormation troop) {
    if (player().haremBattle) lock(*player().haremBattle, false);
    lock(troop, true);
    player().haremBattle = std::move(troop);
}

std::string haremTroopKey() { return std::to_string(setBattleInfo::info().request) + std::to_string(player().m_uiCID); }
