#pragma once

#include <string_view>

// The session has ended for good: a dialog says why, by a text of hardCoded, and its button leads to the login.
void endSession(std::string_view reason);
// The same on a scene that comes up before the player has pressed it, such as a battle that was still loading.
void showSessionEnd();
