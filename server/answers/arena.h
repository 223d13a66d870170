#pragma once

#include "server/LocalServer.h"

void placeOnLadder(LocalServer::Account& account); // at login: the record tells the rank
void addPrestige(LocalServer::Account& account, std::int64_t prestige);
