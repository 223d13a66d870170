/*
 * Shows tasks in five tabs, lets finished ones be claimed singly or together, and sends the player
 * off to do the others. choose() picks a tab: the first three are shown from local data at once,
 * the two invitation tabs only after GetTaskMsg is answered. show() then rebuilds the list,
 * claimable_ and the dots. A claim doesn't touch the list itself; the SendReward answer calls
 * show() for the current tab.
 */
#include "core/events/guide.h"
#include "engine/base/missing.h"
#include "engine/ui/Layout.h"
#include "model/gates.h"
#include "model/messages/activities.h"
#include "model/params/tasks.h"
#include "model/tasks.h"
#include "screens/tasks/goTo.h"
#include "tables/Task.h"
#include "widgets/Screen.h"
#include "widgets/growingList.h"
#include "widgets/iconPlaces.h"

#include <algorithm>
#include <array>

namespace {

struct Tab {
    const char *button, *dot;
    ETaskClassify kind;
    bool TaskBadges::*badge = nullptr; // of invitations, whose progress the server tells
};
constexpr std::array<Tab, 5> tabs{
    {{"btn_main", "img_main", ETaskClassify::TC_ZhuXian},
     {"btn_side", "img_side", ETaskClassify::TC_ZhiXian},
     {"btn_general", "img_general", ETaskClassify::TC_PuTong},
     {"btn_invite", "img_invite", ETaskClassify::TC_JiangLiRenWu, &TaskBadges::JiangLiRenWuTag},
     {"btn_invited", "img_invited", ETaskClassify::TC_BeiJiangLiRenWu, &TaskBadges::BeiJiangLiRenWuTag}}};

bool isDone(const TaskRow& task) { return GetTaskProgress(task) >= taskTarget(task); }

// Finished ones first, the latest on top; then what is still to do.
std::vector<const TaskRow*> tasksOf(ETaskClassify kind) {
    std::vector<const TaskRow*> done, open;
    for (const TaskRow* task : tb::TaskOfClass.all(kind))
        if (taskIsShow(*task)) (isDone(*task) ? done : open).push_back(task);
    // With IDs 3 and 7 done and 2 and 5 open, the result is 7, 3, 2, 5.
    std::ranges::sort(done, std::greater{}, &TaskRow::ID);
    std::ranges::sort(open, {}, &TaskRow::ID);
    done.insert(done.end(), open.begin(), open.end());
    return done;
}

} // namespace

// The player's tasks in five lists. A finished one is claimed here; the others lead to where they can be done.
//
//   goTo           the ways there, by the numbers of the tables
//   ActivityTask   the acts of the day; vitalityReward is one of their chests
class rewardLayout : public Screen {
public:
    using Param = TaskList;

    explicit rewardLayout(const Param& param) : Screen("res/gui/daochu/jikace_jiangli_0.json") {
        leaves("btn_back");
        button("btn_all", [this] { claim(claimable_); });
        for (std::size_t i = 0; i < tabs.size(); ++i) button(tabs[i].button, [this, i] { choose(i); });
        for (const char* invites : {"btn_invite", "btn_invited"})
            get<Widget>(invites).setVisible(getModuleSwitch("InviteFriend"));
        onAnswer<SendReward>([this](const SendReward::Answer&) { show(tab_); }, silently);
        // The index counts from 1: 4 and 5 select the invitation tabs at positions 3 and 4, any
        // other value the first tab.
        choose(param.index == 4 || param.index == 5 ? std::size_t(param.index - 1) : 0);
    }

    // Progress may have moved while another page lay on top, so the list is drawn afresh, for
    // invitations after a new request.
    void uncovered() override { choose(tab_); }

private:
    void choose(std::size_t tab) {
        if (!tabs[tab].badge) return show(tab);
        insist(
            GetTaskMsg{tabs[tab].kind}, [this, tab](const GetTaskMsg::Answer&) { show(tab); }, silently);
    }

