/*
 * Drives a logged-in client against a test server and checks what a session does when links break,
 * answers fail to come or the session ends. A test sets a fault on the server, sends through lr,
 * lets frames run with pass or frames, and then compares the journal, the dialog or the player's
 * data. The fixture enters the game first and registers its listeners on one node, so each journal
 * starts after the login. Answers, timeouts and reconnections happen while frames run, which is
 * why nearly all expectations follow a stretch of time.
 */
#include "core/JsonNet.h"
#include "core/Layers.h"
#include "core/ZuGameRet.h"
#include "core/events/answers.h"
#include "core/events/links.h"
#include "core/hardCoded.h"
#include "core/loadLayout.h"
#include "core/lr.h"
#include "core/session.h"
#include "engine/base/random.h"
#include "model/guideStep.h"
#include "model/inventory.h"
#include "model/messages/battle.h"
#include "model/messages/shops.h"
#include "model/messages/social.h"
#include "model/userActions.h"
#include "server/roles.h"
#include "tables/fanPai.h"
#include "tests/support/GameTest.h"
#include "widgets/Screen.h"

// A player in the game, and a journal of what the game link reports ("up", "close", "failure") and of what the server
// hears.
class SessionTest : public GameTest {
protected:
    SessionTest() {
        enterGame();
        // What the login sent is skipped, so the first journal holds nothing of it.
        heardBefore = server.heard().size();
        note<GameSeverConnectSucceed>("up");
        note<GameSeverConnectClose>("close");
        note<GameSeverConnectFailure>("failure");
    }
    template <class Event> void note(const char* word) {
        game.on<Event>(*ears, [this, word](const Event&) { write(word); });
    }
    void write(const std::string& word) { journal += (journal.empty() ? "" : " ") + word; }

    // Clears the journal, runs the frames and returns what was written meanwhile. Link events are
    // written as they happen, the server's messages after each frame, so within one frame "up"
    // stands before the request that followed it. Messages that arrive during plain frames()
    // aren't lost: heardBefore moves on only here, so the next pass lists them.
    std::string pass(double seconds) {
        journal.clear();
        // The small tolerance keeps rounding in the summed frame times from adding a frame at the
        // end.
        for (double done = 0; done < seconds - 1e-9; done += Director::frameSeconds) {
            frame();
            for (; heardBefore < server.heard().size(); ++heardBefore) write(server.heard()[heardBefore]);
        }
        return journal;
    }
    // The scene that asks goes at once. What was sent there isn't sent again when its link breaks.
    void askAbove(const std::function<void()>& ask) {
        game.pushScene(make<BaseScene>("above"));
        frames(0.1);
        ask();
        game.popScene();
        frames(0.1);
    }
    // Looks in the running scene only and gives null when no dialog is up; dialogText then gives
    // an empty string, so a comparison fails instead of crashing.
    Node* dialog() const { return director.running()->find("popReconnectionLayout"); }
    std::string dialogText() const { return dialog() ? dialog()->get<Text>("lbl_tishishuoming").text() : ""; }

    Ref<Node> ears = make<Node>();
    std::string journal;
    // Index of the first message in server.heard() that the journal hasn't taken yet.
    std::size_t heardBefore = 0;
};

// ---- links that break -----------------------------------------------------------------------------------------------

TEST_F(SessionTest, EachDropIsMendedOnceWithoutAWord) {
    // The second drop must leave the same journal as the first, so anything left over from the
    // first recovery would show.
    for (int drop = 0; drop < 2; ++drop) {
        server.closeLinks();
        EXPECT_EQ(pass(1), "close failure up updateData");
        EXPECT_FALSE(dialog());
    }
}

TEST_F(SessionTest, AServerThatStaysAwayLeadsBackToTheLogin) {
    game.pushScene(make<BaseScene>("haremScene"));
    frame();
    server.refuseLinks(true);
    server.closeLinks();
    EXPECT_EQ(pass(4.8), "close failure");
    EXPECT_FALSE(dialog());
    // A further attempt fails between 4.8 and 5.3 seconds after the break, and that failure is
    // what brings the dialog. The stretch before it shows that the player isn't troubled earlier.
    EXPECT_EQ(pass(0.5), "close failure");
    EXPECT_EQ(dialogText(), hardCoded("backLogin006"));
    tap("btn_queding");
    frames(1);
    EXPECT_TRUE(game.isInLogin());
    EXPECT_EQ(director.sceneCount(), 1) << "the harem's and the one below it are gone";
    EXPECT_FALSE(game.isBeat);
}

