#pragma once

#include "tables/Table.h"

// A line that somebody in the story speaks.
struct DialogueRow {
    CharId ID;
    std::string Name{}; // "主角" is the player
    std::string Dialog{};
    int Pos{}; // shown: 1: on the right
    std::string Src{};
    std::string SoundPath{};
    FIELDS(ID, Name, Dialog, Pos, Src, SoundPath)
};

namespace tb {
inline Table<DialogueRow> Dialogue{"DialogueRes"};
} // namespace tb
