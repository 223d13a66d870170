#include "core/events/links.h"
#include "core/events/player.h"
#include "core/notices.h"
#include "engine/ui/Layout.h"
#include "model/art.h"
#include "model/gates.h"
#include "screens/activities/ActivityPage.h"
#include "screens/activities/ownActivities.h"
#include "widgets/popIn.h"

#include <algorithm>
#include <utility>

namespace {

using Kind = EOpenningActivityType;

bool wantsAttention(Kind own) {
    if (own == ownActivities::nationArena) return getModuleSwitch("ZJLYX");
    return getModuleSwitch("WordBossEnter") && ownActivities::isBossHour(own);
}

} // namespace

// The activity centre: a tab for each activity that runs, and beside them the page of the chosen one (ActivityPage.h).
//
//   ActivityCommonOne        goals that each player reaches alone
//   ActivityCommonTwo        races
//   DailyRewards             what is spent or recharged each day: MeiRiLeiChongLayout, MeiRiLianXuChongzhiLayout
//   DoubleDropLayout         what comes in larger numbers today
//   bigWheelLayout           the lucky wheel
//   SpecialActivityLayout    the way to the national arena and the world bosses (ownActivities)
//
// Pages of other features stand in their folders: the maze, the dragon boat, the spirits' prayers, the mysterious shop.
// The tasks lead to the older list (Activity, ActivityInfo), the main scene to the flash sale.
class ActivityLayout : public ActivityCentre {
public:
    using Param = ActivityTab;

    explicit ActivityLayout(const Param& tab = {})
        : ActivityCentre("res/gui/daochu/xinbanhuodong.json"), kind_(tab.kind), tabs_(get<ListView>("lvw_tabs")) {
        button("btn_close", [this] { close(); });
        for (const char* lantern : {"img_lantern1", "img_lantern2"})
            get<Widget>(lantern).run(forever(sequence({rotateTo(1.4, 5), rotateTo(1.4, -5)})));
        on<NewDay>([this](const NewDay&) { ask(); });
        on<AnswerLost>([this](const AnswerLost&) { ask(); }); // what is free may have been had
        ask();
    }

    void showPage(std::string_view name, const std::any& param, Kind kind) override {
        if (kind != kind_) return;
        Widget& area = get<Widget>("pl_page");
        area.removeChildren();
        const Ref<Node> page = pages::make(name, param);
        if (!page) return;
        dynamic_cast<ActivityPage&>(*page).fill(area);
        area.add(page);
    }

    ActivityTBRow infoOf(Kind kind) const override {
        const auto found = std::ranges::find(infos_, kind, &ActivityTBRow::OpenningActivityType);
        return found == infos_.end() ? ActivityTBRow{} : *found;
    }

private:
    void ask() {
        insist(AcitvityNewMsg{}, [this](const AcitvityNewMsg::Answer& answer) { showTabs(answer); });
    }

    void showTabs(const AcitvityNewMsg::Answer& answer) {
        infos_ = answer.kActivityTBInfo;
        for (const Kind own : ownActivities::all)
            for (const ActivityTBRow* row : tb::ActivityTBOfKind.all(own)) infos_.push_back(*row);
        tabs_.clear();
        for (const auto& tab : answer.uiActivityTypeInfo) addTab(tab.uiActivitySubType, tab.uiIsCanGet == 1);
        for (const Kind own : ownActivities::all) addTab(own, wantsAttention(own));

        Kind first = kind_;
        if (first == Kind::ACTIVITY_TYPE_BLESS_TREE &&
            !rowWith(answer.uiActivityTypeInfo, &AcitvityNewMsg::Tab::uiActivitySubType, first)) {
            notice("HARDMSG_0138"); // the spirits' page has led here all the same
            first = Kind::None;
        }
        if (answer.uiActivityTypeInfo.empty())
            first = ownActivities::nationArena;
        else if (first == Kind::None)
            first = answer.uiActivityTypeInfo.front().uiActivitySubType;
        kind_ = Kind::None;
        open(first);
        for (int i = 0; i < tabs_.count(); ++i)
            if (tabs_.row(i).get<Widget>("img_icon").opacity() > resting) tabs_.scrollToRow(i, 0);
    }

    void addTab(Kind kind, bool canClaim) {
        Widget& row = tabs_.append(buildLayout("res/gui/daochu/xinbanhuodong_danwei03.json"));
        row.get<Widget>("img_dot").setVisible(canClaim);
        row.get<Widget>("img_icon").setOpacity(resting); // the red dot shines
        const ActivityTBRow info = infoOf(kind);
        if (info.OpenningActivityType != kind) return; // nothing is known of it
        row.get<Image>("img_icon").setPicture(getActivityIcon(info.PageIcon));
        row.name = info.Name;
        row.data = kind;
        onPress(row, [this, kind] { open(kind); });
    }

    // A tab lights once its request is on its way; one that was dropped changes nothing.
    void open(Kind kind) {
        const Kind before = std::exchange(kind_, kind);
        if (!ask(kind)) {
            kind_ = before;
            return;
        }
        for (int i = 0; i < tabs_.count(); ++i) {
            Widget& row = tabs_.row(i);
            const auto* own = std::any_cast<Kind>(&row.data);
            const bool isChosen = own && *own == kind;
            row.get<Widget>("img_icon").setOpacity(isChosen ? 255 : resting);
            if (isChosen) row.get<Widget>("img_dot").setVisible(false);
        }
    }

    bool ask(Kind kind) {
        if (const auto* open = activityPages::find(kind)) return (*open)(*this, kind);
        get<Widget>("pl_page").removeChildren();
        notice("HARDMSG_0011");
        return true;
    }

    static constexpr double resting = 125; // the opacity of the other tabs

    Kind kind_;
    std::vector<ActivityTBRow> infos_;
    ListView& tabs_;
};

PAGE(ActivityLayout)
