#pragma once

#include "tables/ActivityTB.h"

#include <cstdint>

struct ActivityTab { // ActivityLayout, the activity centre: the tab that it opens with
    EOpenningActivityType kind = EOpenningActivityType::None; // none: the one that the server names
};

struct FestivalPage { // FestivalActivity
    int uiActivityType = 0;
};

struct FestivalPart { // the pages that a festival leads to
    std::uint32_t uiActivityListID = 0;
    int time = 0; // seconds to its end
};
