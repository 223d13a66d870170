/*
 * Finds the file for a font's name, opens it and hands out widths and pictures of its characters.
 * Font::named keeps one Font for each file: a ".fnt" text gives a PictureFont, which cuts
 * characters out of a ready picture, and other files give a FaceFont, which lets FreeType draw
 * them into the letter atlas. Widths, ascent and height are shares of the text's size, while
 * glyphs are in pixels from the pen. forgetAllPictures drops the pictures but keeps the widths,
 * and pictures are made again when next asked for.
 */
#include "engine/text/fonts.h"

#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/draw/Atlas.h"

#include <cmath>
#include <cstring>
#include <ft2build.h>
#include <map>
#include <memory>
#include <sstream>
#include <tuple>
#include <unordered_map>
#include FT_FREETYPE_H
#include FT_GLYPH_H
#include FT_STROKER_H

namespace {

// Upright letters for reading, brush letters for titles. A font that ships with the game comes first.
const std::map<std::string_view, const char*> installed{
    {"heiti", "/usr/share/fonts/opentype/noto/NotoSansCJK-Bold.ttc"},
    {"kaiti", "/usr/share/fonts/truetype/lxgw-wenkai/LXGWWenKai-Bold.ttf"}};

constexpr int simplifiedChinese = 2; // among the faces of the first file

// Started with the first font that needs it and kept for the whole run, since faces and strokers
// are made from it.
FT_Library library() {
    static const FT_Library made = [] {
        FT_Library fresh = nullptr;
        FT_Init_FreeType(&fresh);
        return fresh;
    }();
    return made;
}

// With one clear pixel all round, which smooths the edges of a text that stands between pixels.
std::string whiteWithAlpha(const FT_Bitmap& bitmap) {
    // A bitmap of 3 by 2 becomes a picture of 5 by 4 pixels, which is 80 bytes.
    const std::size_t width = bitmap.width + 2;
    std::string pixels(width * (bitmap.rows + 2) * 4, '\xFF');
    // Only the alpha is cleared. The rim stays white, so that blending with it doesn't darken the
    // edges.
    for (std::size_t i = 3; i < pixels.size(); i += 4) pixels[i] = '\0';
    // Rows are stepped by the bitmap's pitch and not by its width, because FreeType may pad them.
    for (std::size_t y = 0; y < bitmap.rows; ++y)
        for (std::size_t x = 0; x < bitmap.width; ++x)
            pixels[((y + 1) * width + x + 1) * 4 + 3] =
                char(bitmap.buffer[std::ptrdiff_t(y) * bitmap.pitch + std::ptrdiff_t(x)]);
    return pixels;
}

// Without a face it still answers: a character is half the size wide and has an empty glyph.
class FaceFont : public Font {
public:
    // If the installed "heiti" doesn't open either, face_ stays null, which the methods check.
    explicit FaceFont(const std::filesystem::path& file) {
        if (open(file)) return;
        logs::warning("the font " + file.string() + " can't be opened");
        open(installed.at("heiti"));
    }

    double advance(char32_t character) override {
        // The 0.5 goes in first and stays if the character can't be loaded, so a failure isn't
        // tried again.
        const auto [found, isNew] = advances_.try_emplace(character, 0.5);
        // Unscaled widths come in the font's own units: 600 of 1000 units per em give 0.6.
        if (isNew && face_ && FT_Load_Char(face_, character, FT_LOAD_NO_SCALE) == 0)
            found->second = double(face_->glyph->metrics.horiAdvance) / face_->units_per_EM;
        return found->second;
    }

    // The same box for all fonts: lines of mixed fonts stay in step, and layouts don't move with the font.
    double ascent() const override { return 0.94; }
    double height() const override { return 1.2; }

    const Glyph& glyph(char32_t character, double pixels, double outline) override {
        const int size = int(std::lround(pixels * 64)), border = int(std::lround(outline * 64)); // FreeType's own unit
        // Adding to a map doesn't move its elements, so a returned glyph stays valid until
        // forgetPictures.
        const auto [found, isNew] = glyphs_.try_emplace({character, size, border});
        if (isNew && face_) found->second = draw(character, size, border);
        return found->second;
    }

    void forgetPictures() override { glyphs_.clear(); }

private:
    bool open(const std::filesystem::path& file) {
        // A .ttc holds several faces, so one has to be chosen.
        const int index = file.extension() == ".ttc" ? simplifiedChinese : 0;
        if (FT_New_Face(library(), file.c_str(), index, &face_) != 0) face_ = nullptr;
        return face_;
    }

    // An empty glyph is the answer to a failed step, and glyph() keeps it like any other.
    Glyph draw(char32_t character, int size, int border) {
        // At 72 dots per inch a point is a pixel, so 64ths of a pixel fit as they are.
        FT_Set_Char_Size(face_, 0, size, 72, 72);
        // The stroker needs an outline, so bitmaps within the font are refused.
        if (FT_Load_Char(face_, character, FT_LOAD_NO_BITMAP | FT_LOAD_TARGET_LIGHT) != 0) return {};
        FT_Glyph shape = nullptr;
        // Takes a copy, because the face's own slot is overwritten by the next load.
        if (FT_Get_Glyph(face_->glyph, &shape) != 0) return {};
        if (border > 0) {
            FT_Stroker pen = nullptr;
            FT_Stroker_New(library(), &pen);
            FT_Stroker_Set(pen, border, FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND, 0);
            // Takes the outer border alone, which makes a filled, wider character. The last
            // argument frees the old shape.
            FT_Glyph_StrokeBorder(&shape, pen, false, true);
            FT_Stroker_Done(pen);
        }
        Glyph glyph;
        // On success the outline is freed and shape holds the bitmap; on failure it still holds
        // the outline. One FT_Done_Glyph serves both.
        if (FT_Glyph_To_Bitmap(&shape, FT_RENDER_MODE_NORMAL, nullptr, true) == 0) {
            const auto* const bitmap = reinterpret_cast<FT_BitmapGlyph>(shape);
            const int width = int(bitmap->bitmap.width) + 2, height = int(bitmap->bitmap.rows) + 2;
            // The clear rim shifts the corner: left 2 and top 18 become 1 and 19.
            glyph = {{}, bitmap->left - 1.0, bitmap->top + 1.0, double(width), double(height)};
            // A space has no pixels, only the rim of 2 by 2, and takes no room in the atlas.
            if (width > 2 && height > 2) glyph.frame = letterAtlas.add(width, height, whiteWithAlpha(bitmap->bitmap));
        }
        FT_Done_Glyph(shape);
        return glyph;
    }

