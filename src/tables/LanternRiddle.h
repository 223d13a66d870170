#pragma once

#include "tables/Table.h"

// A riddle of the lantern festival with two answers.
struct LanternRiddleRow {
    CharId ID;
    std::string Name{}; // the question
    std::string Answer1{};
    std::string Answer2{};
    int CorrectIndex{}; // shown: the prize comes for any answer
    int RewardType{};
    int PreRewardType{}; // unread: the prize itself is shown beforehand
    int Probability{};   // unread: they come one after the other
    FIELDS(ID, Name, Answer1, Answer2, CorrectIndex, RewardType, PreRewardType, Probability)
};

namespace tb {
inline Table<LanternRiddleRow> LanternRiddle{"LanternRiddleRes"};
}
