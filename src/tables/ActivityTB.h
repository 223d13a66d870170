#pragma once

#include "tables/Index.h"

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
