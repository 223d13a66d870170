#pragma once

#include <functional>
#include <string>

// Asks the player a question. The answer comes back to whoever asked, if they are still there, and goes out as
// PointMsg with the question's tag for all who listen to it.
//
//   ask("是否花费50钻石？", [this] { buy(); });
struct Question { // popOneLayout
    std::string text;
    std::string layoutTag{};
    std::function<void()> yes{}, no{};
};
void ask(std::string text, std::function<void()> yes = {}, std::function<void()> no = {}, std::string layoutTag = {});
