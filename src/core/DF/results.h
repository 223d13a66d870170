#pragma once

// Why servers refuse, wherever code asks: the results of answers other than 0. What players read of them stands in
// src/texts/ZuGameRet.json; those of a login are in model/loginResult.h.
namespace DF {

enum Result {
    timedOut = 2,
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
    staminaFull = 32,
    noCharges = 34,
    noCard = 48,
    noEquip = 50,
    noCamp = 51,
    noSpirit = 53,
    cardIsLocked = 54,
    alreadyTaken = 240,
    noFights = 8210,
    noThreeStars = 8213,
    nobody = 8256, // is called so
    alreadyFriends = 8257,
    soldOut = 8462
};

} // namespace DF
