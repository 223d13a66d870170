#pragma once

#include <cstdint>
#include <string>

// Plays what has no recording yet: plucked strings on the five notes of the old scale, drums, gongs, bells.
struct Tune {
    std::string kind; // music, drum ...: see docs/standins.md
    double seconds = 1;
    double pitch = 1; // 2 is an octave up
    std::uint32_t seed = 0;
    double drum = 0; // the pitch of one that is struck with it: a blow, which is soon over
};

std::string synthesise(const Tune& tune); // a WAV file
bool isTuneKind(const std::string& kind);
