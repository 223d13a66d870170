#include "battle/zuAction.h"

// The actor calls a storm from the middle of its side; it blows everybody one place to the right.
SKILL(zuSkillC001) {
    const Vec2 stage = findStrokePos(actor().camp);
    const Stand there{.at = stage, .scale = getSkillSrcScale() * actor().model->isFlip(), .flips = !actor().isEnemy()};
    setProSpellEffect();
    if (!actor().isBoss) wait(move(*actor().model, stage, 3)); // a boss fills it, and would lose its head
    const Effect call = play("zs", there);
    playEffect('S');
    shake(0.2, 3);
    wait(call.ended());
    play("tsw", there);
    waitAMoment(4);
    doDamageAll();
    addBufferAll();
    shake(0.5, 10);
    for (cardData* card : targets()) wait(move(*card->model, card->placeToTheRight(), 2));
    waitAMoment(1);
    wait(move(*actor().model, actor().home, 3));
    waitAMoment();
}
