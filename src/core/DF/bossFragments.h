#pragma once

#include "core/DF/colors.h"

namespace DF {

// How likely it is to seize a boss fragment from a rival, by `uiLootRate`.
struct ShowRate {
    const char* str;
    Color color;
};
inline constexpr ShowRate EShowRate[] = {{"", FONT_COLOR_WHITE},
                                         {"抢夺成功率：极高", FONT_COLOR_GOLDEN},
                                         {"抢夺成功率：较高", FONT_COLOR_ORANGE},
                                         {"抢夺成功率：一般", FONT_COLOR_PRUPLE},
                                         {"抢夺成功率：较低", FONT_COLOR_BLUE}};

} // namespace DF
