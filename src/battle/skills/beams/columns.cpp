#include "battle/zuAction.h"

#include <cmath>

// Columns of light from the actor to each target, laid in pieces.
class Column : public zuAction {
    void Logic() override {
        constexpr double piece = 245;
        setProSpellEffect();
        const Vec2 start = actor().position(), middle = getMidPosWithCardData();
        const double scale = artScale() * getSkillSrcScale();
        actor().model->setRotation(facing(middle));
        playActionAndWait("spell");
        const Effect flash =
            play("zs", {.turn = turnTo(middle), .scale = scale, .z = FU::_Layers::L_Top3 + 1, .loops = true});
        flash.fadeAway(0.8);
        playEffect('S');
        forEach(targets(), 0, [&](cardData* card) {
            const Vec2 way = card->position() - start;
            const int count = std::max(int(std::ceil(way.length() / (scale * piece))), 1);
            waitAMoment(3);
            for (int i = 0; i < count; ++i) {
                const Effect part = play("tsw", {.at = start + way * ((i + 0.5) / count),
                                                 .turn = turnTo(card->position()),
                                                 .scale = scale,
                                                 .z = FU::_Layers::L_Top3 - i,
                                                 .loops = true});
                part->setScale(Vec2{scale, way.length() / (count * piece)});
                part.fadeAway(0.6);
            }
            doDamage(*card);
        });
        waitAMoment(5);
        actor().model->setRotation(0);
    }
};

const zuActionManager::Alike<Column> columns{"zuSkillIS19", "zuSkillS237"};
