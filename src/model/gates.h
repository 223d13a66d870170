#pragma once

#include <cstdint>
#include <string>
#include <string_view>

// Small rules that screens everywhere ask for: is a feature open, how does a time or a name read.

bool getModuleSwitch(std::string_view feature); // open unless the server has closed it

std::string timeTransform(std::int64_t seconds); // "3天", or hours, minutes and seconds
std::string getTimeDes(std::int64_t secondsAgo); // "刚刚", "今天" ...

bool nameOverLength(std::string_view name);
std::string beyongThreeWord(std::string_view text); // at most three Chinese characters and ".."
std::string overString(std::string_view text);      // about four
bool verifyPassword(std::string_view password);     // letters and digits alone
