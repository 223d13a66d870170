#pragma once

#include "server/fight/fight.h"

// Chance that belongs to one battle alone.
class Dice {
public:
    explicit Dice(std::uint64_t seed) : state_(seed) {}
    std::uint64_t next() { // splitmix64
        std::uint64_t z = state_ += 0x9E3779B97F4A7C15ull;
        z = (z ^ z >> 30) * 0xBF58476D1CE4E5B9ull;
        z = (z ^ z >> 27) * 0x94D049BB133111EBull;
        return z ^ z >> 31;
    }
    double fraction() { return double(next() >> 11) / double(1ull << 53); }
    double between(double low, double high) { return low + fraction() * (high - low); }
    bool isBelow(double chance) { return fraction() < chance; }

private:
    std::uint64_t state_;
};

// How a wave ends. It is settled before the first blow, by the strengths of both sides and the battle's luck; the blows
// then lead there.
struct Fate {
    double loss = 0; // of the friends' life; at 1 they lose
    bool isWon = true;
    int stars = 3;
    std::array<std::array<double, 5>, 2> left{}; // the share of life that everybody keeps, the enemies first
};
Fate fateOf(const Troop& friends, const Troop& enemies, const Terms& terms);
