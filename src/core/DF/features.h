#pragma once

#include <string_view>

namespace DF {

// The place of a feature's switch in the text of switches that the server sends, counted from 1; 0 when it has none.
int ModuleName(std::string_view feature);

} // namespace DF
