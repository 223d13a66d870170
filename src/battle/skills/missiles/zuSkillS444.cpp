/*
 * The same flash serves the ball and its splinters; what differs is the place, the size and the
 * strike it carries out.
 */
#include "battle/zuAction.h"

// A ball bursts before the targets, and its splinters find each of them.
SKILL(zuSkillS444) {
    setProSpellEffect();
    const Vec2 burst = findMinPos() + Vec2{0, 200.0 * actor().model->isFlip()};
    const double size = 0.8 * mirrored();
    // The strike falls in the middle of the flash, as the light jumps to 1.2 of its size. The
    // light loops, so it is removed by hand.
    const auto flash = [&](Vec2 at, double scale, const std::function<void()>& strike) {
        const Effect light = play("mb", {.at = at, .scale = scale, .loops = true});
        waitAMoment(1);
        light->setScale(scale * 1.2);
        strike();
        waitAMoment(2);
        light.remove();
    };
    face(burst);
    playAction("spell");
    playEffect('S');
    waitAMoment(3);
    // The ball stops 100 short of the burst: at 600 it flies 500.
    const Vec2 near = towards(burst, (burst - actor().position()).length() - 100);
    wait(play("tsw", {.turn = facing(burst), .scale = size, .loops = true}).flyTo(near, 1800));
    // The strike is empty here, so this first burst hurts nobody.
    flash(burst, size, [] {});
    forEach(targets(), 0, [&](cardData* card) {
        flash(card->position(), 0.5 * size, [&] {
            playEffect('H');
            addBufferAll();
            doDamage(*card);
        });
    });
    faceFront();
    waitAMoment();
}
