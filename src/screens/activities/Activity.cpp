/*
 * Lists the activities the server reports, each with its picture, state and countdown. The answer
 * to the screen's request and a later notice of change both lead to show(), which builds all rows
 * anew from the stored list. The details of an activity are asked for only when its row is
 * pressed, and then go to a pop-up.
 */
#include "core/notices.h"
#include "core/pages.h"
#include "core/util.h"
#include "engine/ui/Layout.h"
#include "model/art.h"
#include "model/messages/activities.h"
#include "widgets/AskingScreen.h"
#include "widgets/Countdown.h"
#include "widgets/popIn.h"

#include <algorithm>

// The older list of activities: when each begins or ends, and the way to what it brings.
class Activity : public AskingScreen {
public:
    Activity() : AskingScreen("res/gui/daochu/shouye_huodong.json"), list_(get<ListView>("lvw_activities")) {
        leaves("btn_back");
        // The notice brings no list here; the rows are drawn again from the one already stored.
        onReply<AcitvityGM>([this](const AcitvityGM::Answer& change) {
            if (change.result == 0) show();
        });
    }

private:
    void ask() override {
        insist(
            AcitvityList{}, [this](const AcitvityList::Answer&) { show(); }, silently);
    }

    void show() {
        if (!AcitvityListData) return;
        std::vector<ActivityInfo>& all = AcitvityListData->kInfo;
        // Sorts the stored list itself: first by the seconds until the start, then the longest
        // remaining time first. Starts of 0, 0 and 60 with ends of 100, 500 and 900 give the order
        // 500, 100, 900. Equal ones keep the order they had.
        std::ranges::stable_sort(
            all, {}, [](const ActivityInfo& one) { return std::pair(one.iBeginLeftSeconds, -one.iEndLeftSeconds); });
        // show() runs again with every answer, so the old rows must go first.
        list_.clear();
        Widget& more = addRow("bt_wuwanghuodong_normal.png", "更多活动");
        more.get<Widget>("pl_time").setVisible(false);
        onLoudPress(more.get<Widget>("btn_picture"), [] { say("更多活动即将开启，敬请期待~"); });
        for (const ActivityInfo& one : all) addActivity(one);
    }

    Widget& addRow(const std::string& picture, const std::string& name) {
        Widget& row = list_.append(buildLayout("res/gui/daochu/huodong_danwei01.json"));
        row.get<Button>("btn_picture").setPictures({.normal = getActivityIcon(picture)});
        row.says("lbl_name", name);
        return row;
    }

    void addActivity(const ActivityInfo& one) {
        using enum DF::GAMEACTIVITYSTATE;
        constexpr Color red{255, 96, 72}, green{120, 226, 90};
        if (one.uiActivityState == GAS_NONE) { // nobody knows when
            addRow("bt_meirihuodong_normal.png", one.acActivityName).get<Widget>("pl_time").setVisible(false);
            return;
        }
        const bool hasEnded = one.uiActivityState == GAS_END, isToCome = one.uiActivityState == GAS_NOT_START;
        // An ended activity has a picture of its own: the name "a" gives a_2.png instead of a.png.
        Widget& row = addRow(one.acPictureName + (hasEnded ? "_2.png" : ".png"), one.acActivityName);
        // An ended activity only says so, while one still to come can already be opened. The press
        // keeps a copy of the ID, because the entry in the stored list may be replaced before
        // then.
        if (hasEnded)
            row.get<Widget>("btn_picture").onTap([] { say("活动已经结束啦~"); });
        else
            onLoudPress(row.get<Widget>("btn_picture"), [this, id = one.uiActivityListID] { open(id); });
        row.says("lbl_state", hasEnded ? "已经结束" : isToCome ? "距离开始" : "距离结束");
        Text& time = row.get<Text>("lbl_time");
        if (!hasEnded) time.setTextColor(isToCome ? red : green);
        // Picks the seconds by the same case as words and colour: until the start, in red, for one
        // to come, otherwise until the end.
        Countdown(time, isToCome ? one.iBeginLeftSeconds : one.iEndLeftSeconds, {.format = util::timeFmt});
    }

    void open(std::uint32_t id) {
        send<AcitvityInfo>(
            {id}, [](const AcitvityInfo::Answer& details) { popUp("ActivityInfo", details); }, silently);
    }

    ListView& list_;
};

PAGE(Activity)
