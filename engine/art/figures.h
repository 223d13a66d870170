#pragma once

#include "engine/base/geometry.h"

#include <string>

class Sheet;

// Whom a stand-in portrait shows, in silhouette: warrior, rider, scholar, king, lady, soldier, archer, adept; and of
// beasts boar, wolf, bird, dragon.
namespace figures {

bool exists(const std::string& name);
// `shoulders` is the point between them; at a scale of 1 they are some 250 wide.
void draw(const std::string& name, Sheet& sheet, Color nation, Vec2 shoulders, double scale);

} // namespace figures
