/*
 * Lists the day's acts with their points and lights the chests those points open. show() rebuilds
 * the whole page from the player's record and the tables; it runs after the list request, in both
 * of its handlers, and after each answered claim or purchase. A chest button opens the
 * vitalityReward popup, where claiming and buying happen, while an act's button sends the player
 * on through goTo().
 */
#include "engine/ui/Layout.h"
#include "model/art.h"
#include "model/messages/activities.h"
#include "model/params/tasks.h"
#include "model/tasks.h"
#include "screens/tasks/goTo.h"
#include "tables/Vitality.h"
#include "widgets/AskingScreen.h"
#include "widgets/effects.h"
#include "widgets/popIn.h"

#include <algorithm>
#include <array>

namespace {

// vitalityReward keeps its own 600 to price the missing points; the two have to change together.
constexpr int weekGoal = 600;

// The chests of the day stand at these marks of the bar, whatever they cost.
struct Chest {
    CharId id;
    const char* button;
    int points, mark;
};
// Ascending in points and mark, as barOf() needs; the last mark, 120, is also the full length of
// the bar.
constexpr std::array<Chest, 4> chests{{{"Q001"_id, "btn_chest1", 20, 16},
                                       {"Q002"_id, "btn_chest2", 50, 46},
                                       {"Q003"_id, "btn_chest3", 100, 80},
                                       {"Q004"_id, "btn_chest4", 120, 120}}};
constexpr CharId weekChest = "Q005"_id;

// Interpolates between neighbouring chests, since marks and points aren't in proportion. 75 points
// lie between 50 and 100, so 46 + 25 * (80 - 46) / 50 = 63, which show() turns into 52.5 percent.
// Beyond the last chest the bar stays full.
double barOf(int points) {
    int from = 0, low = 0;
    for (const Chest& chest : chests) {
        if (points <= chest.points) return low + double(points - from) * (chest.mark - low) / (chest.points - from);
        from = chest.points;
        low = chest.mark;
    }
    return low;
}

// Where each act can be done, as the tasks' own table numbers the ways; 24 is the mall.
int wayOf(CharId act) {
    static constexpr std::pair<CharId, int> ways[] = {{"V001"_id, 3},  {"V002"_id, 3},  {"V004"_id, 11},
                                                      {"V009"_id, 10}, {"V010"_id, 10}, {"V011"_id, 24},
                                                      {"V013"_id, 20}, {"V014"_id, 9},  {"V015"_id, 2}};
    constexpr int stages = 4;
    // An act without an entry here leads to the stages.
    const auto way = std::ranges::find(ways, act, &std::pair<CharId, int>::first);
    return way == std::end(ways) ? stages : way->second;
}

int timesDone(CharId act) {
    const Vitality* done = rowWith(player().m_kVitalities, &Vitality::uiVitalityId, act);
    return done ? done->uiDayNum : 0;
}
bool isDone(const VitalityRow& act) { return timesDone(act.ID) >= act.TouchTimes; }

} // namespace

// Small acts of the day, their points, and the chests that these points open.
class ActivityTask : public AskingScreen {
public:
    ActivityTask() : AskingScreen("res/gui/daochu/meirirenwu.json") {
        leaves("btn_back");
        // The points are compared when the button is pressed, not when it is set up. The reference
        // to chest stays valid because the array is static.
        for (const Chest& chest : chests)
            button(chest.button, [&chest] { open(chest.id, getNowActPoint() >= chest.points); });
        button("btn_week", [] { open(weekChest, player().m_uiScore >= weekGoal); });
        onAnswer<BuyWeekVitality>([this](const BuyWeekVitality::Answer&) { show(); });
        onAnswer<SendReward>([this](const SendReward::Answer&) { show(); });
    }

private:
    void ask() override { // what the player's own record knows shows in any case
        insist(
            vitalityList{}, [this](const vitalityList::Answer&) { show(); }, [this](int) { show(); });
    }

    void show() {
        std::vector<const VitalityRow*> acts;
        for (const VitalityRow& act : tb::Vitality) acts.push_back(&act);
        // Acts still to do come first; the stable form keeps the table's order within both groups.
        std::stable_partition(acts.begin(), acts.end(), [](const VitalityRow* act) { return !isDone(*act); });
        ListView& list = get<ListView>("lvw_acts");
        list.clear();
        for (const VitalityRow* act : acts) list.append(row(*act));

        const int points = getNowActPoint();
        says("lbl_points", "今日活跃 %d", points);
        get<LoadingBar>("bar_points").setPercent(barOf(points) * 100 / chests.back().mark);
        says("lbl_week", "%d/%d", player().m_uiScore, weekGoal);
        for (const Chest& chest : chests)
            showChest(get<Widget>(chest.button), !getTaskIsReward(chest.id) && points >= chest.points);
        get<Widget>("btn_week").setBright(!getTaskIsReward(weekChest) && player().m_uiScore >= weekGoal);
    }

    static void showChest(Widget& chest, bool isReady) { // it shakes until it is opened
        chest.setBright(isReady);
        // show() can run many times, so the old shaking must end and its tilt be undone before a
        // new one starts.
        chest.stopActions();
        chest.setRotation(0);
        if (isReady) runLRAction(chest);
    }

    Ref<Widget> row(const VitalityRow& act) {
        Ref<Widget> row = buildLayout("res/gui/daochu/meirirenwu_danwei0.json");
        row->get<Image>("img_icon").setPicture(getVitalityIcon(act.ID));
        row->says("lbl_text", act.Dec);
        row->says("lbl_reward", "活跃 +%d", act.Reward);
        row->says("lbl_times", "%d/%d", timesDone(act.ID), act.TouchTimes);
        row->get<Widget>("btn_go").setVisible(!isDone(act));
        row->get<Widget>("img_done").setVisible(isDone(act));
        bind(row->get<Widget>("btn_go"), [this, id = act.ID] { goAndDo(id); });
        return row;
    }

    // Most acts begin where this page doesn't wait below.
    void goAndDo(CharId act) {
        constexpr int harem = 3, arena = 11;
        const int way = wayOf(act);
        // Keeps the page alive until goTo() returns, even if leave() drops the last other
        // reference.
        const Ref<Node> self(this);
        if (way != harem && way != arena) leave();
        goTo(way);
    }

    static void open(CharId chest, bool isReached) {
        // The popup opens in any case; the flag tells it whether the chest may be claimed, which
        // needs the points and no earlier claim.
        popUp("vitalityReward", VitalityChest{chest, isReached && !getTaskIsReward(chest)});
    }
};

PAGE(ActivityTask)
