#pragma once

#include "tables/CharId.h"

// The vote for the beauties of the season: whoever buys a contestant's lantern in the mall supports her.
//
//   SupportBeauty   who stands for election, and who leads
//   BeautyInfo      one of them
//   PopBuySupport   how many lanterns it shall be
struct Contestant { // the last two; by her lantern
    CharId goods{};
};

namespace votes {

int perDay();    // by VIP rank, for all contestants together
int leftToday(); // as the server has last told

} // namespace votes
