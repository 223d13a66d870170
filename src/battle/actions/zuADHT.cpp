#include "battle/fightMainScene.h"
#include "engine/base/random.h"
#include "engine/draw/Texture.h"
#include "engine/scene/Director.h"

// The mascot ends a fight that drags on: she slides in, and one great burst brings every enemy down to what the record
// leaves of him.
ACTION(zuADHT) {
    Battlefield& field = currentScene().field;
    const std::string picture = "res/card/actor/R099_0" + std::to_string(chance::between(1, 8)) + ".png";
    const Keep girl(field.uiLayoutMap().add(make<Sprite>(picture), FU::Layer::L_ActionEffect + 1));
    const Vec2 place = findStrokePos(FU::friends);
    girl->setScale(420 / std::max(girl->size().height, 1.0));
    girl->setPosition({-girl->size().width, place.y});
    wait(runOn(&*girl, {easeExpoOut(moveTo((place.x + girl->size().width) / 500, place))}));
    playBigWord("钻石一击");
    waitAMoment(10);
    play("mb01", {.at = findMinPos(), .scale = 3, .art = "s480"});
    playEffect('S');
    shake(0.2, 5);
    waitAMoment(5);
    for (const Ref<cardData>& card : field.enemyCardData)
        if (card) damageCard(*card);
    shake(0.4, 20);
    waitAMoment(5);
    wait(runOn(&*girl, {fadeOut(1)}));
    textures.remove(picture);
}
