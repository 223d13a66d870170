#pragma once

#include "tables/Dialogue.h"
#include "widgets/Screen.h"

// Somebody speaks, on the left or on the right. What comes after a tap is the screen's own affair.
class DialoguePanel : public Screen {
protected:
    DialoguePanel() : Screen("res/gui/daochu/fanpaizi_danwei01_0.json") {}
    void showLine(const DialogueRow& line);
};
