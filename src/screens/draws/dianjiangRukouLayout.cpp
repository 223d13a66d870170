#include "core/events/guide.h"
#include "core/pages.h"
#include "core/util.h"
#include "engine/base/format.h"
#include "engine/ui/Layout.h"
#include "model/draws.h"
#include "model/gates.h"
#include "model/inventory.h"
#include "model/levels.h"
#include "model/params/dialogs.h"
#include "model/params/entrance.h"
#include "model/stages.h"
#include "tables/VipExp.h"
#include "widgets/Screen.h"
#include "widgets/canPay.h"
#include "widgets/icons.h"
#include "widgets/popIn.h"

#include <algorithm>

using namespace gameUtil;

namespace {

struct Entrance {
    CharId pool;
    const char *picture, *feature;
    int chapter = 0; // that opens it
};
constexpr Entrance entrances[] = {
    {"RK07"_id, "res/bigphoto/bt_tuhaodianjiang_normal.png", "TuHaoDrawCardEnter"},
    {"RK06"_id, "res/bigphoto/bt_shuguodianjiang_normal.png", "SuGuoDrawCardEnter", 8},
    {"RK12"_id, "res/bigphoto/bt_wuguodianjiang.png", "WuGuoDrawCardEnter", 20},
    {"RK13"_id, "res/bigphoto/bt_weiguodianjiang.png", "WeiGuoDrawCardEnter", 45},
    {"RK04"_id, "res/bigphoto/bt_putongdianjiang_normal.png", "CommonDrawCardEnter"},
    {"RK05"_id, "res/bigphoto/bt_youqingdianjiang_normal.png", "FriendDrawCardEnter"},
};

bool richDrawOpensAt(int vipRank) {
    return tb::VipExp[std::min(vipRank + 1, int(tb::VipExp.count()))].VipLotteryActivated == 1;
}

// The rich draw is shown one rank before it opens.
bool isListed(const Entrance& entrance) {
    if (entrance.pool == commonDraw || entrance.pool == friendshipDraw) return true;
    if (!getMoudleSwitch(entrance.feature)) return false;
    if (entrance.pool == richDraw) return richDrawOpensAt(getVipRank() + 1);
    return unityIsFulfiForType(entrance.chapter, EStageType::StageCommon);
}

} // namespace

// The ways to new heroes: each entrance leads to cards that the player flips, for diamonds or friendship points.
class dianjiangRukouLayout : public Screen {
public:
    using Param = PageEntrance;

    explicit dianjiangRukouLayout(const Param& = {})
        : Screen("res/gui/daochu/dianjiang.json"), list_(get<ListView>("lvw_entrances")) {
        leaves("btn_back");
        button("btn_recharge", [] {
            if (getMoudleSwitch("RechargeEnter")) pages::push("recharge");
        });
        run(interval(1, [this] { showTimes(); }));
    }
    void onEnter() override { // also back from the cards, with new counts
        Screen::onEnter();
        showEntrances();
    }

private:
    void showEntrances() {
        list_.clear();
        rows_.clear();
        says("lbl_friendship", "友情点 %d", player().m_uiFriend);
        for (const Entrance& entrance : entrances)
            if (isListed(entrance)) rows_.push_back({&addRow(entrance), entrance.pool});
        showTimes();
    }

    Widget& addRow(const Entrance& entrance) {
        Widget& row = list_.append(buildLayout("res/gui/daochu/dianjiang_danwei.json"));
        row.get<Image>("img_entrance").setPicture(entrance.picture);
        row.says("lbl_price", entrance.pool == friendshipDraw ? "%d友情点/次" : "%d钻石/次", drawPrice(entrance.pool));
        const DrawEntry* entry = drawEntry(entrance.pool);
        const bool isCertain = entry && entrance.pool != friendshipDraw && entrance.pool != richDraw;
        if (isCertain) row.says("lbl_certain", "翻卡%d次必得橙卡", entry->uiRestTime + 1);
        if (entry && tb::Item.find(entry->uiSuiPianID))
            row.get<Widget>("pl_fragment").add(getItemNode(getItem(entry->uiSuiPianID), {.isTouchable = true}));
        row.tag = -std::int64_t(entrance.pool.number()); // a lesson points at it
        bind(row.get<Widget>("img_entrance"), [this, &row, &entrance] { enter(row, entrance); });
        return row;
    }

    void showTimes() {
        for (const auto& [row, pool] : rows_) {
            const std::optional<int> seconds = secondsToFreeDraw(pool);
            row->says("lbl_free", !seconds ? "" : *seconds > 0 ? util::timeFmt(*seconds) + " 后免费" : "免费一次");
        }
    }

    void enter(Widget& row, const Entrance& entrance) {
        if (!getMoudleSwitch(entrance.feature)) return;
        game.dispatch(GuideBtnMsg{&row, this});
        if (entrance.pool == richDraw && !richDrawOpensAt(getVipRank()))
            return popUp("popTishiLayout", Tip{.title = "土豪点将VIP8开放，加油哦"});
        pages::pushScene("dianjiangScene", CardDraw{entrance.pool});
    }

    struct Row {
        Widget* widget;
        CharId pool;
    };
    ListView& list_;
    std::vector<Row> rows_;
};

PAGE(dianjiangRukouLayout)
