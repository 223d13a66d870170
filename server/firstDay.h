#pragma once

#include "server/LocalServer.h"

// The day on which somebody began to play: what lies before it was neither missed nor won.
std::int64_t firstDayOf(LocalServer::Account& account);
