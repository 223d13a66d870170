/*
 * Decides whether somebody speaks at a given point of a battle, opens the page for it and returns
 * a moment that comes when the talk has ended. Story lines come from the stage's list, which is
 * read forwards only; tutorial lines come from the guide's current step. Both share ended_, the
 * signal of the latest talk, which is already past when nobody speaks. Callers can therefore wait
 * for any result without asking whether there was a talk.
 */
#include "battle/actions/stageTalks.h"

#include "core/BaseScene.h"
#include "core/Layers.h"
#include "core/config.h"
#include "core/events/guide.h"
#include "core/pages.h"
#include "engine/scene/Director.h"
#include "model/guideStep.h"
#include "model/messages/GroupRecord.h"
#include "model/messages/fightParam.h"
#include "model/params/talks.h"
#include "tables/Dialogue.h"
#include "tables/GuideData.h"
#include "tables/Stage.h"

#include <algorithm>
#include <array>

namespace {

bool isFlight(const BattleAction& action) { return action.ActID == "AFLY"_id; }

} // namespace

// Without a stage row, or on a stage that is neither new nor under test, the list stays empty and
// each story moment passes at once.
stageTalks::stageTalks(BaseScene& scene) : scene_(scene), ended_(past()) {
    const StageRow* stage = tb::Stage.find(fightParam.uiCurrentStageID);
    if (stage && (fightParam._stageIsNew || config.testStageDialoge)) DialogIDs = stage->Dialogs;
    // ended_ is replaced before the signal comes, so whoever wakes up finds isOpen() false and may
    // open the next talk without its signal being overwritten. The handler keeps this, so the
    // object must stay where it is while the scene can deliver the message.
    scene.on<GuideTalkEndMsg>([this](const GuideTalkEndMsg&) { std::exchange(ended_, past())->come(); });
}

Moment stageTalks::open(std::string_view page, const std::any& talk) {
    if (!pages::show(page, talk, Layers::guide)) return past();
    ended_ = std::make_shared<Signal>();
    return ended_;
}

// Lines run from the code to the next entry that isn't in the Dialogue table. With T000, a, b,
// T001, c, asking for T000 gives a and b and sets taskIndex to 3. Asking for T001 first would pass
// over a and b for good; a code that isn't found changes nothing.
Moment stageTalks::triggerTalk(std::string_view moment) {
    const auto found = std::find(DialogIDs.begin() + std::ptrdiff_t(taskIndex), DialogIDs.end(), CharId(moment));
    if (found == DialogIDs.end()) return past();
    const auto end = std::find_if(found + 1, DialogIDs.end(), [](CharId id) { return !tb::Dialogue.find(id); });
    taskIndex = std::size_t(end - DialogIDs.begin());
    if (found + 1 == end) return past();
    return open("fightTalkLayout", FightTalk{{found + 1, end}});
}

Moment stageTalks::waveBegins(int group) {
    constexpr std::array codes{"T000", "T022", "T023"};
    return group <= int(codes.size()) ? triggerTalk(codes[std::size_t(group - 1)]) : past();
}

Moment stageTalks::triggerTalkUI(const GroupRecord& wave, std::size_t played, std::size_t next) {
    const std::vector<BattleAction>& actions = wave.ActDefs;
    const int group = fightParam.uiCurrentGroup;
    if (actions[played].actionCallBack) return tutorialSpeaks();
    if (group <= 2) { // flights speak; from the third wave on they are actions like others
        if (isFlight(actions[played])) return triggerTalk(group == 2 ? "T003" : played == 0 ? "T001" : "T002");
        if (next < actions.size() && isFlight(actions[next])) return triggerTalk(group == 1 ? "T011" : "T012");
    }
    // Fragments are spoken of only if T013 opened no talk, since a second one would replace ended_
    // while the first is still being read.
    if (group != 3 || !wave.bWin) return past();
    const Moment end = next == actions.size() ? triggerTalk("T013") : past();
    return end->hasCome ? speakOfFragments(wave, next) : end;
}

Moment stageTalks::tutorialSpeaks() { return tutorial(hasPlayer() ? GuideStep::stored() : guideStep.getCurTaskId()); }

// The step's lines, or the button of the battle that it leads to.
Moment stageTalks::tutorial(int step) {
    constexpr int speedButton = 10038;
    if (step >= GuideStep::finished) return past();
    if (step == speedButton) {
        ended_ = std::make_shared<Signal>();
        // The short delay lets the caller receive the signal before the button's message goes out.
        scene_.after(0.01, [this] { game.dispatch(UiMsg{UiCode::CCNODE_ENTER, &scene_, 1}); });
        return ended_;
    }
    const auto row = std::ranges::find(tb::GuideData, step, &GuideDataRow::ID);
    return row == tb::GuideData.end() || row->talk.empty() ? past() : open("talkLayout", Talk{step});
}

// The mascot's strike at the end of a third wave shows what boss fragments are for, once they have opened.
Moment stageTalks::speakOfFragments(const GroupRecord& wave, std::size_t next) {
    constexpr int formEnd1 = 90506, formEnd2 = 90505;
    const std::size_t left = wave.ActDefs.size() - next;
    // Counted from the end: of 8 records, next = 8 leaves 0 and next = 6 leaves 2; other
    // remainders stay silent.
    if (!guideStep.BossSuiPianTag || wave.ActDefs.back().ActID != "ADHT"_id || (left != 0 && left != 2)) return past();
    return tutorial(left == 0 ? formEnd1 : formEnd2);
}

// ---- a greeting ---------------------------------------------------------------------------------------------------

Ref<Node> JumpNewGuyLeadInit() {
    Ref<Node> listener = make<Node>();
    const auto began = [touchRecord = 0](const Touch& touch) mutable {
        constexpr std::array codeSeq{1, 2, 2, 4}; // quarters: 1 and 2 above, 3 and 4 below
        const Size screen = director.visibleSize();
        const int quarter = 1 + (touch.point.x >= screen.width / 2) + 2 * (touch.point.y < screen.height / 2);
        // A wrong touch sets the count back to 0 and isn't itself taken as a new first one: after
        // 1, 2, 1 the sequence still has to start with another 1.
        touchRecord = quarter == codeSeq.at(std::size_t(touchRecord)) ? touchRecord + 1 : 0;
        if (touchRecord == int(codeSeq.size())) {
            touchRecord = 0;
            pages::show("popThreeLayout", PopText{"Happy Christmas!!!"}, Layers::popup);
        }
        return false;
    };
    listener->listenTouch({.began = began, .inFront = true}); // also while somebody speaks
    return listener;
}
