/*
 * Plays an opening and then strikes the targets in two sweeps under one shake. Both skills wait 8
 * frames after starting their main effect before they call strikeRows, and only IS03 has it leave
 * marks.
 */
#include "battle/zuAction.h"

namespace {

// First the front row, then the back.
class RowStrike : public zuAction {
protected:
    void strikeRows(bool marks) {
        shake(0.6, 15);
        for (const bool isFront : {true, false}) {
            for (cardData* card : targets()) {
                // A posIndex up to 2 is the front: 2 is struck in the first pass, 3 in the second.
                // A row without targets still takes its wait.
                if ((card->posIndex <= 2) != isFront) continue;
                doDamage(*card);
                if (marks) addBuffer(*card);
            }
            waitAMoment(isFront ? 2 : 4);
        }
    }
};

} // namespace

SKILL(zuSkillIS03, RowStrike) {
    target();
    setProSpellEffect();
    playAction("spellBig");
    waitAMoment(1);
    simplePlayEffectWith("bingjia");
    waitAMoment(2);
    play("", {.scale = 2 * artScale(), .z = FU::Layer::L_AttackedEffect});
    waitAMoment(8);
    strikeRows(true);
}

SKILL(zuSkillS448, RowStrike) {
    setProSpellEffect();
    playAction("spellBig");
    waitAMoment(7);
    play("zs", {.z = FU::Layer::L_AttackedEffect});
    playEffect('S');
    waitAMoment(8);
    strikeRows(false);
}
