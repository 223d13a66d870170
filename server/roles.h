#pragma once

#include "model/PlayerRecord.h"

// Players to begin with: somebody who has just created a leader, and somebody who has come far and owns much of
// everything, to see and test any screen with.
RoleRecord newRole(const std::string& name, CharId leader);
RoleRecord veteranRole(const std::string& name);
