#pragma once

#include "engine/ui/Widget.h"

#include <string>

// A button in the upper right corner of a screen that shares a picture of it. The day's first shares are rewarded.

bool canShare(); // not every device can

enum class ShareHint { shown, none }; // of the reward
Widget& FenXiangUI(Widget& screen, const std::string& text, ShareHint hint = ShareHint::shown);

// A text to share, with the address of the game's page.
std::string shareText(const std::string& words = "小伙伴们，一起来玩《Torvane》吧！");
