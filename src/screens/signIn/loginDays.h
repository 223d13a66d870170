#pragma once

#include "model/rewards.h"

// The calendar of login rewards: what each day brings, and which day is next.
//
//   loginReward        greets the player with the next one
//   dalyRewardLayout   all of them
//   YueQianLayout      the month's own calendar, for which the player signs in
namespace loginDays {

int count();
int claimed();       // days so far
bool isReady();      // the next one can be claimed
Rewards of(int day); // none for a day beyond the calendar
bool claim();        // whether the request has gone out

} // namespace loginDays