TEST_F(SessionTest, AServerThatSendsOnlyNoiseIsTriedOnce) {
    // The length is passed because the second byte is zero and would end the string there.
    game.on<GameSeverConnectSucceed>(
        *ears, [this](const GameSeverConnectSucceed&) { server.sendRaw(std::string("\x04\x00junk", 6)); });
    server.closeLinks();
    // The link did come up, yet it broke again before anything useful arrived. That second break
    // leads to the dialog and not to another round of "up".
    EXPECT_EQ(pass(3), "close failure up updateData close failure");
    EXPECT_EQ(dialogText(), hardCoded("backLogin006"));
}

TEST_F(SessionTest, ALinkThatBreaksWhileItIsServedIsMended) {
    int asked = 0;
    // The link goes while the server is still handling the request, so the first answer has no way
    // back. A count of 2 means that the request was sent again, and just once.
    server.answer<MallBuy>([&](const MallBuy&, MallBuy::Answer&) {
        if (++asked == 1) server.closeLinks();
    });
    ASSERT_TRUE(lr.req(MallBuy{}));
    pass(10);
    EXPECT_EQ(asked, 2) << journal;
}

TEST_F(SessionTest, LeavingForTheLoginEndsAReconnection) {
    server.refuseLinks(true);
    server.closeLinks();
    pass(1);
    game.backToLogin();
    pass(1);
    // Links are accepted again before the long wait, so an attempt that outlived the way to the
    // login would succeed and write "up".
    server.refuseLinks(false);
    EXPECT_EQ(pass(10).find("up"), std::string::npos) << journal;
}

TEST_F(SessionTest, ARequestWithoutAnAnswerIsSentAgainAfterReconnecting) {
    const auto isWaiting = [] { return director.running()->get<loadLayout>(loadLayout::layerTag).isVisible(); };
    const auto isSpinning = [] { return director.running()->findNode(162343)->isShown(); };
    game.on<GameSeverConnectSucceed>(*ears, [](const GameSeverConnectSucceed&) { lr.req(Beat{}); }); // as scenes do
    // A dropped request is still heard by the server and appears in the journal; it is the answer
    // that is missing.
    server.drop("MallBuy", 1);
    ASSERT_TRUE(lr.req(MallBuy{}));
    EXPECT_FALSE(lr.req(MallBuy{})) << "one at a time";
    EXPECT_EQ(pass(0.5), "MallBuy");
    server.push<ChatPush>({}); // is no answer
    EXPECT_EQ(pass(0.4), "");
    EXPECT_FALSE(lr.req(MallBuy{}));
    EXPECT_TRUE(isWaiting());
    // The waiting layer is there after 0.9 seconds but its spinner isn't; by 7.9 seconds both are.
    EXPECT_FALSE(isSpinning());
    EXPECT_EQ(pass(7), "");
    EXPECT_TRUE(isSpinning());
    EXPECT_FALSE(dialog());

    // The stretches before add up to 7.9 seconds, so the client gives up on the silent link
    // between 7.9 and 8.9 seconds after asking. The lost request goes out before the Beat that the
    // listener asks for on "up", and updateData comes last.
    EXPECT_EQ(pass(1), "up MallBuy Beat updateData");
    EXPECT_FALSE(dialog());
    EXPECT_FALSE(isWaiting());
    EXPECT_TRUE(lr.req(updateData{})) << "the lost request still holds the others back";
}

TEST_F(SessionTest, ARequestLostWithItsLinkIsSentAgainWhateverTheServerSays) {
    std::string heard;
    server.answer<MallBuy>([](const MallBuy&, MallBuy::Answer&) {});
    server.drop("MallBuy", 1);
    // Results are strung together, so a callback that ran twice would give "00".
    ASSERT_TRUE(lr.req(MallBuy{}, {}, [&](int result) { heard += std::to_string(result); }));
    frames(0.1);
    server.closeLinks();
    frames(0.5);
    server.push<ChatPush>({});
    frames(1);
    EXPECT_EQ(heard, "0");
}

