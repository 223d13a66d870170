#pragma once

#include "model/PlayerRecord.h"
#include "tables/enums.h"

// How far a hero has evolved, as cards show it.

struct Grade {
    int lv = 0;
    EQuality quality{};
};
Grade gradeOf(const CardInfo& hero, bool leadsMainTeam); // whoever leads it is as the harem has made them

bool hasStar(int cardLv); // the second band of levels counts from 1 again, behind a star
