#pragma once

#include <string>

struct MainzhanTag { // the truce tip of the boss fragments
    int code = 0;
    std::string layoutTag{};
};
