/*
 * Asks the server for rivals who hold the wanted fragment, lists them, and carries a chosen fight
 * through to its result. A press goes through seize(), which checks friend points and a running
 * truce, to fight(), which sends the request. A single fight leads into the battle scene, five at
 * once into a report laid over the list. Both ways test hasEnough(), as the page closes once the
 * need is met; otherwise the list is asked for again.
 */
#include "core/DF/bossFragments.h"
#include "core/Layers.h"
#include "core/events/bossFragments.h"
#include "core/notices.h"
#include "core/pages.h"
#include "engine/ui/Layout.h"
#include "model/battles.h"
#include "model/bossFragments.h"
#include "model/levels.h"
#include "model/messages/arena.h"
#include "model/params/arena.h"
#include "model/params/dialogs.h"
#include "screens/bossFragments/bossCards.h"
#include "widgets/Screen.h"
#include "widgets/icons.h"
#include "widgets/popIn.h"

#include <algorithm>

// Who else has a fragment that the player lacks. The player fights them for it, or five times at once those who are no
// players; each fight costs friend points and brings something, won or lost.
class BossQiangDuoLieBiaoLayout : public Screen {
public:
    using Param = FragmentDetails;

    explicit BossQiangDuoLieBiaoLayout(const Param& wanted)
        : Screen("res/gui/daochu/BossQiangDuoLieBiao.json"), wanted_(wanted), list_(get<ListView>("lvw_gundong")) {
        says("lbl_wanted", tb::BossFragment[wanted.id].Name);
        button("btn_guanbi", [this] { close(); });
        button("btn_help", [] { popUp("popBangzhu", HelpTopic{"魔神说明"}); });
        button("btn_shuaxin", [this] { ask(); });
        // MainzhanTag is dispatched through the game, so the tag tells this page's question from
        // another's. Code 1 is the yes; a no leaves chosen_ unused.
        on<MainzhanTag>([this](const MainzhanTag& answer) {
            if (answer.layoutTag == truceTag && answer.code == 1) fight(chosen_);
        });
    }
    void onEnter() override { // also back from a fight
        Screen::onEnter();
        ask();
    }

private:
    static constexpr const char* truceTag = "BossQiangDuoLieBiao";
    enum Kind { once, fiveTimes }; // as the server numbers them

    void ask() {
        insist(BossSuiQiangDuo{wanted_.id}, [this](const BossSuiQiangDuo::Answer& answer) { show(answer); });
    }

    void show(const BossSuiQiangDuo::Answer& answer) {
        says("lbl_youqingdian", "友情点 %d", answer.uiFriendValue);
        says("lbl_xiaohao", "每次抢夺消耗 %d", answer.uiCostFriendValue);
        // An answer without rivals renews the two labels above but leaves the former rows
        // standing.
        if (answer.BattlePlayerInfo.empty()) return;
        list_.clear();
        for (const BossSuiQiangDuo::Rival& rival : answer.BattlePlayerInfo) addRival(rival);
        slideRowsIn(list_, "pl_changtiaoliebiao");
    }

    void addRival(const BossSuiQiangDuo::Rival& rival) {
        Widget& row = list_.append(buildLayout("res/gui/daochu/BossQiangDuoTiao.json"));
        row.says("lbl_dengji", "LV.%d", rival.uiLevel);
        row.says("lbl_mingcheng", rival.acName);
        // The rate is an index into EShowRate. One below zero takes the first entry, one too high
        // the last, so the lookup stays within the table.
        const std::size_t rate = std::size_t(std::clamp(rival.uiLootRate, 0, int(std::size(DF::EShowRate)) - 1));
        row.says("lbl_chenggonglv", DF::EShowRate[rate].str).setTextColor(DF::EShowRate[rate].color);
        // Empty slots and cards that the table doesn't know are left out, so a team may show fewer
        // cards than m_kCamp has entries.
        for (const CampInfo& camp : rival.m_kCamp)
            if (const CardRow* card = camp.m_uiCardIndex == emptySlot ? nullptr : tb::Card.find(camp.m_uiCardId))
                row.get<Panel>("pl_team").add(getMinCardNode(*card, camp.m_uiCardLv));
        // The index is copied because the button outlives the answer that rival belongs to.
        bind(row.get<Widget>("btn_qiangduo"), [this, index = rival.iIndex] { seize({once, index}); });
        row.get<Widget>("btn_duowuci").setVisible(rival.uiIsRobot != 0);
        bind(row.get<Widget>("btn_duowuci"), [this, index = rival.iIndex] {
            constexpr int vipRank = 6;
            getVipRank() < vipRank ? say("主人，VIP6才能连抢五次哦~") : seize({fiveTimes, index});
        });
    }

    void seize(const BossSuiFight& fight) {
        constexpr int price = 100;
        // Five fights need the whole sum beforehand: with 450 points a single fight (100) goes
        // ahead, while five (500) open BossFPInfo instead.
        if (player().m_uiFriend < (fight.iType == fiveTimes ? 5 : 1) * price) return popUp("BossFPInfo");
        // Must be set before the question opens, since the yes comes back as an event that carries
        // only a code and a tag.
        chosen_ = fight;
        if (roleDate->iBossRemainTime > 0)
            return popUp("BossMianZhanTiShiLayout", TruceQuestion{"HARDMSG_0122", truceTag}, Layers::dialog);
        this->fight(fight);
    }

    void fight(const BossSuiFight& fight) {
        // Set before the request goes out, so that it is ready when the answer opens the battle
        // scene.
        fightParam = {.uiOrder = player().m_uiBattleForm, .bIsPvp = true, .isSeizure = true};
        send(fight, [this](const GroupRecord& answer) {
            if (answer.iType == fiveTimes) return report();
            lastFight.isWon = answer.bWin;
            // With enough fragments the list goes before the battle begins. Otherwise it stays,
            // and onEnter() asks for fresh rivals on the return.
            if (hasEnough()) close();
            FU::safeCreateFightScene();
        });
    }

    bool hasEnough() const { return getBossSuiPianNum(wanted_.id) >= wanted_.needNum; }

    void report() {
        const Ref<Node> made = pages::make("BossDuoBaoZhanBaoLayout");
        Screen& report = dynamic_cast<Screen&>(add(made, Layers::page));
        // Replaces the report's own way back: leaving it either closes this list too or uncovers
        // it with fresh rivals and points.
        report.setWayBack([this, &report] {
            if (hasEnough()) return close();
            report.close();
            ask();
        });
    }

    const FragmentDetails wanted_;
    ListView& list_;
    BossSuiFight chosen_; // waits for the player's yes to the end of the truce
};

PAGE(BossQiangDuoLieBiaoLayout)
