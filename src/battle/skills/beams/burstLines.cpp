#include "battle/zuAction.h"

#include <algorithm>

namespace {

// Bursts from the actor to the middle of its targets. One that stands lower on the screen is drawn over the others.
class BurstLine : public zuAction {
protected:
    struct Line {
        std::string_view movement;
        double spacing;
        int most;
        double scale;
        int z;
        std::string_view hit; // the art of the flash on each target
    };
    void lay(const Line& line) {
        const Vec2 start = actor().position(), middle = getMidPosWithCardData();
        const int steps = std::clamp(int((middle - start).length() / line.spacing), 1, line.most);
        const bool rises = middle.y > start.y;
        for (int i = 0; i <= steps; ++i) {
            play(line.movement, {.at = start + (middle - start) * (double(i) / steps),
                                 .scale = line.scale,
                                 .z = line.z + (rises ? steps - i : i)});
            waitAMoment(i < steps ? 1 : 0.7);
        }
        for (cardData* card : targets()) {
            doDamage(*card);
            if (!card->isBoss)
                play("mb", {.at = card->position(),
                            .scale = card->model->getAllScales() * scaleOf("AT02"_id),
                            .art = line.hit});
        }
        waitAMoment(8);
    }
};

} // namespace

SKILL(zuSkillS221, BurstLine) {
    setProSpellEffect();
    playActionAndWait("spell");
    playEffect('S');
    lay({"zs", 140, 6, artScale(), FU::Layer::L_ActionEffect, "ty002"});
}

SKILL(zuSkillS302, BurstLine) { // under the cards
    setProSpellEffect();
    const double size = 1.2 * artScale();
    playActionAndWait("spell", 3);
    play("zs", {.at = actor().position() - Vec2{0, FU::_cardSize.height / 2}, .scale = size});
    playEffect('S');
    lay({"tsw", 150, 3, size, FU::Layer::L_DeadBody, ""});
}
