#pragma once

#include "model/harem.h"

#include <string>
#include <vector>

// Every beauty of the game as the harem shows them: first those who live there, then who waits to be taken in, then who
// isn't met yet, each as her level-1 row until then.

std::vector<Concubine> haremRoster();

// What her level gives the leader: each thing that it raises, summed up over her levels.
struct BeautyBonus {
    std::string name, stat; // "攻击加成", "Attack"
    double value = 0;
};
std::vector<BeautyBonus> bonusesOf(const HaremRow& beauty);
BeautyBonus bonusOf(const HaremRow& beauty); // the first of them
// What these beauties give together, a line for each thing, also where it is nothing.
std::vector<BeautyBonus> sumsOf(const std::vector<Concubine>& beauties);
std::string haremTitle(int beautyLv);

// How far the harem is from the leader's next rise.
struct NextRise {
    std::string text;
    int RoleLv = 0; // whose badge ends the text; 0: it says all
};
NextRise nextLeaderRise();