    void show(std::size_t tab) {
        // Set before showTabs(), which reads it. No other method changes it, so the old tab stays
        // current until an invitation answer arrives.
        tab_ = tab;
        const std::vector<const TaskRow*> tasks = tasksOf(tabs[tab].kind);
        claimable_.clear();
        for (const TaskRow* task : tasks)
            if (isDone(*task)) claimable_.push_back(task->ID);
        // This can put a badge out but never light it: once no finished invitation is left, the
        // dot goes without waiting for the server. It has to precede showTabs(), which reads the
        // flag.
        if (tabs[tab].badge) taskBadges.*tabs[tab].badge = taskBadges.*tabs[tab].badge && !claimable_.empty();
        showTabs();
        get<Widget>("btn_all").setBright(!claimable_.empty());
        get<Widget>("lbl_empty").setVisible(tasks.empty());
        // The vector is captured by copy, so rows can still be built after this method has
        // returned.
        fillList(get<ListView>("lvw_tasks"), tasks.size(), [this, tasks](std::size_t i) { return row(*tasks[i]); });
    }

    void showTabs() { // of the invitations the server's push alone tells
        for (std::size_t i = 0; i < tabs.size(); ++i) {
            const auto& all = tb::TaskOfClass.all(tabs[i].kind);
            const bool hasReward =
                std::ranges::any_of(all, [](const TaskRow* task) { return taskIsShow(*task) && isDone(*task); });
            get<Widget>(tabs[i].button).setEnabled(i != tab_);
            get<Widget>(tabs[i].dot).setVisible(tabs[i].badge ? taskBadges.*tabs[i].badge : hasReward);
        }
    }

    Ref<Widget> row(const TaskRow& task) {
        constexpr std::size_t icons = 3;
        Ref<Widget> row = buildLayout("res/gui/daochu/jiakace_danwei02.json");
        // Capped at the target, so 12 of 10 shows as 10/10 and the bar ends at 100 percent.
        const std::int64_t target = taskTarget(task), progress = std::min(GetTaskProgress(task), target);
        row->get<Image>("img_icon")
            .setPicture(resourceExists(task.Icon) ? task.Icon : "res/icons/item/icon_tongyong.png");
        row->says("lbl_text", task.TaskDes);
        row->says("lbl_progress", "%d/%d", progress, target);
        // A target of 0 would divide by zero, hence at least 1.
        row->get<LoadingBar>("bar_progress")
            .setPercent(double(progress) * 100 / double(std::max<std::int64_t>(target, 1)));
        addRewards(row->get<Panel>("pl_icons"), rewardsOf(task), icons);
        row->get<Widget>("btn_claim").setVisible(isDone(task));
        row->get<Widget>("btn_go").setVisible(!isDone(task));
        Widget& claiming = row->get<Widget>("btn_claim");
        // endLesson() finds the button by this tag; when that row isn't there, it sends nothing.
        if (task.ID == "A014"_id) claiming.tag = taughtClaim;
        bind(claiming, [this, id = task.ID] { claim({id}); });
        bind(row->get<Widget>("btn_go"), [this, &task] { leave(task.Goto); });
        return row;
    }

    void claim(const std::vector<CharId>& tasks) {
        // btn_all gets here with an empty list when the tab has nothing to claim, and then no
        // request goes out.
        if (tasks.empty()) return;
        endLesson();
        lr.req(SendReward{tasks, int(tasks.size())});
    }

    // It points at one claim, and any will do.
    void endLesson() {
        if (Node* taught = findNode(taughtClaim)) game.dispatch(GuideBtnMsg{taught, this});
    }

    // Doesn't close the page itself, so uncovered() can refresh it on the player's return.
    void leave(int code) {
        endLesson();
        goTo(code);
    }

    static constexpr std::int64_t taughtClaim = 10403; // of task A014

    std::size_t tab_ = 0;
    std::vector<CharId> claimable_;
};

PAGE(rewardLayout)
