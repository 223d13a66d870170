/*
 * Lets engine time run and reads a countdown through its text and its call at the end.
 */
#include "tests/support/Engine.h"
#include "widgets/Countdown.h"

class CountdownTest : public EngineTest {
protected:
    CountdownTest() {
        director.replace(make<Scene>());
        frame();
        director.running()->add(shown);
    }
    Ref<Text> shown = make<Text>();
    Text& text = *shown;
    int ended = 0;
};

TEST_F(CountdownTest, ABattleAboveThePageDoesNotStopIt) {
    const Countdown countdown(text, 90, {.before = "剩余时间："}, [this] { ++ended; });
    EXPECT_EQ(text.text(), "剩余时间：00:01:30");
    director.push(make<Scene>());
    frames(60);
    director.pop();
    // 60.1 s have gone, 29.9 are left, and a begun second counts as whole: 30.
    frames(0.1);
    EXPECT_EQ(text.text(), "剩余时间：00:00:30");
    EXPECT_EQ(countdown.left(), 30);
    frames(31);
    EXPECT_EQ(text.text(), "剩余时间：00:00:00");
    EXPECT_EQ(ended, 1);
}

TEST_F(CountdownTest, ItEndsWithItsLastNumberAndMayBeginAnewThere) {
    Countdown(text, 5, {.last = 2}, [this] { Countdown(text, 60, {}, [this] { ++ended; }); });
    frames(2.9);
    EXPECT_EQ(text.text(), "00:00:03");
    // 3.1 s of 5 have gone, so the last number, 2, is reached and the callback puts a new
    // countdown on the same text.
    frames(0.2);
    EXPECT_EQ(text.text(), "00:01:00");
    frames(61);
    EXPECT_EQ(ended, 1);
}
