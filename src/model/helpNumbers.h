#pragma once

#include <string>

// Help texts name the rules' numbers, "每次抢夺消耗{seizure}友情点", and so tell what holds now.
std::string withNumbers(std::string text);
