#pragma once

#include "model/messages/shops.h"
#include "server/LocalServer.h"

// How many of each of the mall's goods the player may still buy today.
std::vector<PurchasesLeft> purchasesLeft(LocalServer::Account& account);
