#pragma once

#include "model/messages/harem.h"

#include <array>
#include <vector>

// The slot game of the harem.

std::vector<CharId> beautiesOnReels(); // their cards: all who belong to no nation, wherever they live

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
