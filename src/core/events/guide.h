#pragma once

#include "engine/scene/Node.h"

// What screens tell the tutorial, and what it tells them.

enum class UiCode {
    CCNODE_STARTUP, // a scene was entered for the first time
    CCNODE_ENTER,
    CCNODE_EXIT,
    CCNODE_CLEANUP,
    FLAYOUT_OPENED,
    FLAYOUT_CLOSED
};

// Screens about themselves, for the tutorial.
struct UiMsg {
    UiCode code = UiCode::CCNODE_ENTER;
    Weak<Node> data{};
    int useId = 0; // 1: a camp has just been unlocked, and the tutorial may point at it
};

void offerLesson(Node& page); // on the next frame, when all of it stands, the tutorial may speak or point
void offerLessonNow(Node& page);

struct GuideMsg { // a screen has reached a step
    int taskID = 0;
    Weak<Node> data{};
};
struct GuideBtnMsg { // a button was pressed
    Weak<Node> btn{}, data{};
};
struct GuideTalkEndMsg { // a dialogue has ended: the battle goes on
    int taskID = 0;
    Weak<Node> data{};
};
