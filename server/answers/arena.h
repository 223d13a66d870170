#pragma once

#include "server/LocalServer.h"

void payLadder(LocalServer::Account& account); // each midnight, by letter, whoever has ever looked at the ladder
