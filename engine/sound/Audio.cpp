/*
 * Plays one piece of music at a time and up to 24 effects through SDL_mixer, on a device opened at
 * first use. The public methods work on one State, made on demand and dropped by reset(). Whether
 * music plays is reckoned from the clock, not asked of the mixer, so a silent machine gives an
 * answer too. Sounds that files::read() doesn't find may come from missing(): effects at once,
 * music on another thread, whose result returns through director.post() and starts only if still
 * wanted.
 */
#include "engine/sound/Audio.h"

#include "engine/base/clock.h"
#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/base/missing.h"
#include "engine/scene/Director.h"

#include <SDL.h>
#include <SDL_mixer.h>
#include <future>
#include <limits>
#include <map>
#include <optional>
#include <utility>

Audio audio;

namespace {
constexpr int effectChannels = 24;
using Recording = std::shared_ptr<const std::string>;

// Opening it takes longer than many a test: it stays open when the game begins anew.
struct Device {
    Device() {
        if (SDL_InitSubSystem(SDL_INIT_AUDIO) != 0 || Mix_OpenAudio(44100, MIX_DEFAULT_FORMAT, 2, 1024) != 0) {
            SDL_AudioInit("dummy"); // a machine without a sound device plays into nothing, at the same pace
            isOpen = Mix_OpenAudio(44100, MIX_DEFAULT_FORMAT, 2, 1024) == 0;
        }
        Mix_AllocateChannels(effectChannels);
    }
    ~Device() {
        if (std::exchange(isOpen, false)) Mix_CloseAudio();
    }
    static inline bool isOpen = true; // false again when the program ends, before the last sounds go
    // isOpen comes first: SDL names no driver while none runs, and a string_view can't be made of
    // null.
    bool isHeard() const { return isOpen && std::string_view(SDL_GetCurrentAudioDriver()) != "dummy"; }
};
const Device& device() {
    static const Device opened;
    return opened;
}
} // namespace

struct Audio::State : std::enable_shared_from_this<Audio::State> {
    State() { device(); }
    ~State() {
        // Once the mixer is closed, nothing may be halted or freed through it.
        if (!Device::isOpen) return;
        freeMusic();
        Mix_HaltChannel(-1);
        for (const auto& [file, chunk] : chunks) Mix_FreeChunk(chunk);
    }

    // ---- music
    void freeMusic() {
        // Halt, free, then drop the bytes, from which the mixer reads until the piece is freed.
        // Clearing wanted keeps a recording still in the making from starting when it arrives.
        Mix_HaltMusic();
        if (music) Mix_FreeMusic(std::exchange(music, nullptr));
        musicBytes.reset();
        wanted.clear();
        endsAt = left = 0;
    }
    void playFor(double seconds) {
        // A loop ends at infinity, which pausing keeps: infinity less the time now is still
        // infinity.
        endsAt = loops ? std::numeric_limits<double>::infinity() : theClock().steadySeconds() + seconds;
    }
    bool start(Recording bytes) {
        musicBytes = std::move(bytes);
        music = Mix_LoadMUS_RW(SDL_RWFromConstMem(musicBytes->data(), int(musicBytes->size())), 1);
        if (!music) return false;
        Mix_VolumeMusic(int(volume * MIX_MAX_VOLUME));
        Mix_PlayMusic(music, loops ? -1 : 0);
        if (left > 0) Mix_PauseMusic(); // has been asked for meanwhile
        return true;
    }
    // It takes as long as a few frames, so it is played beside the game, and kept.
    void perform(const Missing::Sound& piece) {
        playFor(piece.seconds);
        if (!device().isHeard()) return;
        if (const auto known = recordings.find(wanted); known != recordings.end()) return void(start(known->second));
        std::future<void>& work = performances[wanted];
        // Under way already: a piece asked for, stopped and asked for again is made once and
        // starts when it arrives.
        if (work.valid()) return;
        // Holds State weakly, so after a reset the posted part does nothing. The future is kept,
        // since one from std::async waits for its thread when destroyed and would stall the game
        // here.
        work = std::async(std::launch::async, [record = piece.record, file = wanted, weak = weak_from_this()] {
            director.post([weak, file, recording = std::make_shared<const std::string>(record())] {
                const auto state = weak.lock();
                if (!state) return;
                state->recordings[file] = recording;
                if (state->wanted == file && !state->music) state->start(recording);
            });
        });
    }

