/*
 * Drives scenes, timers, actions, touches, coroutines and native events frame by frame, and
 * compares the order and number of calls. SceneTest starts with a Loud scene called "a"; Loud
 * scenes write their name into the shared log with + on entering, - on leaving and x on cleanup.
 * Scene changes, touches and raised events wait for a frame, so a test calls frame() or
 * frames(seconds) before it looks at the result.
 */
#include "engine/base/guard.h"
#include "engine/scene/Action.h"
#include "engine/scene/Coroutine.h"
#include "engine/scene/NativeEvents.h"
#include "engine/scene/Touch.h"
#include "tests/support/Engine.h"

#include <stdexcept>

namespace {

class SceneTest : public EngineTest {
protected:
    SceneTest() { show(); }

    struct Loud : Scene {
        Loud(std::string own, std::string& log) : log_(log) { name = std::move(own); }
        void onEnter() override {
            log_ += name + "+ ";
            // The director must already name the new scene as the running one while that scene
            // enters.
            EXPECT_EQ(director.running(), this);
        }
        void onExit() override { log_ += name + "- "; }
        void onCleanup() override { log_ += name + "x "; }
        std::string& log_;
    };
    // The frame carries out the push, and only then does running() give the new scene.
    void show() {
        director.push(make<Loud>("a", log));
        frame();
        scene = director.running();
    }
    std::string log;
    Scene* scene = nullptr;
};

TEST_F(SceneTest, ScenesChangeAfterTheFrameAndInTheOrderThatReleasesFirst) {
    director.replace(make<Loud>("b", log));
    EXPECT_EQ(director.running(), scene);
    frame();
    director.push(make<Loud>("c", log));
    frame();
    director.pop();
    director.pop();
    frame();
    // Replacing cleans up a before b enters, while a push only makes b leave. The two pops share
    // one frame: the first ends c, and the second finds a single scene left and keeps it, so b
    // enters just once.
    EXPECT_EQ(log, "a+ a- ax b+ b- c+ c- cx b+ ");
    EXPECT_EQ(director.sceneCount(), 1);
}

TEST_F(SceneTest, ACoveredSceneRests) {
    int calls = 0;
    scene->every(0.1, [&] { ++calls; });
    frames(0.5);
    EXPECT_EQ(calls, 5);
    director.push(make<Loud>("b", log));
    frames(1);
    EXPECT_EQ(calls, 5);
    director.pop();
    // This frame carries out the pop. The timer then goes on from where it rested: five more calls
    // in half a second, and none for the second it was covered.
    frame();
    frames(0.5);
    EXPECT_EQ(calls, 10);
}

TEST_F(SceneTest, NothingTimedCompletesInsideTheCallThatStartsIt) {
    int done = 0;
    scene->after(0, [&] {
        ++done;
        // A zero delay asked for inside a timed call is due in the next frame, so a function that
        // starts itself again can't hold up one frame forever.
        scene->after(0, [&] { ++done; });
    });
    EXPECT_EQ(done, 0);
    frame();
    EXPECT_EQ(done, 1);
    frame();
    EXPECT_EQ(done, 2);
}

TEST_F(SceneTest, SequencesKeepTimeAndFastIntervalsCatchUp) {
    double at = 0;
    int calls = 0;
    Actions steps;
    // A hundred delays of 0.0101 make 1.01 seconds. Were each one rounded up to the next frame,
    // the errors would add up; carrying the remainder over keeps the sum within one frame.
    for (int i = 0; i < 100; ++i) steps.push_back(delay(0.0101));
    steps.push_back(call([&] { at = clock.steadySeconds(); }));
    const double start = clock.steadySeconds();
    scene->run(sequence(steps));
    scene->every(0.016, [&] { ++calls; });
    frames(1.2);
    EXPECT_NEAR(at - start, 1.01, Director::frameSeconds + 1e-6);
    // 1.2 / 0.016 is 75, so whenever a frame lasts longer than the interval, the missing call has
    // to be made up for in a later one.
    EXPECT_EQ(calls, 75);
}

TEST_F(SceneTest, MovesByAddToWhereTheNodeStands) {
    Node& node = scene->add(make<Node>());
    node.run(moveBy(1, {100, 0}));
    frames(0.5);
    // The move adds its share each frame instead of setting an absolute place, so these 50 upwards
    // survive the rest of it.
    node.setPosition(node.position() + Vec2{0, 50});
    frames(0.6);
    EXPECT_NEAR(node.position().x, 100, 1e-6);
    EXPECT_NEAR(node.position().y, 50, 1e-6);
}

TEST_F(SceneTest, ANodeMayRemoveItsParentInItsOwnCallAndGoOn) {
    Node& page = scene->add(make<Node>());
    Node& button = page.add(make<Node>());
    button.name = "button";
    std::string after;
    int late = 0;
    button.after(0.1, [&] {
        // No Ref here holds page or button, so the engine has to keep the button alive until its
        // running call returns; the next two lines still use it.
        page.removeFromParent();
        after = button.name;
        button.after(0, [&] { ++late; });
    });
    // This timer is due at the same moment as the one above, yet must not run, because by then its
    // node is gone.
    button.after(0.1, [&] { ++late; });
    Weak<Node> watch(&button);
    frames(0.3);
    EXPECT_EQ(after, "button");
    EXPECT_EQ(late, 0) << "what belonged to it ended without a call";
    EXPECT_FALSE(watch);
}

TEST_F(SceneTest, AFailureEndsItsOwnCallAlone) {
    const ExpectCrashes expected;
    int calls = 0;
    scene->every(0, [] { throw std::runtime_error("bad"); });
    // An interval of 0 means once per frame, so two frames give 2 calls although the timer before
    // this one throws each time.
    scene->every(0, [&] { ++calls; });
    frame();
    frame();
    EXPECT_EQ(calls, 2);
}

TEST_F(SceneTest, FindsTheNearestFirstAndSaysWhatIsMissing) {
    Node& a = scene->add(make<Node>());
    a.add(make<Node>()).tag = 7;
    Node& b = scene->add(make<Node>());
    b.tag = 7;
    // Going depth first would meet the child of a before b; the search takes the nearer level
    // first.
    EXPECT_EQ(scene->findNode(7), &b);
    try {
        scene->get<Node>("btn_gone");
        FAIL();
    } catch (const std::runtime_error& error) {
        EXPECT_NE(std::string(error.what()).find("btn_gone"), std::string::npos);
    }
}

TEST_F(SceneTest, PlacesTurnAndScaleAsOnPaper) {
    Node& parent = scene->add(make<Node>());
    parent.setPosition({100, 100});
    parent.setRotation(90); // clockwise: what pointed up points right
    Node& child = parent.add(make<Node>());
    child.setPosition({0, 10});
    child.setSize({4, 2});
    // The child turns about its middle, so its point {2, 1} is its position. The parent turns {0,
    // 10} into {10, 0} and adds {100, 100}, which gives {110, 100}.
    const Vec2 at = child.toWorld({2, 1});
    EXPECT_NEAR(at.x, 110, 1e-9);
    EXPECT_NEAR(at.y, 100, 1e-9);
    // Turned by 90 degrees, the box of 4 x 2 is 2 wide.
    EXPECT_NEAR(child.worldBox().width, 2, 1e-9);
    const Vec2 back = child.toLocal(at);
    EXPECT_NEAR(back.x, 2, 1e-9);
    EXPECT_NEAR(back.y, 1, 1e-9);
}

TEST_F(SceneTest, TouchesGoFromTheTopDownUntilSwallowed) {
    std::string heard;
    const auto listen = [&](Node& node, std::string own, bool claims, bool swallow, bool inFront = false) {
        node.listenTouch({.began =
                              [&heard, own, claims](const Touch&) {
                                  heard += own;
                                  return claims;
                              },
                          .moved = [&heard, own](const Touch&) { heard += own + "m"; },
                          .ended = [&heard, own](const Touch& t) { heard += own + (t.cancelled ? "c" : "e"); },
                          .swallow = swallow,
                          .inFront = inFront});
    };
    listen(scene->add(make<Node>(), 1), "1", true, true);
    listen(scene->add(make<Node>(), 2), "2", true, true);
    listen(scene->add(make<Node>(), 3), "3", false, true);
    listen(scene->add(make<Node>(), 4), "4", true, false);
    listen(scene->add(make<Node>(), 0), "0", true, false, true);
    Node& hidden = scene->add(make<Node>(), 9);
    listen(hidden, "9", true, true);
    hidden.setVisible(false);
    director.touchBegan({1, 1});
    director.touchMoved({2, 2});
    director.touchEnded({2, 2});
    frame();
    // The one in front hears first in spite of its order 0. 4 claims without swallowing, and 3
    // doesn't claim, so its swallow has no effect and the touch goes on to 2, which keeps it from
    // 1. The hidden 9 hears nothing. Moves and the end go only to those that claimed: 0, 4 and 2.
    EXPECT_EQ(heard, "0432"
                     "0m4m2m"
                     "0e4e2e");
}

TEST_F(SceneTest, ASceneChangeTakesTheTouchAwayWhereTheFingerIs) {
    Vec2 end;
    bool isCancelled = false;
    scene->listenTouch({.began = [](const Touch&) { return true; },
                        .ended = [&](const Touch& t) { end = t.point, isCancelled = t.cancelled; }});
    director.touchBegan({300, 400});
    director.touchMoved({310, 420});
    frame();
    director.push(make<Loud>("b", log));
    frame();
    EXPECT_TRUE(isCancelled);
    // A cancelled touch ends at the last place it moved to, not where it began.
    EXPECT_EQ(end, (Vec2{310, 420}));
}

TEST_F(SceneTest, TimeScaleStretchesTheGameButNotPolling) {
    director.timeScale = 2;
    int game = 0, real = 0;
    scene->every(0.1, [&] { ++game; });
    const Polling polling(0.05, [&] { ++real; });
    frames(1);
    EXPECT_EQ(game, 20);
    // One second is two in the game, hence 20 calls at 0.1. Polling counts real time: 1 / 0.05 is
    // 20, and scaled it would be 40.
    EXPECT_EQ(real, 20);
}

// Writes when it is destroyed, and so shows that the stack it stood on has been unwound.
struct Marked {
    explicit Marked(std::string& log) : log_(log) {}
    ~Marked() { log_ += "unwound "; }
    std::string& log_;
};

TEST_F(SceneTest, CoroutinesWaitWithinHelpersAndResumeWhoeverComesFirst) {
    std::string steps;
    const auto helper = [&] {
        wait(0.1);
        steps += "helped ";
    };
    const Ref<Coroutine> strike = Coroutine::start([&] {
        steps += "begun ";
        helper();
        // Several wake-ups may be pending for a single yield(); the earliest one resumes it, here
        // the one of 0 seconds.
        resumeAfter(10);
        resumeAfter(0);
        yield();
        steps += "cue ";
        try {
            throw std::runtime_error("x");
        } catch (const std::exception&) {
            wait(0); // another coroutine's exceptions must not mix with this one
            steps += "caught ";
        }
    });
    const Ref<Coroutine> other = Coroutine::start([&] {
        wait(0.15);
        try {
            throw std::runtime_error("y");
        } catch (const std::exception&) {
            wait(0);
        }
    });
    EXPECT_EQ(steps, "begun ");
    // start() has already run the body up to the wait inside helper. This ends that wait early,
    // and its timer must not disturb the later ones.
    strike->resume();
    EXPECT_EQ(steps, "begun helped ");
    frames(0.5);
    EXPECT_EQ(steps, "begun helped cue caught ");
    EXPECT_TRUE(strike->isFinished());
    EXPECT_TRUE(other->isFinished());
    // Resuming a finished coroutine does nothing.
    strike->resume();
}

TEST_F(SceneTest, AnAbandonedCoroutineUnwindsItsStackAndAFailureEndsItAlone) {
    std::string steps;
    Ref<Coroutine> lost = Coroutine::start([&] {
        const Marked mark(steps);
        yield();
        steps += "never ";
    });
    // With its last Ref gone, the waiting coroutine is unwound: mark is destroyed, but the line
    // after yield() doesn't run.
    lost = nullptr;
    frame();
    EXPECT_EQ(steps, "unwound ");
    const ExpectCrashes expected;
    const Ref<Coroutine> failing = Coroutine::start([&] {
        const Marked mark(steps);
        throw std::runtime_error("bad");
    });
    // The body runs within start() and throws there; the exception ends the coroutine and doesn't
    // reach the caller.
    EXPECT_TRUE(failing->isFinished());
    EXPECT_EQ(steps, "unwound unwound ");
}

TEST_F(SceneTest, NativeEventsComeBetweenFramesByPriority) {
    std::string heard;
    nativeEvents.on(
        "pay_success", *scene, [&](const NativeEvent& e) { heard += "2" + e.text; }, 2);
    nativeEvents.on(
        "pay_success", *scene, [&](const NativeEvent&) { heard += "1"; }, 1);
    director.post([&] { heard += "."; });
    nativeEvents.raise("pay_success", "x");
    EXPECT_EQ(heard, "");
    frame();
    // The lower priority number comes first although it was registered last, and the event comes
    // before the posted call although it was raised after it.
    EXPECT_EQ(heard, "12x.");
}

} // namespace
