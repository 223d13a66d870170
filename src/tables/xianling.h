/*
 * Holds the spirits' levels, one row for each, and an index that finds a row by spirit and level.
 */
#pragma once

#include "tables/Index.h"

// A spirit at one level.
struct xianlingRow {
    CharId ID;
    CharId MeachineID; // the spirit: its first row
    int MeachineLv{};
    int MeachineExp{};
    int SelfExp{};
    int MeachineType{};
    EQuality MEACHINEQUALITY{};
    double Attack{};
    double HP{};
    double Speed{};
    double Crit{};
    double Dodge{};
    double WuFang{};
    double MoFang{};
    std::string Name{};
    std::string Icon{};
    FIELDS(ID, MeachineID, MeachineLv, MeachineExp, SelfExp, MeachineType, MEACHINEQUALITY, Attack, HP, Speed, Crit,
           Dodge, WuFang, MoFang, Name, Icon)
    static constexpr const char* refersTo = "MeachineID: xianling";
};

namespace tb {
inline Table<xianlingRow> xianling{"xianlingRes"};
// It takes both columns to name a row: the levels of a spirit share its MeachineID, and different
// spirits can have the same MeachineLv.
inline Index xianlingAt{xianling, &xianlingRow::MeachineID, &xianlingRow::MeachineLv};
} // namespace tb
