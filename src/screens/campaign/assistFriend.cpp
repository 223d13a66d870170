/*
 * Lists the friends who can lend their leader, strongest first, and marks the first as chosen. The
 * choice goes into the shared fightParam as soon as a row is tapped, the order of the line-up when
 * the player sets out, and then stageStart::fight takes over. The rows aren't removed or sorted
 * again, so a row's index can serve as its identity.
 */
#include "core/pages.h"
#include "core/util.h"
#include "engine/store/Store.h"
#include "engine/ui/Layout.h"
#include "model/art.h"
#include "model/gates.h"
#include "model/inventory.h"
#include "model/messages/battle.h"
#include "model/messages/fightParam.h"
#include "screens/campaign/stageStart.h"
#include "widgets/Screen.h"
#include "widgets/effects.h"
#include "widgets/icons.h"

// Before a battle: the player chooses a friend whose leader assists, may change the order of the line-up, and sets out.
class assistFriend : public Screen {
public:
    assistFriend() : Screen("res/gui/daochu/zhuzhanhaoyou.json"), list_(get<ListView>("lvw_friends")) {
        taught("btn_back", [this] { leave(); });
        taught("btn_formation", [this] { openFormation(); });
        taught("btn_start", [this] { start(); });
        if (AssistanceFriendData) setHelpers(AssistanceFriendData->helpT);
    }

    void onEnter() override {
        Screen::onEnter();
        // The pointer comes back at each entry until openFormation has stored false under this
        // key.
        if (store.flag(playerKey(firstTime), true))
            pointAt(get<Widget>("btn_formation"), "res/animation/ue046/ue046.ExportJson");
    }

private:
    static constexpr const char* firstTime = "firstBuzhen";

    void setHelpers(std::vector<AssistanceFriend::Helper> helpers) {
        // helpers is a copy, so sorting it and filling in a leader leave AssistanceFriendData as
        // it was. A helper without a leader gets R008, because addRow looks up a card by that id.
        util::powerSort(helpers, util::falling(&AssistanceFriend::Helper::m_uiShenbing));
        for (AssistanceFriend::Helper& helper : helpers) {
            if (!helper.m_uiLeaderID) helper.m_uiLeaderID = "R008"_id;
            addRow(helper);
        }
        get<Widget>("lbl_empty").setVisible(helpers.empty());
        if (!helpers.empty()) choose(0);
    }

    void addRow(const AssistanceFriend::Helper& helper) {
        Widget& row = list_.append(buildLayout("res/gui/daochu/zhuzhanhaoyou_danwei.json"));
        row.data = helper.m_uiCID;
        const CardRow& leader = getCardForID(helper.m_uiLeaderID);
        row.get<Widget>("pl_head").add(getMinCardNode(leader, 0));
        row.get<Image>("img_class").setPicture(getMiniOccupationRes(leader.Occupation));
        row.says("lbl_name", helper.m_acPlayerName);
        row.says("lbl_power", "%d", helper.m_uiShenbing);
        const int index = list_.count() - 1;
        // A tap on the chosen row passes -1 and so clears the choice.
        bind(row, [this, index] { choose(index == chosen_ ? -1 : index); });
    }

    void choose(int index) {
        chosen_ = index;
        for (int i = 0; i < list_.count(); ++i) list_.row(i).get<CheckBox>("chk_gouxuan").setSelected(i == index);
        // 0 stands for no helper. The cast has to name exactly the type that addRow stored in
        // data, or std::any_cast throws.
        fightParam.uiHelpCID = index < 0 ? 0 : std::any_cast<std::uint32_t>(list_.row(index).data);
    }

    void openFormation() {
        if (!getModuleSwitch("CampFormate")) return;
        store.set(playerKey(firstTime), false);
        unpoint(get<Widget>("btn_formation"));
        pages::push("embattleLayout");
    }

    void start() {
        fightParam.uiOrder = player().m_uiBattleForm; // which may have changed here
        stageStart::fight(*this);
    }

    ListView& list_;
    int chosen_ = -1;
};

PAGE(assistFriend)
