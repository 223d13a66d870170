#pragma once

#include "core/pages.h"
#include "core/util.h"
#include "model/messages/festivals.h"
#include "model/params/activities.h"
#include "widgets/AskingScreen.h"
#include "widgets/Countdown.h"

// A page that a festival leads to. It asks for its part's state by the handle that the festival's page has passed on;
// the server refuses what isn't open any more.
class FestivalScreen : public AskingScreen {
public:
    using Param = FestivalPart;

protected:
    FestivalScreen(std::string_view layoutFile, const FestivalPart& part)
        : AskingScreen(layoutFile), handle(part.uiActivityListID) {}

    void countDown(int seconds) {
        if (seconds > 0) Countdown(get<Text>("lbl_time"), seconds, {.before = "活动时间：", .format = util::timeFmt});
    }

    const std::uint32_t handle;
};
