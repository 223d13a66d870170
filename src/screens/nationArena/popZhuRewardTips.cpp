/*
 * Asks the server for the arena's rewards and hands them to the shared list of places.
 */
#include "core/pages.h"
#include "widgets/PlaceRewards.h"

// What the national arena pays.
class popZhuRewardTips : public PlaceRewards {
public:
    popZhuRewardTips() {
        insist(ArenaReward{}, [this](const ArenaReward::Answer& answer) { show(answer.akNationRewardInfo); });
    }
};

PAGE(popZhuRewardTips)
