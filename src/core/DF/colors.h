#pragma once

#include "engine/base/geometry.h"

// How texts look, wherever code and not a layout says so.
namespace DF {

inline constexpr const char* FONT_SIZE_TYPE = "res/fonts/heiti.ttf";
inline constexpr int FONT_SIZE_MAX = 30, FONT_SIZE_MIN = 25;
inline constexpr Color FONT_COLOR_WHITE{255, 255, 255}, FONT_COLOR_GREEN{22, 206, 22}, FONT_COLOR_BLUE{16, 146, 252},
    FONT_COLOR_PRUPLE{240, 0, 255}, FONT_COLOR_ORANGE{255, 162, 0}, FONT_COLOR_GOLDEN{246, 208, 0},
    FONT_COLOR_GRAY{144, 144, 144}, FONT_COLOR_BROWN{212, 198, 151}, FONT_COLOR_BLACK{0, 0, 0},
    FONT_COLOR_RED{255, 0, 0};

} // namespace DF
