/*
 * Shows the last answer to a boss fight, if there is one: first the verdict, then the numbers,
 * then a node for each item won. The button leaves the battle whether or not an answer is there.
 */
#include "core/pages.h"
#include "model/messages/arena.h"
#include "screens/results/ResultScreen.h"
#include "widgets/icons.h"

// A fight against a world boss is over: the damage, the spoils, and whether the boss has fallen.
class FightBossResult : public ResultScreen {
public:
    FightBossResult() : ResultScreen("res/gui/daochu/jiesuan_wuwangjianglinshengli.json") {
        button("btn_Back", [] { leaveBattle(); });
        if (FightBossData) show(*FightBossData);
    }

private:
    void show(const FightBoss::Answer& fight) {
        // The verdict needs both values; if one is absent, the three pictures stay as the layout
        // has them.
        if (fight.uiFightResult && fight.uiBossHp) {
            // Either sign is enough: a boss with no life left has fallen even if the result isn't
            // 1.
            const bool hasFallen = *fight.uiFightResult == 1 || *fight.uiBossHp <= 0;
            get<Widget>("img_Win").setVisible(hasFallen);
            get<Widget>("img_Last").setVisible(hasFallen);
            get<Widget>("img_Over").setVisible(!hasFallen);
        }
        says("lbl_Damage", "%d", fight.uiDamage);
        says("lbl_Gold", "%d", fight.uiGold);
        says("lbl_Exp", "%d", fight.uiExp);
        for (const FightBoss::Item& won : fight.kItems)
            if (const ItemRow* item = won.uiItemNum > 0 ? tb::Item.find(won.uiItemId) : nullptr)
                get<ListView>("listView")
                    .append(getItemNode(*item, {.count = won.uiItemNum, .showsName = true, .isTouchable = true}));
    }
};

PAGE(FightBossResult)
