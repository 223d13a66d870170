#pragma once

#include "tables/Table.h"

// A pool of things to draw, with the price of one draw where it has an entrance of its own. BaoXiang holds what lies in
// it.
struct RuKouRow {
    CharId ID;
    std::string Name{};
    int GongYunXiaoHao{}; // arena prestige
    int ZuanShiXiaoHao{}; // diamonds
    int YouQingXiaoHao{}; // friendship points
    int ShiLian{};
    int FlashTime{}; // hours between free draws
    int Count{};     // unread: one
    FIELDS(ID, Name, GongYunXiaoHao, ZuanShiXiaoHao, YouQingXiaoHao, ShiLian, FlashTime, Count)
};

namespace tb {
inline Table<RuKouRow> RuKou{"RuKouRes"};
}
