#include "battle/fightMainScene.h"

// The player's fallen cards stand up again one after another, and everybody is whole.
ACTION(zuRLIV) {
    int revived = 0;
    for (const Ref<cardData>& card : currentScene().field.friendCardData) {
        if (!card) continue;
        const bool wasDead = card->isDead;
        card->resetHp();
        card->show();
        if (!wasDead) continue;
        ++revived;
        play("", {.at = card->position(), .scale = card->model->getAllScales(), .art = "ty023"});
        card->model->playAction("spellBig");
        later(FU::inFrames(0.1), [] { playFightSound("revive"); });
        waitAMoment(3);
    }
    waitAMoment(5 * (revived + 1));
}
