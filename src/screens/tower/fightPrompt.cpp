/*
 * Counts down 15 seconds and then calls the continuation it was given, unless the player chooses
 * sooner. Image_4, Button_9 and the end of the countdown all lead to goOn(), Button_9 after
 * switching the fight to trusteeship; Button_13 asks first and, on a yes, leaves the scene without
 * continuing. Touches on pl_field move the line-up through lineUp_, which exists only once the
 * page hangs in a fightMainScene.
 */
#include "battle/field/hitWords.h"
#include "battle/field/lineUpDrag.h"
#include "battle/fightMainScene.h"
#include "battle/hud/fightHud.h"
#include "model/messages/fightParam.h"
#include "model/params/battle.h"
#include "model/tower.h"
#include "widgets/Screen.h"
#include "widgets/ask.h"
#include "widgets/effects.h"

// The pause between two floors of the tower. The player may rearrange the line-up on the field, go on, let the rest of
// the climb run by itself, or leave with the floor reached. Without a word from them the climb goes on after a while.
class fightPrompt : public Screen {
public:
    using Param = AfterBattle;

    explicit fightPrompt(const Param& battle) : Screen("res/gui/daochu/zhandou_tishi02.json"), battle_(battle) {
        get<Widget>("Image_4").onTap([this] { goOn(); });
        get<Widget>("Button_9").onTap([this] {
            if (auto* scene = fight()) scene->hud().setTrusteeship();
            goOn();
        });
        get<Widget>("Button_13").onTap([this] { askToQuit(); });
        runUpDownAction(get<Widget>("Image_4"), 30, 1);
        pulse();
        showTime();
        every(1, [this] { tick(); });
        // Without lineUp_ a touch is refused at its beginning, and the two later handlers rely on
        // that.
        get<Widget>("pl_field")
            .listenTouch({.began = [this](const Touch& touch) { return lineUp_ && lineUp_->pickUp(touch.point); },
                          .moved = [this](const Touch& touch) { lineUp_->drag(touch.previous, touch.point); },
                          .ended = [this](const Touch&) { lineUp_->drop(); }});
    }

    void onEnter() override {
        Screen::onEnter();
        // The constructor has no parent to ask yet. An existing lineUp_ is kept if the page enters
        // again.
        if (auto* scene = fight(); scene && !lineUp_) lineUp_.emplace(scene->field);
    }

private:
    fightMainScene* fight() const { return dynamic_cast<fightMainScene*>(parent()); }

    void pulse() {
        Widget &ring = get<Widget>("img_ring"), &wave = get<Widget>("img_wave");
        // One round lasts a second, as long as the wave's growth, so a wave has ended when the
        // next is reset.
        ring.run(forever(sequence({scaleTo(0.5, 0.9), call([&wave] {
                                       wave.setOpacity(150);
                                       wave.setScale(0.9);
                                       wave.run(spawn({scaleTo(1, 3), fadeOut(0.5)}));
                                   }),
                                   scaleTo(0.5, 1.2)})));
    }

    void tick() {
        if (isAsking_) return;
        // The first tick shows 14, and the fifteenth goes on without showing 0.
        if (--seconds_ == 0) return goOn();
        showTime();
    }
    void showTime() {
        Widget& place = get<Widget>("pl_seconds");
        place.removeChildren();
        place.add(greenNumber(seconds_)).setPosition({place.size().width / 2, place.size().height / 2});
    }

    void goOn() {
        if (!battle_.goOn) return;
        if (lineUp_) lineUp_->putBack(); // the time may have run out during a drag
        // Emptied before the call, so a second tap or a late tick finds nothing to continue.
        std::exchange(battle_.goOn, nullptr)();
        close();
    }

    void askToQuit() {
        // Halts the countdown while the question is open; a no lets it run on, a yes leaves it
        // halted.
        isAsking_ = true;
        ask(
            "老大真的不招小弟了!?",
            [] {
                reachFloor(fightParam.uiCurrentGroup);
                game.popScene();
            },
            [this] { isAsking_ = false; });
    }

    AfterBattle battle_;
    std::optional<lineUpDrag> lineUp_;
    int seconds_ = 15;
    bool isAsking_ = false;
};

PAGE(fightPrompt)
