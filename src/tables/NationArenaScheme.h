#pragma once

#include "tables/Table.h"

// Whose heroes may fight in the national arena, and in the maze, on a day of the week.
struct NationArenaSchemeRow {
    CharId ID;
    EACTIVITYTYPE ACTIVITYTYPE{};
    int WeekDay{}; // 0 is Sunday
    int ShuGuoActived{}, WeiGuoActived{}, WuGuoActived{}, DongActived{}, HuangJinActived{}, YeActived{};
    int RewardType{}; // unread: the arena pays by Arena
    FIELDS(ID, ACTIVITYTYPE, WeekDay, ShuGuoActived, WeiGuoActived, WuGuoActived, DongActived, HuangJinActived,
           YeActived, RewardType)
};

namespace tb {
inline Table<NationArenaSchemeRow> NationArenaScheme{"NationArenaSchemeRes"};
}
