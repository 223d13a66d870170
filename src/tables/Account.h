#pragma once

#include "tables/Table.h"

// What a player level asks and grants: the experience to pass it and the sizes of the bags. Row 1 is level 1.
struct AccountRow {
    int Level{};
    int NeedExp{};
    int TotleExp{}; // the total at which the player leaves this level
    int CardBagLimit{};
    int ItemCountLimit{}; // the item bag, whatever the names say
    int ItemBagLimit{};   // the equipment bag
    int FriendCountLimit{};
    int TiliHuifu{};    // unread: a point comes back every five minutes, at any level
    int BarrackLevel{}; // unread: the same as Level
    FIELDS(Level, NeedExp, TotleExp, CardBagLimit, ItemCountLimit, ItemBagLimit, FriendCountLimit, TiliHuifu,
           BarrackLevel)
};

namespace tb {
inline ListTable<AccountRow> Account{"AccountRes"};
}
