#pragma once

#include "server/LocalServer.h"

// What the other players do meanwhile, as far as this one hears of it with each heartbeat of the game.
void letOthersTalk(LocalServer& server);
void letOthersFight(LocalServer& server, LocalServer::Account& account); // the world boss, in its hour
