#include "engine/draw/Texture.h"

#include "engine/draw/card.h"

#include <utility>

Texture::Texture(int width, int height, std::string pixels) : width_(width), height_(height) {
    update(0, 0, width, height, std::move(pixels));
}

Texture::~Texture() {
    if (id_ != 0) card::forget(card::Thing::texture, id_, context_);
}

void Texture::update(int x, int y, int width, int height, std::string pixels) {
    pixels.resize(std::size_t(width) * std::size_t(height) * 4); // whatever a caller got wrong, nothing reads beyond
    news_.push_back({x, y, width, height, std::move(pixels)});
}
