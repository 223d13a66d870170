#include "core/Layers.h"
#include "core/notices.h"
#include "core/pages.h"
#include "model/bossFragments.h"
#include "model/messages/arena.h"
#include "model/stages.h"
#include "screens/bossFragments/bossCards.h"
#include "tables/BossFragment.h"
#include "tables/BossFragmentGetPath.h"
#include "widgets/Screen.h"
#include "widgets/icons.h"

// A fragment of a boss: what it is, how many the player has, and where it can be had.
class BossSuiPianInfoLayout : public Screen {
public:
    using Param = FragmentDetails;

    explicit BossSuiPianInfoLayout(const Param& details)
        : Screen("res/gui/daochu/BossSuiPianTanChuang.json"), details_(details) {
        const BossFragmentRow& fragment = tb::BossFragment[details.id];
        get<Widget>("pal_baowutubiao").add(getBossItemNodeJianDan(fragment, 0, false));
        says("lab_baowusuipianmingcheng", fragment.Name);
        says("lab_shoujisuipian", fragment.Dec);
        showCount();
        insist(GetBossInfo{}, [this](const GetBossInfo::Answer&) { showCount(); }); // one may have just been won
        for (const CharId id : fragment.GoToPath)
            if (const BossFragmentGetPathRow* way = tb::BossFragmentGetPath.find(id)) addWay(*way);
        button("btn_guanbi", [this] { popOut(); });
    }

private:
    void showCount() { says("lab_shuliangshuzhi", "%d", getBossSuiPianNum(details_.id)); }

    void addWay(const BossFragmentGetPathRow& way) {
        std::function<void()> leads;
        if (!game.isIn({"fightMainScene"})) leads = [this, to = way.BossGoTo] { go(to); }; // none leads out of a battle
        bossCards::addWay(get<ListView>("lvw_liebiaogundong"), way.Src, way.Dec, std::move(leads));
    }

    void go(EBossGoTo way) {
        if (way == EBossGoTo::GOTO_QIANGDUO) return seize();
        // The others are the bosses' stages, four for each boss: "B203" is the fourth one's second.
        constexpr int firstStage = int(EBossGoTo::GOTO_BOSS_00), difficulties = 4;
        const int number = int(way) - firstStage, boss = number / difficulties, difficulty = number % difficulties + 1;
        jumpToBossFight(CharId("B" + std::to_string(difficulty) + "0" + std::to_string(boss)), boss + 1);
    }

    void seize() {
        if (getBossSuiPianNum(details_.id) >= details_.needNum)
            return say("主人，该碎片已经达到升级条件。先去升级吧！");
        close();
        pages::show("BossQiangDuoLieBiaoLayout", details_, Layers::page);
    }

    const FragmentDetails details_;
};

PAGE(BossSuiPianInfoLayout)
