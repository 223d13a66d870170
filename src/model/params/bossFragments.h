/*
 * Holds what two boss fragment dialogs need to know when they are opened.
 */
#pragma once

#include "tables/CharId.h"

#include <string>

struct TruceQuestion {  // BossMianZhanTiShiLayout
    std::string text{}; // its key
    std::string layoutTag{};
};

struct FragmentDetails { // BossSuiPianInfoLayout
    CharId id{};
    int needNum = 0;
};
