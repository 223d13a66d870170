/*
 * Plays tunes and sounds by key, as far as the two switches allow. A tune may have an
 * introduction: it plays once while a poll waits for its end and then starts the loop. The
 * switches are read from the store by load and written back when the player turns them, whereas
 * hush changes the music switch in memory alone.
 */
#include "core/gameAudio.h"

#include "engine/base/log.h"
#include "engine/sound/Audio.h"
#include "engine/store/Store.h"

#include <map>

GameAudio gameAudio;

namespace {

const std::map<std::string, std::string, std::less<>> musicConfig{
    {"mainIntroMusic", "BGM_Main_Intro"}, {"mainMusic", "BGM_Main_Loop"},
    {"stageMusic", "BGM_Stage"},          {"battleMusic", "Battle"},
    {"bossIntroMusic", "BGM_BOSS_Intro"}, {"bossLoopMusic", "BGM_BOSS_Loop"},
    {"boss2Music", "BGM_BOSS2"},          {"superBossMusic", "BGM_SuperBOSS"},
    {"loginMusic", "BGM_Login"},          {"battleMusic2", "BGM_zhandou"},
    {"battleMusic3", "BGM_zhandou2"},     {"bossMusicTest", "BGM_yandi"},
};

const std::map<std::string, std::string, std::less<>> soundFolders{
    {"UE007", "tongyong"},  {"UE008", "tongyong"}, {"UE009", "tongyong"}, {"UE010", "tongyong"},
    {"UE016", "binyin"},    {"UE017", "binyin"},   {"UE018", "hecheng"},  {"UE019", "hecheng"},
    {"UE020", "harem"},     {"UE021", "harem"},    {"UE022", "harem"},    {"UE023", "harem"},
    {"UE024", "dianjiang"}, {"UE025", "tongyong"}, {"UE026", "tongyong"}, {"UE027", "tongyong"},
    {"UE028", "tongyong"},  {"UE029", "tongyong"}, {"UE030", "tongyong"}, {"UE031", "jingjichang"},
    {"UE033", "tongyong"},  {"UE037", "tongyong"}, {"UE041", "tongyong"}, {"UE042", "tongyong"},
};

// An unknown key is logged and gives an empty path.
std::string musicFile(std::string_view key) {
    const auto found = musicConfig.find(key);
    if (found != musicConfig.end()) return "res/music/" + found->second + ".mp3";
    logs::warning("there is no music " + std::string(key));
    return {};
}

} // namespace

void GameAudio::load() {
    music_ = store.flag("music", true);
    sound_ = store.flag("sound", true);
}

void GameAudio::setMusic() {
    music_ = !music_;
    store.set("music", music_);
    if (music_)
        playMusic("mainIntroMusic", "mainMusic");
    else
        audio.stopMusic();
}

void GameAudio::hush(bool on) {
    const bool wants = store.flag("music", true);
    // With the player's switch off, this returns for both values of `on`, so the end of a hush
    // can't start music that isn't wanted. A second hush in a row changes nothing either.
    if (music_ == (wants && !on)) return;
    music_ = !on;
    if (on)
        audio.stopMusic();
    else
        playMusic("mainIntroMusic", "mainMusic");
}

void GameAudio::setSound() {
    sound_ = !sound_;
    store.set("sound", sound_);
}

void GameAudio::playMusic(std::string_view first, std::string_view loop) {
    // Comes before all else, or the loop of the previous introduction would cut into the new tune.
    watcher_.stop();
    if (!music_) return;
    loopKey_ = loop;
    // Without a second key the tune itself loops.
    audio.playMusic(musicFile(first), loop.empty());
    if (loop.empty()) return;
    watcher_ = Polling(0.032, [this] {
        // Stopping the music also ends the introduction, so the switch is asked too; otherwise
        // turning music off would start the loop.
        if (audio.isMusicPlaying() || !music_) return;
        watcher_.stop();
        audio.playMusic(musicFile(loopKey_), true);
    });
}

int GameAudio::playSound(std::string_view file, bool loop) { return sound_ ? audio.playEffect(file, loop) : 0; }

int GameAudio::playSoundKey(std::string_view key, bool loop) {
    // "UE025" becomes res/sound/tongyong/UE025.mp3. A return of 0 means that nothing plays.
    if (const auto found = soundFolders.find(key); found != soundFolders.end())
        return playSound("res/sound/" + found->second + "/" + found->first + ".mp3", loop);
    logs::warning("there is no sound " + std::string(key));
    return 0;
}

void GameAudio::stopSound() { audio.stopEffects(); }
