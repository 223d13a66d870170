/*
 * Packs small pictures onto shared textures. place and add get the pixels ready, and put looks for
 * a free part on the pages, newest first, and opens another page when none has room. The frame it
 * returns carries a Place, which gives the part back to its page when the last holder lets go.
 * Larger pictures get a texture of their own and never touch a page.
 */
#include "engine/draw/Atlas.h"

#include "engine/base/log.h"
#include "engine/scene/Director.h"

#include <algorithm>
#include <exception>
#include <optional>

// No powers of two: like nearly all other pictures, or the processor would need a shader of its own for each mixture.
Atlas atlas{4092, 2044}, letterAtlas{2044, 2044};

namespace {
// Side of the white square in the corner of each page, from which white() takes its spot.
constexpr int whiteSide = 4;

// Colours as the GPU mixes them.
std::string multiplied(std::string pixels) {
    for (std::size_t i = 0; i + 3 < pixels.size(); i += 4) {
        const int alpha = std::uint8_t(pixels[i + 3]);
        if (alpha == 255) continue;
        // Adding 127 rounds to the nearest value: 100 at alpha 129 is 50.6 and becomes 51, where
        // plain division would give 50.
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
        // Handed to the director because logs::warning changes shared state without a lock. The
        // text is copied, since the exception is gone by the time it is used.
        director.post([why = std::string(error.what())] { logs::warning("a picture can't be made: " + why); });
    }
    // Fills up with zero bytes, which are clear pixels, and cuts what is too long, so that
    // withEdges can count on full rows.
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
        // Clamping repeats the first row above the picture and the last one below it; a picture of
        // 1 by 1 becomes 3 by 3.
        const std::size_t from = std::size_t(std::clamp(y, 0, height - 1)) * row;
        wide.append(pixels, from, pixel).append(pixels, from, row).append(pixels, from + row - pixel, pixel);
    }
    return wide;
}
} // namespace

// Knows what is free on it.
class Atlas::Page : public Object {
public:
    // The free part starts to the right of the white square and runs the full height, so no
    // picture can cover the square.
    Page(int width, int height)
        : texture(make<Texture>(width, height, std::string())), // nobody draws what isn't filled
          free_{{whiteSide, 0, double(width - whiteSide), double(height)}} {
        texture->update(0, 0, whiteSide, whiteSide, std::string(whiteSide * whiteSide * 4, '\xFF'));
    }

    // The smallest free part that is large enough. Of what is left of it, the larger piece stays whole.
    std::optional<Rect> take(Size size) {
        const auto area = [](const Rect& part) { return part.width * part.height; };
        auto best = free_.end();
        for (auto one = free_.begin(); one != free_.end(); ++one)
            if (one->width >= size.width && one->height >= size.height &&
                (best == free_.end() || area(*one) < area(*best)))
                best = one;
        if (best == free_.end()) return std::nullopt;
        const Rect part = *best;
        free_.erase(best);
        const double right = part.width - size.width, below = part.height - size.height;
        // Compares the two possible full-length pieces. Taking 40x40 from 100x50 leaves 60 to the
        // right and 10 below: 60 * 50 is more than 10 * 100, so the right piece keeps the full
        // height as 60x50 and 40x10 remains below.
        const bool isWideLeft = right * part.height > below * part.width;
        give({part.x + size.width, part.y, right, isWideLeft ? part.height : size.height});
        give({part.x, part.y + size.height, isWideLeft ? size.width : part.width, below});
        return Rect{part.x, part.y, size.width, size.height};
    }

    // Joins the part with a free neighbour that shares a whole edge, then starts again with the
    // union, which may now match another one. So 8x16 beside 16x16 becomes 24x16. Each round takes
    // one entry out of free_, so it comes to an end.
    void give(Rect part) {
        if (part.empty()) return;
        for (auto one = free_.begin(); one != free_.end(); ++one) {
            const bool isBeside =
                one->y == part.y && one->height == part.height && (one->right() == part.x || part.right() == one->x);
            const bool isInLine =
                one->x == part.x && one->width == part.width && (one->top() == part.y || part.top() == one->y);
            if (!isBeside && !isInLine) continue;
            const Rect both{std::min(one->x, part.x), std::min(one->y, part.y),
                            part.width + (isBeside ? one->width : 0), part.height + (isInLine ? one->height : 0)};
            free_.erase(one);
            return give(both);
        }
        free_.push_back(part);
    }

    const Ref<Texture> texture;

private:
    // In no order. The parts don't overlap as long as give gets back only what take handed out.
    std::vector<Rect> free_;
};

// What a picture takes of a page, for as long as anybody holds its frame.
class Atlas::Place : public Object {
public:
    Place(Ref<Page> page, Rect part) : page_(std::move(page)), part_(part) {}
    ~Place() override {
        page_->texture->cancel(part_);
        page_->give(part_);
    }

private:
    // This reference keeps the page alive while a part of it is in use, as the atlas itself holds
    // only the newest page.
    Ref<Page> page_;
    Rect part_;
};

Atlas::Atlas(int pageWidth, int pageHeight) : pageWidth_(pageWidth), pageHeight_(pageHeight) {}
Atlas::~Atlas() = default;

void Atlas::open() {
    // Replacing newest_ lets go of the previous page, which lives on only through its places. The
    // clearing comes after this, so that a page nobody uses drops out at once.
    newest_ = make<Page>(pageWidth_, pageHeight_);
    std::erase_if(pages_, [](const Weak<Page>& page) { return !page; });
    pages_.insert(pages_.begin(), newest_);
}

Frame Atlas::put(int width, int height, ahead::Bytes withEdges) {
    const int wide = width + 2, high = height + 2;
    // Rounds up to a multiple of 8: a picture 30 wide needs 32 with its edges and takes 32, one of
    // 31 needs 33 and takes 40.
    const auto rounded = [](int length) { return double((length + 7) / 8 * 8); }; // pages don't fall into crumbs
    const Size needed{rounded(wide), rounded(high)};
    // What wouldn't fit even an empty page gets an empty frame. The limits match the free part of
    // a new page, so the attempt after open() finds room.
    if (width <= 0 || height <= 0 || needed.width > pageWidth_ - whiteSide || needed.height > pageHeight_) return {};
    const auto placeOn = [&](Page& page) -> Frame {
        const std::optional<Rect> part = page.take(needed);
        if (!part) return {};
        // The pixels are moved only once a part is found; a page without room leaves them for the
        // next one.
        page.texture->update(int(part->x), int(part->y), wide, high, std::move(withEdges));
        // The frame starts one pixel in, so the repeated edges are there for smoothing but aren't
        // part of the picture.
        Frame frame{page.texture, {part->x + 1, part->y + 1, double(width), double(height)}};
        frame.place = make<Place>(&page, *part);
        return frame;
    };
    for (const Weak<Page>& page : pages_)
        if (page)
            if (const Frame frame = placeOn(*page)) return frame;
    open();
    return placeOn(*newest_);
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
    // No repeated edges here, as the picture has no neighbours on its texture.
    const ahead::Bytes whole =
        ahead::begin([width, height, pixels = std::move(pixels)] { return made(pixels, width, height); });
    return {make<Texture>(width, height, whole), {0, 0, double(width), double(height)}};
}

Frame Atlas::white() {
    if (!newest_) open();
    // The inner 2x2 of the 4x4 square: smoothing at its border meets only white.
    return {newest_->texture, {1, 1, whiteSide - 2, whiteSide - 2}};
}

// Pages whose frames are still held live on until those go, but take no more pictures.
void Atlas::reset() {
    newest_ = nullptr;
    pages_.clear();
}
