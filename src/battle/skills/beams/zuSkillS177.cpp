/*
 * Flies a pair of looping lights from the actor to the middle of its targets and deals the damage
 * there. If there are cards to heal, the same fly step takes the lights on to the middle of those,
 * and their health is updated on arrival.
 */
#include "battle/zuAction.h"

// Two lights fly to the enemies and take from them; if somebody at home needs it, they go on there and give.
SKILL(zuSkillS177) {
    setProSpellEffect();
    const Vec2 start = actor().position(), middle = getMidPosWithCardData();
    waitAMoment(3);
    playAction("shoot");
    playEffect('S');
    face(middle);
    const Stand head{.turn = turnTo(middle), .z = FU::Layer::L_ActionEffect + 1, .loops = true};
    const Effect lights[] = {play("tsw01", head), play("tsw03", head)};
    // The moves are started without waiting. The pauses between trail pieces pass the time
    // instead: a flight of 0.4 seconds with 4 pieces waits 0.1 seconds after each.
    const auto fly = [&](Vec2 from, Vec2 to) {
        const double seconds = (to - from).length() / FU::_speedStyle::baseSpeedStrokeMove,
                     turn = rotationOf(to - from);
        for (const Effect& light : lights) {
            light->setRotation(turn);
            light.moveTo(to, seconds);
        }
        const int count = pieces(from, to, 100, 2);
        for (const Vec2 at : along(from, to, count, 0)) {
            play("tsw02", {.at = at, .turn = turn});
            waitAMoment(seconds / FU::_frameTimeDef / count);
        }
    };
    fly(start, middle);
    playEffect('H');
    doDamageAll();
    const std::vector<cardData*> wounded = GetNeedHealthTargets();
    if (!wounded.empty()) {
        fly(middle, getMidPosWithCardData(wounded));
        for (cardData* card : wounded) updateHp(*card, true);
        playEffect('H');
        faceFront();
        waitAMoment();
    }
    // The lights loop, so they are removed here whether or not there was a second flight.
    for (const Effect& light : lights) light.remove();
}
