#pragma once

#include "engine/draw/Texture.h"

#include <filesystem>
#include <string>
#include <string_view>

// Where the font of a name that the game uses ("res/fonts/heiti.ttf") really lies on this machine.
std::filesystem::path fontFile(std::string_view name);

// The characters of one font: how wide they are, and their pictures for the size that a screen shows. A font is a file
// of outlines, or a picture of its characters with a ".fnt" text that says where each stands.
class Font {
public:
    static Font& named(const std::string& name); // stays open
    virtual ~Font() = default;

    // In shares of the text's size.
    virtual double advance(char32_t character) = 0;
    virtual double ascent() const = 0;
    virtual double height() const = 0;

    struct Glyph {
        Frame frame;              // none: nothing to see, as of a space
        double left = 0, top = 0; // of the picture, from the pen, in pixels
        double width = 0, height = 0;
    };
    // `outline` widens the character by as many pixels to all sides.
    virtual const Glyph& glyph(char32_t character, double pixels, double outline) = 0;
    virtual void forgetPictures() = 0;
    static void forgetAllPictures(); // the pages that they stand on go
};