TEST_F(SessionTest, AServerThatStaysSilentIsSeenToBeWaitedForAndLetsThePlayerGoInTheEnd) {
    int ending = 0;
    const auto buy = [&] { return lr.req(MallBuy{}, {}, [&](int result) { ending = result; }); };
    const auto isWaiting = [] { return director.running()->get<loadLayout>(loadLayout::layerTag).isVisible(); };
    // Both the first request and its repetition are lost. The first loss is mended at about 8
    // seconds, the second within the 20 seconds, and only then does the callback get noAnswer.
    server.drop("MallBuy", 2);
    ASSERT_TRUE(buy());
    EXPECT_EQ(pass(9), "MallBuy up MallBuy updateData");
    EXPECT_TRUE(isWaiting());
    EXPECT_EQ(ending, 0);
    EXPECT_EQ(pass(11), "up updateData GetRoleInfo")
        << "it is sent again once, then the client looks what it has brought";
    EXPECT_EQ(ending, noAnswer);
    EXPECT_FALSE(isWaiting());

    // The first request is lost and the repetition, sent at about 8 seconds, is answered 5 seconds
    // later. At 12 seconds the client therefore still waits, and at 15 it has its answer. Since
    // ending still holds noAnswer from the round before, the last check fails unless the callback
    // ran again.
    server.delay("MallBuy", 5);
    server.drop("MallBuy", 1);
    ASSERT_TRUE(buy());
    pass(12);
    EXPECT_TRUE(isWaiting());
    EXPECT_FALSE(lr.req(updateData{}));
    pass(3);
    EXPECT_NE(ending, noAnswer) << "late, but there";
    EXPECT_FALSE(isWaiting());
}

TEST_F(SessionTest, WhatWasBoughtShowsThoughTheAnswerNeverCame) {
    // The purchase is booked on the server at once while its answer is held back for 60 seconds,
    // longer than the test runs. Here ::player(*account) is the server's role and player() the
    // client's. The money is compared with the server's own value because each run of this handler
    // takes another 30.
    server.answer<MallBuy>([&](const MallBuy&, MallBuy::Answer&) {
        ::player(*account).m_kItems = {{"I501"_id, 3}};
        ::player(*account).m_uiMoney -= 30;
    });
    ::player(*account).m_uiMoney = 100;
    server.delay("MallBuy", 60);
    ASSERT_TRUE(lr.req(MallBuy{}));
    pass(21);
    EXPECT_EQ(player().m_uiMoney, ::player(*account).m_uiMoney);
    EXPECT_EQ(getItemNum("I501"_id), 3);

    // With the client's items emptied, the 3 can come only from loading the role anew.
    player().m_kItems.clear();
    askAbove([] { ASSERT_TRUE(lr.req(MallBuy{})); });
    server.closeLinks();
    frames(5);
    EXPECT_EQ(getItemNum("I501"_id), 3);
}

TEST_F(SessionTest, WhatWasBoughtShowsThoughTheDeviceSleepsWhileItReconnects) {
    server.answer<MallBuy>([&](const MallBuy&, MallBuy::Answer&) { ::player(*account).m_kItems = {{"I501"_id, 3}}; });
    server.delay("MallBuy", 60);
    ASSERT_TRUE(lr.req(MallBuy{}));
    // Gives the purchase time to reach the server before its link goes.
    frames(0.1);
    server.refuseLinks(true);
    server.closeLinks();
    frames(0.5);
    ASSERT_TRUE(lr.req(GetMail{})) << "a page asks meanwhile";
    // The return to the foreground falls into the reconnection, while the server still refuses
    // links. Neither the look at what was bought nor the mail request made without a link may be
    // forgotten over it.
    nativeEvents.raise("lr_come_to_foreground");
    frames(0.5);
    server.refuseLinks(false);
    frames(5);
    EXPECT_EQ(getItemNum("I501"_id), 3);
    EXPECT_TRUE(GetMailData);
}

