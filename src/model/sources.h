#pragma once

#include <string>
#include <vector>

// What tables ask for and nothing gives, or ask for in greater number than there is, and what can be won for nothing: a
// line each, as tables::faults() has them.
std::vector<std::string> sourceFaults();
