#pragma once

#include "tables/Table.h"

// A riddle of the lantern festival with two answers.
struct LanternRiddleRow {
    CharId ID;
    std::string Name{}; // the question
    std::string Answer1{};
    std::string Answer2{};
    int CorrectIndex{};
    int RewardType{};    // the pool that a wrong answer draws from
    int PreRewardType{}; // and that of the right one, which the page shows beforehand
    int Probability{};   // unread: they come one after the other
    FIELDS(ID, Name, Answer1, Answer2, CorrectIndex, RewardType, PreRewardType, Probability)
};

namespace tb {
inline Table<LanternRiddleRow> LanternRiddle{"LanternRiddleRes"};
}
