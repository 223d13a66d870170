/*
 * Turns a chest's row into rewards and keeps the highest tower floor reached.
 */
#include "model/tower.h"

#include "model/PlayerRecord.h"

#include <algorithm>

Rewards rewardsOf(const fanPaiRow& card) {
    // With a RelateID it is one piece, whatever Value says.
    return rewardsOf(kindOf(card.DrawType), card.RelateID, card.RelateID ? 1 : std::int64_t(card.Value));
}

void reachFloor(int floor) {
    int& highest = roleDate->towerProgressInfo.uiProgress;
    highest = std::max(highest, floor);
}
