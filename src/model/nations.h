#pragma once

#include "tables/enums.h"

#include <array>

// As contests and bosses call the heroes of a nation; empty for none.
inline const char* nationName(ECardNation nation) {
    constexpr std::array names{"", "魏国", "蜀国", "吴国", "黄巾", "董", "南蛮", "野"};
    const auto number = std::size_t(nation);
    return number < names.size() ? names[number] : "";
}
