#pragma once

#include "tables/Dialogue.h"
#include "widgets/Screen.h"

// Somebody speaks, on the left or on the right. What comes after a tap is the screen's own affair.
class DialoguePanel : public Screen {
public:
    void onEnter() override;
    void onExit() override;

protected:
    explicit DialoguePanel(const std::vector<CharId>& lines);
    void showLine(const DialogueRow& line);

private:
    std::vector<Frame> portraits_; // of all who will speak: made by the time it is their turn
};
