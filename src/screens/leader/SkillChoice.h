#pragma once

#include <cstddef>
#include <functional>

// What the role's page asks of selectSkillLayout, and wants to hear from it.
struct SkillChoice {
    std::size_t slot = 0;
    std::function<void(std::size_t slot)> onSent; // the server has been asked for a new skill there
    std::function<void()> onLeave;                // the player goes to the harem
};
