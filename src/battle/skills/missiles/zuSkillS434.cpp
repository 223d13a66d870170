/*
 * The actor walks to the middle, casts, and walks home when all is done. In between two strands
 * run together, the gifts in flight and the receiver's answer to them. The buffers are added after
 * both, so no single gift carries one.
 */
#include "battle/zuAction.h"

#include <array>

// Three shining gifts, one after another, from the middle of the actor's side. They carry marks and hurt nobody.
SKILL(zuSkillS434) {
    cardData& receiver = target();
    cardModel& giver = *actor().model;
    const Vec2 stage = findStrokePos(actor().camp), aim = receiver.position();
    // Two of these make up the flight, three frames in all. The gift swells for the first and
    // shrinks for the second, ending at 1.2 * 0.8 = 0.96 of its size.
    const double size = 1.3 * getSkillSrcScale(), third = 1.5 * FU::_frameTimeDef;
    wait(moveAt(giver, stage, 800));
    playActionAndWait("spellBig", -5);
    const Effect cast = play("zs", {.at = stage, .scale = size});
    playEffect('S');
    wait(cast.ended());
    const Vec2 hand = stage + Vec2{0, 140};
    together({[&] {
                  // The numbers only set how many gifts there are.
                  forEach(std::array{1, 2, 3}, 4, [&](int) {
                      const Effect gift = play("tsw", {.at = hand,
                                                       .turn = rotationOf(aim - hand),
                                                       .scale = size,
                                                       .z = FU::Layer::L_ActionEffect + 1,
                                                       .loops = true});
                      gift->run(sequence({scaleBy(third, 1.2), scaleBy(third, 0.8)}));
                      wait(runOn(gift.get(), {easeExpoOut(moveTo(2 * third, aim))}, true));
                  });
              },
              [&] {
                  // Three moments match the three frames of flight, so the receiver answers as the
                  // first gift comes in.
                  waitAMoment(3);
                  playEffect('H');
                  receiver.model->playAction("spell");
                  wait(play("mb", {.at = aim, .scale = size}).ended());
              }});
    addBufferAllToTarget();
    wait(moveAt(giver, actor().home, 800));
    waitAMoment();
}
