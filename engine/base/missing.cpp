/*
 * Answers for resources that have no file: missing() hands out the maker set last, or else one
 * shared object whose answers are all empty.
 */
#include "engine/base/missing.h"

#include "engine/anim/Rig.h"
#include "engine/base/files.h"
#include "engine/draw/Texture.h"

#include <utility>

bool Missing::exists(std::string_view) { return false; }
Frame Missing::picture(std::string_view) { return {}; }
std::optional<RigFigure> Missing::animation(std::string_view) { return std::nullopt; }
std::optional<std::string> Missing::file(std::string_view) { return std::nullopt; }
std::optional<Missing::Sound> Missing::sound(std::string_view) { return std::nullopt; }

static constinit Missing* theMaker = nullptr; // set before the program's other globals are there

Missing& missing() {
    static Missing nothing;
    return theMaker ? *theMaker : nothing;
}
// The pointer is only borrowed: whoever sets a maker keeps it alive until another takes its place.
Missing* setMissing(Missing* maker) { return std::exchange(theMaker, maker); }

bool resourceExists(std::string_view name) { return files::find(name) || missing().exists(name); }
