#pragma once

#include "engine/ui/Widget.h"

// How far the harem is from the leader's next rise, with the badge of that level. The layout piece "leaderRise" is its
// look:
//
//   {"use": "leaderRise", "name": "pl_next", "bottom": 7}
//
//   showNextLeaderRise(get<Panel>("pl_next"));
void showNextLeaderRise(Panel& line);
