#pragma once

#include "model/messages/arena.h"
#include "server/Course.h"
#include "server/people.h"

// What contests have in common.

std::int64_t& contestCoins(LocalServer::Account& account, DF::EWholeBattleType type); // for the contest's shop
// A fight that `a` has won. The caller gives it a number, by which it can be watched.
BriefReport report(int index, const OtherPlayer& a, const OtherPlayer& b);
// The player as they have enrolled, whatever becomes of their heroes until the fights.
OtherPlayer enrolledAs(const PlayerRecord& role, const std::vector<int>& cardSlots, const std::vector<int>& order);

// Once a champion is known, by letter, also for whoever doesn't come back to look.
void payPlace(LocalServer& server, LocalServer::Account& account, const PlaceReward& place);
