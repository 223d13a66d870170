#pragma once

#include "model/messages/harem.h"
#include "server/LocalServer.h"

// Favour lifts a beauty from level to level.
Concubine& favour(PlayerRecord& role, CharId beauty, std::int64_t amount);

int spinsToday(LocalServer::Account& account); // the free ones of the slot game
