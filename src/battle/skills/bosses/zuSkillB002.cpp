#include "battle/skills/bosses/BossSkill.h"
#include "engine/scene/Director.h"

#include <cmath>

// Five pillars of fire in a line, from before the boss through its targets and beyond.
SKILL(zuSkillB002, BossSkill) {
    const Vec2 start = actor().position(), way = (getMidPosWithCardData() - start) * 2;
    const double quarter = director.visibleSize().height / 4, stretch = way.y ? (way.y - quarter) / way.y : 1;
    Vec2 line{way.x * stretch, way.y - quarter};
    line.x -= std::copysign(std::min(150.0, std::abs(line.x)), line.x);
    begin("skill2");
    waitAMoment(5);
    shake(2, 40);
    int z = FU::_Layers::L_ActionEffect + 5;
    for (int step = 2; step <= 6; ++step) {
        if (isAssist()) z -= step + 1;
        play("mb", {.at = start + line * (step / 4.0), .z = z});
        waitAMoment(1);
    }
    doDamageAll();
    waitAMoment(20);
}
