/*
 * Keeps shader sources and uniform values in memory until they are needed for drawing. Nothing
 * here calls the graphics library; even the destructor only hands the program's name on.
 */
#include "engine/draw/Program.h"

#include "engine/draw/Texture.h"
#include "engine/draw/gpu.h"

#include <algorithm>

Program::Program(std::string vertexSource, std::string fragmentSource)
    : vertex_(std::move(vertexSource)), fragment_(std::move(fragmentSource)) {}

Program::~Program() {
    // An id of 0 means that nothing was built, so there is nothing to free.
    if (id_ != 0) gpu::forget(gpu::Thing::program, id_, context_);
}

void Program::set(const std::string& uniform, double value) { put({uniform, value}); }
void Program::set(const std::string& uniform, Vec2 value) { put({uniform, value}); }
void Program::set(const std::string& uniform, Color value) { put({uniform, value}); }
void Program::set(const std::string& uniform, Ref<Texture> value) { put({uniform, value}); }

// Holds one entry for each name: a later value replaces the earlier one, even with another type.
void Program::put(Uniform uniform) {
    const auto found = std::ranges::find(uniforms_, uniform.name, &Uniform::name);
    if (found != uniforms_.end())
        *found = std::move(uniform);
    else
        uniforms_.push_back(std::move(uniform));
}
