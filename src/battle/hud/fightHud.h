#pragma once

#include "battle/entry/BattleSpeed.h"
#include "engine/anim/Armature.h"
#include "engine/ui/Widget.h"

#include <functional>

namespace FU {
inline bool _trusteeship = false; // the tower's climbs go on by themselves, until the game ends
}

// The buttons over a battle: its speed, in the tower the climb without questions, and the way past a fight that is
// decided already; with them the cards that the enemies have dropped.
class fightHud : public Node {
public:
    fightHud(BattleSpeed& speed, bool isTower);
    void makeRoomBelow(double height); // for a bar at the screen's edge

    void playDropUIAnim(); // one more card
    void setTrusteeship(); // on, or off again
    // Appears after a while. `skip` is called once.
    void offerSkip(std::function<void()> skip);
    void withdrawSkip();

private:
    void tapOnSpeedUp();
    void showSpeed();
    void showTrusteeship();

    BattleSpeed& speed_;
    Ref<Widget> layout_;
    Weak<Armature> shiningCircleNode_; // points to a level that has just opened
    Weak<Widget> topUiJump_;
    int dropped_ = 0, SpeedLimitTipsTimes_ = 5;
};
