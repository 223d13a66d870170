#pragma once

struct Talk { // talkLayout: the lines of a step
    int taskId = 0;
};
