#pragma once

#include "tables/CharId.h"

#include <vector>

// What is said, one line of the dialogue table a tap. Both screens end with a GuideTalkEndMsg.

struct Talk { // talkLayout: the lines of a step of the tutorial, which goes on with them
    int taskId = 0;
};

struct FightTalk { // fightTalkLayout: of a stage's story, in battle
    std::vector<CharId> lines{};
};
