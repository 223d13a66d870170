#pragma once

#include "model/messages/activities.h"
#include "server/LocalServer.h"

// What a step of an activity brings, the more the higher it is; its goal belongs to the activity.
RewardInfo rewardOfStep(int step);

// The id that names the claim of a step.
constexpr std::uint32_t claimsPerKind = 100'000; // a number of four digits would read as a text
inline CharId claimOf(EOpenningActivityType kind, int step) {
    return CharId(claimsPerKind * std::uint32_t(kind) + std::uint32_t(step));
}

// What waits on a page of the centre that has rules of its own, reached and not fetched: its tab bears a red dot. Each
// feature says it by itself:
//
//   static const WaitsInCentre atWheel(EOpenningActivityType::ACTIVITY_TYPE_XINGYUNZHUANPAN, unfetched);
struct WaitsInCentre {
    using Asked = Rewards (*)(LocalServer::Account& account);
    WaitsInCentre(EOpenningActivityType kind, Asked unfetched);
};
