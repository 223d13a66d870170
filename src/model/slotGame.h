#pragma once

#include "model/messages/harem.h"

#include <array>
#include <vector>

// The slot game of the harem.

std::vector<CharId> beautiesOnReels(); // their cards: all who belong to no nation, wherever they live

// In diamonds. The first lock is free, and each further one costs as much more than the one before.
inline constexpr int spinPrice = 50, lockPrice = 50;
inline int priceOfLocks(int locks) { return lockPrice * locks * (locks - 1) / 2; }

// What a spin of the slot game has brought.
struct SlotResult {
    static constexpr int reels = 4;
    struct Reel {
        CharId beauty{}; // her Harem row; none: nobody
        bool wasHeld = false;
    };
    std::array<Reel, reels> shown{};
    CharId paired{}; // who has come up twice or more, the last of them
    int count = 0;   // and on how many reels

    explicit SlotResult(const HaremShakeMsg::Answer& answer);
    bool winsCard() const { return count >= 3; }
};
