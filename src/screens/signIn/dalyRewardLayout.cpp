/*
 * Lists every login day with its rewards, and lets the player claim the next one. Nothing is kept
 * here: show reads loginDays afresh and rebuilds the rows when the screen opens, after a claim is
 * answered and when a new day begins.
 */
#include "core/events/player.h"
#include "core/notices.h"
#include "engine/ui/Layout.h"
#include "model/messages/activities.h"
#include "model/rewards.h"
#include "screens/signIn/loginDays.h"
#include "widgets/Screen.h"
#include "widgets/growingList.h"
#include "widgets/iconPlaces.h"

#include <algorithm>

// The rewards of all login days, those behind the player and those to come.
class dalyRewardLayout : public Screen {
public:
    dalyRewardLayout() : Screen("res/gui/daochu/denglujiangli.json") {
        leaves("btn_back");
        onAnswer<LoginReward>([this](const LoginReward::Answer&) {
            notice("HARDMSG_0043");
            show();
        });
        on<NewDay>([this](const NewDay&) { show(); });
        show();
    }

private:
    void show() {
        constexpr int inView = 8;
        ListView& days = get<ListView>("lvw_days");
        // Eight rows more than the claimed days are asked for at the start, so that the row to
        // scroll to is among them.
        fillList(
            days, std::size_t(loginDays::count()), [](std::size_t i) { return row(int(i) + 1); },
            std::size_t(loginDays::claimed() + inView));
        // Rows count from 0 and days from 1, so with five days claimed row 5 is day 6, the next
        // one. Once all are claimed the last row is the target.
        if (days.count() > 0) days.scrollToRow(std::min(loginDays::claimed(), days.count() - 1), 0); // what waits
    }

    static Ref<Widget> row(int day) {
        constexpr std::size_t slots = 4;
        Ref<Widget> row = buildLayout("res/gui/daochu/denglujiangli_danwei.json");
        row->says("lbl_day", "第%d天", day);
        addRewards(row->get<Panel>("pl_icons"), rewardsOfLoginDay(day), slots);
        const bool isNext = loginDays::isReady() && day == loginDays::claimed() + 1;
        row->get<Widget>("btn_claim").setVisible(isNext);
        row->get<Widget>("img_claimed").setVisible(day <= loginDays::claimed());
        // Every row's button gets the same action, which works out the day itself; only the next
        // day's button is visible, and only while it can be claimed.
        bind(row->get<Widget>("btn_claim"), loginDays::claim);
        return row;
    }
};

PAGE(dalyRewardLayout)
