#pragma once

#include "battle/fightMainScene.h"

// How the line-up comes: dealt onto the table card by card, after it has shot up and off the screen if it was on
// another floor.
class Arrival : public zuAction {
protected:
    // In any order, and whoever stands in the fifth place last.
    static std::vector<cardData*> dealOrder(const Battlefield::Side& side);
    void fly(const std::vector<cardData*>& order);
    void deal(const std::vector<cardData*>& order);
};
