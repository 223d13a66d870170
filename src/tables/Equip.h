#pragma once

#include "tables/Table.h"

// A piece of equipment. At strengthening level n an attribute is its column and n times the Str column.
struct EquipRow {
    CharId ID;
    std::string Name{};
    std::string Discribe{};
    std::string Src{};
    EQuality Quality{};
    EEquipType EquipType{};
    int EquipLevel{};         // shown: of an artifact
    int EquipQualification{}; // shown: the order in the bag
    double Attack{};
    double HP{};
    double Speed{};
    double Crit{};
    double Dodge{};
    double WuFang{};
    double MoFang{};
    double StrAttack{};
    double StrHP{};
    double StrSpeed{};
    double StrCrit{};
    double StrDodge{};
    double StrWuFang{};
    double StrMoFang{};
    int Price{};
    int ForSale{};
    EDECOMPOSITIONENABLE DECOMPOSITIONENABLE{};
    int Activated{}; // 1: it can be strengthened
    int MEATED{};    // 1: spirits eat it
    int EatExp{};
    std::vector<CharId> HaremGirls{}; // shown: who give it
    FIELDS(ID, Name, Discribe, Src, Quality, EquipType, EquipLevel, EquipQualification, Attack, HP, Speed, Crit, Dodge,
           WuFang, MoFang, StrAttack, StrHP, StrSpeed, StrCrit, StrDodge, StrWuFang, StrMoFang, Price, ForSale,
           DECOMPOSITIONENABLE, Activated, MEATED, EatExp, HaremGirls)
    static constexpr const char* refersTo = "HaremGirls: Card";
};

namespace tb {
inline Table<EquipRow> Equip{"EquipRes"};
} // namespace tb
