#pragma once

// The calendar of login rewards, and which day is next. What a day brings says rewardsOfLoginDay.
//
//   loginReward        greets the player with the next one
//   dalyRewardLayout   all of them
//   YueQianLayout      the month's own calendar, for which the player signs in
namespace loginDays {

int count();
int claimed();  // days so far
bool isReady(); // the next one can be claimed
bool claim();   // whether the request has gone out

} // namespace loginDays
