/*
 * Lets other answers credit an account with a number of fragments.
 */
#pragma once

#include "server/LocalServer.h"

void addBossFragment(LocalServer::Account& account, CharId fragment, int count);
