/*
 * Gives three pages fixed parameters: a place, a hero picker's index and a default-made order.
 */
#include "model/params/barracks.h"

#include "model/params/formations.h"
#include "tests/pages/sample.h"

SAMPLE(updateLayout) { return CampPlace{2}; }
SAMPLE(upgradeItem) { return HeroPicker{.index = 2}; }
SAMPLE(embattleLayout) { return BattleOrder{}; }
