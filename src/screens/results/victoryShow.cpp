/*
 * Plays the entrance of a victory page as timed sequences that run side by side. Each piece waits
 * its own delay, so the order on screen comes from those numbers and not from one motion starting
 * another. Widgets have to be filled and shown or hidden beforehand.
 */
#include "screens/results/victoryShow.h"

#include "core/gameAudio.h"
#include "engine/scene/Action.h"
#include "widgets/effects.h"

#include <string>

namespace {

// Falls onto its place out of the air.
void strike(Widget& what, double after, double from, std::function<void()> landed = {}) {
    // The piece stays transparent until its delay is over, then falls from the large scale to
    // slightly below full size and springs back to 1. A scale set earlier is lost. landed runs at
    // the impact, before the spring.
    constexpr double fall = 0.16;
    what.setOpacity(0);
    what.run(sequence({delay(after), call([&what, from] { what.setScale(from); }),
                       spawn({easeIn(scaleTo(fall, 0.92), 2), fadeIn(fall / 2)}), call(std::move(landed)),
                       scaleTo(0.08, 1)}));
}

void shineOn(Widget& star) {
    gameAudio.playSoundKey("UE025");
    Armature& light = addEffect(star, "res/animation/ue017/ue017.ExportJson", 1.4);
    light.onComplete([&light] { light.removeFromParent(); });
}

} // namespace

void victoryShow::begin(Widget& page) {
    strike(page.get<Widget>("img_victory"), 0.05, 2.4, [] {});
    for (int i = 1; i <= 3; ++i) {
        Widget& star = page.get<Widget>("img_star" + std::to_string(i));
        // The stars start at 0.3, 0.5 and 0.7 s; one that was not earned stays hidden and makes no
        // sound.
        if (star.isVisible()) strike(star, 0.1 + 0.2 * i, 3, [&star] { shineOn(star); });
    }
    Widget& board = page.get<Widget>("pl_board");
    board.setScale({1, 0.05});
    board.run(sequence({easeOut(scaleTo(0.2, {1, 1.03}), 2), scaleTo(0.07, {1, 1})}));
}

void victoryShow::dealSpoils(ListView& spoils) {
    constexpr double first = 0.35, next = 0.08;
    for (int i = 0; i < spoils.count(); ++i) {
        Widget& thing = spoils.row(i);
        // Rows return to their own scale, not to 1. The fifth one starts at 0.35 + 4 * 0.08 = 0.67
        // s.
        const Vec2 home = thing.scale();
        thing.setOpacity(0);
        thing.run(sequence({delay(first + next * i), call([&thing, home] { thing.setScale(home * 0.3); }),
                            spawn({easeOut(scaleTo(0.14, home * 1.15), 2), fadeIn(0.1)}), scaleTo(0.08, home)}));
    }
}

void victoryShow::invite(Widget& button) {
    button.run(forever(sequence({scaleTo(0.5, 1.05), scaleTo(0.5, 1), delay(0.4)})));
}
