#pragma once

#include "tables/CharId.h"

#include <optional>
#include <vector>

struct EquipDetails { // equipLayout
    CharId Id{};
    int Lv = 0;
    int Index = 100; // the camp that wears it; 100: none
    int Slot = 0;
    bool canStrengthen = false; // from here
};

struct EquipWorkshop {         // EquipStrengthen
    std::optional<int> slot{}; // of the piece to strengthen
};

struct EquipPicker { // EquipStrengSelect: says what the player chose by SelectEquip
    enum Purpose { strengthen = 1, decompose = 2, compose = 3 };
    Purpose tag = strengthen;
    std::vector<CharId> HCList{}; // the artifacts to choose from
};

struct EquipPlace {  // equipSelect: what a camp wears
    int index = 1;   // the camp, 1 to 5
    int typeTag = 1; // the place, 1 to 5
};

struct SpiritPlace { // xianlingSelect: which spirit a camp has in a place
    int index = 1;   // the place, 1 to 8
    int curCampIndex = 1;
};
