#pragma once

#include "tables/Mall.h"

// What the mall's goods are for this player today. The server tells how often each may still be bought, with the draws
// (dianjiangEnter); its answers to purchases keep the numbers right.
namespace gameUtil {

inline constexpr CharId staminaGoods = "A003"_id, stoneGoods = "A018"_id;

int purchasesLeft(CharId goods);
int nextPrice(const MallRow& goods); // stamina and stones get dearer with each purchase of the day

} // namespace gameUtil
