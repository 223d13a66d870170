#pragma once

#include "model/messages/shops.h"
#include "tables/BaoXiang.h"

#include <cstdint>
#include <optional>
#include <vector>

// Draws of heroes (the common, the friendship, the rich one and those of the three nations) and of weapons.

inline constexpr CharId commonDraw = "RK04"_id, friendshipDraw = "RK05"_id, richDraw = "RK07"_id,
                        weaponDraw = "RE01"_id;

std::int64_t drawPrice(CharId pool);               // of one card: friendship points or diamonds
std::optional<int> secondsToFreeDraw(CharId pool); // none where draws are never free, or nothing is known
bool drawIsFree(CharId pool);
const DrawEntry* drawEntry(CharId pool); // as the server last told
bool nationDrawIsOpen(CharId pool);      // its chapter is won
bool richDrawOpensAt(int vipRank);
std::vector<const BaoXiangRow*> prizesIn(CharId pool);                 // the noblest first
std::vector<const BaoXiangRow*> prizesShownAt(int level, CharId pool); // what a player of that level is told of it

struct CardDraw { // dianjiangScene
    CharId rukouId = commonDraw;
};
