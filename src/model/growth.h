#pragma once

#include "core/DF/rewards.h"
#include "model/PlayerRecord.h"

#include <cstdint>
#include <vector>

// How cards grow: by duplicates up to +11, and some from there into red cards that grow by items, gold and diamonds.

double getMapLevel(int cardLv);                  // what a level counts in the attribute formula
double getHongMapLevel(CharId card, int cardLv); // the same for a red card

CharId isHaveHongKaUp(CharId card); // the red card that this one turns into, or none
CharId isCanFaYu(CharId card);      // what it can grow into by now, or none

struct Cost {
    DF::MAILATTACHTYPE tType{};
    CharId id{}; // of an item
    std::int64_t num{};
};
std::vector<CardInfo> getEvolveMaterial(int slot); // cards that may be used up, the best to give away first
std::vector<Cost> getHongKaMaterial(CharId redCard, int targetLv);
std::vector<Cost> getRedStep(int slot); // the price of the next step on the red path; empty when the card isn't on it
void growRed(int slot);                 // pays that price and takes the step
bool isCanEvolveUp(int slot);           // gold and diamonds are the screen's to ask for

CardInfo grownCard(int slot); // what the next step makes of it: a higher level, or another card
int evolveCard(int slot);     // the level of the next step, which its price goes by
int getUpgradeGold(int slot, int targetLv);
