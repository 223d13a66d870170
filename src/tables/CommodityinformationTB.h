#pragma once

#include "tables/Table.h"

// What there is to say about some goods of the Mall: the profile of a contestant in the beauty-support vote, or what
// the leaves of the dragon-boat festival buy.
struct CommodityinformationTBRow {
    CharId ID; // the goods' own
    std::string IconPath{};
    Columns<std::string, 1, 9> Info;
    FIELDS(ID, IconPath, Info)
    static constexpr const char* refersTo = "ID: Mall";
};

namespace tb {
inline Table<CommodityinformationTBRow> CommodityinformationTB{"CommodityinformationTBRes"};
}
