#pragma once

#include <string>
#include <string_view>

// How the painters of portraits (art/people) show somebody whom everybody knows: " ruddy longBeard hood glaive"
// for 关羽. Empty for all others, who get looks of their own.
std::string looksOf(std::string_view name);
