#pragma once

#include "tables/NationArenaScheme.h"

#include <vector>

// Whose heroes may fight there today: those of some nations, or of all.
std::vector<ECardNation> nationsOfToday(EACTIVITYTYPE where);
