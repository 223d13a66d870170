#pragma once

#include "art/Pen.h"

#include <string>
#include <vector>

// Things are painted in one file for each kind, named as its function here; things.cpp puts them together.
namespace things {

inline constexpr Color steel = Color::hex(0xC4CCD6), wood = Color::hex(0x8C5A30), brass = Color::hex(0xE6B43C);
inline constexpr Color silkRed = Color::hex(0xC8362A), jade = Color::hex(0x52B088), bone = Color::hex(0xF0E4C8);
inline constexpr Color night = Color::hex(0x3A3040);

// Paints one thing, some 100 wide and high around the origin.
using Draw = void (*)(Pen&, Color);
struct Thing {
    std::string name;
    Draw draw;
};
using Kind = std::vector<Thing>;

Kind treasure();
Kind papers();
Kind arms();
Kind comforts();
Kind buildings();
Kind beings();
Kind signs();
Kind elements();

} // namespace things
