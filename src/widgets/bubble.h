#pragma once

#include "engine/ui/Widget.h"

#include <string>

Ref<Widget> getQiPao(const std::string& text = {}); // a speech bubble
