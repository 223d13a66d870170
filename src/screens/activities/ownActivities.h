#pragma once

#include "tables/ActivityTB.h"

// The activities that stand in the centre whatever the server lists: the national arena, and the two world bosses, who
// come for an hour each day.
namespace ownActivities {

inline constexpr EOpenningActivityType nationArena{1000}, noonBoss{1001}, eveningBoss{1002};
inline constexpr EOpenningActivityType all[]{nationArena, noonBoss, eveningBoss};

bool isBossHour(EOpenningActivityType boss); // by the server's clock

} // namespace ownActivities
