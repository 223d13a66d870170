#pragma once

#include <memory>
#include <string>
#include <string_view>

// Music and effects. A missing file is silent, and so is a machine without a sound device: the music then still ends
// when it would have ended.
class Audio {
public:
    void playMusic(std::string_view file, bool loop);
    bool isMusicPlaying() const; // or pauses; false once a piece that plays once has ended
    void stopMusic();
    void pauseMusic();
    void resumeMusic();
    void setMusicVolume(double volume); // 0 to 1
    double musicVolume() const;

    int playEffect(std::string_view file, bool loop = false); // 0: nothing plays
    void stopEffects();
    const std::string& lastEffect() const; // the file of the newest, until all are stopped; also on a silent machine
    void unloadUnder(std::string_view folder);
    void reset();

private:
    struct State;
    State& state() const;
    mutable std::shared_ptr<State> state_;
};

extern Audio audio;
