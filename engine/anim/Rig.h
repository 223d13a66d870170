#pragma once

#include "engine/base/record.h"

#include <algorithm>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

// What an animation file holds; docs/animations.md shows one. A figure is made of bones, each showing one of its
// pictures, and moves by movements: for each bone the keys between which it glides. A file that isn't there may be made
// in the same form (engine/base/missing.h).
struct RigKey {
    int frame{};
    double x{}, y{}, scaleX{1}, scaleY{1}, rotation{}, opacity{255};
    int picture{}; // which of the bone's pictures, from 0; -1 shows none
    FIELDS(frame, x, y, scaleX, scaleY, rotation, opacity, picture)
};

struct RigBone {
    std::string name{}, parent{};
    int z{};
    std::vector<std::string> pictures{};
    bool additive{}; // light: adds to what lies below
    FIELDS(name, parent, z, pictures, additive)
};

struct RigTrack {
    std::string bone{};
    std::vector<RigKey> keys{}; // by frame
    FIELDS(bone, keys)
};

struct RigEvent {
    int frame{};
    std::string name{};
    FIELDS(frame, name)
};

struct RigMovement {
    std::string name{};
    int frames{1};
    bool loop{};
    std::vector<RigEvent> events{}; // by frame
    std::vector<RigTrack> tracks{};
    FIELDS(name, frames, loop, events, tracks)
};

struct RigFigure {
    std::string name{};
    double rate{12}; // frames a second
    double width{}, height{};
    std::vector<RigBone> bones{};
    std::vector<RigMovement> movements{};
    FIELDS(name, rate, width, height, bones, movements)
};

struct RigFile {
    std::vector<RigFigure> figures{};
    FIELDS(figures)
};

// None, with one clear log line, when there is no such file or it holds no figure.
std::shared_ptr<const RigFile> loadRig(std::string_view file);

RigKey poseAt(const RigTrack& track, double frame);

// Where a movement has come to, and what happened on the way.
class RigPlayer {
public:
    enum class Loop { byFile, once, forever };
    void play(const RigMovement& movement, double rate, Loop loop);
    void jumpToFrame(int frame);

    // Goes on and tells each event exactly once and in order, then the end. Whoever listens may play, jump or pause:
    // the rest of the step is then void.
    template <class OnEvent, class OnEnd> void advance(double seconds, OnEvent onEvent, OnEnd onEnd) {
        if (!movement_ || paused) return;
        double left = seconds * rate_ * speed;
        const int run = run_;
        while (run == run_ && !paused) {
            const double end = movement_->frames;
            const double next = std::min(frame_ + left, end);
            left -= next - frame_;
            frame_ = next;
            while (nextEvent_ < movement_->events.size() && movement_->events[nextEvent_].frame <= frame_) {
                const std::string name = movement_->events[nextEvent_++].name;
                onEvent(name);
                if (run != run_) return;
            }
            if (frame_ < end) return;
            if (!loops_) {
                last_ = std::exchange(movement_, nullptr);
                onEnd();
                return;
            }
            frame_ = 0;
            nextEvent_ = 0;
            if (left <= 0) return;
        }
    }

    // The one that plays, or stands at its end.
    const RigMovement* movement() const { return movement_ ? movement_ : last_; }
    double frame() const { return frame_; }
    double speed = 1;
    bool paused = false;

private:
    const RigMovement* movement_ = nullptr;
    const RigMovement* last_ = nullptr;
    double rate_ = 12, frame_ = 0;
    std::size_t nextEvent_ = 0;
    bool loops_ = false;
    int run_ = 0; // changes with each play and jump
};
