#pragma once

#include <array>
#include <string>

// How fast a battle runs. The player chooses one of three levels, of which two have to be earned; it is kept for the
// next battle. What deserves a look is seen at the lowest, and screens above the battle run in the time of the clock.
// Nobody else writes director.timeScale while a battle shows.
class BattleSpeed {
public:
    static constexpr std::array<double, 3> _speedScale{1.4, 2.5, 3};

    BattleSpeed(); // as it was left, and as high as the player may go
    void save() const;

    int currentSpeedUp() const { return currentSpeedUp_; }
    int _speedUpMax() const { return speedUpMax_; }
    enum class Refused { no, levelTwo, levelThree }; // what a tap would have led to
    Refused tapOnSpeedUp();                          // on to the next level, from the highest back to the first

    // A level that was reached once since it has opened needs no pointer any more.
    bool isHighestNew() const;

    void keepLowSpeed(bool on); // for what deserves a look
    void keepRealTime(bool on); // for a screen above the battle
    double scale() const;       // of the game's time
    void apply() const;

private:
    static std::string key(const char* withoutPlayer, const char* what);

    int speedUpMax_ = 1, currentSpeedUp_ = 1;
    bool isLow_ = false, isRealTime_ = false;
};
