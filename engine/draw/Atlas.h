#pragma once

#include "engine/draw/Texture.h"

#include <functional>
#include <string>
#include <vector>

// Small pictures and characters lie side by side on large pages, so that a screen full of them is one call to the GPU.
// Once nobody holds a picture's frame any more, others may lie in its place; a page goes with the last of them.
class Atlas {
public:
    Atlas(int pageWidth, int pageHeight);
    ~Atlas();
    // A picture that is made beside the game: on a page when it is small, by itself otherwise.
    Frame place(int width, int height, std::function<std::string()> pixels);
    Frame add(int width, int height, std::string pixels); // a character, there at once
    Frame white();                                        // a plain spot on the newest page
    void reset();

private:
    class Page;
    class Place;
    void open();
    Frame put(int width, int height, ahead::Bytes withEdges);
    int pageWidth_, pageHeight_;
    Ref<Page> newest_;
    std::vector<Weak<Page>> pages_; // the newest first
};

// Characters stay apart: they come in any order, and would scatter a screen's pictures over many pages.
extern Atlas atlas, letterAtlas;
