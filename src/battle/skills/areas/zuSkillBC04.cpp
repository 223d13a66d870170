#include "battle/zuAction.h"

// A blessed wind rolls over the field and tears at everybody while it passes.
SKILL(zuSkillBC04) {
    const Vec2 start = findStrokePos(actor().camp), end{findMinPos().x, getMidPosWithCardData().y};
    playEffect('S');
    const Effect wind = play("mb01", {.at = start, .scale = mirrored(), .loops = true});
    wind->run(easeExpoOut(moveTo((end - start).length() / 250, end)));
    addBuffer(actor());
    shake(1.9, 10);
    for (int pass = 0; pass < 10; ++pass) {
        for (cardData* card : targets()) doDamage(*card, 0.1);
        waitAMoment(2.3);
    }
    waitAMoment();
    wind.fadeAway(0.3);
}
