/*
 * Fires five bursts at fixed places measured from the friends' edge, then forty at random places
 * while hitAllOver runs beside them. Both waves go through one helper, which turns a rank into a
 * drawing order around the effect layer.
 */
#include "battle/skills/bosses/BossSkill.h"
#include "engine/base/random.h"
#include "engine/scene/Director.h"

#include <algorithm>

// Thunder and fire all over the field. What falls behind the boss is drawn behind it.
SKILL(zuSkillB004, BossSkill) {
    const double horizon = actor().position().y - 100, ground = findEdgePos(FU::friends).y;
    const auto burst = [&](double x, double y, int rank) {
        const int z = FU::Layer::L_ActionEffect + (y > horizon ? -rank : rank);
        play("mb", {.at = Vec2{x, y}, .z = z});
    };
    begin("skill1");
    waitAMoment(1);
    shake(5, 35);
    int rank = 0;
    for (const Vec2 at : {Vec2{320, 150}, {180, 200}, {450, 300}, {50, 350}, {600, 0}}) {
        burst(at.x, ground + at.y, ++rank);
        waitAMoment(chance::between(1, 3));
    }
    waitAMoment(3);
    // The heights are drawn before the first burst, because each rank is counted against the whole
    // list.
    std::vector<double> heights(40);
    for (double& height : heights) height = ground + chance::fraction() * director.visibleSize().height * 0.75;
    together({[&] { hitAllOver(45); },
              [&] {
                  waitAMoment(2);
                  for (const double y : heights) {
                      burst(chance::fraction() * Director::designWidth, y,
                            int(std::ranges::count_if(heights, [y](double other) { return other <= y; })));
                      // The lowest of the forty gets 1 and the highest 40, so above the horizon a
                      // higher burst lies further behind.
                      waitAMoment(1);
                  }
              }});
    waitAMoment(7);
}
