#include "battle/skills/bosses/BossSkill.h"

// Five pillars of fire in a line, from before the boss through its targets and beyond.
SKILL(zuSkillB002, BossSkill) {
    const Vec2 start = actor().position(), way = getMidPosWithCardData() - start;
    begin("skill2");
    waitAMoment(5);
    shake(2, 40);
    int z = FU::Layer::L_ActionEffect + 5;
    for (int step = 2; step <= 6; ++step) {
        if (isAssist()) z -= step + 1;
        play("mb", {.at = start + way * (step / 4.0), .z = z});
        waitAMoment(1);
    }
    doDamageAll();
    waitAMoment(20);
}
