#pragma once

#include "model/messages/shops.h"
#include "server/LocalServer.h"
#include "tables/Mall.h"

// How many of each of the mall's goods the player may still buy today.
std::vector<PurchasesLeft> purchasesLeft(LocalServer::Account& account);
int purchasesLeft(LocalServer::Account& account, const MallRow& goods);
