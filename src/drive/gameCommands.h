#pragma once

#include "drive/DriversClock.h"
#include "engine/drive/Driver.h"
#include "server/LocalServer.h"

#include <any>

// What the driver can do in this game beyond touching it: open a page, begin a battle, and let the local server fail.
// docs/driving.md lists the commands. Without a local server those that speak to it are missing, and without the
// driver's clock those that need time of their own.
void addGameCommands(Driver& driver, LocalServer* server, DriversClock* clock);

// As players meet it: scenes and pages take the place of what shows, dialogs grow above it.
Node& openPage(const std::string& name, const std::any& param = {});
