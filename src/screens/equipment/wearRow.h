#pragma once

#include "widgets/StatLines.h"

#include <string>

// Something that a camp may wear, equipment or a spirit, as its pickers list it: picture, name, what it adds, and the
// button that puts it on or takes it off.

Ref<Widget> wearRow(const Ref<Widget>& icon, const std::string& name, EQuality quality, const StatLines& stats,
                    StatLook look = StatLook::icons);
void markWorn(Widget& row, bool isWorn); // what its button does now
