/*
 * Finds pictures by name and keeps them in two maps, one for frames that sheets name and one for
 * whole files. A file's size is read at once, so that the atlas can give it a place, while its
 * pixels come from a function handed over with that request. A sheet is loaded as an ordinary
 * picture first, and its frames are then cut from that picture's place. Pictures that turn out
 * broken get a pattern of the same size instead.
 */
#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/base/missing.h"
#include "engine/draw/Atlas.h"
#include "engine/draw/Texture.h"
#include "engine/scene/Director.h"
#include "engine/text/fonts.h"

#include <SDL_image.h>
#include <array>
#include <charconv>
#include <fstream>
#include <map>
#include <span>
#include <utility>

Textures textures;

namespace {

struct Decoded {
    int width = 0, height = 0;
    std::string pixels;
};

std::optional<Decoded> decode(const std::string& bytes) {
    SDL_RWops* source = SDL_RWFromConstMem(bytes.data(), int(bytes.size()));
    // The 1 makes the call close the source as well, also when loading fails.
    SDL_Surface* surface = source ? IMG_Load_RW(source, 1) : nullptr;
    if (surface && surface->format->format != SDL_PIXELFORMAT_RGBA32) {
        // The exchange keeps hold of the old surface so that it can be freed. If the conversion
        // fails, `surface` is null and the check below catches it.
        SDL_Surface* const any = std::exchange(surface, SDL_ConvertSurfaceFormat(surface, SDL_PIXELFORMAT_RGBA32, 0));
        SDL_FreeSurface(any);
    }
    if (!surface) return std::nullopt;
    Decoded picture{surface->w, surface->h, {}};
    const std::size_t row = std::size_t(surface->w) * 4;
    picture.pixels.reserve(row * std::size_t(surface->h));
    // Copied row by row, because a surface's pitch may be larger than its width times four.
    for (int y = 0; y < surface->h; ++y)
        picture.pixels.append(static_cast<const char*>(surface->pixels) + std::ptrdiff_t(y) * surface->pitch, row);
    SDL_FreeSurface(surface);
    return picture;
}

// Red and yellow squares: nobody overlooks a broken picture.
std::string brokenPixels(int width, int height) {
    std::string pixels;
    pixels.reserve(std::size_t(width) * std::size_t(height) * 4);
    // Squares of 8 pixels: at x = 8, y = 0 the sum is 1, at x = 8, y = 8 it is 2, so the colours
    // alternate both ways.
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x) pixels.append((x / 8 + y / 8) % 2 ? "\xE0\x20\x20\xFF" : "\xF0\xD0\x20\xFF", 4);
    return pixels;
}

// Called beside the game: this touches nothing but the file.
std::string pixelsIn(const std::filesystem::path& file, const std::string& name, int width, int height) {
    std::optional<Decoded> picture = decode(files::readFile(file).value_or(""));
    // The place was laid out for the size found earlier, so a picture that decodes to another size
    // counts as broken too.
    if (picture && picture->width == width && picture->height == height) return std::move(picture->pixels);
    // Posted to the director, as logging and falling back touch more than the file. The name is
    // captured by value because this call will be over by then.
    director.post([name] {
        logs::warning("the picture " + name + " is broken");
        files::fallBack(name); // the next start finds the shipped one
    });
    return brokenPixels(width, height);
}

struct PixelSize {
    int width, height;
};

