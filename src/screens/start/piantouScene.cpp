#include "core/BaseScene.h"
#include "core/config.h"
#include "core/gameAudio.h"
#include "core/pages.h"
#include "engine/native/bridge.h"
#include "engine/scene/Action.h"
#include "engine/ui/Layout.h"
#include "widgets/Screen.h"

// Where a new player's story begins: the opening, then the prologue battle, and after it the choice of a leader. Phones
// play the opening as a video; elsewhere it is drawn. Both end with the same event of the device.
class piantouScene : public BaseScene {
public:
    piantouScene() : BaseScene("piantouScene") {
        nativeEvents.on(ended, *this, [this](const NativeEvent&) { beginPrologue(); });
        if (config.targetPlatform == 0)
            tellStory();
        else
            playVideo();
    }

private:
    static constexpr const char* ended = "play_video_end";

    void playVideo() {
        restoresMusic_ = gameAudio.getMusic();
        if (restoresMusic_) gameAudio.setMusic(); // the video brings its own
        bridge().system->playVideo("PIAN_TOU");
    }

    void tellStory() {
        constexpr double fade = 0.8, chapterSeconds = 4;
        Widget& story = add(buildLayout("res/gui/chuangjian/piantou.json"));
        Screen::bind(story.get<Widget>("btn_tiaoguo"), [] { nativeEvents.raise(ended); });
        double start = 0;
        for (const Ref<Node>& chapter : story.get<Widget>("pl_story").children()) {
            chapter->setOpacity(0);
            chapter->run(sequence({delay(start), fadeIn(fade)}));
            chapter->children().front()->run(sequence({delay(start), scaleTo(chapterSeconds + fade, 1.1)}));
            start += chapterSeconds;
        }
        story.after(start, [] { nativeEvents.raise(ended); });
    }

    void beginPrologue() {
        if (std::exchange(restoresMusic_, false)) gameAudio.setMusic();
        game.isGuideScript = pages::exists("fightLoadingUi");
        pages::replaceScene(game.isGuideScript ? "fightLoadingUi" : "createCharacter");
    }

    bool restoresMusic_ = false;
};

PAGE(piantouScene)
