/*
 * Holds what the result screens share: the stage's title, the level bar and the way out of a
 * battle.
 */
#include "screens/results/ResultScreen.h"

#include "core/game.h"
#include "model/levels.h"
#include "screens/main/mainScene.h"
#include "tables/Stage.h"

void ResultScreen::showTitle(const StageRow& stage) {
    says("lbl_title", "%d-%d %s", stage.Chapter, stage.Stage, stage.StageName);
}

void ResultScreen::showLevel(std::int64_t exp) {
    says("lbl_baifenbi", "LV%d", getRoleLvByExp(exp));
    get<LoadingBar>("LoadingBar_da").setPercent(100 * shareOfLevel(exp));
}

void ResultScreen::leaveBattle(std::string_view view) {
    game.popScene();
    // The view's characters are not copied for the next frame, so callers must pass text that
    // lives on, such as a literal.
    if (mainScene* main = currentMainScene(); main && !view.empty())
        main->nextFrame([main, view] { main->jumpToNextView(view); }); // once the main scene shows again
}
