/*
 * Answers each step of the ride: moves that have come back are credited first, then a step uses
 * one, draws a meeting by weight and pays its reward with some gold and camp experience. The first
 * request only reports the moves left.
 */
#include "model/meetings.h"
#include "model/messages/battle.h"
#include "server/Tries.h"
#include "server/dealings.h"

// The lonely ride, with a meeting at each step. Moves come back one by one.

namespace {

constexpr int secondsToAMove = 900;

struct Ride {
    Tries moves{};
    FIELDS(moves)
};

const AdventuresRow& meeting() {
    std::vector<int> weights;
    // One weight for each row in table order, so that the drawn index leads back to its row.
    for (const AdventuresRow& row : tb::Adventures) weights.push_back(row.Probality);
    return *std::next(tb::Adventures.begin(), std::ptrdiff_t(drawnByWeight(weights)));
}

} // namespace

ANSWER(RidingAlone) {
    Tries& moves = account.of<Ride>().moves;
    // Must run before the check below, or moves that are due would still count as used.
    moves.comeBack(secondsToAMove);
    const ActingFor theirs(account);
    const VipExpRow& vip = vipOf(account);
    if (!request.bIsFirst) {
        demand(moves.used < vip.AdventureTimes, noMoves);
        ++moves.used;
        const AdventuresRow& met = meeting();
        pay(account, rewardsOf(met));
        answer.uiAdventureId = met.ID;
        // The assignment notes the sum in the answer and its value is added to the role, so both
        // get the same amount.
        player().m_uiGold += *(answer.uiAddMoney = 100 * vip.GoldFolds);
        player().m_uiCampExp += *(answer.uiAddCampExp = 50 * vip.CampExpFolds);
    }
    answer.uiMoveTimes = vip.AdventureTimes - moves.used;
    answer.uiLeftSecs = moves.toNext(secondsToAMove);
}
