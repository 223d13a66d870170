#pragma once

#include "engine/ui/Widget.h"
#include "tables/enums.h"

// Colours a name by its rarity, so that it can be read on the dark slips where names stand.
void showRarity(Text& name, EQuality quality);