TEST_F(SessionTest, WhatIsAskedForAgainIsNotBookedOnTopOfTheWholeRole) {
    const fanPaiRow& gold = *std::ranges::find(tb::fanPai, EDrawType::DT_JINBI, &fanPaiRow::DrawType);
    bool isPaid = false;
    // The server pays once but names the drop in each answer. The second answer thus reports gold
    // that the reloaded role already holds, and a client that added it again would end up one
    // gold.Value ahead of the server.
    server.answer<TowerAccount>([&](const TowerAccount&, TowerAccount::Answer& answer) {
        if (!std::exchange(isPaid, true)) ::player(*account).m_uiGold += std::int64_t(gold.Value);
        answer.uiFanPaiDropId = gold.ID;
    });
    // Asks again half a second after a loss. It is a std::function because the lambda has to refer
    // to itself, and the timer sits on the running scene because the one that asked first has
    // gone.
    const std::function<void()> ask = [&] {
        ASSERT_TRUE(lr.req(TowerAccount{}, {}, [&](int result) {
            if (result == noAnswer) director.running()->after(0.5, ask);
        }));
    };
    server.delay("TowerAccount", 60);
    askAbove(ask);
    server.delay("TowerAccount", 0);
    server.closeLinks();
    frames(5);
    EXPECT_TRUE(isPaid);
    EXPECT_EQ(player().m_uiGold, ::player(*account).m_uiGold);
}

TEST_F(SessionTest, ARoleWithoutAPlayerTakesNothingAway) {
    server.push<GetRoleInfo>({.result = 4144});
    pass(0.5);
    EXPECT_TRUE(hasPlayer());
}

TEST_F(SessionTest, WhoeverAsksAnewAfterALossIsHeardOnTheNewLink) {
    int bought = 0;
    server.answer<MallBuy>([&](const MallBuy&, MallBuy::Answer&) { ++bought; });
    server.drop("MallBuy", 2);
    // The callback asks from within, so lr must have let go of the old request before it reports
    // the loss. The two drops take the first request and its repetition; the third is the one that
    // the server books, hence bought is 1.
    lr.req(MallBuy{}, {}, [](int result) {
        if (result == noAnswer) lr.req(MallBuy{});
    });
    pass(19);
    EXPECT_EQ(bought, 1);
    EXPECT_TRUE(lr.req(updateData{}));
}

TEST_F(SessionTest, APageLooksAtOnceWhatWasBookedWhenTheLinkBreaksTwice) {
    pages::show("mailLayout");
    // Both have the type std::function so that they can stand together in the braced lists below.
    const std::function<void()> breaks = [this] { server.closeLinks(); },
                                sleeps = [] { nativeEvents.raise("lr_come_to_foreground"); };
    for (const auto& second : {breaks, sleeps}) {
        pass(5);
        // One drop is for the request and one for its repetition after the first break, so the
        // purchase is still unanswered when the second interruption comes. The page must then ask
        // for its mail within a second.
        server.drop("MallBuy", 2);
        ASSERT_TRUE(lr.req(MallBuy{}));
        for (const auto& next : {breaks, second}) {
            pass(1);
            next();
        }
        EXPECT_NE(pass(1).find("GetMail"), std::string::npos);
        EXPECT_TRUE(lr.req(updateData{})) << "the page waits for an answer that went with the link";
    }
}

TEST_F(SessionTest, APaymentIsAcknowledgedThoughARequestIsUnderWay) {
    server.delay("MallBuy", 1);
    ASSERT_TRUE(lr.req(MallBuy{}));
    server.push<orderTui>({.result = 1, .orderId = "order7"}); // whatever its result
    EXPECT_EQ(pass(2), "MallBuy orderTui");
    ASSERT_TRUE(lr.req(MallBuy{}));
    // The purchase before it is still waiting for its delayed answer when the new login comes. The
    // count covers the whole test, so 2 means one acknowledgement for each order and none sent
    // twice.
    server.push<orderTui>({.orderId = "order8"});
    frame();
    logIn();
    EXPECT_EQ(std::ranges::count(server.heard(), "orderTui"), 2) << "nor does a new login lose it";
}

TEST_F(SessionTest, ARequestThatNobodySeesWaitingShowsWhenItHoldsBackOthers) {
    int ending = 0;
    // The first request, which nobody sees waiting, uses up one drop and isn't repeated before it
    // ends with noAnswer. The second drop is left for the next purchase below, which is why that
    // one too stays without an answer.
    server.drop("MallBuy", 2);
    ASSERT_TRUE(lr.req(MallBuy{}, {.isVisible = false}, [&](int result) { ending = result; }));
    server.push<ChatPush>({});
    frames(31);
    EXPECT_EQ(ending, noAnswer) << "its sender may ask anew";
    EXPECT_TRUE(lr.req(updateData{}));
    frames(4); // the client looks what it has brought

    ASSERT_TRUE(lr.req(MallBuy{}, {.isVisible = false}));
    pass(3);
    const Node& veil = director.running()->get<loadLayout>(loadLayout::layerTag);
    EXPECT_FALSE(veil.isVisible());
    // Being refused is what turns the veil on: from here the hidden request holds up something
    // else. It is then repeated over a new link like a visible one, and its answer takes the veil
    // away.
    EXPECT_FALSE(lr.req(updateData{}));
    EXPECT_TRUE(veil.isVisible());
    EXPECT_EQ(pass(9), "up MallBuy updateData");
    EXPECT_FALSE(veil.isVisible());
}

