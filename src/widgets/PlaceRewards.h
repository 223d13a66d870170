#pragma once

#include "model/messages/arena.h"
#include "widgets/Screen.h"

#include <vector>

// What the places of a contest bring, as the server tells it. Each kind of contest has one:
//
//   popZhuRewardTips  the national arena's
//   QunYinReward      that of the contests between servers
class PlaceRewards : public Screen {
protected:
    PlaceRewards();
    void show(const std::vector<PlaceReward>& places);
};
