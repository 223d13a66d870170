#pragma once

#include "server/LocalServer.h"

void addFriendPoints(LocalServer::Account& account, int points); // up to the day's limit and the purse's
