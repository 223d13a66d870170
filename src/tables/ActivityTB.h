#pragma once

#include "tables/Index.h"

enum class EActivityOpenType {
    ACTIVITY_OPEN_TYPE_NONE = 0,
    ACTIVITY_OPEN_TYPE_SERVEROPENNING = 1,
    ACTIVITY_XUNBAO = 2,
    ACTIVITY_DUANWU = 3,
    ACTIVITY_YUNYING = 4,
    ACTIVITY_ZHONGQIU = 5,
    ACTIVITY_XINGYUNZHUANPAN = 6
};

enum class EOpenningActivityType {
    None = 0,
    ACTIVITY_TYPE_SHENBIN_RATE = 1,
    ACTIVITY_TYPE_LEVEL_RUSH = 2,
    ACTIVITY_TYPE_HAREM_RUSHL = 3,
    ACTIVITY_TYPE_CONTINUS_CHARGE = 4,
    ACTIVITY_TYPE_ACCUM_CHARGE = 5,
    ACTIVITY_TYPE_LUCKYSKILL_CUSTOM_MADE = 6,
    ACTIVITY_TYPE_LONGZHOU = 7,
    ACTIVITY_TYPE_DAILY_ACCUM_CHARGE = 8,
    ACTIVITY_TYPE_DAILY_ACCUM_COST = 9,
    ACTIVITY_TYPE_DAILY_CONTUINE_CHARGE = 10,
    ACTIVITY_TYPE_DAILY_CONTUINE_CHARGE_2 = 11,
    ACTIVITY_TYPE_BLESS_TREE = 12,
    ACTIVITY_TYPE_MIGONG = 101,
    ACTIVITY_TYPE_ZONGYE = 102,
    ACTIVITY_TYPE_ZONGZI = 103,
    ACTIVITY_TYPE_MOREDROP = 104,
    ACTIVITY_TYPE_SHENMISHANGDIAN = 105,
    ACTIVITY_TYPE_XINGYUNZHUANPAN = 106,
    ACTIVITY_TYPE_ZHONGQIUDUIHUAN = 107
};

// An activity: what it is called, when it runs and how its page looks. The server sends records of the same shape.
struct ActivityTBRow {
    CharId ID;
    std::string Name{};
    EOpenningActivityType OpenningActivityType{};
    int RecycleSeconds{};                 // unread: the server's calendar of events says when it runs
    EActivityOpenType ActivityOpenType{}; // unread: the same
    std::string OpenTime{};
    int Index{};
    std::string Desc{};
    int IsOpen{};    // unread: all are
    int IsGMAcess{}; // unread: there are no game masters
    std::string BackgroudIcon{};
    std::string TitleIcon{};
    std::string PageIcon{};
    FIELDS(ID, Name, OpenningActivityType, RecycleSeconds, ActivityOpenType, OpenTime, Index, Desc, IsOpen, IsGMAcess,
           BackgroudIcon, TitleIcon, PageIcon)
};

namespace tb {
inline Table<ActivityTBRow> ActivityTB{"ActivityTBRes"};
inline Index ActivityTBOfKind{ActivityTB, &ActivityTBRow::OpenningActivityType};
} // namespace tb
