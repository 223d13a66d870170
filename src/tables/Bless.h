#pragma once

#include "tables/Table.h"

// A blessing that the server may grant for the next battle.
struct BlessRow {
    CharId ID;
    std::string Name{};
    std::string Desc{};
    EBlessStyle BlessStyle{};
    int Param{};
    EZF_LEVEL ZF_LEVEL{}; // shown: its colour
    double GaiLV{};
    int MapTypeBit{};
    CharId BOSSID;
    std::string Src{};
    std::string IconSrc{};
    FIELDS(ID, Name, Desc, BlessStyle, Param, ZF_LEVEL, GaiLV, MapTypeBit, BOSSID, Src, IconSrc)
    static constexpr const char* refersTo = "BOSSID: AssistorHead";
};

namespace tb {
inline Table<BlessRow> Bless{"BlessRes"};
}
