/*
 * Plays back the fights held in fightGroupData as a growing list. The constructor plans the rows
 * ahead, 0.6 seconds apart, and tell() later appends one row with its gains and, if a fragment was
 * won, shows the reward on top. Without fightGroupData only the empty label is seen.
 */
#include "core/DF/colors.h"
#include "core/hardCoded.h"
#include "core/notices.h"
#include "engine/ui/Layout.h"
#include "model/messages/battle.h"
#include "screens/bossFragments/bossCards.h"
#include "tables/BossFragment.h"
#include "widgets/Screen.h"

#include <algorithm>

// Five fights for a boss fragment at once, told one after the other.
class BossDuoBaoZhanBaoLayout : public Screen {
public:
    BossDuoBaoZhanBaoLayout() : Screen("res/gui/daochu/BossDuoBaoZhanBao.json") {
        leaves("btn_queding");
        get<Widget>("lbl_empty").setVisible(!fightGroupData || fightGroupData->RewardInfo.empty());
        if (!fightGroupData) return;
        constexpr double pause = 0.6;
        const std::vector<Seizure>& fights = fightGroupData->RewardInfo;
        // The first row comes at once, the fourth after 1.8 seconds. The bound by attempts keeps
        // attempts[number] in range, and the copied fight makes the delayed call independent of
        // fightGroupData.
        for (std::size_t i = 0; i < std::min(fights.size(), std::size(attempts)); ++i)
            after(pause * double(i), [this, fight = fights[i], i] { tell(fight, i); });
    }

private:
    static constexpr const char* attempts[] = {"第一次", "第二次", "第三次", "第四次", "第五次"};

    void tell(const Seizure& fight, std::size_t number) {
        ListView& list = get<ListView>("lvw_liebiaogundong");
        Widget& row = list.append(buildLayout("res/gui/daochu/BossDuoBaoZhanBaoTiao.json"));
        say("友情点 -100");
        row.says("lbl_cishu", attempts[number]);
        row.says("lbl_jingyan", "经验 +%d", fight.uiExp);
        row.says("lbl_jinqian", "金币 +%d", fight.uiGold);
        // An id that the table doesn't know counts as no fragment: this pointer alone decides
        // wording, colour, icon and reward.
        const BossFragmentRow* fragment = tb::BossFragment.find(fight.uiFargmentID);
        row.says("lbl_jieguo", hardCoded(fragment ? "HARDMSG_0119" : "HARDMSG_0118"))
            .setTextColor(fragment ? Color{47, 122, 58} : Color{122, 92, 58});
        row.get<Widget>("pl_suipian").setVisible(fragment);
        row.says("lbl_suipian", fragment ? fragment->Name : "");
        if (const Ref<Widget> loot = bossCards::lootNode(fight.LootDrops, 0)) row.get<Widget>("pl_diaoluo").add(loot);
        list.scrollToRow(list.count() - 1, 0.2);
        if (!fragment) return;
        // findNode gives one node at a time, so the search repeats until no earlier reward is left
        // in the running scene.
        while (Node* before = director.running()->findNode("GetItemReward"))
            before->removeFromParent(); // one at a time
        showRewards({{.kind = RewardKind::bossFragment, .id = fragment->ID, .num = 0}});
    }
};

PAGE(BossDuoBaoZhanBaoLayout)
