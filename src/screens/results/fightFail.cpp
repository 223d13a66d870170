/*
 * Offers the ways on from a lost stage. Each hint leaves the battle and opens one view of the main
 * scene, while the again button prepares the same stage and starts it from here. The stage and the
 * helper come from fightParam, which must still describe the lost battle. A stored flag decides
 * whether the first hint is pointed out.
 */
#include "core/DF/levels.h"
#include "core/game.h"
#include "core/gameAudio.h"
#include "core/notices.h"
#include "core/pages.h"
#include "engine/store/Store.h"
#include "model/battles.h"
#include "model/levels.h"
#include "screens/campaign/stageStart.h"
#include "screens/results/ResultScreen.h"
#include "tables/Stage.h"
#include "widgets/effects.h"

// A stage is lost. The player may try again, or follow a hint to where the line-up grows stronger.
class fightFail : public ResultScreen {
public:
    fightFail() : ResultScreen("res/gui/daochu/jiesuan_xinban_s.json") {
        button("fanhui", [] { leaveBattle(); });
        button("again", [this] { fightAgain(); });
        hint("updrage", "camps");
        hint("evolve", "btn_workshop");
        hint("hougong", "btn_toHarem");
        hint("dianjiang", "btn_draws");
        gameAudio.playSoundKey("UE008");
        game.setTouchesBlocked(false);
        const StageRow* stage = tb::Stage.find(fightParam.uiCurrentStageID);
        // Without a row for the stage the title and the pointer are left out, but the buttons
        // above already work.
        if (!stage) return;
        showTitle(*stage);
        fightParam._stageIsNew = false;
        get<Widget>("again").setVisible(stage->StageType != EStageType::StageMiGong &&
                                        stage->StageType != EStageType::StageGuoJia);
        get<Panel>("pl_ways").lineUpAgain();
        // The flag counts as set until the player first follows this hint, so the pointer returns
        // after each defeat until then.
        if (store.flag(playerKey(firstFail), true))
            getPointAnime(get<Widget>("updrage"), 1, "res/animation/ue048/ue048.ExportJson")
                .setPosition({40, 12}); // below its words
    }

private:
    static constexpr const char* firstFail = "firstFail";

    void hint(std::string_view name, std::string_view view) {
        button(name, [this, view] {
            // The level is checked before isLeaving_ is set, so a refused tap leaves the other
            // hints usable.
            if (view == "btn_draws" && getPlayerLv() < DF::LEVEL_LIMIT_EVOLVE) return notice("HARDMSG_0058");
            // A second tap must not leave twice, since leaveBattle() pops a scene each time.
            if (std::exchange(isLeaving_, true)) return;
            if (view == "camps") store.set(playerKey(firstFail), false);
            leaveBattle(view);
        });
    }

    void fightAgain() {
        FU::stageBattle(fightParam.uiCurrentStageID, fightParam.uiHelpCID);
        fightParam._stageIsNew = false; // its story has been told
        stageStart::fight(*this);
    }

    bool isLeaving_ = false;
};

PAGE(fightFail)
