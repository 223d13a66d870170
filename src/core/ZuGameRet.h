#pragma once

#include <string>

// What the result codes of the server's answers say to the player.
const std::string& resultText(int result);
void showResult(int result); // as a short notice; noAnswer has nothing to say

inline constexpr int noAnswer = -1; // in place of a result: the request was lost with its link

// Takes the refusal of a request without a word: `insist(ArenaInfo{}, show, silently)`.
inline constexpr auto silently = [](int) {};
