#pragma once

#include "engine/drive/Driver.h"

// Plays as a player who does what the tutorial asks: `follow` takes one step, `follow 10080` all of them until that
// one, which may be the end of a lesson. A command behind it is given between the steps: `follow 10080 close` loses the
// link each time. Fails when nothing more is asked for, or what is asked for leads nowhere.
void followTutorial(Driver& driver, const std::string& line);
