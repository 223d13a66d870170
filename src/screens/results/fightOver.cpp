/*
 * Settles the battles that are measured by a figure rather than won or lost. The stage type picks
 * the view: a tower stage shows the floor reached and the rewards of the flipped cards, while
 * another stage shows the damage and spoils from BattleDropData. Both views fill the same labels
 * and the same list. Without a stage row or a settlement, only the way back works.
 */
#include "core/pages.h"
#include "model/levels.h"
#include "model/messages/battle.h"
#include "model/messages/fightParam.h"
#include "model/tower.h"
#include "screens/campaign/levelNews.h"
#include "screens/campaign/spoils.h"
#include "screens/results/ResultScreen.h"
#include "tables/Stage.h"
#include "widgets/icons.h"

// What counts here is how far one has come: the damage done to boars and dragons, or the floor of the tower, with the
// cards flipped on the way.
class fightOver : public ResultScreen {
public:
    fightOver() : ResultScreen("res/gui/daochu/jiesuan_xinban_s_0_0.json") {
        button("btn_fanhui", [] { leaveBattle(); });
        const StageRow* stage = tb::Stage.find(fightParam.uiCurrentStageID);
        if (!stage) return;
        if (stage->StageType == EStageType::StageHundred)
            showTower();
        else if (BattleDropData)
            showHunt(*stage, *BattleDropData);
    }

private:
    void showHunt(const StageRow& stage, const BattleDrop::Answer& bag) {
        show("伤害", bag.uiTotalDamage, bag.uiGold.value_or(0), bag.dropCampExp);
        for (const Ref<Widget>& icon : spoilsOf(bag, bag.uiItemID, bag.uiEquipID, stage))
            get<ListView>("lvw_drops").append(icon);
        // The player's experience already includes this battle's, so taking the gain off again
        // yields the level before it. With 1000 now and 150 gained, the old level is that of 850.
        // The news waits for the next frame, after the constructor is done.
        const int lv = getPlayerLv(), before = getRoleLvByExp(player().m_uiEXP - bag.uiExp.value_or(0));
        if (lv > before) nextFrame([lv] { levelNews::celebrate(lv); });
    }

    void show(std::string_view what, std::int64_t figure, std::int64_t gold, std::int64_t campExp) {
        says("lbl_what", what);
        says("lbl_figure", "%d", figure);
        says("lbl_gold", "%d", gold);
        says("lbl_campExp", "%d", campExp);
    }

    void showTower() {
        show("层数", fightParam.uiCurrentGroup, 0, 0);
        reachFloor(fightParam.uiCurrentGroup);
        // The floor is recorded even when no cards were flipped or their reply failed; only the
        // list stays empty then.
        if (!TowerFanpanData || TowerFanpanData->result != 0) return;
        for (const CharId id : TowerFanpanData->uiData) {
            const fanPaiRow* card = tb::fanPai.find(id);
            // A card without a table row adds no rewards instead of stopping the loop.
            for (const Reward& reward : card ? rewardsOf(*card) : Rewards{})
                get<ListView>("lvw_drops").append(getRewardNode(reward));
        }
    }
};

PAGE(fightOver)
