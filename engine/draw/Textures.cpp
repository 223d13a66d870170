#include "engine/art/StandIns.h"
#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/draw/Pages.h"
#include "engine/draw/Texture.h"
#include "engine/text/fonts.h"

#include <SDL_image.h>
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

// A sheet names its frames as <key>name</key><dict>...<key>frame</key><string>{{x,y},{width,height}}</string>.
std::map<std::string, Rect> framesIn(std::string_view text) {
    constexpr std::string_view keyTag = "<key>", valueTag = "<string>";
    std::map<std::string, Rect> frames;
    std::string name;
    for (std::size_t at = text.find(keyTag); at != text.npos; at = text.find(keyTag, at + 1)) {
        const std::size_t end = text.find('<', at + keyTag.size());
        if (end == text.npos) break;
        const std::string key(text.substr(at + keyTag.size(), end - at - keyTag.size()));
        const std::size_t next = text.find_first_not_of(" \r\n\t", end + keyTag.size() + 1);
        if (next == text.npos) break;
        if (text.substr(next).starts_with("<dict>")) name = key;
        if ((key != "frame" && key != "textureRect") || !text.substr(next).starts_with(valueTag)) continue;
        double numbers[4]{};
        const char* from = text.data() + next + valueTag.size();
        const char* const last = text.data() + text.size();
        for (double& number : numbers) {
            while (from != last && !std::isdigit(static_cast<unsigned char>(*from))) ++from;
            from = std::from_chars(from, last, number).ptr;
        }
        frames[name] = {numbers[0], numbers[1], numbers[2], numbers[3]};
    }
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
        if (!isThere) return pages.place(standIns.picture(name));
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
    for (auto& [part, box] : framesIn(*text)) {
        s.frames[part] = {picture.texture, {picture.source.x + box.x, picture.source.y + box.y, box.width, box.height}};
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
    Font::forgetPictures();
    pages.reset();
}