    // ---- effects
    Mix_Chunk* chunk(std::string_view file) {
        // Null is kept as well: a file that gave no sound is tried once, until unloadUnder()
        // forgets it.
        if (const auto known = chunks.find(file); known != chunks.end()) return known->second;
        auto bytes = files::read(file);
        if (!bytes)
            if (const auto made = missing().sound(file)) bytes = made->record();
        Mix_Chunk* fresh = bytes ? Mix_LoadWAV_RW(SDL_RWFromConstMem(bytes->data(), int(bytes->size())), 1) : nullptr;
        if (bytes && !fresh) logs::warning("the sound " + std::string(file) + " is broken");
        return chunks.emplace(file, fresh).first->second;
    }

    Mix_Music* music = nullptr;
    Recording musicBytes; // the mixer reads from them while it plays
    std::string wanted;   // the piece that plays, or will once it is there
    bool loops = false;
    double endsAt = 0; // on the game's clock, so that tests hear the end as well
    double left = 0;   // of what pauses
    double volume = 1;
    std::string lastEffect;
    std::map<std::string, Mix_Chunk*, std::less<>> chunks;
    std::map<std::string, Recording> recordings;
    std::map<std::string, std::future<void>> performances;
};

Audio::State& Audio::state() const {
    if (!state_) state_ = std::make_shared<State>();
    return *state_;
}

void Audio::playMusic(std::string_view file, bool loop) {
    State& s = state();
    // Goes first, as it clears wanted and ends a pause; loops is set before start() and playFor()
    // read it.
    s.freeMusic();
    s.wanted = file;
    s.loops = loop;
    if (auto bytes = files::read(file)) {
        if (!s.start(std::make_shared<const std::string>(std::move(*bytes))))
            return logs::warning("the music " + std::string(file) + " is broken");
        s.playFor(Mix_MusicDuration(s.music));
    } else if (const auto made = missing().sound(file)) {
        s.perform(*made);
    }
}

bool Audio::isMusicPlaying() const { return state().left > 0 || theClock().steadySeconds() < state().endsAt; }
void Audio::stopMusic() { state().freeMusic(); }

void Audio::pauseMusic() {
    if (state().left > 0 || !isMusicPlaying()) return;
    // With the end at 130 and the clock at 100, 30 seconds are left; resumed at 150, the music
    // ends at 180.
    state().left = std::exchange(state().endsAt, 0) - theClock().steadySeconds();
    Mix_PauseMusic();
}
void Audio::resumeMusic() {
    if (state().left <= 0) return;
    state().endsAt = theClock().steadySeconds() + std::exchange(state().left, 0);
    Mix_ResumeMusic();
}

void Audio::setMusicVolume(double volume) {
    state().volume = volume;
    Mix_VolumeMusic(int(volume * MIX_MAX_VOLUME));
}
double Audio::musicVolume() const { return state().volume; }

int Audio::playEffect(std::string_view file, bool loop) {
    state().lastEffect = file;
    if (!device().isHeard()) return 0; // nor is it worth loading
    Mix_Chunk* chunk = state().chunk(file);
    // Channels count from 0 and -1 is a failure, such as no free channel; adding 1 makes that 0.
    return chunk ? Mix_PlayChannel(-1, chunk, loop ? -1 : 0) + 1 : 0;
}
void Audio::stopEffects() {
    state().lastEffect.clear();
    Mix_HaltChannel(-1);
}
const std::string& Audio::lastEffect() const { return state().lastEffect; }

void Audio::unloadUnder(std::string_view folder) {
    // Compares the start of the text, not whole folder names: "ui" also takes "ui2/tap". The next
    // playEffect() loads such a file anew.
    std::erase_if(state().chunks, [folder](const auto& entry) {
        if (!entry.first.starts_with(folder)) return false;
        if (entry.second) Mix_FreeChunk(entry.second);
        return true;
    });
}
// Destroying State waits for performances under way. The device stays open, and the volume is 1
// again at the next use.
void Audio::reset() { state_.reset(); }
