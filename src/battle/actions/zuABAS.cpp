/*
 * Opens each wave with a banner and, at the first call in a battle, lights up the cards that share
 * a bond. The skill at the end runs the two parts one after the other, and a flag kept on the
 * field stops the bonds from being shown again. A null stage means a duel against another player,
 * which gets a word instead of a wave sign.
 */
#include "battle/fightMainScene.h"
#include "engine/scene/Director.h"
#include "engine/ui/Layout.h"
#include "model/bonds.h"
#include "model/messages/fightParam.h"
#include "tables/Stage.h"

using namespace FU;

namespace {

// These numbers are the tags of nodes in the banner's layout and must agree with it.
enum Tag { turning = 162343, emblem = 184770, third = 184771, first = 184773, second = 184775 };

Bonds bondsOf(const StageRow* stage) {
    if (!hasPlayer() || fightParam.bIsNationPvp) return {}; // the prologue, and what others have fought
    return isOf(stage, EStageType::StageGirl) ? getHaremLuckPro() : getLuckPro();
}

// The fighting begins: once in a battle the bonds of the line-up light up, and each wave has a sign that says which it
// is.
class BattleStartHint : public zuAction {
protected:
    // All bonds together take one second: four get 0.25 s, or 3 frames, each. Bonds with a single
    // member are neither counted nor shown, and the two checks must agree for the time to come
    // out. Leaving early at zero also avoids dividing by it.
    void showLuck(const Bonds& bonds) {
        const int count = int(std::ranges::count_if(bonds, [](const auto& bond) { return bond.second.size() > 1; }));
        if (count == 0) return;
        const double pause = inFrames(1.0 / count);
        const Keep word(
            currentScene().field.uiLayoutMap().add(make<Sprite>("res/fight/effects/lucky.png"), Layer::L_ActionEffect));
        word->setPosition(findMinPos());
        word->setScale(2.5);
        word->setOpacity(0);
        word->run(spawn({easeIn(scaleTo(0.2, 1), 3), easeIn(fadeIn(0.2), 3)}));
        waitAMoment(inFrames(0.3));
        for (const auto& [bond, members] : bonds) {
            if (members.size() < 2) continue;
            for (const CharId member : members)
                for (const Ref<cardData>& card : currentScene().field.friendCardData) {
                    if (!card || card->cardID != member) continue;
                    play("", {.at = card->position(), .scale = card->model->getAllScales(), .art = "ty034"});
                    later(inFrames(0.8), [] { playFightSound("lucky"); });
                    // One light for each member, even if several cards have the same ID; members
                    // who aren't on the field are passed over.
                    break;
                }
            waitAMoment(pause);
        }
        word->run(fadeOut(0.2));
        waitAMoment(pause);
    }

    void showBanner(const StageRow* stage, int wave) {
        const Ref<Widget> banner = buildLayout("res/fight/ui/zhandou_tishi/zhandou_tishi.json");
        const Keep<Node> keep(currentScene().field.base7().add<Node>(banner));
        const Size screen = director.visibleSize();
        banner->setAnchor({0.5, 0.5});
        banner->setPosition({screen.width / 2, screen.height / 2});
        Text& floor = banner->get<Text>("lbl_floor");
        floor.setText(stage ? "第" + std::to_string(wave) + "层" : "对决");
        // With a stage the text stays hidden at first; if it is the chosen sign, the loop below
        // reveals it.
        floor.setVisible(!stage); // against another player there are no waves
        // The kind of stage goes before the wave: the hundred floors show the number as text, the
        // next two kinds use the third sign in any wave, and only other stages go by wave, with
        // the third sign from wave 3 on.
        Node& sign = isOf(stage, EStageType::StageHundred)                         ? floor
                     : isOf(stage, EStageType::StageMiGong, EStageType::StageHero) ? banner->get(third)
                     : wave == 1                                                   ? banner->get(first)
                     : wave == 2                                                   ? banner->get(second)
                                                                                   : banner->get(third);
        // Ten turns in about 150 s, far longer than the banner is seen, so it doesn't stop turning
        // meanwhile.
        banner->get(turning).run(rotateBy(1800 * _frameTimeDef, 3600));
        banner->setScale(9);
        banner->setOpacity(0); // it would cover all
        banner->run(easeIn(fadeIn(0.15), 3));
        wait(runOn(banner.get(), {easeIn(scaleTo(0.15, 1), 2.5)}));
        if (stage)
            for (Node* node : {&sign, &banner->get(emblem)}) {
                node->setVisible(true);
                node->setOpacity(0);
                node->setScale(0.6);
                node->run(sequence(
                    {spawn({easeIn(fadeIn(0.2), 2.5), easeIn(scaleTo(0.2, 1.2), 2.5)}), easeIn(scaleTo(0.3, 1), 2.5)}));
            }
        // As long as the signs need: 0.2 s to grow past their size and 0.3 s to settle.
        waitAMoment(inFrames(0.5));
    }
};

} // namespace

SKILL(zuABAS, BattleStartHint) {
    fightMainScene& scene = currentScene();
    // The flag is set even when there are no bonds to show. floor() counts from 0, the banner's
    // wave from 1.
    if (!std::exchange(scene.field.playedLuckyHint, true)) showLuck(bondsOf(scene.field.stage()));
    showBanner(scene.field.stage(), scene.field.floor() + 1);
}
