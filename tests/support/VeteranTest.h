#pragma once

#include "server/roles.h"
#include "tests/support/GameTest.h"

// Begins on the main scene, as somebody who has played for long and has nearly everything.
class VeteranTest : public GameTest {
protected:
    VeteranTest() { enterAs(veteranRole("子龙")); }
};
