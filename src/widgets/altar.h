#pragma once

#include "engine/ui/Widget.h"

#include <functional>

// The place where something grows or is made. Its look is the layout piece "altar".

void fitScene(Widget& scene);  // as large as the panel that it stands in
void turnRings(Widget& altar); // for ever, against each other
// It has worked: light and sound.
void flashGrowth(Widget& place, std::function<void()> ended = {}, double scale = 0.5);
