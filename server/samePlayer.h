#pragma once

#include "server/LocalServer.h"

#include <string>

// After each answer the client's copy of the player must equal the server's:
//
//   EXPECT_EQ(differences(*account), "");
//
// A failure prints each field that differs with both values, and of a list the rows that only one side has.
std::string differences(const LocalServer::Account& account);
