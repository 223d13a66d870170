/*
 * Collects the player's actions with their times for the current login and sends the whole list
 * once it holds five or more.
 */
#include "model/userActions.h"

#include "core/game.h"
#include "core/lr.h"
#include "core/perLogin.h"
#include "core/session.h"

#include <vector>

namespace {
PerLogin<std::vector<UserAction::Action>> pressed;
}

AT_STARTUP(userActions) { isUpdateUserBind = true; }

void addUserAction(int action) {
    constexpr std::size_t together = 5, longest = 4000; // more would not fit a frame, however badly they compress
    // Until the login answer is there, the time is 0.
    pressed.push_back({AccountLoginData ? int(AccountLoginData->serverTime) : 0, action});
    // The oldest action makes room for the newest.
    if (pressed.size() > longest) pressed.erase(pressed.begin());
    if (pressed.size() >= together) lr.req(UserAction{pressed});
}
