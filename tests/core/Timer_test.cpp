/*
 * Checks a timer that tells its listeners how many whole seconds have passed. frames() lets time
 * pass in frames, while clock.advance() jumps without one, as when the game sleeps.
 */
#include "core/Timer.h"
#include "tests/support/Engine.h"

class TimerTest : public EngineTest {
protected:
    TimerTest() {
        clock.advance(0.5); // between two seconds of the wall's clock
        timer.forever([this](int seconds) { heard.push_back(seconds); });
        timer.start();
    }
    std::vector<int> passed(double seconds) {
        heard.clear();
        frames(seconds);
        return heard;
    }
    Timer timer;
    std::vector<int> heard;
};

using Steps = std::vector<int>;

TEST_F(TimerTest, TellsEachSecondOnceAndMissedOnesTogether) {
    EXPECT_EQ(passed(3), (Steps{1, 1, 1}));
    clock.advance(30); // the game slept
    EXPECT_EQ(passed(0.1), Steps{30});
    EXPECT_EQ(passed(2), (Steps{1, 1}));
    timer.stop();
    EXPECT_EQ(passed(5), Steps{});
    timer.start();
    EXPECT_EQ(passed(1), Steps{1}) << "the time without it doesn't count";
}

TEST_F(TimerTest, GoesOnWhenTheDevicesClockIsSetBack) {
    clock.setWall(clock.wallMilliseconds() - 3'600'000);
    // The wall's clock is now an hour behind, yet the seconds come as before.
    EXPECT_EQ(passed(3), (Steps{1, 1, 1}));
}

TEST_F(TimerTest, LongerIntervalsKeepTheirPhase) {
    Steps fives;
    timer.forever([&fives](int seconds) { fives.push_back(seconds); }, 5);
    frames(7);
    clock.advance(9); // 16 in all
    frames(0.1);
    // The call at 5 is followed by one at 16, which tells the whole steps up to 15. The next is
    // due at 20, not at 21.
    EXPECT_EQ(fives, (Steps{5, 10}));
    frames(4);
    EXPECT_EQ(fives, (Steps{5, 10, 5}));
}
