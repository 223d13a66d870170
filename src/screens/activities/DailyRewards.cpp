/*
 * Shows an event's days as a strip and lists the reward steps of the day in its middle. Scrolling
 * drives it after the constructor: each move lights the nearest day, and when the strip rests,
 * settle() brings it exactly onto that day or lists it. Claims are passed to the derived class,
 * and their result is written into event_, from which rows are rebuilt. Days count from 1: day n
 * is row n of the strip and entry n - 1 of uiDayCostInfo.
 */
#include "screens/activities/DailyRewards.h"

#include "engine/ui/Layout.h"
#include "model/art.h"
#include "widgets/growingList.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr const char* dayLayout = "res/gui/daochu/RiQiTiao.json";
constexpr int longestEvent = 7;

} // namespace

DailyRewards::DailyRewards(const Param& event, const Look& look)
    : ActivityPage("res/gui/daochu/MeiRiLeiChong_1.json"), event_(event), look_(look),
      strip_(get<ListView>("lvw_days")) {
    for (const DayReward& reward : event_.uiActivityDetailInfo) days_ = std::max(days_, reward.uiDay);
    // Each day shown needs a date, so rewards up to day 7 with only 5 dates give 5 days. This
    // keeps the index in fillStrip() within bounds.
    days_ = std::min(days_, int(event_.uiDayCostInfo.size()));
    get<Image>("img_background").setPicture(getActivityIcon("hdbj004.png"));
    get<Image>("img_title").setPicture(getActivityIcon(look_.title));
    get<Widget>("lbl_time").setVisible(false);
    fillStrip();
    list(event_.uiToday > longestEvent ? 1 : event_.uiToday);
}

// ---- the strip of days: an empty cell at each end lets the first and the last day come to the middle ----------------

void DailyRewards::fillStrip() {
    const auto addCell = [this](int day) {
        Widget& cell = strip_.append(buildLayout(dayLayout));
        const bool isDay = day >= 1 && day <= days_;
        cell.get<Widget>("pl_date").setVisible(isDay);
        if (!isDay) return;
        const DayAmount& date = event_.uiDayCostInfo[std::size_t(day - 1)];
        cell.says("lbl_month", "%d月", date.uiMouth);
        cell.says("lbl_day", "%d日", date.uiDay);
    };
    // The empty cell at 0 makes a row's index equal to its day. Five days make seven cells, with
    // rows 0 and 6 empty.
    for (int day = 0; day <= days_ + 1; ++day) addCell(day);
    const int first = event_.uiToday >= 1 && event_.uiToday <= days_ ? event_.uiToday : 1;
    strip_.setOffset(offsetOf(first));
    light(first);
    strip_.onScroll([this](ScrollEvent event) {
        if (event == ScrollEvent::moved) light(dayInView());
        if (event == ScrollEvent::rested) settle();
    });
}

// With a range of 400 and five days, a step is 100 and day 3 lies at 200. A single day would
// divide by zero, so it stays at 0.
double DailyRewards::offsetOf(int day) const { return days_ > 1 ? strip_.scrollRange() * (day - 1) / (days_ - 1) : 0; }

int DailyRewards::dayInView() const { // half-way between two it is the earlier one
    if (days_ < 2) return 1;
    const double step = strip_.scrollRange() / (days_ - 1);
    // With steps of 100, an offset of 150 gives ceil(1.0) + 1 = day 2, and 151 gives day 3. The
    // clamp holds offsets beyond either end to a real day.
    return std::clamp(int(std::ceil(strip_.offset() / step - 0.5)) + 1, 1, days_);
}

void DailyRewards::light(int day) {
    constexpr double aside = 0.8, faint = 150;
    for (int i = 1; i <= days_; ++i) {
        Widget& date = strip_.row(i).get<Widget>("pl_date");
        date.setScale(i == day ? 1 : aside);
        date.setOpacity(i == day ? 255 : faint);
    }
}

// A strip that rests between days is first scrolled to the nearest one, and the rest after that
// scroll comes back here to list it. The tolerance of 0.5 keeps small rounding differences from
// starting another scroll.
void DailyRewards::settle() {
    constexpr double seconds = 0.12;
    const int day = dayInView();
    if (std::abs(strip_.offset() - offsetOf(day)) > 0.5) return strip_.scrollToOffset(offsetOf(day), seconds);
    list(day);
}

// ---- what a day brings ----------------------------------------------------------------------------------------------

void DailyRewards::list(int day) {
    // Indices are kept instead of copies, so that a claim changes the entry in event_ itself. The
    // row maker below holds its own copy of them and does not depend on this call.
    std::vector<std::size_t> steps;
    for (std::size_t i = 0; i < event_.uiActivityDetailInfo.size(); ++i)
        if (event_.uiActivityDetailInfo[i].uiDay == day) steps.push_back(i);
    fillList(get<ListView>("lvw_rows"), steps.size(), [this, steps](std::size_t i) { return row(steps[i]); });
}

Ref<Widget> DailyRewards::row(std::size_t index) {
    const DayReward& reward = event_.uiActivityDetailInfo[index];
    // A uiDay of 0 wraps round to a huge index, fails the bounds check and counts as an amount of
    // 0, as does a day without a record.
    const std::size_t day = std::size_t(reward.uiDay - 1);
    const std::int64_t amount = day < event_.uiDayCostInfo.size() ? event_.uiDayCostInfo[day].*look_.amount : 0;
    const std::int64_t target = reward.uiConValue1;
    const bool isReached = amount >= target;
    // An earlier day that was reached can still be claimed, a later one not yet. An amount of 300
    // against a target of 500 shows "300/500" and stays locked.
    const Claim state = reward.uiIsGet == 1                           ? Claim::claimed
                        : isReached && reward.uiDay <= event_.uiToday ? Claim::ready
                                                                      : Claim::locked;
    return getClaimRow({.text = look_.condition + std::to_string(target) + "钻即可领取：",
                        .progress = std::to_string(amount) + "/" + std::to_string(target),
                        .rewards = getRewardRow(reward),
                        .claim = state,
                        .isReached = isReached},
                       [this, index] {
                           claim(event_.uiActivityDetailInfo[index].m_uiID, [this, index] {
                               event_.uiActivityDetailInfo[index].uiIsGet = 1;
                               // The player may have scrolled on before the answer came. The list
                               // is then left alone, and the claimed state shows when that day is
                               // listed again.
                               if (dayInView() == event_.uiActivityDetailInfo[index].uiDay) list(dayInView());
                           });
                       });
}
