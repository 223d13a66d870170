/*
 * Plays the lines of one tutorial step, each with a voice where there is one, and moves the guide
 * on after the last. The constructor shows the first line, and each tap raises line_ until the
 * lines run out. Then the guide takes the next step, the panel closes, and the scene is offered
 * the lesson that is now due.
 */
#include "core/Layers.h"
#include "core/events/guide.h"
#include "core/gameAudio.h"
#include "core/pages.h"
#include "engine/base/missing.h"
#include "model/guideStep.h"
#include "model/inventory.h"
#include "model/params/talks.h"
#include "model/reveals.h"
#include "screens/guide/DialoguePanel.h"
#include "screens/guide/Guild.h"

#include <algorithm>
#include <stdexcept>
#include <utility>

namespace {

// The mascot's voice follows her face.
std::string voiceOf(const DialogueRow& line) {
    // A line's own recording comes before the voice for the face.
    if (resourceExists(line.SoundPath)) return line.SoundPath;
    static constexpr std::pair<std::string_view, std::string_view> voices[] = {
        {"R099", "lr02"},    {"R099_01", "lr02"}, {"R099_02", "lr04"}, {"R099_03", "lr01"}, {"R099_04", "lr03"},
        {"R099_05", "lr05"}, {"R099_06", "lr01"}, {"R099_07", "lr01"}, {"R099_08", "lr01"}};
    // Takes what follows the last slash, or the whole text without one: "res/card/actor/R099_02"
    // gives "R099_02" and so lr04.
    const std::string_view face = std::string_view(line.Src).substr(line.Src.rfind('/') + 1);
    const auto voice = std::ranges::find(voices, face, [](const auto& entry) { return entry.first; });
    // Faces that aren't listed stay silent, and speak() then lets a sound that is still playing go
    // on.
    if (voice == std::end(voices)) return {};
    const std::string file = "res/sound/talk/" + std::string(voice->second) + ".mp3";
    return resourceExists(file) ? file : "res/sound/talk/lr01.mp3";
}

} // namespace

// A dialogue of the tutorial: one line a tap, the speakers on both sides. The next step follows its last line.
class talkLayout : public DialoguePanel {
public:
    using Param = Talk;

    // An unknown step throws here, before anything is built.
    explicit talkLayout(const Param& param) : DialoguePanel(stepOf(param.taskId).talk), step_(stepOf(param.taskId)) {
        constexpr int usualDark = 50;
        get<Widget>("pl_dark").setOpacity(step_.touming < 0 ? usualDark : step_.touming);
        get<Widget>("img_night").setVisible(step_.touming == 255); // nothing is to be seen of the screen behind
        layout().onTap([this] { tapped(); });
        // Needs a step with at least one line; Guild opens a talk only for those.
        showLine();
    }

private:
    static const GuideDataRow& stepOf(int id) {
        if (const GuideDataRow* row = Guild::row(id)) return *row;
        throw std::invalid_argument("the tutorial has no step " + std::to_string(id));
    }

    void tapped() {
        if (++line_ < step_.talk.size()) {
            if (step_.ID == firstPresent && line_ == 1) showRise();
            return showLine();
        }
        const int next = step_.nextId;
        // Comes before the message and the offer below, so that whoever answers them finds the new
        // step.
        guild.nextTask();
        close();
        if (next == firstVisit) enterHarem();
        game.dispatch(GuideTalkEndMsg{next, this});
        announceScene();
    }

    // ---- the harem's first lesson ---------------------------------------------------------------------------------

    static constexpr int firstVisit = 10103, firstPresent = 10105;

    static void enterHarem() {
        if (Node* choice = director.running()->findNode("guideHougong")) choice->removeFromParent();
        pages::pushScene("haremScene");
    }

    static void showRise() {
        // The exchange empties the stored rise, so it is shown once; it lies one layer above the
        // talk.
        if (const auto rise = std::exchange(hougongEffect.rise, {}))
            pages::show("commEffect", Reveal{.rise = rise}, Layers::guide + 1);
    }

    // The step that comes now may belong to the screen that lay below the talk.
    void announceScene() {
        Scene& scene = *director.running();
        offerLesson(scene);
    }

    void showLine() {
        const DialogueRow& line = tb::Dialogue[step_.talk[line_]];
        DialoguePanel::showLine(line);
        speak(line);
    }

    static void speak(const DialogueRow& line) {
        const std::string voice = voiceOf(line);
        if (voice.empty()) return;
        // Stops the voice of the line before, which a quick tap may have cut short.
        gameAudio.stopSound();
        gameAudio.playSound(voice);
    }

    const GuideDataRow& step_;
    std::size_t line_ = 0;
};

PAGE(talkLayout)
