#pragma once

#include "engine/ui/Scroll.h"
#include "screens/activities/ActivityPage.h"
#include "widgets/ClaimRow.h"

#include <string>

// What the two daily events share: a strip of the event's days, which comes to rest on one of them, and the steps that
// this day rewards.
class DailyRewards : public ActivityPage {
public:
    using Param = MeiRChongZhiEnter::Answer;

protected:
    struct Look {
        std::string title, condition;    // the title's picture, and how a row begins
        std::int64_t DayAmount::*amount; // what counts
    };
    DailyRewards(const Param& event, const Look& look);
    virtual void claim(CharId id, std::function<void()> claimed) = 0;

private:
    void fillStrip();
    double offsetOf(int day) const;
    int dayInView() const;
    void light(int day);
    void settle();
    void list(int day);
    Ref<Widget> row(std::size_t index);

    Param event_;
    Look look_;
    int days_ = 0;
    ListView& strip_;
};
