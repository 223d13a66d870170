#pragma once

#include "engine/scene/Node.h"
#include "model/messages/GroupRecord.h"

#include <tuple>

// The names of skills: each sweeps in from its own side as the skill begins, with the word of a special strike above it
// and the divine weapon that has a part in it below.
class skillTextUi : public Node {
public:
    skillTextUi();
    void playSkillTextByID(const BattleAction& record); // not for basic attacks, and once for a skill that goes on

private:
    std::tuple<CharId, bool, int> lastTimeSkillInfo_{};
};
