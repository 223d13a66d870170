/*
 * One strand rolls the card out, pauses and brings it back, in 7 + 3 + 2 moments; the other deals
 * the damage on the way.
 */
#include "battle/zuAction.h"

// Rolls through a whole row and is back before its own images have arrived.
SKILL(zuSkillS465) {
    setProSpellEffect();
    cardModel& roller = *actor().model;
    const Vec2 start = actor().position(), row = findRollPos(target()), end = towards(row, 650);
    playActionAndWait("startRoll");
    const Moment cue = play("zs", {.turn = turnTo(row)}).cue();
    playEffect('S');
    shake(1.25, 2);
    leaveAfterimages(end, 1.5, 3, 10, -360);
    face(row);
    together({[&] {
                  wait(move(roller, end, 7, -360));
                  waitAMoment(3);
                  wait(move(roller, start, 2));
                  faceFront();
              },
              [&] {
                  // The cue may come late, but the damage waits five moments at most, within the
                  // roll of seven.
                  waitAny(cue, after(5));
                  doDamageAll();
              }});
    waitAMoment(12);
}
