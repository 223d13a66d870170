#pragma once

#include "model/PlayerRecord.h"
#include "tables/xianling.h"

#include <cstdint>
#include <vector>

// Spirits: who has them, and what they eat to grow.

inline constexpr int highestSpiritLv = 10, spiritRoom = 200; // how many the player can keep

const xianlingRow* spiritRow(const MeachineInfo& spirit); // at the level it has
EQuality spiritQuality(const xianlingRow& spirit);        // the lowest is blue, as other things count
int campOfSpirit(int slot);                               // 1 to 5; 0: it is free

// What a spirit may be fed: equipment that nobody wears or has strengthened, and other free spirits.
struct SpiritFood {
    enum Kind { equipment = 1, spirit = 2 }; // as the server counts them
    Kind kind{};
    int slot{};
    CharId id{}; // of the table Equip or xianling
    int lv{}, exp{};
    EQuality quality{};
};
std::vector<SpiritFood> foodFor(int slot); // the least valuable first
int expOf(const MeachineInfo& eaten);      // most of what it had, and something for itself
