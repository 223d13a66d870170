#include "engine/draw/Texture.h"

#include "engine/draw/card.h"

#include <utility>

Texture::Texture(int width, int height, Pixels pixels) : width_(width), height_(height) {
    update(0, 0, width, height, std::move(pixels));
}

Texture::Texture(int width, int height, std::string pixels)
    : Texture(width, height, Pixels([pixels = std::move(pixels)]() mutable { return std::move(pixels); })) {}

Texture::~Texture() {
    if (id_ != 0) card::forget(card::Thing::texture, id_, context_);
}

void Texture::update(int x, int y, int width, int height, Pixels pixels) {
    news_.push_back({x, y, width, height, std::move(pixels)});
}
