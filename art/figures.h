#pragma once

#include "engine/base/geometry.h"

#include <cstdint>
#include <string>
#include <string_view>

class Sheet;

// Whom a stand-in portrait shows, warrior, rider, scholar, king, lady, sadLady, heroine, soldier, archer, adept; and of
// beasts boar, bear, wolf, tiger, bird, dragon.
namespace figures {

bool exists(std::string_view name);
// `shoulders` is the point between them; at a scale of 1 they are some 250 wide. Each `person` has a beard, arms and
// colours of his own. An unknown name draws nobody.
void draw(std::string_view name, Sheet& sheet, Color nation, Vec2 shoulders, double scale, std::uint32_t person = 0);
// By the first two characters of a name, so that somebody keeps his looks through all ranks.
std::uint32_t personOf(std::string_view name);

} // namespace figures
