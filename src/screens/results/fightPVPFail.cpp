/*
 * Shows what a lost fight against another player still brings, and leads back. An arena fight gets
 * a fixed figure of 5 and returns to the ladder, while a fight for a fragment shows its own
 * experience and gold and goes on to flipping cards.
 */
#include "core/Layers.h"
#include "core/pages.h"
#include "model/messages/battle.h"
#include "model/messages/fightParam.h"
#include "screens/results/ResultScreen.h"

// A fight against another player is lost: in the arena, or for a boss fragment.
class fightPVPFail : public ResultScreen {
public:
    fightPVPFail() : ResultScreen("res/gui/daochu/jingjichang_shibai.json") {
        showLevel(player().m_uiEXP);
        button("btn_back", [this] { back(); });
        // The test of isSeizure comes first, so an arena fight does not touch fightGroupData.
        if (!fightParam.isSeizure || fightGroupData->RewardInfo.empty()) {
            showFigures(5, 0);
            return;
        }
        const Seizure& fight = fightGroupData->RewardInfo.front();
        get<Image>("img_reward").setPicture("res/gui/daochu/d2/fonts_jingyan.png");
        showFigures(fight.uiExp, fight.uiGold);
    }

private:
    void showFigures(std::int64_t reward, std::int64_t gold) {
        says("lbl_amount", "%d", reward);
        says("lbl_gold", "%d", gold);
    }

    void back() {
        // The first tap sets the flag; later ones end here, so the next page opens once.
        if (std::exchange(isLeaving_, true)) return;
        if (!fightParam.isSeizure) return leaveBattle("btn_ladder");
        setVisible(false);
        pages::show("BossFanPaiLayout", {}, Layers::guide);
    }

    bool isLeaving_ = false;
};

PAGE(fightPVPFail)
