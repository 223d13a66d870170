/*
 * Makes the night by layers: the actor's side is raised to just above a dark veil, which then
 * covers whatever is drawn lower. The veil and the clouds each carry a sequence that removes them,
 * so the script needn't clean them up.
 */
#include "battle/fightMainScene.h"

// Night falls on everybody but the actor's own side, and clouds stay over the enemies.
SKILL(zuSkillS112) {
    Battlefield& field = currentScene().field;
    setProSpellEffect();
    for (const Ref<cardData>& card : field.sideOf(actor().camp))
        if (card) card->model->setZ(FU::Layer::L_ActionEffect - 1);
    const Effect night = play("hei", {.z = FU::Layer::L_ActionEffect - 2});
    Node& dark = field.uiLayoutMap().add(field.veil(0), FU::Layer::L_ActionEffect - 2);
    dark.run(sequence({fadeTo(0.2, 170), delay(0.5), fadeOut(0.4), removeSelf()}));
    play("zs01");
    playEffect('S');
    wait(night.cue());
    night->setVisible(false);
    const Effect clouds = play("zs02", {.at = findMinPos(),
                                        .scale = 3 * getSkillSrcScale() * actor().model->isFlip(),
                                        .z = FU::Layer::L_StillUnit + 1,
                                        .loops = true});
    // The clouds loop, so only this sequence ends them, after 3 + 0.5 seconds; nothing here waits
    // for it.
    clouds->run(sequence({delay(3), fadeOut(0.5), removeSelf()}));
    addBufferAll();
    waitAMoment(5);
}
