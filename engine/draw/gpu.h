#pragma once

#include <cstddef>
#include <string>
#include <vector>

namespace gpu {

// What lies on the GPU is freed by the canvas that put it there, and between frames: an object may go at any
// time, also after its canvas.
enum class Thing { texture, program };
struct Forgotten {
    Thing thing;
    unsigned id;
    int context, width, height;
};
void forget(Thing thing, unsigned id, int context, int width = 0, int height = 0);
std::vector<Forgotten> takeForgotten(); // since the last call

// With these pixels; whatever lay there before where there are none. It stays bound.
unsigned makeTexture(int width, int height, std::string pixels);

constexpr std::size_t maxTextures = 5; // in one call: the pages of pictures and letters that a screen may need
unsigned buildUsualProgram(std::size_t textures);
// With an empty vertex source: the usual one. 0 when it can't be built.
unsigned buildProgram(const std::string& vertex, const std::string& fragment);

} // namespace gpu
