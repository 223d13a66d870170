#pragma once

#include "model/messages/arena.h"
#include "server/Course.h"
#include "server/people.h"

// What contests have in common.

std::int64_t& contestCoins(LocalServer::Account& account, DF::EWholeBattleType type); // for the contest's shop
// A fight that `a` has won. The caller gives it a number, by which it can be watched.
BriefReport report(int index, const OtherPlayer& a, const OtherPlayer& b);
const std::vector<PlaceReward>& placeRewards();
