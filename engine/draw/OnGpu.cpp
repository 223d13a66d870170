/*
 * Brings the textures on the GPU up to date with their pixels in memory, and counts the bytes
 * handed over in a frame. isLate() tells whether a part would have to be waited for, and may order
 * a large texture from the loader; bring() makes sure of the part, waiting if it must. Both try a
 * spare texture of the same size before a new one is made. beginFrame() starts the count afresh
 * and takes in what the loader has finished.
 */
#include "engine/draw/OnGpu.h"

#include "engine/draw/gpu.h"

#include <GLES2/gl2.h>
#include <algorithm>
#include <utility>

namespace {

constexpr std::size_t enough = 4 << 20; // bytes to hand over in one frame

int nextContext() {
    static int last = 0;
    return ++last;
}

} // namespace

Canvas::OnGpu::OnGpu() : context(nextContext()) {}

void Canvas::OnGpu::beginFrame() {
    handedOver_ = 0;
    takeLoaded();
    sweep();
}

void Canvas::OnGpu::sweep() {
    constexpr int pageSize = 2000 * 2000;
    // Only textures above 2000 * 2000 pixels are kept for reuse, three at most; the others are
    // deleted.
    constexpr std::size_t mostSpares = 3;
    for (const gpu::Forgotten& one : gpu::takeForgotten()) {
        if (one.context != context) continue; // its canvas is gone, and took it along
        if (one.thing == gpu::Thing::program)
            glDeleteProgram(one.id);
        else if (one.width * one.height > pageSize && spares_.size() < mostSpares)
            spares_.push_back({one.id, one.width, one.height});
        else
            glDeleteTextures(1, &one.id);
    }
}

bool Canvas::OnGpu::isLate(Texture& texture, Rect part) {
    if (!ahead::Workers::areThere()) return false;
    // A patch also counts as late once the frame has handed over more than enough, even if its
    // pixels are ready; the next frame counts from 0 again.
    return isLoading(texture) || std::ranges::any_of(texture.news_, [&](const Texture::Patch& patch) {
               return patch.isWithin(part) && (handedOver_ > enough || !patch.pixels.areReady());
           });
}

// Large ones come by the loader.
bool Canvas::OnGpu::isLoading(Texture& texture) {
    constexpr int large = 512 * 512;
    const bool isThere = texture.context_ == context;
    if (isThere || texture.width_ * texture.height_ < large || takeSpare(texture)) return false;
    // No order goes out before the first pixels are ready, or the loader's thread would wait for
    // them and hold up the orders behind.
    if (!texture.news_.empty() && !texture.news_[0].pixels.areReady()) return true;
    // The exchange leaves makeLoader_ empty, so it is asked only once.
    if (makeLoader_) loader_ = std::exchange(makeLoader_, nullptr)();
    if (!loader_) return false;
    if (std::ranges::none_of(loading_, [&](const auto& one) { return one.texture.get() == &texture; }))
        loading_.push_back({&texture, loader_->put(texture.width_, texture.height_, takeFirst(texture))});
    return true;
}

// What lay on it doesn't matter to a page of pictures; a texture without any begins clear.
bool Canvas::OnGpu::takeSpare(Texture& texture) {
    if (texture.news_.empty()) return false;
    const auto found = std::ranges::find_if(spares_, [&texture](const Spare& spare) {
        return spare.width == texture.width_ && spare.height == texture.height_;
    });
    if (found == spares_.end()) return false;
    texture.id_ = found->id;
    texture.context_ = context;
    spares_.erase(found);
    return true;
}

// What fills a new texture as a whole: its own pixels or none at all.
ahead::Bytes Canvas::OnGpu::takeFirst(Texture& texture) {
    auto& news = texture.news_;
    if (news.empty() || news[0].width != texture.width_ || news[0].height != texture.height_)
        return ahead::begin([size = std::size_t(texture.width_) * std::size_t(texture.height_) * 4] {
            return std::string(size, '\0');
        });
    ahead::Bytes pixels = std::move(news[0].pixels);
    // Taken out of the news, or bring() would upload the same pixels again as a patch.
    news.erase(news.begin());
    return pixels;
}

void Canvas::OnGpu::takeLoaded() {
    std::erase_if(loading_, [this](const Loading& one) {
        const unsigned id = one.order->texture;
        if (id == 0) return false;
        if (one.texture) {
            one.texture->id_ = id;
            one.texture->context_ = context;
        } else {
            // The texture went away while its order ran, so the id has no other owner to delete
            // it.
            glDeleteTextures(1, &id);
        }
        return true;
    });
}

unsigned Canvas::OnGpu::bring(Texture& texture, Rect part) {
    const auto underWay = std::ranges::find(loading_, &texture, [](const auto& one) { return one.texture.get(); });
    if (underWay != loading_.end()) {
        // Blocks until the loader has stored an id; takeLoaded() then sets the context, so no
        // second texture is made below.
        underWay->order->texture.wait(0);
        takeLoaded();
    }
    if (texture.context_ != context && !takeSpare(texture)) {
        texture.context_ = context;
        texture.id_ = gpu::makeTexture(texture.width_, texture.height_, takeFirst(texture)());
        handedOver_ += std::size_t(texture.width_) * std::size_t(texture.height_) * 4;
    }
    const bool hasHelp = ahead::Workers::areThere();
    std::erase_if(texture.news_, [&](const Texture::Patch& patch) {
        // Ready patches outside the part go along while the count is below the limit. At exactly 4
        // << 20 bytes, as after one picture of 1024 * 1024, no more of them do, though isLate()
        // still lets needed ones through.
        const bool isOnTheWay = hasHelp && handedOver_ < enough && patch.pixels.areReady();
        if (!patch.isWithin(part) && !isOnTheWay) return false;
        std::string pixels = patch.pixels();
        if (pixels.empty()) return true;
        pixels.resize(std::size_t(patch.width) * std::size_t(patch.height) * 4); // nothing reads beyond them
        glBindTexture(GL_TEXTURE_2D, texture.id_);
        glTexSubImage2D(GL_TEXTURE_2D, 0, patch.x, patch.y, patch.width, patch.height, GL_RGBA, GL_UNSIGNED_BYTE,
                        pixels.data());
        handedOver_ += pixels.size();
        return true;
    });
    return texture.id_;
}
