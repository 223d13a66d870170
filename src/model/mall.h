#pragma once

#include "tables/ExchangeX.h"
#include "tables/Mall.h"

#include <string>

// Goods of every shop, and what the mall's are for this player today. The server tells how often each may still be
// bought, with the draws (dianjiangEnter); its answers to purchases keep the numbers right.

struct Ware {
    std::string name{}, text{};
    std::int64_t owned = 0; // by the player
};
Ware wareOf(EGoodsStyle kind, CharId id);

inline constexpr CharId staminaGoods = "A003"_id, stoneGoods = "A018"_id;

int purchasesLeft(CharId goods);
int nextPrice(const MallRow& goods); // stamina and stones get dearer with each purchase of the day

std::int64_t amountOf(const ExchangeXRow& exchange); // the gold or camp experience that it brings this player
