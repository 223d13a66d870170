#pragma once

#include "tables/CharId.h"

struct ItemDetails { // itemInfo
    CharId id{};
    bool isFragment = false; // of a boss
};
