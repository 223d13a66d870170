#pragma once

#include "tables/LuckySkill.h"

#include <string>
#include <vector>

// A bond of fate as the pages of heroes tell it: who of it stands in the line-up, and what it brings in words.

struct BondStory {
    struct Partner {
        std::string name;
        bool isThere = false;
    };
    std::vector<Partner> partners{};
    int count = 0; // of those who are there; somebody of the right nation counts once more
    bool isComplete = false;
    std::string joining{}, bonus{}; // "一起上阵增加", "大量攻击"
    bool isStrong = false;          // the bonus has the strongest of the words
};
BondStory storyOf(const LuckySkillRow& bond, CharId hero); // on this hero's page; none: on the leader's
