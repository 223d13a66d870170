#pragma once

#include "server/LocalServer.h"

// Each evening at this hour, by letter, whoever has ever looked at the ladder.
constexpr int ladderHour = 20;
void payLadder(LocalServer& server, LocalServer::Account& account);
void placeOnLadder(LocalServer::Account& account); // at login: the record tells the rank
