/*
 * Puts the battle's buttons on screen and turns taps into changes of state that is kept elsewhere:
 * the speed in the BattleSpeed it was handed, the tower's choice in a global that outlives this
 * node. After such a tap the show methods read that state back and decide which button is visible.
 * The card counter and the way to skip work apart from this, on calls from outside.
 */
#include "battle/hud/fightHud.h"

#include "core/notices.h"
#include "engine/scene/Action.h"
#include "engine/scene/Director.h"
#include "engine/ui/Layout.h"
#include "widgets/Screen.h"
#include "widgets/effects.h"

namespace {

enum Tag { climbsAlone = 208829, asksFirst = 208830, speedButton = 208831 }; // the tutorial points at the last

std::string buttonOf(int level) { return "btn_jiasu" + std::to_string(level); }

} // namespace

fightHud::fightHud(BattleSpeed& speed, bool isTower)
    : speed_(speed), layout_(buildLayout("res/fight/ui/zhandou_jiasu/zhandou_jiasu.json")) {
    add(layout_);
    for (int level = 1; level <= speed_._speedUpMax(); ++level)
        Screen::bind(layout_->get<Widget>(buttonOf(level)), [this] { tapOnSpeedUp(); });
    // The ring sits on the button one level below the new one, since tapping that button is what
    // leads up to it.
    if (speed_.isHighestNew())
        shiningCircleNode_ = &getPointAnime(layout_->get<Widget>(buttonOf(speed_._speedUpMax() - 1)));
    showSpeed();

    for (const Tag tag : {climbsAlone, asksFirst})
        Screen::bind(layout_->get<Widget>(tag), [this] { setTrusteeship(); });
    if (isTower) showTrusteeship();
}

void fightHud::makeRoomBelow(double height) {
    // Every level's button is moved, hidden ones too, because showSpeed swaps them in place.
    for (int level = 1; level <= int(BattleSpeed::_speedScale.size()); ++level)
        layout_->get<Widget>(buttonOf(level)).place().bottom = height;
}

// ---- speed --------------------------------------------------------------------------------------------------------

void fightHud::tapOnSpeedUp() {
    const BattleSpeed::Refused refused = speed_.tapOnSpeedUp();
    // The five points pay for five notices about level two, or three about level three (5, 3, 1,
    // then -1); after that a refused tap stays silent.
    if (refused != BattleSpeed::Refused::no && SpeedLimitTipsTimes_ > 0) {
        const bool isTwo = refused == BattleSpeed::Refused::levelTwo;
        notice(isTwo ? "cannotReachLevelTwo" : "cannotReachLevelThree");
        SpeedLimitTipsTimes_ -= isTwo ? 1 : 2;
    }
    if (shiningCircleNode_ && !speed_.isHighestNew()) shiningCircleNode_->removeFromParent();
    showSpeed();
}

void fightHud::showSpeed() {
    for (int level = 1; level <= int(BattleSpeed::_speedScale.size()); ++level) {
        // The tag travels with the visible button, so a search by tag finds the one on screen; the
        // others get 0.
        Widget& button = layout_->get<Widget>(buttonOf(level));
        button.setVisible(level == speed_.currentSpeedUp());
        button.tag = button.isVisible() ? speedButton : 0;
    }
}

// ---- trusteeship --------------------------------------------------------------------------------------------------

void fightHud::setTrusteeship() {
    FU::_trusteeship = !FU::_trusteeship;
    showTrusteeship();
}

void fightHud::showTrusteeship() {
    // Exactly one of the two shows, and both toggle the same flag, so tapping the same spot
    // switches back and forth.
    layout_->get<Widget>(climbsAlone).setVisible(!FU::_trusteeship);
    layout_->get<Widget>(asksFirst).setVisible(FU::_trusteeship);
}

// ---- cards and skip -----------------------------------------------------------------------------------------------

void fightHud::playDropUIAnim() {
    layout_->says("lbl_dropped", "%d", ++dropped_);
    Widget& card = layout_->get<Widget>("pl_dropped");
    // A second card may drop within the 0.3 seconds of the last bounce; without the reset the two
    // would run together from a half-grown size.
    card.stopActions();
    card.setScale(1);
    card.run(sequence({easeOut(scaleTo(0.1, 1.35), 2), easeIn(scaleTo(0.2, 1), 2)}));
    Armature& flash = card.add(makeArmature("res/fight/ui/dropCard/dropCard.ExportJson"), -1);
    flash.setPosition(card.get<Widget>("img_card").position());
    flash.onComplete([&flash] { flash.removeFromParent(); });
    flash.play("dropCard", Armature::Loop::once);
}

void fightHud::offerSkip(std::function<void()> skip) {
    constexpr double secondsUntil = 4.5;
    Widget& button = layout_->get<Widget>("btn_tiaoguo");
    topUiJump_ = &button;
    // The touch's beginning counts: fights are short.
    button.onTouch([this, skip = std::move(skip)](Widget&, TouchPhase phase) {
        if (phase != TouchPhase::began) return;
        // The button goes first, so that no further touch can call skip again.
        withdrawSkip();
        skip();
    });
    button.run(sequence({delay(secondsUntil), call([&button] { button.setVisible(true); })}));
}

void fightHud::withdrawSkip() {
    if (topUiJump_) topUiJump_->removeFromParent();
}
