#pragma once

#include <string>
#include <vector>

// What a fuzz target gives: sound inputs to start from, and the call that must survive whatever becomes of them.
std::vector<std::string> samples();
void take(const std::string& input);
