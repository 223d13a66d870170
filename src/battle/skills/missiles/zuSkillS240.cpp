/*
 * The archers are set up row by row and kept in a vector, from which each shot picks one at random
 * as its start. Shots overlap, with an uneven pause between them, and damage waits for the arrow's
 * arrival. The archers leave after the shooting.
 */
#include "battle/zuAction.h"
#include "engine/base/random.h"

// Nine archers step out of the ground in four rows and shoot, each arrow from another one of them.
SKILL(zuSkillS240) {
    // The rows hold 2, 3, 2 and 2 places. The unused ones are {0, 0} and are skipped below, so no
    // archer can stand at exactly that offset.
    constexpr Vec2 rows[4][3] = {
        {{-150, 30}, {108, 39}}, {{-295, 6}, {-101, -15}, {44, -3}}, {{-213, -27}, {0, -36}}, {{251, -9}, {172, -45}}};
    setProSpellEffect();
    playAction("spellBig");
    waitAMoment(6);
    playEffect('S');
    std::vector<Effect> archers;
    int z = FU::Layer::L_ActionEffect;
    for (const auto& row : rows) {
        for (const Vec2 place : row)
            if (place.x != 0 || place.y != 0)
                archers.push_back(play(
                    "",
                    {.at = findMinPos() + Vec2{0, -45} + place, .scale = getSkillSrcScale(), .z = z, .stays = true}));
        ++z;
        waitAMoment(1);
    }
    waitAMoment(5);
    // The archers fill the layers from L_ActionEffect up to 3 above it. An enemy's arrows go over
    // all of them, the others beneath.
    const int layer = FU::Layer::L_ActionEffect + (actor().isEnemy() ? 10 : -1);
    forEach(
        shuffledHits(), [] { return 0.5 + chance::fraction(); },
        [&](const Hit& hit) {
            cardData& victim = *hit.target;
            // An earlier arrow may have killed this target; its remaining hits then pass without a
            // shot.
            if (victim.isDead) return;
            const Vec2 string = chance::oneOf(archers)->position() + Vec2{0, 35}, aim = victim.position();
            wait(play("tsw", {.at = string,
                              .turn = rotationOf(aim - string),
                              .scale = getSkillSrcScale(),
                              .z = layer,
                              .loops = true,
                              .art = "ty001"})
                     .flyTo(aim, 2000));
            doDamage(victim);
            CreateMbEffectOnCard(victim, "ty001", scaleOf("AT01"_id));
            shake();
        });
    waitAMoment(5);
    for (const Effect& archer : archers) archer.fadeAway(0.3);
    waitAMoment(5);
}
