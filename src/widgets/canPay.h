#pragma once

#include "widgets/icons.h"

#include <cstdint>

// Whether the player has that much. If not, what helps opens, or a word says what is missing:
//
//   if (canPay(Coin::diamond, price)) lr.req(MallBuy{id});
bool canPay(Coin coin, std::int64_t price);

// For a refusal by the server: where it is for want of gold, the way to more opens. False for any other.
bool offerGoldAfter(int result);
