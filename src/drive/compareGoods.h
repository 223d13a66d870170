#pragma once

#include "engine/drive/Driver.h"
#include "server/LocalServer.h"

#include <string>

// What the client and the server know differently of the player, after the request with which the client refreshes the
// currencies; empty when they agree.
std::string compareGoods(Driver& driver, LocalServer& server);
