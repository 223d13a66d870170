#pragma once

#include "model/messages/arena.h"
#include "server/people.h"

// What contests have in common.
BriefReport report(int index, const OtherPlayer& a, const OtherPlayer& b);
GroupRecord fightOfReport(std::uint32_t id);
const std::vector<PlaceReward>& placeRewards();
