#pragma once

#include "core/pages.h"
#include "core/util.h"
#include "model/messages/festivals.h"
#include "model/params/activities.h"
#include "widgets/Countdown.h"
#include "widgets/Screen.h"

// A page that a festival leads to. It asks for its part's state whenever it comes into view, by the handle that the
// festival's page has passed on; the server refuses what isn't open any more.
class FestivalScreen : public Screen {
public:
    using Param = FestivalPart;

    void onEnter() override {
        Screen::onEnter();
        ask();
    }
    void uncovered() override { ask(); }

protected:
    FestivalScreen(std::string_view layoutFile, const FestivalPart& part)
        : Screen(layoutFile), handle(part.uiActivityListID) {}

    virtual void ask() = 0;
    void countDown(int seconds) {
        if (seconds > 0) Countdown(get<Text>("lbl_time"), seconds, {.before = "活动时间：", .format = util::timeFmt});
    }

    const std::uint32_t handle;
};
