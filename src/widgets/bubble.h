#pragma once

#include "engine/ui/Widget.h"

#include <string>

namespace gameUtil {

Ref<Widget> getQiPao(const std::string& text = {}); // a speech bubble

} // namespace gameUtil