    FT_Face face_ = nullptr;
    std::unordered_map<char32_t, double> advances_;
    std::map<std::tuple<char32_t, int, int>, Glyph> glyphs_;
};

// Lines of a kind and its values: "char id=43 x=0 y=0 width=20 height=24 xoffset=0 yoffset=4 xadvance=21".
class PictureFont : public Font {
public:
    PictureFont(const std::string& name, const std::filesystem::path& file) {
        std::istringstream lines(files::readFile(file).value_or(""));
        for (std::string line; std::getline(lines, line);) {
            // The space and the "=" keep "x" from matching "xoffset". In "char id=43" the key is
            // found at 4, and its number starts at 4 + 2 + 2 = 8. A missing key counts as 0.
            const auto number = [&line](const char* key) {
                const std::size_t at = line.find(std::string(" ") + key + "=");
                return at == line.npos ? 0.0 : std::atof(line.c_str() + at + std::strlen(key) + 2);
            };
            if (line.starts_with("common ")) {
                // Widths and zooms are divided by it, so it must not be 0.
                lineHeight_ = std::max(number("lineHeight"), 1.0);
                base_ = number("base");
            } else if (line.starts_with("page ")) {
                // The picture lies beside the text: "a.png" named in res/fonts/a.fnt becomes
                // res/fonts/a.png.
                const std::size_t from = line.find('"') + 1;
                picture_ = std::filesystem::path(name).replace_filename(line.substr(from, line.find('"', from) - from));
            } else if (line.starts_with("char ")) {
                characters_[char32_t(std::max(number("id"), 0.0))] = {
                    {number("x"), number("y"), number("width"), number("height")},
                    {number("xoffset"), number("yoffset")},
                    number("xadvance")};
            }
        }
        if (characters_.empty()) logs::warning("the font " + file.string() + " holds no characters");
    }

    // An unknown character takes no room, unlike in a FaceFont.
    double advance(char32_t character) override {
        const auto found = characters_.find(character);
        return found == characters_.end() ? 0 : found->second.advance / lineHeight_;
    }
    double ascent() const override { return base_ / lineHeight_; }
    double height() const override { return 1; }

    // Hands out the same glyph_ each time, so use it before asking for the next. The outline is
    // ignored.
    const Glyph& glyph(char32_t character, double pixels, double) override {
        glyph_ = {};
        const auto found = characters_.find(character);
        if (found == characters_.end()) return glyph_;
        if (!page_) page_ = textures.frame(picture_);
        if (!page_) return glyph_;
        const auto& [box, offset, advance] = found->second;
        const double zoom = pixels / lineHeight_;
        // The page may itself be a part of a larger texture, so boxes count from its corner.
        Frame frame{page_.texture, {page_.source.x + box.x, page_.source.y + box.y, box.width, box.height}};
        frame.place = page_.place;
        // Offsets count down from the line's top, but a glyph's top counts up from the baseline:
        // base 26 and offset 4 give 22, times the zoom.
        return glyph_ = {frame, offset.x * zoom, (base_ - offset.y) * zoom, box.width * zoom, box.height * zoom};
    }
    void forgetPictures() override { page_ = {}; }

private:
    struct Character {
        Rect box;
        Vec2 offset;
        double advance;
    };
    std::unordered_map<char32_t, Character> characters_;
    std::string picture_;
    double lineHeight_ = 1, base_ = 0;
    Frame page_;
    Glyph glyph_;
};

} // namespace

std::filesystem::path fontFile(std::string_view name) {
    if (const auto own = files::find(name)) return *own;
    // Goes by the name without folder and ending: "res/fonts/kaiti.ttf" looks for "kaiti". Unknown
    // names get "heiti".
    const auto found = installed.find(std::filesystem::path(name).stem().string());
    return found != installed.end() ? found->second : installed.at("heiti");
}

namespace {
std::map<std::filesystem::path, std::unique_ptr<Font>>& openFonts() { // one for all names that lead to a file
    static std::map<std::filesystem::path, std::unique_ptr<Font>> fonts;
    return fonts;
}
} // namespace

Font& Font::named(const std::string& name) {
    static std::unordered_map<std::string, Font*> known; // asked for by each text in each frame
    Font*& found = known[name];
    if (found) return *found;
    const std::filesystem::path file = fontFile(name);
    // Two unknown names both lead to the "heiti" file and so share one font.
    std::unique_ptr<Font>& font = openFonts()[file];
    if (!font && file.extension() == ".fnt") font = std::make_unique<PictureFont>(name, file);
    if (!font) font = std::make_unique<FaceFont>(file);
    found = font.get();
    return *font;
}

void Font::forgetAllPictures() {
    for (auto& [file, font] : openFonts()) font->forgetPictures();
}