// What a PNG says at its beginning; other kinds are decoded to know.
std::optional<PixelSize> sizeOf(const std::filesystem::path& file) {
    // Zeroed first, so a file shorter than 24 bytes leaves zeros behind and fails the checks
    // below.
    std::array<unsigned char, 24> head{};
    std::ifstream(file, std::ios::binary).read(reinterpret_cast<char*>(head.data()), head.size());
    // PNG stores numbers with the highest byte first: 0, 0, 2, 0 is 512. A first byte of 128 or
    // more turns the result negative, which the check for sizes above 0 refuses.
    const auto number = [&head](int at) {
        return head[at] << 24 | head[at + 1] << 16 | head[at + 2] << 8 | head[at + 3];
    };
    constexpr std::string_view png = "\x89PNG\r\n\x1A\n";
    constexpr int largest = 16'384;
    if (std::ranges::equal(png, std::span(head).first(png.size()), {}, {}, [](unsigned char c) { return char(c); })) {
        // After the 8 bytes of signature come 4 of length and 4 of type, then the width at 16 and
        // the height at 20.
        const PixelSize size{number(16), number(20)};
        if (size.width > 0 && size.height > 0 && size.width <= largest && size.height <= largest) return size;
        return std::nullopt;
    }
    const auto picture = decode(files::readFile(file).value_or(""));
    return picture ? std::optional(PixelSize{picture->width, picture->height}) : std::nullopt;
}

// How a sheet tells of one picture, whose centre its trimmed part may have left.
struct SheetEntry {
    std::array<double, 4> box{};
    std::array<double, 4> offset{}, whole{}; // the first two of each; y points up
    bool isOnSide = false;

    // Turns the sheet's units into texture pixels. With a density of 2 and the sheet at (100, 0),
    // the box {10, 20, 30, 40} becomes {120, 40, 60, 80}.
    Frame within(const Frame& sheet) const {
        const auto [x, y, width, height] = box;
        const double fine = sheet.density;
        Frame frame{sheet.texture,
                    {sheet.source.x + x * fine, sheet.source.y + y * fine, width * fine, height * fine},
                    fine,
                    {whole[0], whole[1]}};
        // The offset is measured between centres. A 30 by 40 box in a 50 by 60 whole, offset by
        // (3, 5), has margins of 10 + 3 = 13 at the left and 10 - 5 = 5 at the top.
        if (!frame.whole.empty())
            frame.margin = {(whole[0] - width) / 2 + offset[0], (whole[1] - height) / 2 - offset[1]};
        frame.isOnSide = isOnSide;
        // Each frame holds the sheet's place, so the page area stays taken while one of them is in
        // use.
        frame.place = sheet.place;
        return frame;
    }
};

// Reads up to four numbers and skips what stands between them: "{3,-5}" gives 3, -5, 0, 0.
std::array<double, 4> numbersIn(std::string_view text) {
    std::array<double, 4> numbers{};
    const char *from = text.data(), *const end = from + text.size();
    for (double& number : numbers) {
        while (from != end && *from != '-' && !std::isdigit(static_cast<unsigned char>(*from))) ++from;
        from = std::from_chars(from, end, number).ptr;
    }
    return numbers;
}

// A sheet is a list of keys, each followed by its value: <key>name</key><dict><key>frame</key><string>{{0,0},{9,9}}...
std::map<std::string, SheetEntry> framesIn(std::string_view text) {
    constexpr std::string_view keyTag = "<key>";
    std::map<std::string, SheetEntry> frames;
    std::string name;
    for (std::size_t at = text.find(keyTag); at != text.npos;) {
        const std::string_view rest = text.substr(at + keyTag.size());
        // A value runs up to the next key or the end of the text. A key that is never closed ends
        // there too, with an empty value.
        const std::size_t next = std::min(rest.find(keyTag), rest.size()), end = std::min(rest.find("</key>"), next);
        const std::string_view key = rest.substr(0, end), value = rest.substr(end, next - end);
        // A key that opens a dict becomes the current name. The outer "frames" key does so as
        // well, until the first picture's key replaces it.
        if (value.find("<dict>") != value.npos) name = key;
        if (key == "frame" || key == "textureRect") frames[name].box = numbersIn(value);
        if (key == "offset" || key == "spriteOffset") frames[name].offset = numbersIn(value);
        if (key == "sourceSize" || key == "spriteSourceSize") frames[name].whole = numbersIn(value);
        if (key == "rotated" || key == "textureRotated") frames[name].isOnSide = value.find("<true/>") != value.npos;
        // `next` counts from the start of `rest`, so the position and the tag's length are added
        // back.
        at = next == rest.size() ? text.npos : at + keyTag.size() + next;
    }
    // Entries without a usable box can't be drawn, such as those where only an offset or a size
    // was given.
    std::erase_if(frames, [](const auto& entry) { return entry.second.box[2] <= 0 || entry.second.box[3] <= 0; });
    return frames;
}

} // namespace

