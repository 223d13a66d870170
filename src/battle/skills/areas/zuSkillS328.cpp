#include "battle/zuAction.h"
#include "engine/base/random.h"

// Eight bursts over the whole side. Each strikes its share of all hits, in any order.
SKILL(zuSkillS328) {
    setProSpellEffect();
    const Vec2 middle = findStrokePos(target().camp);
    const std::vector<Hit> hits = shuffledHits();
    std::vector<std::vector<Hit>> groups(8);
    for (std::size_t i = 0; i < hits.size(); ++i) groups[i / (hits.size() / 8 + 1)].push_back(hits[i]);
    waitAMoment(3);
    playActionAndWait("spellBig", 2);
    const Effect cloud = play("mb01", {.at = middle, .stays = true});
    playEffect('S');
    forEach(groups, 6, [&](const std::vector<Hit>& group) {
        std::vector<cardData*> victims;
        for (const Hit& hit : group) victims.push_back(hit.target);
        const Vec2 around{double(chance::between(-150, 150)), double(chance::between(-150, 150))};
        play("mb02", {.at = (group.empty() ? middle : getMidPosWithCardData(victims)) + around,
                      .z = FU::Layer::L_ActionEffect + 1});
        for (std::size_t i = 0; i < victims.size(); ++i) {
            if (i > 0) waitAMoment(5); // also when it hits the same one again
            doDamage(*victims[i]);
            addBuffer(*victims[i]);
        }
    });
    wait(cloud.fadeAway(5 * FU::_frameTimeDef));
    waitAMoment();
}
