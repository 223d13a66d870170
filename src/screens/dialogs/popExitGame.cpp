/*
 * Asks whether to leave and fits its board to the scene in which it was opened. The scene's name
 * is taken once, in the constructor, and decides whether the activity score and the way to the
 * tasks are shown, and later how goToTasks() gets there. Confirming ends the game, on one channel
 * after a detour through the SDK's account page.
 */
#include "core/DF/levels.h"
#include "core/config.h"
#include "core/notices.h"
#include "core/pages.h"
#include "engine/native/bridge.h"
#include "model/levels.h"
#include "model/tasks.h"
#include "widgets/Screen.h"
#include "widgets/popIn.h"

#include <algorithm>

// Asks before the game ends, and shows on the way how much of the day's activity is done.
class popExitGame : public Screen {
public:
    popExitGame() : Screen("res/gui/daochu/tishi01_tuichu.json"), className_(director.running()->name) {
        button("btn_cancel", [this] {
            name.clear(); // the back key opens the next one even while this one still shrinks
            popOut();
        });
        button("btn_confirm", [this] { endGame(); });
        button("btn_go", [this] { goToTasks(); });
        // Without a player there are no points to ask for, so the score is 0.
        const int score = hasPlayer() ? getNowActPoint() : 0;
        says("lbl_score", "%d/%d", score, fullScore);
        // A score of 90 out of 120 fills 75 percent; 100.0 keeps the division from dropping the
        // fraction.
        get<LoadingBar>("bar_score").setPercent(score * 100.0 / fullScore);
        const bool mayWin = director.running()->findNode("haremShake"); // a scratch card, which leaving would lose
        // Going to the tasks may pop the scene, so the button is hidden while a scratch card is
        // open, even in a listed scene.
        const bool canGo = !mayWin && isIn({"mainScene", "haremScene", "dianjiangScene", "towerScene"});
        get<Widget>("btn_go").setVisible(canGo);
        const bool showsScore = canGo || isIn({"fightLoadingUi", "fightMainScene", "smearScene"});
        get<Widget>("pl_score").setVisible(showsScore);
        // With the button the board keeps its designed height. Without it the board shrinks to 350
        // if the score still shows, as in a fight, and to 270 if only the question is left.
        if (!canGo) get<Widget>("pl_board").place().height = showsScore ? 350 : 270;
    }

    void onEnter() override { popIn(*this); }

private:
    static constexpr int fullScore = 120;

    bool isIn(std::initializer_list<std::string_view> scenes) const {
        return std::ranges::find(scenes, className_) != scenes.end();
    }

    void endGame() {
        // On other channels the game ends at once. On this one the end follows 0.3 seconds after
        // the account page is requested, without waiting for a result from it.
        if (!config.isChannel({"vantrel"})) return director.end();
        bridge().sdk->openBindAccount();
        after(0.3, [] { director.end(); });
    }

    void goToTasks() {
        if (getPlayerLv() < DF::LEVEL_LIMIT_VITALITY) return say("活跃度19级开放");
        // The tasks open above the main scene; from the other scenes that offer the button, the
        // current one is popped first.
        if (className_ != "mainScene") game.popScene();
        pages::push("ActivityTask");
        close();
    }

    std::string className_;
};

PAGE(popExitGame)
