#pragma once

#include "tables/Table.h"

// The leader card's grade from a harem level on (the sum of the levels of the player's beauties), lowest first.
struct HaremLevelRow {
    int HaremLv{};
    EQuality Quality{};
    int RoleLv{};
    FIELDS(HaremLv, Quality, RoleLv)
};

namespace tb {
inline ListTable<HaremLevelRow> HaremLevel{"HaremLevelRes"};
}
