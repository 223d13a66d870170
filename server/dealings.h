#pragma once

#include "model/rewards.h"
#include "server/LocalServer.h"

// What answers do with a player's things. Whoever hasn't enough is refused.

enum Lacking {
    noStamina = 16,
    noGold = 17,
    noDiamonds = 18,
    noFriendPoints = 19,
    noFreeTimes = 20,
    noItems = 21,
    noLevel = 23,
    noVip = 24,
    noCards = 25,
    noTimes = 29,
    noMoves = 30,
    noPurchases = 31,
    noCard = 48,
    noEquip = 50,
    noCamp = 51,
    noSpirit = 53,
    cardIsLocked = 54,
    alreadyTaken = 240
};

inline void demand(bool fulfilled, int otherwise) {
    if (!fulfilled) throw Refused{otherwise};
}
template <class Thing> Thing& need(Thing* found, int otherwise) {
    demand(found, otherwise);
    return *found;
}
template <class Purse> void spend(Purse& purse, std::int64_t price, int otherwise) {
    demand(purse >= price, otherwise);
    purse -= Purse(price);
}
void takeItem(PlayerRecord& role, CharId item, std::int64_t count);

void countAct(LocalServer::Account& account, CharId vitality); // of the daily tasks; the screens count them too

// Gives cards and equipment a slot before paying them, for answers that name it.
Reward giveInSlot(LocalServer::Account& account, Reward reward);

// Something that lies in this pool.
Reward drawFrom(CharId pool);
BoxItem boxed(const Reward& reward, BoxLayout layout);

// The combat power as it is now. The role holds what the player was told of it last; some answers tell only a part.
CombatPower powerOf(LocalServer::Account& account);
void tellPower(LocalServer::Account& account, CombatPower& answer);
