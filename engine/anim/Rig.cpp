/*
 * Loads animation files and finds poses and positions in them. loadRig() parses a file, or has a
 * missing one made, and puts keys and events in order once; poseAt() and the player rely on that
 * order and don't check it again. The player keeps bare pointers to movements, so its owner must
 * hold the file as long as it plays.
 */
#include "engine/anim/Rig.h"

#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/base/missing.h"

#include <algorithm>

namespace {

void putInOrder(RigFigure& figure) {
    figure.rate = std::clamp(figure.rate, 1.0, 120.0); // one that stood still would never complete
    for (RigMovement& movement : figure.movements) {
        // A looping movement of no frames would use up no time and keep advance() going round for
        // ever.
        movement.frames = std::max(movement.frames, 1);
        // Stable, so that events on the same frame are told in the file's order.
        std::ranges::stable_sort(movement.events, {}, &RigEvent::frame);
        // The player never gets past the last frame, so later events couldn't be told; one on the
        // last frame stays.
        std::erase_if(movement.events, [&](const RigEvent& event) { return event.frame > movement.frames; });
        for (RigTrack& track : movement.tracks) std::ranges::stable_sort(track.keys, {}, &RigKey::frame);
    }
}

} // namespace

std::shared_ptr<const RigFile> loadRig(std::string_view file) {
    const auto rig = std::make_shared<RigFile>();
    if (const std::optional<std::string> text = files::read(file)) {
        const JsonText json(*text, JsonText::Comments::allowed);
        *rig = json.as<RigFile>();
        if (rig->figures.empty()) {
            logs::warning("the animation " + std::string(file) + " holds no figure " + json.error());
            return files::fallBack(file) ? loadRig(file) : nullptr;
        }
    } else if (std::optional<RigFigure> made = missing().animation(file)) {
        rig->figures.push_back(std::move(*made));
    } else {
        return nullptr;
    }
    for (RigFigure& figure : rig->figures) putInOrder(figure);
    return rig;
}

// Before the first key and after the last that key holds; between two, all but the picture glides.
// With x 0 at frame 0 and 50 at frame 10, frame 4 gives 20.
RigKey poseAt(const RigTrack& track, double frame) {
    if (track.keys.empty()) return {};
    const auto next = std::ranges::find_if(track.keys, [frame](const RigKey& key) { return key.frame > frame; });
    if (next == track.keys.begin()) return *next;
    const RigKey& from = *std::prev(next);
    if (next == track.keys.end()) return from;
    // Never divides by zero: the next key lies after frame, and this one doesn't.
    const double share = (frame - from.frame) / (next->frame - from.frame);
    const auto glide = [share](double a, double b) { return a + (b - a) * share; };
    return {.frame = from.frame,
            .x = glide(from.x, next->x),
            .y = glide(from.y, next->y),
            .scaleX = glide(from.scaleX, next->scaleX),
            .scaleY = glide(from.scaleY, next->scaleY),
            .rotation = glide(from.rotation, next->rotation),
            .opacity = glide(from.opacity, next->opacity),
            .picture = from.picture};
}

void RigPlayer::play(const RigMovement& movement, double rate, Loop loop) {
    movement_ = last_ = &movement;
    rate_ = rate;
    frame_ = 0;
    nextEvent_ = 0;
    loops_ = loop == Loop::forever || (loop == Loop::byFile && movement.loop);
    paused = false;
    // Tells an advance() that is still under way, with a listener calling this, to drop the rest
    // of its step.
    ++run_;
}

void RigPlayer::jumpToFrame(int frame) {
    if (!movement_) movement_ = last_; // from its end it goes on, too
    if (!movement_) return;
    frame_ = std::clamp(frame, 0, movement_->frames);
    // Events on the very frame are still to come: with events on 2, 5 and 9 a jump to 5 gives
    // index 1.
    nextEvent_ =
        std::size_t(std::ranges::count_if(movement_->events, [&](const RigEvent& e) { return e.frame < frame_; }));
    ++run_;
}