TEST_F(SessionTest, AFingerThatTapsOnWhileThePlayerWaitsPressesNothingThatComesUp) {
    constexpr Vec2 point{50, 50};
    int pressed = 0;
    server.delay("GetMail", 1);
    ASSERT_TRUE(lr.req(GetMail{}, {}, [&](int) {
        Button& buys = director.running()->add(make<Button>());
        buys.setSize({200, 200});
        buys.onTap([&] { ++pressed; });
    }));
    // Eight taps at 0.2 seconds go on for at least 1.6 seconds, while the answer puts the button
    // under the finger after about 1. The last taps fall on it and must not count.
    for (int i = 0; i < 8; ++i) {
        tapAt(point);
        frames(0.2);
    }
    EXPECT_TRUE(GetMailData);
    EXPECT_EQ(pressed, 0);
    // Together with the 0.2 seconds after the last tap this makes half a second of rest, after
    // which a tap is meant for the button.
    frames(0.3);
    tapAt(point);
    EXPECT_EQ(pressed, 1);
}

TEST_F(SessionTest, AButtonThatThePlayerSeesHearsAFingerThatCameToItTooEarly) {
    int pressed = 0;
    const auto putButton = [](const char* name, double x, std::function<void()> act) {
        Button& button = director.running()->add(make<Button>());
        button.name = name;
        button.setSize({100, 100});
        button.setPosition({x, 50});
        button.onTap(std::move(act));
    };
    server.delay("GetMail", 0.3);
    putButton("asks", 50, [] { lr.req(GetMail{}); });
    putButton("next", 250, [&] { ++pressed; });
    tapAt({50, 50});
    for (int i = 0; i < 8; ++i) {
        frames(0.15);
        tapAt({250, 50});
    }
    // Unlike in the test before, this button was in sight all along. At most three of the eight
    // taps may be lost to the wait, though the finger never rests.
    EXPECT_GT(pressed, 4);
}

// ---- who gets an answer ---------------------------------------------------------------------------------------------

TEST_F(SessionTest, AnAnswerKnowsItsRequestAndAPushHasNone) {
    std::vector<int> counts; // of the goods asked for; 0 for a push
    game.on<ServerMsg>(*ears, [&](const ServerMsg& msg) {
        if (msg.code != MallBuy::info().answer) return;
        // While an answer is delivered, sent gives the request that it belongs to; for a push it
        // is empty, even when the push bears the same code as an answer.
        const auto request = lr.sent<MallBuy>();
        counts.push_back(request ? request->uiBuyNum : 0);
        EXPECT_FALSE(lr.sent<updateData>());
    });
    const auto buy = [this](int count) {
        ASSERT_TRUE(lr.req(MallBuy{.uiBuyNum = count}, {.isVisible = false}));
        frames(0.1);
    };
    server.push<MallBuy>({});
    frames(0.1);
    buy(1);
    buy(2);
    EXPECT_EQ(counts, (std::vector{0, 1, 2}));

    // The answer to the third purchase is held back until its link has gone. A request that nobody
    // sees isn't repeated, so 3 is absent from the counts, and the fourth must not be taken for
    // it.
    server.delay("MallBuy", 1);
    buy(3);
    server.closeLinks();
    server.delay("MallBuy", 0);
    frames(1);
    buy(4);
    EXPECT_EQ(counts, (std::vector{0, 1, 2, 4})) << "what was sent over the broken link has no answer";
}

