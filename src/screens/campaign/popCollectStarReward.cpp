/*
 * Fills a list with star goals and claims the reward of one of them or of all that are ready.
 * Opening the page, pulling the list past its end and an answered claim lead to `show`, which
 * rebuilds the rows together with `ready_`, the ids that the button for all sends. The two have to
 * change together, or that button would claim something other than what is on view.
 */
#include "core/events/dialogs.h"
#include "core/game.h"
#include "engine/ui/Layout.h"
#include "model/messages/activities.h"
#include "model/rewards.h"
#include "model/stages.h"
#include "model/tasks.h"
#include "tables/Task.h"
#include "widgets/Screen.h"
#include "widgets/iconPlaces.h"

namespace {

constexpr std::size_t places = 4;

// Progress beyond the goal counts as well: 31 of 30 is ready.
bool isReady(const TaskRow& task) { return GetTaskProgress(task) >= task.TaskConditionValue; }

const char* markOf(ETaskPriority priority) {
    switch (priority) {
    case ETaskPriority::TASKPRIORITY_SHIGH: return "res/gui/daochu/d2/pc_jixing_01.png";
    case ETaskPriority::TASKPRIORITY_HIGH: return "res/gui/daochu/d2/pc_jixing_02.png";
    default: return "res/gui/daochu/d2/pc_jixing_03.png";
    }
}

} // namespace

// Stars won in the three campaigns add up, and at each of many goals a reward waits to be taken here.
class popCollectStarReward : public Screen {
public:
    popCollectStarReward() : Screen("res/gui/daochu/jixingjiangli.json"), list_(get<ListView>("lvw_goals")) {
        button("btn_close", [this] {
            game.dispatch(PointMsg{.code = 2, .data = this});
            close();
        });
        button("btn_all", [this] { claim(ready_); });
        says("lbl_stars", "%d", getAllPassingUnityStar());
        list_.onScroll([this](ScrollEvent event) {
            if (event == ScrollEvent::bouncedBottom) showMore();
        });
        show(getAllStarReward());
    }

private:
    // Asks for the whole list anew, nine goals longer: with 12 rows on view it wants 21 and
    // rebuilds them all. Since `show` empties the list, the offset is read before and set again
    // after, or the player would lose his place.
    void showMore() {
        constexpr int more = 9;
        const auto tasks = nextStarRewards(list_.count() + more);
        if (int(tasks.size()) <= list_.count()) return; // the table has no more
        const double offset = list_.offset();
        show(tasks);
        list_.setOffset(offset);
    }

    void show(const std::vector<const TaskRow*>& tasks) {
        ready_.clear();
        list_.clear();
        for (const TaskRow* task : tasks) {
            if (isReady(*task)) ready_.push_back(task->ID);
            addGoal(*task);
        }
        // With nothing ready the button is off, so it sends no empty claim.
        get<Widget>("btn_all").setEnabled(!ready_.empty());
    }

    void addGoal(const TaskRow& task) {
        Widget& row = list_.append(buildLayout("res/gui/daochu/jixingjiangli_danwei01.json"));
        row.get<Image>("img_priority").setPicture(markOf(task.TaskPriority));
        row.says("lbl_goal", "%d", task.TaskConditionValue);
        addRewards(row.get<Panel>("pl_things"), rewardsOf(task), places);
        Widget& take = row.get<Widget>("btn_take");
        take.setVisible(isReady(task));
        bind(take, [this, id = task.ID] { claim({id}); });
    }

    // `tasks` may be `ready_` itself, which `show` clears, so the answer does its work without it.
    void claim(const std::vector<CharId>& tasks) {
        send(
            SendReward{tasks, int(tasks.size())},
            [this](const SendReward::Answer&) {
                const int left = list_.count();
                // The number of rows on view goes into the question. If that yields nothing, the
                // list starts again as it did when the page opened.
                auto next = getAllStarReward(left, 0);
                if (next.empty()) next = getAllStarReward();
                show(next);
            },
            silently);
    }

    ListView& list_;
    std::vector<CharId> ready_;
};

PAGE(popCollectStarReward)
