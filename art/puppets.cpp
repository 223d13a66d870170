/*
 * Turns simple descriptions of movements into a rig with a single bone, "body", that carries all
 * the pictures. figureOf() gives each move a usable length, then keysOf() picks the key generator
 * by the move's shape.
 */
#include "art/puppets.h"

#include <cmath>
#include <numbers>

namespace {

// One swing there and back, so that a loop ends as it begins.
std::vector<RigKey> swing(const PuppetMove& move, double high, double lean, int times) {
    std::vector<RigKey> keys;
    const int steps = times * 4;
    // Four keys per swing, each a quarter turn of the phase, catch every extreme and every
    // crossing. With 24 frames, a height of 12 and one swing, y is 0, 12, 0, -12, 0 at frames 0,
    // 6, 12, 18, 24.
    for (int i = 0; i <= steps; ++i) {
        const double phase = 2 * std::numbers::pi * i * times / steps;
        keys.push_back({.frame = move.frames * i / steps,
                        .y = high * std::sin(phase),
                        .rotation = lean * std::cos(phase),
                        .picture = move.picture});
    }
    return keys;
}

std::vector<RigKey> roll(const PuppetMove& move, int pictures) {
    std::vector<RigKey> keys;
    // One key per frame: two full turns and three hops over the move. Steps of 5 make six pictures
    // appear as 0, 5, 4, 3, 2, 1; a count divisible by 5 would skip some. Both frames and pictures
    // must be above 0, which figureOf() ensures.
    for (int frame = 0; frame <= move.frames; ++frame) {
        const double share = double(frame) / move.frames;
        keys.push_back({.frame = frame,
                        .y = 60 * std::abs(std::sin(share * 3 * std::numbers::pi)),
                        .rotation = 720 * share,
                        .picture = frame * 5 % pictures});
    }
    return keys;
}

// A finger that taps what it stands on, from the lower right.
std::vector<RigKey> point(const PuppetMove& move) {
    std::vector<RigKey> keys;
    // The finger approaches, rests briefly and withdraws, shrinking slightly when near. With 24
    // frames the keys fall on 0, 9, 13 and 24.
    for (const auto& [share, away] : {std::pair{0.0, 1.0}, {0.4, 0.35}, {0.55, 0.35}, {1.0, 1.0}}) {
        const double size = 0.5 + 0.08 * away;
        keys.push_back({.frame = int(move.frames * share),
                        .x = 14 + 16 * away,
                        .y = -18 - 18 * away,
                        .scaleX = size,
                        .scaleY = size,
                        .picture = move.picture});
    }
    return keys;
}

std::vector<RigKey> keysOf(const PuppetMove& move, int pictures) {
    if (move.shape == "float") return swing(move, 12, 1.5, 1);
    if (move.shape == "run") return swing(move, 16, 5, 2);
    if (move.shape == "roll") return roll(move, pictures);
    if (move.shape == "point") return point(move);
    // Any other shape gets one key that sets just the picture.
    return {{.picture = move.picture}};
}

} // namespace

RigFigure figureOf(const std::string& name, const std::vector<std::string>& pictures,
                   const std::vector<PuppetMove>& moves) {
    RigFigure figure{.name = name, .rate = 24, .bones = {{.name = "body", .pictures = pictures}}};
    for (PuppetMove move : moves) {
        // This has to precede keysOf(), which divides by the length. The move is a copy, so the
        // caller's list stays unchanged.
        if (move.frames <= 0) move.frames = 24;
        figure.movements.push_back(
            {.name = move.name,
             .frames = move.frames,
             .loop = move.loop,
             .tracks = {{.bone = "body", .keys = keysOf(move, std::max(int(pictures.size()), 1))}}});
    }
    return figure;
}
