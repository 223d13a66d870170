/*
 * Moves the altar's scenery: fits it into its room, turns its rings and plays the flash of a
 * success.
 */
#include "widgets/altar.h"

#include "core/gameAudio.h"
#include "engine/scene/Action.h"
#include "widgets/effects.h"

#include <algorithm>
#include <utility>

void fitScene(Widget& scene) {
    const Size room = scene.parent()->size(), size = scene.size();
    // The smaller ratio keeps the whole scene visible: 300 by 200 in a room of 600 by 800 gives 2,
    // not 4. The scene needs a parent by now.
    scene.setScale(std::min(room.width / size.width, room.height / size.height));
}

void turnRings(Widget& altar) {
    constexpr double degreesPerSecond = 10;
    // Ten degrees a second make a full turn in 36 seconds; the inner ring turns the other way.
    altar.get<Widget>("img_outerRing").run(forever(rotateBy(1, degreesPerSecond)));
    altar.get<Widget>("img_innerRing").run(forever(rotateBy(1, -degreesPerSecond)));
}

void flashGrowth(Widget& place, std::function<void()> ended, double scale) {
    Armature& light = addEffect(place, "res/animation/campUp/ue018.ExportJson", scale, 100);
    light.onComplete([&light, ended = std::move(ended)] {
        // Calls back 0.1 seconds after the animation, then removes the light. An empty ended is
        // allowed.
        light.run(sequence({delay(0.1), call([ended] {
                                if (ended) ended();
                            }),
                            removeSelf()}));
    });
    gameAudio.stopSound();
    gameAudio.playSoundKey("UE016");
}
