#pragma once

#include "core/events/links.h"
#include "core/events/player.h"
#include "widgets/Screen.h"

// A page whose contents change behind the player's back. It asks the server anew whenever it comes into view: when it
// opens, back from a battle, and when the page above it has gone. So it does when a new day begins, and when an answer
// was lost: the server may have done what was asked for.
class AskingScreen : public Screen {
public:
    explicit AskingScreen(std::string_view layoutFile) : Screen(layoutFile) {
        on<NewDay>([this](const NewDay&) { askInView(); });
        on<AnswerLost>([this](const AnswerLost&) { askInView(); });
    }
    void onEnter() override {
        Screen::onEnter();
        askInView();
    }
    void uncovered() override { ask(); }

private:
    virtual void ask() = 0;
    void askInView() {
        if (isVisible()) ask();
    }
};
