/*
 * Turns a beauty or an occasion into the name of a recording and plays it after stopping the sound
 * before it.
 */
#include "screens/harem/voices.h"

#include "core/gameAudio.h"
#include "engine/base/missing.h"
#include "tables/Harem.h"

#include <string>

namespace harem {
namespace {

void play(const std::string& recording) {
    gameAudio.stopSound();
    gameAudio.playSound("res/sound/harem/" + recording + ".mp3");
}

} // namespace

void greet(const HaremRow& beauty) {
    // A beauty without a recording of her own gets a shared one.
    const std::string own = std::to_string(beauty.CardID.number());
    play(resourceExists("res/sound/harem/" + own + ".mp3") ? own : std::to_string("H081"_id.number()));
}

void speak(const HaremRow& beauty, Occasion occasion) {
    constexpr int characters = 3;
    // Luck with Chara 2 gives 7 + 2, so "9.1". Each occasion spans three numbers; a fourth
    // character's luck would fall on 10, where banquet begins. Any other Chara stays silent.
    if (beauty.Chara >= 0 && beauty.Chara < characters) play(std::to_string(int(occasion) + beauty.Chara) + ".1");
}

} // namespace harem
