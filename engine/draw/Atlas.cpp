#include "engine/draw/Atlas.h"

#include "engine/base/log.h"
#include "engine/scene/Director.h"

#include <algorithm>
#include <exception>

// No powers of two: like nearly all other pictures, or the processor would need a shader of its own for each mixture.
Atlas atlas{4092, 2044}, letterAtlas{2044, 2044};

namespace {
constexpr int whiteSide = 4;

// Colours as the GPU mixes them.
std::string multiplied(std::string pixels) {
    for (std::size_t i = 0; i + 3 < pixels.size(); i += 4) {
        const int alpha = std::uint8_t(pixels[i + 3]);
        if (alpha == 255) continue;
        for (std::size_t c = i; c < i + 3; ++c) pixels[c] = char((std::uint8_t(pixels[c]) * alpha + 127) / 255);
    }
    return pixels;
}

// What can't be made stays clear: beside the game nobody could catch the failure.
std::string made(const std::function<std::string()>& pixels, int width, int height) {
    std::string all;
    try {
        all = multiplied(pixels());
    } catch (const std::exception& error) {
        director.post([why = std::string(error.what())] { logs::warning("a picture can't be made: " + why); });
    }
    all.resize(std::size_t(width) * std::size_t(height) * 4);
    return all;
}

// With its edge pixels once more all round: smoothing at the edge then never takes in a neighbour.
std::string withEdges(int width, int height, std::string pixels) {
    constexpr std::size_t pixel = 4;
    const std::size_t row = std::size_t(width) * pixel;
    std::string wide;
    wide.reserve((row + 2 * pixel) * std::size_t(height + 2));
    for (int y = -1; y <= height; ++y) {
        const std::size_t from = std::size_t(std::clamp(y, 0, height - 1)) * row;
        wide.append(pixels, from, pixel).append(pixels, from, row).append(pixels, from + row - pixel, pixel);
    }
    return wide;
}
} // namespace

void Atlas::open() {
    page_ = make<Texture>(pageWidth_, pageHeight_, std::string()); // nobody draws what isn't filled
    page_->update(0, 0, whiteSide, whiteSide, std::string(whiteSide * whiteSide * 4, '\xFF'));
    x_ = whiteSide;
    y_ = 0;
    rowHeight_ = whiteSide;
}

Frame Atlas::put(int width, int height, ahead::Bytes withEdges) {
    const int wide = width + 2, high = height + 2;
    if (width <= 0 || height <= 0 || wide > pageWidth_ || high > pageHeight_) return {};
    if (!page_) open();
    if (x_ + wide > pageWidth_) {
        x_ = 0;
        y_ += rowHeight_;
        rowHeight_ = 0;
    }
    if (y_ + high > pageHeight_) open();
    page_->update(x_, y_, wide, high, std::move(withEdges));
    const Frame frame{page_, {x_ + 1.0, y_ + 1.0, double(width), double(height)}};
    x_ += wide;
    rowHeight_ = std::max(rowHeight_, high);
    return frame;
}

Frame Atlas::add(int width, int height, std::string pixels) {
    return put(width, height, withEdges(width, height, multiplied(std::move(pixels))));
}

Frame Atlas::place(int width, int height, std::function<std::string()> pixels) {
    constexpr int small = 600;
    if (width <= small && height <= small)
        return put(width, height, ahead::begin([width, height, pixels = std::move(pixels)] {
                       return withEdges(width, height, made(pixels, width, height));
                   }));
    const ahead::Bytes whole =
        ahead::begin([width, height, pixels = std::move(pixels)] { return made(pixels, width, height); });
    return {make<Texture>(width, height, whole), {0, 0, double(width), double(height)}};
}

Frame Atlas::white() {
    if (!page_) open();
    return {page_, {1, 1, whiteSide - 2, whiteSide - 2}};
}

void Atlas::reset() { *this = {pageWidth_, pageHeight_}; }
