#pragma once

#include "model/rewards.h"

#include <optional>
#include <string>

struct Shortage { // popNotEnoughLayout: of diamonds, unless the title says otherwise
    std::string title{};
};

struct Tip { // popTishiLayout: words in a line, with the thing that they speak of
    std::string title{}, content{}, content2{};
    std::optional<Reward> thing{};
    bool isHeld = false; // shows until whoever opened it removes it, not until a tap
};

struct LastingMessage { // popMessageLayout
    std::string text = "主公辛苦了！";
};

struct HelpTopic { // popBangzhu: a title of the table Strategy
    std::string name = "军营说明";
};
