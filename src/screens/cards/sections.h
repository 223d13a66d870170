#pragma once

#include "engine/ui/Scroll.h"

#include <string>

struct LuckySkillRow;

// The paragraphs below a hero's portrait, each as high as its words.
namespace gameUtil {

void addParagraph(ListView& sections, const std::string& title, const std::string& words);
void addBond(ListView& sections, const LuckySkillRow& bond); // who belongs together, and whether all of them stand

void markChosen(Panel& icons, std::size_t index); // of the skills above them

} // namespace gameUtil
