#pragma once

#include "engine/draw/Canvas.h"
#include "engine/draw/Loader.h"

#include <functional>
#include <memory>
#include <vector>

// Brings textures to the GPU, as many in a frame as it has time for, and frees those that have gone.
class Canvas::OnGpu {
public:
    OnGpu();
    const int context; // what lies on the GPU belongs to one

    void helpedBy(std::function<std::unique_ptr<Loader>()> makeLoader) { makeLoader_ = std::move(makeLoader); }
    void beginFrame();
    void sweep();
    // What a frame leaves out for the next ones: pictures that others still make, and all that goes beyond what the
    // GPU takes in a moment.
    bool isLate(Texture& texture, Rect part);
    unsigned bring(Texture& texture, Rect part); // the GPU's name for it, with its newest pixels there

private:
    struct Loading {
        Weak<Texture> texture;
        std::shared_ptr<const Loader::Order> order;
    };
    struct Spare {
        unsigned id;
        int width, height;
    };
    bool isLoading(Texture& texture);
    bool takeSpare(Texture& texture);
    static ahead::Bytes takeFirst(Texture& texture);
    void takeLoaded();

    std::function<std::unique_ptr<Loader>()> makeLoader_;
    std::unique_ptr<Loader> loader_;
    std::vector<Loading> loading_;
    std::vector<Spare> spares_;  // pages of pictures that have gone: the next ones need no fresh memory
    std::size_t handedOver_ = 0; // bytes, in this frame
};
