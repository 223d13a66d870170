#include "battle/zuAction.h"
#include "model/messages/GroupRecord.h"

// A field that lies where the record says: on either side or between them. It stays, and pales.
SKILL(zuSkillS468) {
    setProSpellEffect();
    playActionAndWait("spellBig");
    const int where = record().BufParam;
    const Vec2 place = where == 1 ? findStrokePos(FU::enemy) : where == 3 ? findStrokePos(FU::friends) : findMinPos();
    const Effect field = play("mb", {.at = place, .z = FU::Layer::L_ActionEffect1, .stays = true});
    field.loopToCue(5);
    const bool stays = addBufEffectToEFM({field});
    playEffect('S');
    waitAMoment(6);
    addBufferAll();
    waitAMoment(17);
    if (stays)
        field->setOpacity(100);
    else
        field.remove();
    waitAMoment();
}
