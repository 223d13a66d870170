#pragma once

#include "tables/Table.h"

// A chapter of the strategy guide.
struct GongLveSystemRow {
    int IndexID{}; // unread: its place in the list
    std::string Title1{};
    std::string Icon1{};
    std::vector<int> Attribute; // shown: its entries in GongLveSon, in display order
    FIELDS(IndexID, Title1, Icon1, Attribute)
};

namespace tb {
inline ListTable<GongLveSystemRow> GongLveSystem{"GongLveSystemRes"};
}
