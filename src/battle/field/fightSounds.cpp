/*
 * Plays the battle's sounds by name and spaces out the announcer's lines. A line that comes during
 * the wait after another goes to the end of a queue, and the update handler plays the front one
 * when the wait is over.
 */
#include "battle/field/fightSounds.h"

#include "battle/cards/cardData.h"
#include "core/gameAudio.h"

#include <algorithm>

void playFightSound(std::string_view name) { gameAudio.playSound("res/sound/fight/" + std::string(name) + ".mp3"); }

zuFightSoundManager::zuFightSoundManager() {
    onUpdate([this](double seconds) {
        playSoundTimeRemain_ -= seconds;
        if (playSoundTimeRemain_ > 0 || soundList_.empty()) return;
        const std::string next = soundList_.front();
        soundList_.pop_front();
        play(next);
    });
}

void zuFightSoundManager::play(std::string voice) {
    if (playSoundTimeRemain_ > 0) return soundList_.push_back(std::move(voice));
    playFightSound(voice);
    playSoundTimeRemain_ = _killSoundWaitTime;
}

void zuFightSoundManager::playFirstKill() {
    if (!std::exchange(groupFirstKillUsed_, true)) play("first_kill");
}

void zuFightSoundManager::playSoundAll(cardData& killer) {
    // With 5 kills of which 3 were told, fresh is 2: kills_2 is called and then streak_5, and the
    // 5 is kept for next time.
    const int fresh = killer.killCounts - std::exchange(killer.killCountsOld, killer.killCounts);
    if (fresh == 0) return;
    if (fresh >= 2 && fresh <= 5) play("kills_" + std::to_string(fresh));
    if (killer.killCounts >= 3) play("streak_" + std::to_string(std::min(killer.killCounts, 10)));
}

void zuFightSoundManager::clrPlayList() {
    if (soundList_.empty()) return;
    soundList_.clear();
    playSoundTimeRemain_ = 0;
}
