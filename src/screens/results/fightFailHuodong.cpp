/*
 * Shows the page after a lost wave and leads to one of two ends. Giving up leaves the scene and
 * tells the server so. Reviving takes two replies: the answer to the request sets isPaid_, and the
 * wave record that follows brings the fight back through goOn(). The count of revivals lives in
 * fightParam, outlasts the page and sets the next price.
 */
#include "core/DF/results.h"
#include "core/Layers.h"
#include "core/events/guide.h"
#include "core/game.h"
#include "core/hardCoded.h"
#include "core/pages.h"
#include "model/guideStep.h"
#include "model/messages/battle.h"
#include "model/messages/fightParam.h"
#include "model/params/battle.h"
#include "model/params/dialogs.h"
#include "screens/results/ResultScreen.h"
#include "tables/Stage.h"

#include <algorithm>

// A wave of a boss stage is lost. For diamonds, each time more of them, the line-up rises and fights it once more.
class fightFailHuodong : public ResultScreen {
public:
    using Param = AfterBattle;

    explicit fightFailHuodong(const Param& after)
        : ResultScreen("res/gui/daochu/jiesuan_xinban_s_0.json"), after_(after), revive_(get<Widget>("btn_xiayiguan")) {
        button("btn_fanhui", [] { giveUp(); });
        button("btn_xiayiguan", [this] { revive(); });
        showLevel(player().m_uiEXP);
        if (const StageRow* stage = tb::Stage.find(fightParam.uiCurrentStageID)) says("lbl_title", stage->StageName);
        showPrice();
        // The wave comes as a record of its own after the revival.
        onReply<BattleStart>([this](const GroupRecord& wave) {
            // A wave record counts only after the paid answer has come; one that arrives without
            // it is ignored.
            if (isPaid_ && wave.result == 0) goOn();
        });
    }

    void onEnter() override {
        ResultScreen::onEnter();
        // The revival lesson is noted only when no other lesson is under way, so a running one
        // keeps its step.
        if (GuideStep::owesRevival() && !isTaughtElse()) guideStep.remember(GuideStep::revival);
        offerLesson(*this);
    }

private:
    static bool isTaughtElse() {
        const int step = guideStep.getCurTaskId();
        return step != GuideStep::none && step != GuideStep::finished;
    }

    // The first revival is free, then the price doubles up to a cap: counts of 1, 2, 3 and 4 give
    // 20, 40, 80 and 160, and 5 would give 320 but is held at 200. Limiting the shift to 5 keeps a
    // large count from overflowing.
    void showPrice() {
        if (GuideStep::owesRevival()) fightParam.fuhuoTimes = 0;
        if (fightParam.fuhuoTimes == 0)
            says("lbl_price", hardCoded("free"));
        else
            says("lbl_price", "%d", std::min(10 << std::min(fightParam.fuhuoTimes, 5), 200));
    }

    static void giveUp() {
        game.popScene();
        lr.req(BattleRevive{fightParam.uiCurrentStageID, false});
    }

    void revive() {
        const bool isSent = send(
            BattleRevive{fightParam.uiCurrentStageID, true},
            [this](const BattleRevive::Answer&) {
                isPaid_ = true;
                GuideStep::hasRevived();
            },
            [this](int result) {
                // A refusal frees the button again, so the player can try once more on the same
                // page.
                revive_.setTouchable(true);
                if (result == DF::noDiamonds)
                    pages::show("popNotEnoughLayout", Shortage{}, Layers::dialog);
                else
                    lr.tellRefusal(result);
            });
        // The button is locked only once the request is really on its way; otherwise no callback
        // would come to unlock it.
        if (!isSent) return;
        revive_.setTouchable(false);
        game.dispatch(GuideBtnMsg{&revive_, this});
    }

    void goOn() {
        // Counted when the fight resumes, not when it is paid for, so the next defeat asks the
        // next price.
        ++fightParam.fuhuoTimes;
        after_.goOn();
        close();
    }

    AfterBattle after_;
    Widget& revive_;
    bool isPaid_ = false;
};

PAGE(fightFailHuodong)
