#pragma once

#include "engine/ui/Widget.h"

#include <string>
#include <string_view>

// Builds the widget tree that a layout file describes (docs/layouts.md has the format). The root is as wide as the
// design and as high as the screen unless the file says otherwise. A fault in the file is logged with the file, the
// line or the widget; what can be built is built, and a file that is missing gives an empty panel with the file's name
// on it.
Ref<Widget> buildLayout(std::string_view file);
bool layoutExists(std::string_view file);
