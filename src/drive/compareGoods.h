#pragma once

#include "engine/drive/Driver.h"
#include "server/LocalServer.h"

#include <string>

// What the client and the server know differently of the player's goods, after the requests with which the client
// refreshes them; empty when they agree.
std::string compareGoods(Driver& driver, LocalServer& server);
