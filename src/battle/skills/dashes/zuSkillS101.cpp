#include "battle/zuAction.h"
#include "engine/scene/Action.h"

// Rushes through the targets and beyond, and leaves two afterimages behind.
SKILL(zuSkillS101) {
    setProSpellEffect();
    cardModel& rider = *actor().model;
    const Vec2 start = actor().position(), middle = getMidPosWithCardData();
    const Vec2 end = towards(middle, (middle - start).length() + 600);
    rider.setRotation(facing(end));
    const Effect wind = play("zs", {.turn = facing(end), .scale = mirrored()});
    playEffect('S');
    playAction("start2");
    wait(wind.cue());
    wind.moveTo(end, 0.3);
    rider.run(moveTo(0.3, end));
    for (const auto& [opacity, after] : {std::pair{170, 0.5}, {90, 1.5}}) {
        cardModel& image = rider.copyCardModel();
        image.setPosition(start);
        image.setRotation(rider.rotation());
        image.setOpacityToArm(opacity);
        image.run(sequence({delay(after * FU::_frameTimeDef), moveTo(8 * FU::_frameTimeDef, end), removeSelf()}));
    }
    waitAMoment(1.2);
    doDamageAll("attacked2");
    shake();
    waitAMoment(8.4);
    rider.setPosition(start);
    rider.setRotation(0);
    waitAMoment(9);
}
