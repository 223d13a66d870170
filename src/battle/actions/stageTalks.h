#pragma once

#include "battle/Effect.h"
#include "tables/CharId.h"

#include <any>
#include <string_view>
#include <vector>

class BaseScene;
struct BattleAction;
struct GroupRecord;

// Who speaks during a battle. A stage that is new to the player has a story: its row lists codes of moments, each with
// the lines that are said then. Battles by script let the tutorial speak after the actions that they mark.
//
//   T000 T022 T023   a wave begins            T001 T002 T003   the line-up has arrived
//   T011 T012 T013   before it flies on, and after the last action of the third wave
//   T102 T103        over the result of a won and of a lost battle
class stageTalks {
public:
    explicit stageTalks(BaseScene& scene); // of the battle that fightParam speaks of

    Moment triggerTalk(std::string_view moment); // comes when the last line has been read; at once when there is none
    Moment waveBegins(int group);
    Moment tutorialSpeaks(); // of the step that the player has come to, if it has lines
    bool isOpen() const { return !ended_->hasCome; }
    // After an action and all that belongs to it; `next` is the first record still to be played.
    Moment triggerTalkUI(const GroupRecord& wave, std::size_t played, std::size_t next);

private:
    Moment open(std::string_view page, const std::any& talk);
    Moment tutorial(int step);
    Moment speakOfFragments(const GroupRecord& wave, std::size_t next);

    BaseScene& scene_;
    std::vector<CharId> DialogIDs;
    std::size_t taskIndex = 0; // what stands before it has had its moment
    Moment ended_;
};

// Touches the screen's quarters in the right order, and finds a greeting. For the prologue.
Ref<Node> JumpNewGuyLeadInit();
