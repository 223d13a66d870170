/*
 * Prepares three pages of the tower. The results need the global answer as well as their
 * parameter.
 */
#include "model/params/tower.h"

#include "model/messages/battle.h"
#include "model/params/battle.h"
#include "tests/pages/sample.h"

SAMPLE(fightPrompt) {
    return AfterBattle{[] {}};
}
SAMPLE(towerResults) {
    TowerAccountRetData = TowerAccountRet::Answer{0, "A003"_id};
    return AfterBattle{[] {}};
}
SAMPLE(popTowerLayout) {
    // The third neighbour has an empty id, only a floor and a name.
    return FloorNeighbours{{{"R001"_id, 12, "子龙"}, {"R015"_id, 11, "诸葛村夫"}, {{}, 14, "虎牢关前的守夜人"}}};
}
