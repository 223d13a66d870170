#include "battle/cards/bossModelNew.h"
#include "battle/fightMainScene.h"

using namespace FU;

namespace {

// How a boss comes and goes. Each moment is a share of the time that its own movement takes.
class BossScene : public zuAction {
protected:
    void perform(cardData& boss, std::string_view movement, std::string_view sound) {
        const auto* body = dynamic_cast<const bossModelNew*>(boss.model.get());
        name_ = body ? body->bossName() : "";
        frames_ = inFrames(body ? _bossCardModelActionTime(name_, movement) : 0.3);
        boss.show();
        boss.model->setVisible(true); // also when it has fallen
        boss.model->playAction(movement);
        playFightSound(name_ + "_" + std::string(sound));
    }
    void waitShare(double share) { waitAMoment(frames_ * share); }
    void tremble(double share) { shake(frames_ * share * _frameTimeDef, 30); }

    std::string name_;
    double frames_ = 0;
};

} // namespace

// The boss appears: the first one breaks through the floor, and the earth trembles under the second.
SKILL(zuABAP, BossScene) {
    const Ref<cardData> boss = currentScene().field.enemyCardData.back();
    if (!boss) return waitAMoment(inFrames(0.3));
    perform(*boss, "Appear", "comes");
    if (name_ == "B001") {
        tremble(0.8);
        waitShare(0.4);
        currentScene().field.uiLayoutMap().removeLastFloor();
        waitShare(0.6);
    } else if (name_ == "B002") {
        waitShare(0.2);
        tremble(0.7);
        waitShare(0.8);
    } else {
        waitShare(1);
    }
}

// The boss falls, and darkness with it.
SKILL(zuABDP, BossScene) {
    cardData& boss = actor();
    perform(boss, "boss_sw", "falls");
    tremble(2);
    waitShare(name_ == "B002" ? 0.85 : 1);
    boss.model->setVisible(false);
    currentScene().field.fallDark(20 * _frameTimeDef);
    waitAMoment(15);
}
