/*
 * Checks that used tries come back with time, by moving the clock and looking.
 */
#include "server/Tries.h"
#include "tests/support/Engine.h"

TEST_F(EngineTest, TriesComeBackOneByOneWhoeverLooks) {
    constexpr int anHour = 3600;
    Tries tries;
    tries.comeBack(anHour);
    EXPECT_EQ(tries.toNext(anHour), 0) << "none is missing";
    tries.used = 3;
    // After 5000 seconds one try is back and 1400 count towards the next, which leaves 2200.
    // Another 2000 leave 200, and those 200 bring the second.
    for (const auto& [passed, used, toNext] :
         {std::tuple(5000, 2, 2200), {2000, 2, 200}, {200, 1, 3600}, {100'000, 0, 0}}) {
        clock.advance(passed);
        tries.comeBack(anHour);
        EXPECT_EQ(tries.used, used);
        EXPECT_EQ(tries.toNext(anHour), toNext) << "a look costs nothing of the time that has passed";
    }
}

TEST_F(EngineTest, TriesDontWaitForAClockThatWasAhead) {
    Tries tries{.used = 3, .since = wallTime::seconds() + 1'000'000};
    // This look has to bring the start back from the future to now; only then do 60 seconds return
    // one try.
    tries.comeBack(60);
    clock.advance(60);
    tries.comeBack(60);
    EXPECT_EQ(tries.used, 2);
}