TEST_F(SessionTest, APageHearsOnceHowItsRequestEnded) {
    class Shop : public Screen {
    public:
        Shop() : Screen("res/gui/daochu/tishi03.json") {}
        std::string heard;
        bool buy() {
            return send(
                MallBuy{}, [this](const MallBuy::Answer&) { heard += "bought "; },
                [this](int result) { heard += std::to_string(result) + " "; });
        }
        // Unlike send, insist keeps the wish until it can be asked: here another request is in the
        // way first, then the page is hidden.
        void wantPrices() {
            insist(dianjiangEnter{}, [this](const dianjiangEnter::Answer&) { heard += "prices "; });
        }
    };
    server.answer<MallBuy>([](const MallBuy&, MallBuy::Answer&) {});
    Shop& shop = director.running()->add(make<Shop>());
    EXPECT_TRUE(shop.buy());
    EXPECT_FALSE(shop.buy()) << "one at a time";
    shop.setCovered(true);
    frames(0.2);
    server.refuse("MallBuy", 18);
    EXPECT_TRUE(shop.buy());
    frames(0.2);
    EXPECT_EQ(shop.heard, "bought 18 ");

    shop.heard.clear();
    server.drop("MallBuy", 1);
    ASSERT_TRUE(lr.req(MallBuy{}, {.isVisible = false}));
    shop.wantPrices();
    shop.setVisible(false);
    frames(2);
    // Frees the way for other requests, so that being hidden is all that still keeps the page from
    // asking.
    lr.forgetRequest();
    frames(2);
    EXPECT_EQ(shop.heard, "") << "a page that is covered doesn't ask";
    shop.setVisible(true);
    frames(1.2);
    EXPECT_EQ(shop.heard, "prices ");

    shop.heard.clear();
    server.drop("MallBuy", 2);
    shop.buy();
    frames(20);
    EXPECT_EQ(shop.heard, "-1 ") << "lost, and lost again";

    // Keeps the page in memory after close, so that what it heard can still be read.
    const Ref<Shop> kept(&shop);
    server.refuse("MallBuy", 0);
    shop.buy();
    shop.close();
    frames(0.5);
    EXPECT_EQ(shop.heard, "-1 ") << "a page that has gone hears nothing";
}

// ---- the end of a session -------------------------------------------------------------------------------------------

TEST_F(SessionTest, TheServerEndsItAndSaysWhy) {
    server.drop("MallBuy", 1);
    dynamic_cast<BaseScene&>(*director.running()).insist(MallBuy{}, [](const MallBuy::Answer&) {});
    pass(0.1); // from here on nobody waits for its answer, or asks anew
    for (const auto& [result, reason] :
         {std::pair{2, "backLogin002"}, {3, "backLogin"}, {5, "backLogin"}, {6, "backLogin005"}, {4, "backLogin001"}}) {
        // The old dialog has to go first, or its text would be read in place of the new one.
        if (dialog()) dialog()->removeFromParent();
        server.push<InfoMessage>({.result = result});
        frames(0.2);
        EXPECT_EQ(dialogText(), hardCoded(reason)) << result;
    }
    server.closeLinks();
    // A break that is to be mended writes "close failure"; here "failure" is absent because no
    // reconnection begins.
    EXPECT_EQ(pass(9), "close") << "a link that the server ends is not brought back";
    EXPECT_FALSE(lr.net->getGameStatus());
    tap("btn_queding");
    // The heartbeat comes about once a minute, so 70 seconds would show one that went on after the
    // end.
    EXPECT_EQ(pass(70).find("Beat"), std::string::npos) << journal;
    EXPECT_TRUE(game.isInLogin());
}

TEST_F(SessionTest, ARefusedHeartbeatEndsItToo) {
    server.refuse("Beat", 1);
    lr.req(Beat{});
    frames(0.2);
    EXPECT_EQ(dialogText(), hardCoded("backLogin"));
    EXPECT_EQ(dialog()->z(), Layers::reconnection) << "a battle's result or the tutorial would hide it";
    // Another heartbeat and a broken link each give a reason for a second dialog. One that was put
    // up beneath the first would be found once the first is removed.
    lr.req(Beat{});
    server.closeLinks();
    frames(6);
    EXPECT_EQ(dialogText(), hardCoded("backLogin")) << "a link that comes back doesn't bring the session back";
    dialog()->removeFromParent();
    EXPECT_FALSE(dialog()) << "one dialog is enough";
}

