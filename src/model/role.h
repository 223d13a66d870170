#pragma once

#include "core/lr.h"

// Asks the game server for the player's whole role, telling it what device this is. False while another request is
// under way. In the middle of the game it is asked for by itself, after an answer that was lost for good.
bool askForRole(RequestCore::Options options = {}, RequestCore::Ending ending = {});
