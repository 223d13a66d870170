/*
 * Drives BaseScene from outside, by raising the native events a phone would send, and checks what
 * the game does in answer. The fixture starts the game with a fake phone and a listener on the
 * port that the game connects to, so reconnecting shows up as one more entry in connections.
 * enter() shows a scene of a given name, tell() raises an event, and both let a little time pass
 * so that the effects have happened before a test looks.
 */
#include "core/BaseScene.h"
#include "core/JsonNet.h"
#include "core/config.h"
#include "core/loadLayout.h"
#include "tests/core/Phone.h"
#include "tests/support/Engine.h"

// What every scene of the game does by itself, on a phone and with a game server that only counts connections.
class BaseSceneTest : public EngineTest {
protected:
    // The members below are built before this body runs, so phone and server are in place when the
    // game starts. The port has to be the one the server listens on.
    BaseSceneTest() {
        game.startup();
        lr.net = std::make_unique<JsonNet>();
        game.port = 7;
    }
    void TearDown() override {
        game.reset();
        EngineTest::TearDown();
    }
    // The game keeps the scene after the local Ref is gone, so the reference is good until another
    // scene replaces it.
    BaseScene& enter(const char* name) {
        const Ref<BaseScene> scene = make<BaseScene>(name);
        game.replaceScene(scene);
        frames(0.1);
        return *scene;
    }
    void tell(const char* event) {
        nativeEvents.raise(event);
        frames(0.2);
    }

    Phone phone;
    // Declared before server, whose callback fills it, so that it is also destroyed after it.
    std::vector<Ref<Connection>> connections;
    Network::Listening server = network().listen(7, [this](Ref<Connection> one) { connections.push_back(one); });
};

TEST_F(BaseSceneTest, ComingBackToTheForegroundReconnectsWhereItShould) {
    // The fields up to isPrologue set the situation, the rest is what must come of it. isAllowed
    // is needReConnectGame before the event and isAllowedNext the same flag after it.
    struct Case {
        const char *scene, *channel;
        bool isAllowed, isPrologue;
        std::size_t connections;
        int videos;
        bool isAllowedNext;
    };
    // An event that finds the flag off opens no connection but turns it on again for the next
    // time, except on semb, where it stays off. The prologue's battle doesn't connect, and
    // piantouScene resumes its video instead.
    for (const Case& one : {Case{"mainScene", "gorm", true, false, 1, 0, true},
                            {"mainScene", "gorm", false, false, 0, 0, true}, // back from the kit's own screen
                            {"mainScene", "semb", true, false, 0, 0, true},
                            {"mainScene", "semb", false, false, 0, 0, false},
                            {"fightMainScene", "gorm", true, true, 0, 0, true},
                            {"piantouScene", "gorm", true, false, 0, 1, true},
                            {"createLogin", "gorm", false, false, 0, 0, true},
                            {"createCharacter", "gorm", true, false, 0, 0, true}}) {
        SCOPED_TRACE(std::string(one.scene) + " on " + one.channel);
        phone.videosResumed = 0;
        config.PLATFORM = one.channel;
        enter(one.scene);
        game.needReConnectGame = one.isAllowed;
        game.isGuideScript = one.isPrologue;
        // connections keeps growing over all rows, so only the difference counts.
        const std::size_t before = connections.size();
        tell("lr_come_to_foreground");
        EXPECT_EQ(connections.size() - before, one.connections);
        EXPECT_EQ(phone.videosResumed, one.videos);
        EXPECT_EQ(game.needReConnectGame, one.isAllowedNext);
    }
}

TEST_F(BaseSceneTest, OnlyTheSceneOnTopReconnects) {
    enter("mainScene");
    game.pushScene(make<BaseScene>("haremScene"));
    frames(0.1);
    tell("lr_come_to_foreground");
    // Both scenes are alive here. Two connections would mean that the covered one had answered as
    // well.
    EXPECT_EQ(connections.size(), 1u);
}

TEST_F(BaseSceneTest, TheLastClaimOnTheBlockerLetsTouchesThrough) {
    BaseScene& scene = enter("mainScene");
    // While this widget is touchable it catches the touches meant for the scene.
    Widget& blocker = scene.get<Widget>(-1'800'000);
    // This switch isn't counted: one false undoes two trues. Claims are counted, so of two claims
    // the first release changes nothing. The second also lifts the block set through the game,
    // without a call with false.
    game.setTouchesBlocked(true);
    game.setTouchesBlocked(true);
    EXPECT_TRUE(blocker.isTouchable());
    game.setTouchesBlocked(false);
    EXPECT_FALSE(blocker.isTouchable());

    game.setTouchesBlocked(true);
    scene.claimTouches();
    scene.claimTouches();
    scene.releaseTouches();
    EXPECT_TRUE(blocker.isTouchable());
    scene.releaseTouches();
    EXPECT_FALSE(blocker.isTouchable());
}

TEST_F(BaseSceneTest, APaymentOnQeltAsksForItsOrderAgain) {
    config.PLATFORM = "qelt";
    BaseScene& scene = enter("mainScene");
    const auto isWaiting = [&] { return scene.get<loadLayout>(loadLayout::layerTag).isVisible(); };
    bool isAskedAgain = false;
    game.needCallSDKPay = true;
    // Notes the flag as it stands during the call: the order must be asked for while
    // needCallSDKPay is still set, and the flag cleared only afterwards.
    game.lastRechargeInfo = [&] { isAskedAgain = game.needCallSDKPay; };
    tell("pay_success");
    EXPECT_TRUE(isAskedAgain);
    EXPECT_FALSE(game.needCallSDKPay);
    EXPECT_TRUE(isWaiting());
    // The waiting layer has to go away by itself, since nothing in this test takes it down.
    frames(5);
    EXPECT_FALSE(isWaiting());

    game.payLoadingLayout = &scene.add(make<Node>());
    tell("pay_give_up");
    EXPECT_FALSE(game.payLoadingLayout);
}

// ---- what a phone does while the game is closed ---------------------------------------------------------------------

TEST_F(BaseSceneTest, APhoneCallsThePlayerBackForTheBanquets) {
    phone.targetPlatform = 0;
    // The constructor has already started the game with the phone's former platform, so it has to
    // start again for the new one to count.
    game.reset();
    game.startup(); // as on a desktop, which adds none
    ASSERT_EQ(phone.notifications.size(), 4u);
    const std::int64_t noon = wallTime::noonMilliseconds(), hour = 3'600'000;
    // First calls counted from noon: at noon, at 18:00, and two that lie 87,600 / 24 = 3650 days
    // ahead. All of them repeat daily.
    const std::int64_t delays[] = {0, 6 * hour, 87'600 * hour, 87'600 * hour};
    for (int i = 0; i < 4; ++i) {
        const Notification& one = phone.notifications[std::size_t(i)];
        EXPECT_EQ(one.id, 77561 + i);
        // now + delay is the moment of the first call, so the check doesn't depend on the hour at
        // which the test runs.
        EXPECT_EQ(one.now + one.delay - noon, delays[i]);
        EXPECT_EQ(one.interval, 24 * hour);
        EXPECT_EQ(one.ticker, one.title);
    }
}
