#pragma once

#include "engine/base/geometry.h"

#include <optional>
#include <string>
#include <string_view>

// Whom or what a picture shows, as the tables know it: "res/card/head/H001.png" is 刘备, on the colour of Shu.
struct Subject {
    std::string label; // usually a name; the picture shows as much as fits
    std::optional<Color> ground{}, frame{};
    std::string figure{}; // a person's: warrior, rider ...; a skill's element and what it throws: "fire shaft"
};
std::optional<Subject> subjectOf(std::string_view path);
