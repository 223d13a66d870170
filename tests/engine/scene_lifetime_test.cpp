/*
 * Ends nodes, scenes, coroutines and the whole engine from within their own calls, and checks what
 * still runs afterwards. The fixture pushes a plain scene; a test hangs functions on it, lets
 * frames pass and counts the calls. Two rules return throughout: a call that is running keeps what
 * it has captured until it returns, and whatever waited on something removed is dropped without
 * being called.
 */
#include "engine/base/guard.h"
#include "engine/scene/Action.h"
#include "engine/scene/Coroutine.h"
#include "engine/scene/NativeEvents.h"
#include "engine/scene/Touch.h"
#include "tests/support/Engine.h"

#include <cstdlib>
#include <stdexcept>

namespace {

class LifetimeTest : public EngineTest {
protected:
    LifetimeTest() {
        director.push(make<Scene>());
        frame();
        // A push takes effect only as a frame passes, so running() is asked after one. The
        // director owns the scene; this is a plain pointer.
        scene = director.running();
    }
    Scene* scene = nullptr;
};

struct Hooked : Node {
    std::function<void()> enter, exit;
    void onEnter() override {
        if (enter) enter();
    }
    void onExit() override {
        if (exit) exit();
    }
};

TEST_F(LifetimeTest, ANodeMayRemoveItselfAsItEnters) {
    auto page = make<Hooked>();
    int calls = 0;
    page->add(make<Node>()).onUpdate([&](double) { ++calls; });
    // The node is captured as a plain pointer, because a Ref inside the node's own function would
    // keep the node alive by itself.
    page->enter = [node = page.get()] { node->removeFromParent(); };
    // Late in the frame, as when a scene change brings it.
    director.when([] { return true; }, [&] { scene->add(std::exchange(page, nullptr)); });
    // The node comes and goes late in the first frame. An update left behind by mistake would run
    // in the second.
    frame();
    frame();
    EXPECT_EQ(calls, 0);
}

TEST_F(LifetimeTest, ANodeMayRemoveItselfAsItLeaves) {
    auto page = make<Hooked>();
    page->exit = [node = page.get()] { node->removeFromParent(); };
    scene->add(page);
    // The exit hook calls removeFromParent again while this call is still at work, so the inner
    // call must neither enter the hook once more nor upset the outer one.
    page->removeFromParent();
    frame();
    EXPECT_EQ(page->parent(), nullptr);
}

TEST_F(LifetimeTest, NothingEntersAPageThatLeaves) {
    auto page = make<Node>();
    int calls = 0;
    page->add(make<Hooked>()).exit = [&, node = page.get()] {
        node->add(make<Node>()).onUpdate([&](double) { ++calls; });
    };
    scene->add(page);
    // Emptying page leaves only the temporary, which dies with this statement, so the test itself
    // no longer holds the node when the frames run.
    std::exchange(page, nullptr)->removeFromParent();
    frame();
    frame();
    EXPECT_EQ(calls, 0);
}

TEST_F(LifetimeTest, ATouchListenerMayEndItselfInItsOwnCall) {
    Node& node = scene->add(make<Node>());
    std::string heard;
    // Replacing the listener must not destroy the function that is running. The 64 characters are
    // too long for the usual in-place buffer of a string, so a freed capture would show when text
    // is read afterwards.
    node.listenTouch({.began = [&node, &heard, text = std::string(64, 'x')](const Touch&) {
        node.listenTouch({});
        heard = text;
        return true;
    }});
    director.touchBegan({1, 1});
    frame();
    EXPECT_EQ(heard, std::string(64, 'x'));
}

TEST_F(LifetimeTest, ACoroutineOwnedByARemovedNodeIsUnwound) {
    struct Stage : Node {
        std::vector<Ref<Coroutine>> plays;
    };
    struct Flag {
        int& count;
        ~Flag() { ++count; }
    };
    int unwound = 0;
    auto& stage = scene->add(make<Stage>());
    // Each coroutine stops in yield() with a Flag on its stack. The Stage holds the only Refs to
    // them, so its end must unwind all five stacks and run each destructor.
    for (int i = 0; i < 5; ++i)
        stage.plays.push_back(Coroutine::start([&] {
            const Flag flag{unwound};
            yield();
        }));
    stage.removeFromParent();
    frame();
    EXPECT_EQ(unwound, 5);
}

TEST_F(LifetimeTest, TheDirectorMayBeResetWithinAFrame) {
    // arrange plants the given reset in one kind of call, so that the next frame makes it from
    // there.
    struct Case {
        const char* from;
        std::function<void(const std::function<void()>&)> arrange;
    };
    const Case cases[] = {
        {"a posted call", [](const auto& reset) { director.post(reset); }},
        {"a native event",
         [this](const auto& reset) {
             nativeEvents.on("restart", *scene, [reset](const NativeEvent&) { reset(); });
             nativeEvents.raise("restart");
         }},
        {"a touch",
         [this](const auto& reset) {
             scene->listenTouch({.began = [reset](const Touch&) {
                 reset();
                 return true;
             }});
             director.touchBegan({1, 1});
         }},
        {"an action", [this](const auto& reset) { scene->nextFrame(reset); }},
        {"an update", [this](const auto& reset) { scene->onUpdate([reset](double) { reset(); }); }},
        {"a condition", [](const auto& reset) { director.when([] { return true; }, reset); }},
        {"an exit",
         [this](const auto& reset) {
             scene->add(make<Hooked>()).exit = reset;
             director.replace(make<Scene>());
         }},
    };
    for (const Case& one : cases) {
        SCOPED_TRACE(one.from);
        int resets = 0, late = 0;
        Ref<Scene> next = make<Scene>();
        one.arrange([&, text = std::string(64, 'x')] {
            // A second call is counted but doesn't reset again, so a mistake shows in resets
            // instead of running in circles.
            if (resets++ > 0) return;
            resetEngine();
            director.push(next);
            EXPECT_EQ(text, std::string(64, 'x')) << "the running call lives on";
        });
        const Weak<Scene> old(scene);
        // Adding resets rather than 1 makes the order harmless: a call made before the reset adds
        // 0, and only one made after it counts as late.
        director.post([&] { late += resets; });
        director.when([] { return true; }, [&] { late += resets; });
        frame();
        EXPECT_EQ(resets, 1);
        EXPECT_EQ(late, 0) << "what was to come is dropped";
        EXPECT_FALSE(old);
        EXPECT_EQ(director.running(), next.get());
        // The following case hangs its functions on the scene that this one has pushed.
        scene = next.get();
    }
}

using LifetimeDeathTest = LifetimeTest; // such a name runs first: the graphics driver hasn't started threads yet
TEST_F(LifetimeDeathTest, TheProgramMayEndInTheMiddleOfAPlay) {
    const auto end = [&] {
        // The coroutine is still waiting in yield() when std::exit destroys the static objects.
        // EXPECT_EXIT runs this in a child process, and "^$" demands that it write nothing to the
        // error stream.
        scene->data = Coroutine::start([] { yield(); });
        std::exit(0);
    };
    EXPECT_EXIT(end(), testing::ExitedWithCode(0), "^$");
}

TEST_F(LifetimeTest, AFailingStepFailsOnceAndTheNextFollows) {
    const ExpectCrashes expected;
    std::string steps;
    const auto fail = [&] {
        steps += "x";
        throw std::runtime_error("bad row");
    };
    scene->after(0, fail);
    frames(0.5);
    EXPECT_EQ(steps, "x");
    // A step that throws counts as done: the x from before, one for each turn of repeat, then the
    // dot, which makes "xxx.".
    scene->run(sequence({repeat(2, call(fail)), call([&] { steps += "."; })}));
    frames(0.5);
    EXPECT_EQ(steps, "xxx.");
}

TEST_F(LifetimeTest, NextFrameIsTheNextFrameWhoeverAsks) {
    Node& first = scene->add(make<Node>());
    Node& second = scene->add(make<Node>());
    int calls = 0;
    // second is updated after first, so its new action could still run in this same frame. It must
    // wait for the following one, even though second is already busy.
    first.after(0.01, [&] { second.nextFrame([&] { ++calls; }); });
    second.after(5, [] {}); // already busy, and later in the order
    frame();
    EXPECT_EQ(calls, 0);
    frame();
    EXPECT_EQ(calls, 1);

    first.listenTouch({.began = [&](const Touch&) {
        second.nextFrame([&] { ++calls; });
        return true;
    }});
    director.touchBegan({1, 1});
    // The touch is delivered inside this frame, so what its listener asks for is due one frame
    // later and calls stays at 1.
    frame();
    EXPECT_EQ(calls, 1);
}

TEST_F(LifetimeTest, WaysByAddToWhereTheNodeStands) {
    Node& node = scene->add(make<Node>());
    node.run(moveBy(1, {30, 0}));
    frames(0.5);
    node.setPosition(node.position() + Vec2{0, 100});
    frames(0.6);
    EXPECT_NEAR(node.position().y, 100, 1e-6);
}

} // namespace
