#pragma once

#include "tables/Table.h"

// One wave of enemies. The fifth place is the leader's.
struct GroupRow {
    CharId ID;
    Columns<CharId, 1, 5> EnemyID{};
    Columns<int, 1, 5> EnemyLevel{};
    Columns<CharId, 1, 5> DropID{}; // the card that the enemy may leave
    FIELDS(ID, EnemyID, EnemyLevel, DropID)
    static constexpr const char* refersTo = "EnemyID: CardCut, DropID: Card";
};

namespace tb {
inline Table<GroupRow> Group{"GroupRes"};
} // namespace tb
