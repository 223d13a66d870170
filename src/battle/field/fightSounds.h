#pragma once

#include "engine/scene/Node.h"

#include <deque>
#include <string>
#include <string_view>

class cardData;

// The battlefield's own sounds: cards that land and take off, revivals, bosses. Skills have theirs in their rows.
void playFightSound(std::string_view name); // "fly_down"

// The announcer. He calls out the first kill of a battle, several at one blow, and a streak; never two at a time.
class zuFightSoundManager : public Node {
public:
    zuFightSoundManager();
    void playFirstKill();
    void playSoundAll(cardData& killer); // what it has done since he last spoke of it
    void clrPlayList();                  // a new wave: nobody asks any more

private:
    void play(std::string voice);

    static constexpr double _killSoundWaitTime = 1.5;
    double playSoundTimeRemain_ = 0;
    std::deque<std::string> soundList_;
    bool groupFirstKillUsed_ = false;
};
