/*
 * Collects pixel changes as a queue of patches, in the order they came; the first full picture is
 * just a patch too.
 */
#include "engine/draw/Texture.h"

#include "engine/draw/gpu.h"

#include <utility>

Texture::Texture(int width, int height, ahead::Bytes pixels) : width_(width), height_(height) {
    update(0, 0, width, height, std::move(pixels));
}

Texture::~Texture() {
    if (id_ != 0) gpu::forget(gpu::Thing::texture, id_, context_, width_, height_);
}

void Texture::update(int x, int y, int width, int height, ahead::Bytes pixels) {
    news_.push_back({x, y, width, height, std::move(pixels)});
}

void Texture::cancel(Rect part) {
    // Drops only patches that lie wholly inside the part. One of 10 by 10 stays when just its 5 by
    // 5 corner is cancelled, since its other pixels are still wanted.
    std::erase_if(news_, [part](const Patch& patch) {
        const Rect whole{double(patch.x), double(patch.y), double(patch.width), double(patch.height)};
        return whole.intersection(part) == whole;
    });
}

bool Texture::Patch::isWithin(Rect part) const {
    return !part.intersection({double(x), double(y), double(width), double(height)}).empty();
}
