#include "battle/fightMainScene.h"
#include "battle/skills/bosses/BossSkill.h"
#include "engine/scene/Director.h"

// The boss rushes over the land, which races past below it, until a flash shows that it has come through the line-up.
SKILL(zuSkillB005, BossSkill) {
    const Size screen = director.visibleSize();
    begin("skill2");

    const Keep land(currentScene().field.uiLayoutMap().add(make<Sprite>("res/fight/effects/map_bg/ditu005.png"),
                                                           FU::_Layers::L_Bottom + 1));
    land->setPosition(findMinPos());
    land->setScale(1.3);
    land->onUpdate([ground = &*land, screen, speed = 600.0, y = 0.0](double seconds) mutable {
        speed += 100 * seconds;
        y -= speed * seconds;
        ground->setSource({0, y, 3 * screen.width, 5 * screen.height});
        ground->setSize({3 * screen.width, 5 * screen.height});
    });
    const auto friends = [this](auto show) {
        for (const Ref<cardData>& card : currentScene().field.friendCardData)
            if (card) show(*card->model);
    };
    friends([](cardModel& card) { card.playFadeOut(0.3); });
    waitAMoment(0.53 * framesOf("skill2"));

    ColorLayer& flash = currentScene().add(make<ColorLayer>(colors::white), 9999);
    flash.setOpacity(100);
    flash.run(sequence({blink(0.4, 2), removeSelf()}));
    play("mb", {.at = actor().position() - Vec2{0, 20}, .z = FU::_Layers::L_CardBase - 1});
    friends([](cardModel& card) { card.playFadeIn(0.2); });
    waitAMoment(5);
    shake(1, 35);
    doDamageAll();
    waitAMoment(17);
    land->run(fadeOut(0.2));
    waitAMoment(3);
}
