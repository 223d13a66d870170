#pragma once

// After a login the tutorial goes on where the player's level and cards say, whatever this device remembers.
struct LoginGuide {
    int step = 0;
    bool isTold = false;   // to the tutorial, which shows the step at once
    bool isKept = false;   // on this device
    bool unfolds = false;  // the row of buttons at the top
    bool isForced = false; // points at the camp that has just opened
};
LoginGuide stepAfterLogin(int storedStep);
