/*
 * Keeps the speed level of a battle and writes the matching factor to director.timeScale. The
 * constructor works out the highest level allowed and loads the stored one, but leaves the clock
 * alone until apply; a tap and the two keep switches apply their change at once.
 */
#include "battle/entry/BattleSpeed.h"

#include "engine/scene/Director.h"
#include "engine/store/Store.h"
#include "model/PlayerRecord.h"
#include "model/levels.h"

#include <algorithm>

namespace {

constexpr int vipForThree = 6, levelForTwo = 16;

int highestLevel() {
    if (!hasPlayer()) return 1; // the prologue
    return getVipRank() >= vipForThree ? 3 : getPlayerLv() >= levelForTwo ? 2 : 1;
}

} // namespace

// A stored 3 comes down to 2 when the player may go no higher.
BattleSpeed::BattleSpeed()
    : speedUpMax_(highestLevel()),
      currentSpeedUp_(std::clamp(int(store.integer(key("Default", "CurSpeed"), 1)), 1, speedUpMax_)) {}

std::string BattleSpeed::key(const char* withoutPlayer, const char* what) {
    return hasPlayer() ? playerKey(what) : std::string(withoutPlayer) + what;
}

void BattleSpeed::save() const { store.set(key("Default", "CurSpeed"), currentSpeedUp_); }

BattleSpeed::Refused BattleSpeed::tapOnSpeedUp() {
    if (currentSpeedUp_ == speedUpMax_) {
        // With a maximum of 2 the tap goes back to 1 and returns levelThree; with 3, next is 4 and
        // nothing was refused.
        const int next = std::exchange(currentSpeedUp_, 1) + 1;
        apply();
        return next == 2 ? Refused::levelTwo : next == 3 ? Refused::levelThree : Refused::no;
    }
    // FirstSpeed remembers the maximum once it is reached, so one that rises from 2 to 3 counts as
    // new again.
    if (++currentSpeedUp_ == speedUpMax_ && isHighestNew()) store.set(key("TestMode", "FirstSpeed"), speedUpMax_);
    apply();
    return Refused::no;
}

bool BattleSpeed::isHighestNew() const { return store.integer(key("TestMode", "FirstSpeed"), 1) < speedUpMax_; }

void BattleSpeed::keepLowSpeed(bool on) {
    isLow_ = on;
    apply();
}
void BattleSpeed::keepRealTime(bool on) {
    isRealTime_ = on;
    apply();
}

double BattleSpeed::scale() const {
    // Real time wins over low speed. Level 2 reads index 1, which is 2.5.
    return isRealTime_ ? 1 : _speedScale.at(std::size_t(isLow_ ? 0 : currentSpeedUp_ - 1));
}
void BattleSpeed::apply() const { director.timeScale = scale(); }
