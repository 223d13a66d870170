#pragma once

#include "engine/base/geometry.h"

#include <string>

// Draws the stand-ins in one style: lacquer and paper, seal red and gold, names written with the brush.
struct Painting {
    std::string kind; // portrait, button ...: see docs/standins.md
    int width = 0, height = 0;
    std::string label{}, figure{}; // a portrait without a figure shows its label alone
    Color ground{}, frame{}, ink{};
    bool isGrey = false;
    std::uint32_t seed = 0; // pictures of one kind differ by it
};

// Four bytes a pixel, rows from the top, not multiplied by alpha; `density` pixels for each unit of its size.
std::string paint(const Painting& painting, int density = 1);
bool isPaintingKind(const std::string& kind);
