/*
 * Sends the actor 900 along the line to the enemy side while pairs of trail pieces are laid around
 * its starting point. Damage falls when the trail is complete; then the actor is put back at the
 * start and the mantle and trail are cleared.
 */
#include "battle/zuAction.h"

// The actor shoots across the field in a mantle of shadow, and a double trail opens behind it.
SKILL(zuSkillS133) {
    setProSpellEffect();
    cardModel& rider = *actor().model;
    const Vec2 start = actor().position(), goal = findStrokePos(target().camp), end = towards(goal, 900);
    const double size = scaleOf("S157"_id), turn = turnTo(goal);
    const Vec2 step = towards(goal, 200 * size) - start;
    waitAMoment(1);
    const Effect mantle = play("zs", {.scale = mirrored(), .loops = true, .on = &rider});
    mantle.fadeIn(3 * FU::_frameTimeDef);
    playEffect('S');
    face(end);
    shake(0.17, 20);
    // Not waited for, so the trail is laid while the actor is moving.
    move(rider, end, 6);
    std::vector<Effect> trail;
    for (int i = 0; i < 6; ++i) {
        if (i > 0) waitAMoment(1);
        // One piece goes ahead and one behind, both on the start when i is 0. No two share a z: i
        // = 2 gives -2 ahead and +3 behind, so pieces further back lie higher.
        for (const int way : {1, -1})
            trail.push_back(play("tsw", {.at = start + step * (i * way),
                                         .turn = turn,
                                         .scale = size,
                                         .z = FU::Layer::L_AttackedEffect + (way > 0 ? -i : i + 1),
                                         .stays = true,
                                         .art = "s157"}));
    }
    doDamageAll("attacked2");
    shake(0.17, 3);
    waitAMoment(11);
    faceFront();
    standAt(start);
    playAction("back2");
    mantle.remove();
    waitAMoment(2);
    for (const Effect& piece : trail) piece.fadeAway(2 * FU::_frameTimeDef);
    waitAMoment(10);
}
