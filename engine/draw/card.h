#pragma once

#include <cstddef>
#include <string>

namespace card {

// What lies on the graphics card is freed by the canvas that put it there, and between frames: an object may go at any
// time, also after its canvas.
enum class Thing { texture, program };
void forget(Thing thing, unsigned id, int context);

constexpr std::size_t maxTextures = 2; // in one call: pictures and letters. More make each pixel dearer than they save
unsigned buildUsualProgram(std::size_t textures);
// With an empty vertex source: the usual one. 0 when it can't be built.
unsigned buildProgram(const std::string& vertex, const std::string& fragment);

} // namespace card
