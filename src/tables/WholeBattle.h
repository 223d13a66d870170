#pragma once

#include "tables/Table.h"

// What the places of the contests between servers bring: rows A are the heroes' contest, rows B the teams'. The last
// row of each is the champion's.
struct WholeBattleRow {
    CharId ID;
    std::string BattleType{}; // unread: for whoever edits the rows
    std::string Desc{};
    std::int64_t Golds{};
    int HeroMoney{}, GroupHeroMoney{}; // the coins of the contests' shops
    CharId ItemID1;
    int Counts1{};
    FIELDS(ID, BattleType, Desc, Golds, HeroMoney, GroupHeroMoney, ItemID1, Counts1)
    static constexpr const char* refersTo = "ItemID1: Item";
};

namespace tb {
inline Table<WholeBattleRow> WholeBattle{"WholeBattleRes"};
}
