/*
 * Shows how many dumplings can be opened and asks the server to open one or all of them. Both
 * buttons go through open, which leads to the recharge page when there are none. The count changes
 * only in show, which the constructor feeds from the enter answer and later the answers to
 * opening.
 */
#include "model/inventory.h"
#include "model/messages/festivals.h"
#include "model/params/entrance.h"
#include "screens/activities/ActivityPage.h"
#include "widgets/Countdown.h"
#include "widgets/canPay.h"
#include "widgets/icons.h"

// Mystery dumplings of the dragon-boat festival: recharging earns them, and here they are opened. The server knows what
// is inside.
class DuanWuZongZiLayout : public ActivityPage {
public:
    using Param = DuanWuZongZiEnter::Answer;

    explicit DuanWuZongZiLayout(const Param& param) : ActivityPage("res/gui/daochu/ShenMiZongZi.json") {
        show(param.uiCanOpenCount);
        Countdown(get<Text>("lbl_end"), param.iActivityRemainTime, {.before = "活动剩余：", .last = 1});
        get<Panel>("pl_dumpling").add(getItemNode(getItem("I142"_id), {.isTouchable = true}));
        get<Widget>("btn_recharge").onTap([this] { recharge(); });
        get<Widget>("btn_open").onTap([this] { open(one); });
        get<Widget>("btn_openAll").onTap([this] { open(all); });
        onAnswer<DuanWuZongZiOpen>([this](const DuanWuZongZiOpen::Answer& answer) { show(answer.uiCanOpenCount); });
    }

private:
    // The value itself goes into the request, so these numbers belong to the message and 2 is a
    // mark for all of them, not an amount.
    enum Amount { one = 1, all = 2 };

    void show(int count) {
        constexpr Color some{47, 122, 58}, none{192, 32, 21};
        count_ = count;
        says("lbl_count", "%d", count).setTextColor(count > 0 ? some : none);
    }

    // Nothing is taken off the count here; it stays as it is until the answer brings the new one.
    void open(Amount amount) {
        if (count_ < 1) return recharge();
        lr.req(DuanWuZongZiOpen{amount});
    }

    // The way back leads to this tab again.
    void recharge() {
        closeCentre();
        openRecharge({}, PageEntrance{int(EOpenningActivityType::ACTIVITY_TYPE_ZONGZI)});
    }

    int count_ = 0;
};

ACTIVITY_PAGE(DuanWuZongZiLayout, DuanWuZongZiEnter, ACTIVITY_TYPE_ZONGZI)
