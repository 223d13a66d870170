#include "core/BaseScene.h"
#include "core/config.h"
#include "core/gameAudio.h"
#include "core/pages.h"
#include "engine/native/bridge.h"
#include "model/battles.h"

// Where a new player's story begins: phones play the opening as a video. The prologue battle follows, and after it the
// choice of a leader.
class piantouScene : public BaseScene {
public:
    piantouScene() : BaseScene("piantouScene") {
        if (config.targetPlatform == 0) {
            after(0.1, beginPrologue);
            return;
        }
        nativeEvents.on("play_video_end", *this, [](const NativeEvent&) {
            gameAudio.hush(false);
            beginPrologue();
        });
        gameAudio.hush(true); // the video brings its own music
        bridge().system->playVideo("PIAN_TOU");
    }

private:
    static void beginPrologue() {
        game.isGuideScript = true;
        FU::safeCreateFightScene(true);
    }
};

PAGE(piantouScene)
