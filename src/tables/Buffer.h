#pragma once

#include "tables/Table.h"

// A state that a skill leaves on its target.
struct BufferRow {
    CharId ID;
    int BufBit{};       // its mask: bit n stands for the n-th EBufBit
    std::string Desc{}; // unread: for whoever edits the rows
    FIELDS(ID, BufBit, Desc)
};

namespace tb {
inline Table<BufferRow> Buffer{"BufferRes"};
}
