/*
 * Lays rows of light pieces towards the targets and damages a target once its row is laid. Column
 * serves two skill names and starts fading a piece as soon as it is placed. The water skill
 * instead keeps a row's pieces in a vector until the hit has landed, and moves the screen
 * meanwhile. Both count z downwards along a row, so its earlier pieces lie over the later ones.
 */
#include "battle/zuAction.h"

namespace {

// Columns of light from the actor to each target, laid in pieces.
class Column : public zuAction {
    void Logic() override {
        setProSpellEffect();
        const Vec2 start = actor().position(), middle = getMidPosWithCardData();
        const double size = artScale() * getSkillSrcScale();
        raiseTargets();
        face(middle);
        playActionAndWait("spell");
        play("zs", {.turn = turnTo(middle), .scale = size, .z = FU::Layer::L_Top3 + 1, .loops = true}).fadeAway(0.8);
        playEffect('S');
        forEach(targets(), 0, [&](cardData* card) {
            constexpr double length = 245;
            const Vec2 end = card->position();
            const int count = pieces(start, end, length * size);
            waitAMoment(3);
            int z = FU::Layer::L_Top3;
            for (const Vec2 at : along(start, end, count)) {
                const Effect piece = play("tsw", {.at = at, .turn = turnTo(end), .z = z--, .loops = true});
                // Width keeps the art's size, while the length is stretched so that count pieces
                // fill the way exactly: 1225 in 4 pieces gives 1225 / (4 * 245) = 1.25.
                piece->setScale(Vec2{size, (end - start).length() / (count * length)});
                piece.fadeAway(0.6);
            }
            doDamage(*card);
        });
        waitAMoment(5);
        faceFront();
    }
};
const zuActionManager::Alike<Column> columns{"zuSkillIS19", "zuSkillS237"};

} // namespace

SKILL(zuSkillS152) { // of water, from behind the actor; it falls apart at once
    constexpr double length = 208;
    setProSpellEffect();
    target();
    const Vec2 middle = getMidPosWithCardData(), start = towards(middle, -50);
    raiseTargets();
    playActionAndWait("spellBig");
    play("zs01", {.turn = facing(middle),
                  .scale = actor().model->getAllScales() * actor().model->isFlip(),
                  .z = FU::Layer::L_Top3 + 1});
    playEffect('S');
    moveScreenForASTK();
    forEach(targets(), 0, [&](cardData* card) {
        const Vec2 end = card->position();
        // The piece count assumes three quarters of the scaled length; the scale below then closes
        // what gap or overlap is left.
        const int count = pieces(start, end, 0.75 * artScale() * length);
        std::vector<Effect> column;
        int z = FU::Layer::L_Top3;
        for (const Vec2 at : along(start, end, count))
            column.push_back(play("zs02", {.at = at,
                                           .turn = rotationOf(end - start),
                                           .scale = (end - start).length() / (count * length),
                                           .z = z--,
                                           .stays = true}));
        doDamage(*card);
        shake(0.3, 5);
        flashOn(*card);
        waitAMoment(2);
        // These pieces were played to stay, so they must be faded here, after the damage and the
        // flash.
        for (const Effect& piece : column) piece.fadeAway(0.5);
    });
    waitAMoment(10);
    resetScreen();
}
