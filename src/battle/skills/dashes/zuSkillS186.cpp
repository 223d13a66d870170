/*
 * Two tinted copies become children of the actor's card, so one move or turn of the card carries
 * all three. They spread out, the card draws back and charges, and the strike is timed by the
 * effects under them.
 */
#include "battle/zuAction.h"

#include <array>

// Two shadows step out of the actor, and the three charge side by side.
SKILL(zuSkillS186) {
    setProSpellEffect();
    cardModel& rider = *actor().model;
    const Vec2 start = actor().position(), prey = target().position();
    const double size = mirrored(), turn = facingFromBehind(prey);
    rider.setZ(FU::Layer::L_ActionEffect + 1);
    const auto shadow = [&] {
        Keep made(rider.add(rider.copyCardModelWithOutParent(), -1));
        made->setColor({80, 70, 120});
        made->setScale(0.75);
        return made;
    };
    const Keep left = shadow(), right = shadow();
    const auto spread = [&](double x, double y) {
        const Size card = FU::_cardSize;
        // Offsets are counted in card sizes from the rider. Both moves take two moments, so
        // waiting for the right one is enough.
        move(*left, {x * card.width, y * card.height}, 2);
        wait(move(*right, {-x * card.width, y * card.height}, 2));
    };
    spread(0.5, 0);
    spread(1.1, -0.6);
    playEffect('S');
    wait(move(rider, start - Vec2{0, 150}, 2));
    waitAMoment(2);
    rider.setRotation(turn);
    move(rider, prey, 4);
    Moment trampled;
    // Dividing by the rider's scale cancels what the effect inherits: size 1 on a rider of 0.8
    // gives 1.25, shown as 1.
    for (Node* horse : std::array<Node*, 3>{&*left, &*right, &rider})
        trampled = play("zs", {.scale = size / rider.getAllScales(), .z = 1000, .on = horse, .art = "s188"}).ended();
    strikeWith(trampled, 2, [this] {
        playEffect('H');
        doDamage(target());
    });
    left.remove();
    right.remove();
    waitAMoment(2);
    wait(move(rider, start, 4));
    faceFront();
    waitAMoment();
}
