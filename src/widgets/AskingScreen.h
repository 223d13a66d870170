#pragma once

#include "widgets/Screen.h"

// A page whose contents change behind the player's back: it asks the server anew whenever it comes into view, when it
// opens, back from a battle, and when the page above it has gone.
class AskingScreen : public Screen {
public:
    using Screen::Screen;
    void onEnter() override {
        Screen::onEnter();
        if (isVisible()) ask();
    }
    void uncovered() override { ask(); }

private:
    virtual void ask() = 0;
};
