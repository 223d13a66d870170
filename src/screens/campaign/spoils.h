#pragma once

#include "engine/ui/Widget.h"
#include "model/messages/battle.h"

#include <vector>

struct StageRow;

// What a won or swept stage has brought, as icons, each thing by itself: equipment first, then items, then cards, the
// noblest of each kind ahead.
std::vector<Ref<Widget>> spoilsOf(const Spoils& spoils, const std::vector<CharId>& items,
                                  const std::vector<CharId>& equips, const StageRow& stage);
