#pragma once

#include "core/perLogin.h"
#include "engine/base/geometry.h"
#include "model/harem.h"
#include "model/rewards.h"

#include <functional>
#include <optional>
#include <string>
#include <vector>

struct StatRise {
    std::string pro;
    double num; // as it is told: shares in thousandths
};

// What was won, with all the lights: one thing, or two cards side by side.
void reveal(const Rewards& won);

// The leader has grown with the harem.
struct LeaderRise {
    HaremLevelRow before{}, after{};
    std::vector<StatRise> statRises{};
    CharId oldBeautyId{}, newBeautyId{}; // the beauty whose favour did it
};

// In the harem's first lesson it waits for the line that tells of it.
struct HougongEffect {
    std::optional<LeaderRise> rise{};
};
inline PerLogin<HougongEffect> hougongEffect;

// commEffect: one notable thing.
struct Reveal {
    Reward reward{};
    std::optional<LeaderRise> rise{}; // in place of the reward
    bool isOneOfTwo = false;          // two cards stand side by side
    bool isGift = false;              // flips in from its slot without the show

    // In draws: where the thing flies when the player goes on, and what happens then.
    struct Slot {
        Vec2 point{};
        double scale = 1;
    };
    std::optional<Slot> slot{};
    std::function<void()> shown{}, closed{};
};
