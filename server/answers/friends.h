#pragma once

#include "model/messages/social.h"
#include "server/LocalServer.h"

std::vector<FriendInfo>& friendsOf(LocalServer::Account& account);
void addFriendPoints(LocalServer::Account& account, int points); // up to the day's limit and the purse's
