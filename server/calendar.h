#pragma once

#include "server/LocalServer.h"

// What time brings to a player, also while the game is closed: stamina, banquets, and a new day at midnight, of which
// the client is told. Called before each answer.
void letTimePass(LocalServer& server, LocalServer::Account& account);

int secondOfDay();
