#include "battle/fightMainScene.h"
#include "engine/base/random.h"
#include "engine/scene/Director.h"

#include <array>

using namespace FU;

namespace {

// Hidden cards come onto the field out of fire, or in a flash, while everything else lies in the dark.
class Entrance : public zuAction {
protected:
    Keep<Node> darken() {
        return Keep(currentScene().field.uiLayoutMap().add(currentScene().field.veil(200), Layer::L_AttackedEffect));
    }
    Effect burst(Vec2 at, double size, double opacity = 255) {
        const Ref<Armature> fire = makeArmature("res/fight/ui/bossStageStartFire/ty022.ExportJson");
        currentScene().field.uiLayoutMap().add(fire, Layer::L_ActionEffect);
        fire->setPosition(at);
        fire->setScale(Vec2{chance::between(0, 1) ? size : -size, size});
        fire->setOpacity(opacity);
        fire->play("ty022", Armature::Loop::once);
        return Effect(fire, false);
    }
    static double atLeast(double size) { return size + 0.1 * chance::between(1, 5); }
    static double stagger() { return inFrames(0.05 * chance::between(1, 3)); }
};

} // namespace

// Fire falls all over the field, and out of some of it step the enemies: the one behind first, those in front last.
SKILL(zuACAP, Entrance) {
    Battlefield& field = currentScene().field;
    for (const Ref<cardData>& card : field.enemyCardData) {
        if (!card) continue;
        if (!card->isBoss) card->show(false); // who stands there already comes anew
        card->model->setZ(Layer::L_ActionUnit + (card->posIndex <= 2));
    }
    const Keep dark = darken();
    constexpr std::array order{5, 1, 4, 3, 2};
    std::array<int, 15> bursts{}; // whom each brings; most bring nobody
    for (std::size_t i = 0; i < order.size(); ++i) bursts.at(2 * i + std::size_t(chance::between(0, 1))) = order.at(i);
    shake(2.3, 20);
    for (const double seconds : {0.4, 0.8}) later(inFrames(seconds), [] { playFightSound("appear"); });
    const Size screen = director.visibleSize();
    forEach(bursts, stagger(), [this, &field, screen](int place) {
        cardData* card = field.cardAt(enemy, place);
        if (!card || card->isBoss) { // a boss has an entrance of its own
            const Vec2 anywhere{double(chance::between(1, int(screen.width))),
                                field.getCenterPosY() + chance::between(0, int(screen.height / 2))};
            return wait(burst(anywhere, atLeast(1.5), 100 + chance::between(1, 155)).ended());
        }
        const Effect fire = burst(card->position() - Vec2{0, 50}, atLeast(1.5));
        wait(fire.cue());
        playFightSound("appear");
        card->show();
        waitAny(fire.ended(), after(inFrames(0.8)));
    });
    dark.remove();
    waitAMoment(inFrames(0.8));
}

// The targets appear one after another: enemies out of fire, the player's in a flash.
SKILL(zuCAAP, Entrance) {
    const bool isFire = target().isEnemy();
    const Keep dark = darken();
    forEach(targets(), stagger(), [this, isFire](cardData* card) {
        if (isFire)
            burst(card->position(), 2 * atLeast(1.2));
        else
            play("", {.at = card->position(), .scale = 1.5, .art = "ty033"});
        waitAMoment(isFire ? 4 : 2);
        playFightSound("appear_friend");
        card->model->setZ(Layer::L_ActionUnit);
        card->show();
        shake(0.5, 15);
        if (!isFire) {
            const double size = card->model->getAllScales();
            card->model->setScale(0.3);
            card->model->run(scaleTo(4 * _frameTimeDef, size));
        }
        waitAMoment(5);
    });
    dark.remove();
    waitAMoment(inFrames(0.8));
}
