#pragma once

#include "core/Layers.h"

// Dialogs stand on their scene, above its pages. Whatever the player opens is what the player sees next:
//
//   - as a page comes, the dialogs above it close. One that is hidden meanwhile stays;
//   - what opens from a dialog stands in front of it, whatever layer it asks for.
namespace dialogs {

inline constexpr int news = Layers::dialog + 1000; // the layer of those that come by themselves: they wait to be read

void closeAll();    // but for news
int inFront(int z); // the layer for a dialog that would stand at `z`

} // namespace dialogs
