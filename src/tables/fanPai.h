#pragma once

#include "tables/Index.h"

// What a chest of the tower can hold, one on every fifth floor.
struct fanPaiRow {
    CharId ID;
    EDrawType DrawType{};
    CharId RelateID;
    double Value{};    // an amount, a fraction for the boosts, floors for the sprint
    int AppearLevel{}; // the floor whose marker shows this card
    int Open{};
    int Probability{};
    int IT_LEVEL{}; // unread: Probability says how rare it is
    FIELDS(ID, DrawType, RelateID, Value, AppearLevel, Open, Probability, IT_LEVEL)
    static constexpr const char* refersTo = "RelateID by DrawType: 9=Card 10=Item";
};

namespace tb {
inline Table<fanPaiRow> fanPai{"fanPaiRes"};
inline Index fanPaiOfFloor{fanPai, &fanPaiRow::AppearLevel};
} // namespace tb
