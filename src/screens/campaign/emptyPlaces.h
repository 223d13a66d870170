#pragma once

#include "engine/ui/Widget.h"
#include "model/PlayerRecord.h"

#include <vector>

// An arrow that pulses on the button to a line-up while one of its camps is empty.
void pointAtEmptyPlaces(Widget& button, const std::vector<CardSlot>& camps);
