#pragma once

#include "server/LocalServer.h"

void payLadder(LocalServer& server, LocalServer::Account& account);     // each midnight, by letter, whoever has ever looked at the ladder
void placeOnLadder(LocalServer::Account& account); // at login: the record tells the rank
