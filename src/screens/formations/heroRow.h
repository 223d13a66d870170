#pragma once

#include "engine/ui/Widget.h"
#include "model/PlayerRecord.h"

// A hero whom the player may put into a line-up, as the pickers list them: face, name, combat power, and the button
// that puts in or takes out.

Ref<Widget> heroRow(const CardInfo& card);
// What its button does now; dimmed, it only says why he may not stand there.
void markStanding(Widget& row, bool stands, bool mayStand = true);
