#pragma once

#include "core/events/player.h"
#include "widgets/Screen.h"

// A page whose contents change behind the player's back: it asks the server anew whenever it comes into view, when it
// opens, back from a battle, and when the page above it has gone, and when a new day begins.
class AskingScreen : public Screen {
public:
    explicit AskingScreen(std::string_view layoutFile) : Screen(layoutFile) {
        on<NewDay>([this](const NewDay&) {
            if (isVisible()) ask();
        });
    }
    void onEnter() override {
        Screen::onEnter();
        if (isVisible()) ask();
    }
    void uncovered() override { ask(); }

private:
    virtual void ask() = 0;
};
