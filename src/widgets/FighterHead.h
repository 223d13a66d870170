#pragma once

#include "engine/ui/Widget.h"
#include "tables/CharId.h"

#include <functional>
#include <string>

// A player in a list of fighters: the small picture of their leader, with the player's name on it. It takes the place
// of what stood there; without a leader the place is empty.
//
//   showFighter(get<Widget>("pl_slot3"), fighter.uiLeaderCardId, fighter.acName, [this] { ask(3); });

void showFighter(Widget& place, CharId leader, const std::string& name = {}, std::function<void()> tapped = {});
