#pragma once

#include "model/PlayerRecord.h"

#include <optional>
#include <string_view>

// Players to begin with, to see and test any screen with: somebody who has just created a leader, somebody half-way,
// and somebody who has come far and owns much of everything.
RoleRecord newRole(const std::string& name, CharId leader);
RoleRecord regularRole(const std::string& name);
RoleRecord veteranRole(const std::string& name);
std::optional<RoleRecord> roleCalled(std::string_view kind); // newcomer, regular or veteran
