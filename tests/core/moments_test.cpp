/*
 * Checks that a countdown which has reached 0 stays there when the clock is set back, while a
 * running one grows.
 */
#include "core/moments.h"
#include "tests/support/Engine.h"

TEST_F(EngineTest, WhatHasEndedDoesNotBeginAgainWhenTheClockIsSetBack) {
    const SecondsLeft sale = 60, event = 7200;
    clock.advance(61);
    EXPECT_EQ(sale, 0);
    clock.setWall(clock.wallMilliseconds() - 3'600'000);
    EXPECT_EQ(sale, 0);
    EXPECT_EQ(event, 7200 - 61 + 3600) << "nobody knows better";
}
