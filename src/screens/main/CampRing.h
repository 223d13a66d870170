#pragma once

#include "engine/ui/Widget.h"

#include <array>
#include <functional>

// The five camps of the line-up, standing on a ring in the middle of the main scene. A finger turns it; it comes to
// rest with one camp in front, and a tap opens that one.
class CampRing : public Widget {
public:
    CampRing();

    void redraw();                                      // all five cards, from the player's record
    void show(int camp);                                // brings a camp to the front at once; camps count from 1
    void swingIn();                                     // as after a login: from the second camp to the first
    int frontCamp() const;                              // whose card is in front
    Size frontCard() const;                             // how large a card is there
    void unlock(int camp, std::function<void()> ended); // its card is revealed

    bool isLocked = false;                // while the tutorial points at a camp: taps alone
    std::function<void(int camp)> onPick; // a tap, wherever on the ring: the camp in front

private:
    void drawCamp(int camp);
    void drawHero(Widget& card, int camp);
    void drawEmpty(Widget& card, int camp);
    void placeCards();
    void stand(Widget& card, double angle);
    double fit() const; // to the height of the ring
    static double scaleAt(double angle);
    void letGo();
    void turn(double seconds);

    std::array<Widget*, 5> cards_{};
    double angle_ = 0, targetAngle_ = 0, speed_ = 0; // radians; 0 has the first camp in front
    bool isHeld_ = false, isUnlocking_ = false;
};
