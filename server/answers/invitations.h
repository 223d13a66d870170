#pragma once

#include "server/LocalServer.h"
#include "tables/Task.h"

std::string invitationCode(std::uint32_t player);

// How far a task about inviting, or about having been invited, has come.
std::int64_t invitationProgress(LocalServer::Account& account, const TaskRow& task);

// The client marks these tasks only when the server tells of a reward that waits.
void tellOfInvitations(LocalServer& server, LocalServer::Account& account);
