#include "battle/fightMainScene.h"
#include "battle/skills/bosses/BossSkill.h"

// An earthquake. The field drops away from the viewer and comes back while everybody is shaken.
SKILL(zuSkillB001, BossSkill) {
    keepLowSpeed();
    playAction("skill1");
    waitAMoment(5);
    playEffect('S');
    play("mb", {.at = findMinPos(), .scale = isAssist() ? -artScale() : artScale()});
    Node& ground = currentScene().field.view; // the life bars above it stay
    const Restore level(ground);
    const Size screen = director.visibleSize();
    const Keep abyss = spreadLand(currentScene(), -1, {screen.width / 2, screen.height / 2});
    const auto sink = [&ground](double from, double to) {
        return progress(1.25, [&ground, from, to](double share) { ground.setDepth(from + (to - from) * share); });
    };
    if (!isAssist()) ground.run(sequence({sink(0, -929), sink(-929, 0)}));
    shake(3.5, 20);
    hitAllOver(3.3 / FU::_frameTimeDef);
    waitAMoment(7);
}
