#pragma once

#include "server/LocalServer.h"

// What waits on the centre's pages that other features fill: their tabs bear a red dot.
bool waitsInDragonBoat(LocalServer::Account& account);
bool waitsAtWheel(LocalServer::Account& account);
