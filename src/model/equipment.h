#pragma once

#include "model/PlayerRecord.h"
#include "tables/cost.h"

#include <cstdint>
#include <optional>
#include <vector>

// Strengthening, taking apart and composing equipment: what it costs and gives.

bool smithyIsOpen(); // tells the player when it isn't yet

const costRow* equipQHCost(CharId equip, int equipLv); // from this level to the next; none at the highest
bool isEquipCanQH(int slot);                           // the materials are there; gold is the screen's to ask for
std::int64_t haveQHCaiLiaoNum();
int wornAt(const CampInfo& camp, int place); // the slot of the piece there, place 1 first; emptySlot for none
bool equipIsCamp(int slot);                  // somebody wears it

struct Refund {
    std::int64_t price{};
    std::vector<ItemInfo> item{};
};
Refund equipFJGet(CharId equip, int equipLv);

struct ArtifactCost {
    std::int64_t CostGold{};
    std::vector<CharId> CostEquips{};
};
std::optional<ArtifactCost> equipHCCost(CharId artifact);
bool canHecheng(CharId artifact); // all parts are there
