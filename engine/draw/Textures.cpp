#include "engine/art/StandIns.h"
#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/draw/Pages.h"
#include "engine/draw/Texture.h"
#include "engine/text/fonts.h"

#include <SDL_image.h>
#include <array>
#include <charconv>
#include <future>
#include <map>
#include <set>

Textures textures;

namespace {

struct Decoded {
    int width = 0, height = 0;
    std::string pixels;
};

// Safe beside the game: it touches nothing but its own file.
std::optional<Decoded> decode(const std::string& bytes) {
    SDL_RWops* source = SDL_RWFromConstMem(bytes.data(), int(bytes.size()));
    SDL_Surface* const any = source ? IMG_Load_RW(source, 1) : nullptr;
    SDL_Surface* const surface = any ? SDL_ConvertSurfaceFormat(any, SDL_PIXELFORMAT_RGBA32, 0) : nullptr;
    SDL_FreeSurface(any);
    if (!surface) return std::nullopt;
    Decoded picture{surface->w, surface->h, {}};
    for (int y = 0; y < surface->h; ++y)
        picture.pixels.append(static_cast<const char*>(surface->pixels) + std::ptrdiff_t(y) * surface->pitch,
                              std::size_t(surface->w) * 4);
    SDL_FreeSurface(surface);
    return picture;
}

// Red and yellow squares: nobody overlooks a broken picture.
Ref<Texture> broken() {
    constexpr int side = 64;
    std::string pixels;
    for (int i = 0; i < side * side; ++i)
        pixels +=
            ((i / 8) + (i / side / 8)) % 2 ? std::string("\xE0\x20\x20\xFF", 4) : std::string("\xF0\xD0\x20\xFF", 4);
    return make<Texture>(side, side, std::move(pixels));
}

// How a sheet tells of one picture, whose centre its trimmed part may have left.
struct SheetEntry {
    std::array<double, 4> box{};
    std::array<double, 4> offset{}, whole{}; // the first two of each; y points up
    bool isOnSide = false;

    Frame within(const Frame& sheet) const {
        const auto [x, y, width, height] = box;
        const double fine = sheet.density;
        Frame frame{sheet.texture,
                    {sheet.source.x + x * fine, sheet.source.y + y * fine, width * fine, height * fine},
                    fine,
                    {whole[0], whole[1]}};
        if (!frame.whole.empty())
            frame.margin = {(whole[0] - width) / 2 + offset[0], (whole[1] - height) / 2 - offset[1]};
        frame.isOnSide = isOnSide;
        return frame;
    }
};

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
        const std::size_t next = std::min(rest.find(keyTag), rest.size()), end = std::min(rest.find("</key>"), next);
        const std::string_view key = rest.substr(0, end), value = rest.substr(end, next - end);
        if (value.find("<dict>") != value.npos) name = key;
        if (key == "frame" || key == "textureRect") frames[name].box = numbersIn(value);
        if (key == "offset" || key == "spriteOffset") frames[name].offset = numbersIn(value);
        if (key == "sourceSize" || key == "spriteSourceSize") frames[name].whole = numbersIn(value);
        if (key == "rotated" || key == "textureRotated") frames[name].isOnSide = value.find("<true/>") != value.npos;
        at = next == rest.size() ? text.npos : at + keyTag.size() + next;
    }
    std::erase_if(frames, [](const auto& entry) { return entry.second.box[2] <= 0 || entry.second.box[3] <= 0; });
    return frames;
}

} // namespace

struct Textures::State {
    std::map<std::string, Frame, std::less<>> pictures;
    std::map<std::string, Frame, std::less<>> frames;
    std::map<std::string, std::vector<std::string>, std::less<>> sheets; // their frames' names
    std::map<std::string, std::future<std::optional<Decoded>>, std::less<>> coming;

    Frame load(std::string_view name) {
        std::optional<Decoded> picture;
        bool isThere = false;
        if (const auto ahead = coming.find(name); ahead != coming.end()) {
            picture = ahead->second.get();
            isThere = true;
            coming.erase(ahead);
        } else if (const auto bytes = files::read(name)) {
            picture = decode(*bytes);
            isThere = true;
        }
        if (picture) return pages.place(make<Texture>(picture->width, picture->height, std::move(picture->pixels)));
        if (!isThere) return standIns.picture(name);
        logs::warning("the picture " + std::string(name) + " is broken");
        return pages.place(broken());
    }
};

Textures::State& Textures::state() const {
    if (!state_) state_ = std::make_shared<State>();
    return *state_;
}

Frame Textures::frame(std::string_view name) {
    State& s = state();
    if (name.empty()) return {};
    if (const auto found = s.frames.find(name); found != s.frames.end()) return found->second;
    if (const auto found = s.pictures.find(name); found != s.pictures.end()) return found->second;
    const Frame frame = s.load(name);
    if (frame) s.pictures.emplace(name, frame);
    return frame;
}

bool Textures::exists(std::string_view name) const {
    const State& s = state();
    return s.frames.contains(name) || s.pictures.contains(name) || resourceExists(name);
}

void Textures::preload(std::string_view name) {
    State& s = state();
    if (s.pictures.contains(name) || s.coming.contains(name)) return;
    auto bytes = files::read(name);
    if (!bytes) return; // stand-ins are painted when they are needed
    s.coming.emplace(name, std::async(std::launch::async, [bytes = std::move(*bytes)] { return decode(bytes); }));
}

void Textures::remove(std::string_view name) {
    State& s = state();
    if (const auto found = s.pictures.find(name); found != s.pictures.end()) s.pictures.erase(found);
}

void Textures::removeUnused() {
    std::erase_if(state().pictures, [](const auto& entry) { return !entry.second.texture->isShared(); });
}

bool Textures::addSheet(std::string_view base) {
    State& s = state();
    if (s.sheets.contains(base)) return true;
    const std::string name(base);
    auto text = files::read(name + ".plist");
    if (!text) text = standIns.file(name + ".plist");
    const Frame picture = text ? frame(name + ".png") : Frame{};
    if (!picture) return false;
    std::vector<std::string>& names = s.sheets[name];
    for (const auto& [part, entry] : framesIn(*text)) {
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
    remove(std::string(base) + ".png");
}

void Textures::reset() {
    state_.reset();
    Font::forgetAllPictures();
    pages.reset();
}
