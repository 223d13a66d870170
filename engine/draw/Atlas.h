#pragma once

#include "engine/draw/Texture.h"

#include <functional>
#include <string>

// Small pictures and characters lie side by side on large pages, so that a screen full of them is one call to the GPU.
// A page goes when nobody holds a frame on it any more.
class Atlas {
public:
    Atlas(int pageWidth, int pageHeight) : pageWidth_(pageWidth), pageHeight_(pageHeight) {}
    // A picture that is made beside the game: on a page when it is small, by itself otherwise.
    Frame place(int width, int height, std::function<std::string()> pixels);
    Frame add(int width, int height, std::string pixels); // a character, there at once
    Frame white();                                        // a plain spot on the newest page
    void reset();

private:
    void open();
    Frame put(int width, int height, ahead::Bytes withEdges);
    int pageWidth_, pageHeight_;
    Ref<Texture> page_;
    int x_ = 0, y_ = 0, rowHeight_ = 0;
};

// Characters stay apart: they come in any order, and would scatter a screen's pictures over many pages.
extern Atlas atlas, letterAtlas;
