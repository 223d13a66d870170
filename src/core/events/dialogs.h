#pragma once

#include "engine/scene/Node.h"

#include <string>

// A button of a dialog was pressed: the screen that opened it listens and tells its dialogs apart by their layoutTag.
struct PointMsg {
    int code = 0; // 1 confirm, 0 cancel
    std::string layoutTag{};
    Weak<Node> data{};
};