TEST_F(SessionTest, NothingOfOnePlayerReachesTheNext) {
    server.push<ChatPush>({.acChat = "aGk="});
    lr.req(GetMail{});
    guideStep.followsMascot = true;
    frames(0.2);
    // Makes sure that there is something to lose before the player leaves.
    ASSERT_EQ(chat.myChatGGTab.size(), 1u);
    ASSERT_TRUE(GetMailData);
    game.backToLogin();
    frames(0.2);
    EXPECT_TRUE(chat.myChatGGTab.empty());
    EXPECT_FALSE(GetMailData);
    EXPECT_FALSE(hasPlayer());
    EXPECT_FALSE(guideStep.followsMascot);
    EXPECT_TRUE(AccountLoginData) << "the account may enter again";
}

// ---- what passes with time ------------------------------------------------------------------------------------------

TEST_F(SessionTest, TheHeartbeatKeepsItsMinutes) {
    while (pass(0.1) != "Beat") ASSERT_LT(clock.steadySeconds(), 100);
    EXPECT_EQ(pass(57), "");
    EXPECT_EQ(pass(5), "Beat");

    clock.setWall(clock.wallMilliseconds() - 3'600'000);
    EXPECT_EQ(pass(60), "Beat") << "the device's clock was set back";

    // Counted from the first beat, the clock stands at about 122 seconds and jumps to 212. The
    // beat due at 180 is made up for at once, the next one comes at 240 and not 60 seconds after
    // the late one: nothing until 233, one by 248.
    clock.advance(90); // the game slept, past the next minute and half-way to the one after it
    EXPECT_EQ(pass(1), "Beat");
    EXPECT_EQ(pass(20), "");
    EXPECT_EQ(pass(15), "Beat");

    // Ten days hold 14400 minutes, yet one beat makes up for them all. They are whole minutes, so
    // the rhythm stays as it was.
    clock.advance(864'000);
    EXPECT_EQ(pass(1), "Beat");
    EXPECT_EQ(pass(40), "") << "after ten days it beats as before";
}

TEST_F(SessionTest, WhatThePlayerPressesGoesTogetherAndFitsItsFrame) {
    std::vector<std::size_t> sizes;
    int newest = 0;
    server.answer<UserAction>([&](const UserAction& request, UserAction::Answer&) {
        sizes.push_back(request.userAction.size());
        newest = request.userAction.back().i;
    });
    for (int action = 1; action <= 6; ++action) addUserAction(action);
    frames(0.2);
    // The fifth action sets off the first request. The second carries all six, so the first five
    // go along again.
    EXPECT_EQ(sizes, (std::vector<std::size_t>{5, 6}));

    server.drop("MallBuy", 1);
    lr.req(MallBuy{}, {.isVisible = false}); // holds them back
    for (int i = 0; i < 5000; ++i) {
        AccountLoginData->serverTime = chance::between(0, 86'399);
        addUserAction(chance::between(1'000'000'000, 2'000'000'000));
    }
    lr.forgetRequest();
    addUserAction(7);
    frames(0.2);
    ASSERT_EQ(sizes.size(), 3u);
    // More than 5000 actions have gathered, with numbers of ten digits that make long entries. One
    // request takes 4000 of them and ends with the newest, so it is the oldest that are left out.
    EXPECT_EQ(sizes.back(), 4000u);
    EXPECT_EQ(newest, 7);
}

// ---- the server's side ----------------------------------------------------------------------------------------------

// Each message that the client can send gets an answer, even when it asks for nothing that makes sense.
TEST_F(SessionTest, TheServerAnswersEverything) {
    server.giveRole(*account, veteranRole("子龙"));
    lr.req(GetRoleInfo{});
    frames(0.1);
    std::vector<int> answered;
    game.on<ServerMsg>(*ears, [&](const ServerMsg& msg) { answered.push_back(msg.code); });
    for (const MessageInfo& message : catalogue::all()) {
        if (message.road != Road::game || message.name == "orderTui") continue; // that one acknowledges a push
        if (message.name == "GetRoleInfo") continue; // asked above: the same answer once more counts as a copy
        answered.clear();
        // Goes straight to the link, past lr.req and its rule of one request at a time, with an
        // empty body and the session that the server expects.
        lr.net->send(messageText(message.request, "{}", ",\"acSession\":\"" + account->session + '"'));
        frames(0.1);
        EXPECT_EQ(std::ranges::count(answered, message.answer), 1) << message.name;
    }
    EXPECT_TRUE(hasPlayer());
}
