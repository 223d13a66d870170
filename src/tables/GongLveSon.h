#pragma once

#include "tables/Table.h"

// An entry of the strategy guide: a piece of advice and where its button leads.
struct GongLveSonRow {
    int IndexID{}; // shown: what a chapter calls it by
    std::string Title2{};
    std::string Title3{};
    std::string Content{};
    std::string Icon2{};
    int Goto{}; // shown: a go-to code, as in Task; 0 has no button
    FIELDS(IndexID, Title2, Title3, Content, Icon2, Goto)
};

namespace tb {
inline ListTable<GongLveSonRow> GongLveSon{"GongLveSonRes"};
}