struct Textures::State {
    std::map<std::string, Frame, std::less<>> pictures;
    std::map<std::string, Frame, std::less<>> frames;
    std::map<std::string, std::vector<std::string>, std::less<>> sheets; // their frames' names

    static Frame load(const std::string& name) {
        const auto file = files::find(name);
        if (!file) return missing().picture(name);
        // Only the size is needed now. The function captures copies, as it may run after load()
        // has returned.
        if (const auto size = sizeOf(*file))
            return atlas.place(size->width, size->height, [file = *file, name, size = *size] {
                return pixelsIn(file, name, size.width, size.height);
            });
        logs::warning("the picture " + name + " is broken");
        // After a successful fall back the search starts over, and may find another file under the
        // same name.
        if (files::fallBack(name)) return load(name);
        constexpr int side = 64;
        return atlas.place(side, side, [] { return brokenPixels(side, side); });
    }
};

Textures::State& Textures::state() const {
    // Made on first use and again after reset(); `state_` is mutable so that exists() can do this
    // too.
    if (!state_) state_ = std::make_shared<State>();
    return *state_;
}

Frame Textures::frame(std::string_view name) {
    State& s = state();
    if (name.empty()) return {};
    if (const auto found = s.frames.find(name); found != s.frames.end()) return found->second;
    if (const auto found = s.pictures.find(name); found != s.pictures.end()) return found->second;
    const Frame frame = State::load(std::string(name));
    // Empty frames aren't remembered, so a name that wasn't found is looked up afresh next time.
    if (frame) s.pictures.emplace(name, frame);
    return frame;
}

bool Textures::exists(std::string_view name) const {
    const State& s = state();
    return s.frames.contains(name) || s.pictures.contains(name) || resourceExists(name);
}

void Textures::remove(std::string_view name) {
    State& s = state();
    // Erased through the iterator, since erasing by a string_view key needs C++23.
    if (const auto found = s.pictures.find(name); found != s.pictures.end()) s.pictures.erase(found);
}

void Textures::removeUnused(std::string_view folder) {
    // Frames cut from a sheet share its texture and place, which keeps the sheet's picture here
    // while they exist.
    std::erase_if(state().pictures,
                  [folder](const auto& entry) { return entry.first.starts_with(folder) && !entry.second.isShared(); });
}

bool Textures::addSheet(std::string_view base) {
    State& s = state();
    if (s.sheets.contains(base)) return true;
    const std::string name(base);
    auto text = files::read(name + ".plist");
    if (!text) text = missing().file(name + ".plist");
    const Frame picture = text ? frame(name + ".png") : Frame{};
    if (!picture) return false;
    // Entered even if no frames follow, so the warning below comes once and later calls return
    // early.
    std::vector<std::string>& names = s.sheets[name];
    for (const auto& [part, entry] : framesIn(*text)) {
        // When two sheets use the same name, the one added last wins.
        s.frames[part] = entry.within(picture);
        names.push_back(part);
    }
    if (names.empty()) logs::warning("the sheet " + name + ".plist names no frames");
    return true;
}

void Textures::removeSheet(std::string_view base) {
    State& s = state();
    const auto sheet = s.sheets.find(base);
    if (sheet == s.sheets.end()) return;
    for (const std::string& name : sheet->second) s.frames.erase(name);
    s.sheets.erase(sheet);
    // addSheet() got the picture through frame(), which cached it under this name.
    remove(std::string(base) + ".png");
}

void Textures::reset() {
    state_.reset();
    Font::forgetAllPictures();
    atlas.reset();
    letterAtlas.reset();
}
