/*
 * Shows the current stage's picture across the full width for eight seconds, fades it out and goes
 * on to whatever the caller has passed in. A touch shortens the wait, and a stage without a
 * picture is skipped.
 */
#include "engine/base/format.h"
#include "engine/scene/Action.h"
#include "model/messages/fightParam.h"
#include "model/params/battle.h"
#include "tables/Stage.h"
#include "widgets/Screen.h"

// The picture that opens a chapter, before its first battle is fought for the first time. A touch goes on.
class fightCartoon : public Screen {
public:
    using Param = AfterBattle;

    explicit fightCartoon(const Param& after) : Screen("res/gui/daochu/manhua.json"), after_(after) {
        const StageRow* stage = tb::Stage.find(fightParam.uiCurrentStageID);
        Image& comic = get<Image>("img_comic");
        if (!stage ||
            !comic.setPicture(format("res/icons/stageCartoon/mh%02d_%02d.png", {stage->Chapter, stage->Stage}))) {
            // The page is still being built here, so closing it has to wait for the next frame.
            nextFrame([this] { goOn(); });
            return;
        }
        comic.setScale(Director::designWidth / comic.size().width);
        comic.run(sequence({delay(8), fadeOut(2), call([this] { goOn(); })}));
        layout().onTouch([this](Widget&, TouchPhase phase) {
            if (phase == TouchPhase::began) goOn();
        });
    }

private:
    void goOn() {
        // A touch and the end of the fade can both lead here. Taking the function out of after_
        // makes sure that it runs only once.
        if (const auto next = std::exchange(after_.goOn, nullptr)) next();
        close();
    }
    AfterBattle after_;
};

PAGE(fightCartoon)
