#pragma once

#include "engine/ui/Scroll.h"
#include "tables/CharId.h"

#include <string>

struct LuckySkillRow;

// What stands below a hero's portrait, one part after another, each as high as its words.

void addHeading(ListView& sections, const std::string& title);
void addParagraph(ListView& sections, const std::string& words);
// Who belongs together, in the colours of those who stand in the line-up. `hero`: whose page it is; none: the leader's.
void addBond(ListView& sections, const LuckySkillRow& bond, CharId hero);

void markChosen(Panel& icons, std::size_t index); // of the skills
