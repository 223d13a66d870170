#pragma once

#include "engine/scene/Director.h"

#include <string>
#include <string_view>

// The player's two switches, music and sounds, and the tunes of the game by their keys.
class GameAudio {
public:
    void load(); // the switches as they were left
    bool getMusic() const { return music_; }
    bool getSound() const { return sound_; }
    void setMusic(); // the other way round, and remembers it
    void setSound();
    void hush(bool on); // no music for a while, whatever the player's switch says; then as it says

    // Keys of the tunes: "loginMusic", "mainMusic" ... With a second one the first plays once and the second goes on.
    void playMusic(std::string_view first, std::string_view loop = {});
    // The tune that loops now or next; empty after a single one.
    const std::string& houFileName() const { return loopKey_; }

    int playSound(std::string_view file, bool loop = false);   // by its path
    int playSoundKey(std::string_view key, bool loop = false); // "UE025"
    void stopSound();
    void playBtnSound() { playSoundKey("UE025"); }
    void reset() { *this = {}; }

private:
    bool music_ = true, sound_ = true;
    std::string loopKey_;
    Polling watcher_; // waits for the end of an introduction
};

extern GameAudio gameAudio;
