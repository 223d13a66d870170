#pragma once

#include <filesystem>
#include <string_view>

// Where the font of a name that the game uses ("res/fonts/heiti.ttf") really lies on this machine.
std::filesystem::path fontFile(std::string_view name);
