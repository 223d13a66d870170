#include "battle/zuAction.h"

#include <algorithm>
#include <array>

// Blows that come slowly at first, then faster and faster.
SKILL(zuSkillS105) {
    constexpr std::array<int, 6> pauses{4, 9, 4, 3, 2, 1};
    setProSpellEffect();
    playAction("spell");
    playEffect('S');
    for (const Hit& hit : DamageSeqS()) {
        play("zs", {.at = hit.target->position()});
        waitAMoment(pauses[std::min(std::size_t(hit.number), pauses.size()) - 1]);
        doDamageSeq(hit);
        playEffect('H');
    }
    waitAMoment();
}
