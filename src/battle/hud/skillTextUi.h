#pragma once

#include "engine/scene/Node.h"
#include "model/messages/GroupRecord.h"

#include <tuple>

// The names of skills: each sweeps in from its own side as the skill begins, with the face of who uses it, the word of
// a special strike above it and the divine weapon that has a part in it below.
class skillTextUi : public Node {
public:
    skillTextUi();
    // Not for basic attacks, and once for a skill that goes on.
    void playSkillTextByID(const BattleAction& record, const std::string& portrait);

private:
    std::tuple<CharId, bool, int> lastTimeSkillInfo_{};
};
