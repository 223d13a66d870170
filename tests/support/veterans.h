#pragma once

#include "server/fight/troops.h"
#include "server/roles.h"

// Five who have come far, to fight in tests without an account.
inline const Troop& veterans() {
    static const Troop troop = troopOf(*veteranRole("子龙").player);
    return troop;
}
