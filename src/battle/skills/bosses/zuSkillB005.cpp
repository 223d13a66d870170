#include "battle/fightMainScene.h"
#include "battle/skills/bosses/BossSkill.h"

// The boss rushes over the land, which races past below it, until a flash shows that it has come through the line-up.
SKILL(zuSkillB005, BossSkill) {
    begin("skill2");
    const Keep land = spreadLand(currentScene().field.uiLayoutMap(), FU::Layer::L_Bottom + 1, findMinPos());
    land->onUpdate([ground = &*land, speed = 600.0, way = 0.0](double seconds) mutable {
        speed += 100 * seconds;
        way += speed * director.unscaledSeconds(); // at its own pace, however fast the battle goes
        scroll(*ground, way);
    });
    const auto friends = [this](auto show) {
        for (const Ref<cardData>& card : currentScene().field.friendCardData)
            if (card) show(*card->model);
    };
    friends([](cardModel& card) { card.playFadeOut(0.3); });
    Node& lifeBar = currentScene().field.bossUI;
    const Restore shown(lifeBar);
    lifeBar.setVisible(false);
    waitAMoment(0.53 * framesOf("skill2"));

    ColorLayer& flash = currentScene().add(make<ColorLayer>(colors::white), 9999);
    flash.setOpacity(100);
    flash.run(sequence({blink(0.4, 2), removeSelf()}));
    play("mb", {.at = actor().position() - Vec2{0, 20}, .z = FU::Layer::L_CardBase - 1});
    friends([](cardModel& card) { card.playFadeIn(0.2); });
    lifeBar.setVisible(true);
    waitAMoment(5);
    shake(1, 35);
    doDamageAll();
    waitAMoment(17);
    land->run(fadeOut(0.2));
    waitAMoment(3);
}
