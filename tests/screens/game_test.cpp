/*
 * Tests the way into the game and how the client bears bad conditions on it: a wrong password,
 * split frames, a lost answer and odd answers to each message. Most tests log in and then look at
 * which messages the server has heard. The last ones check texts, both those shown for result
 * codes and those that serve as keys.
 */
#include "core/JsonNet.h"
#include "core/ZuGameRet.h"
#include "core/hardCoded.h"
#include "core/lr.h"
#include "engine/base/guard.h"
#include "tests/support/GameTest.h"

TEST_F(GameTest, ANewPlayerPassesEveryGateOfTheLogin) {
    logIn();
    const std::vector<std::string> road{"GetGameSeverList", "AccountLogin", "GetGameSever", "GetRoleInfo", "roleName"};
    auto next = road.begin();
    // Other messages may come between these, but their order must hold: the iterator moves on only
    // when the expected one is heard.
    for (const std::string& message : server.heard())
        if (next != road.end() && message == *next) ++next;
    EXPECT_EQ(next, road.end()) << "missing: " << *next;
}

TEST_F(GameTest, AWrongPasswordGoesNoFurther) {
    account->digest = "another";
    logIn();
    EXPECT_TRUE(heard("AccountLogin"));
    EXPECT_FALSE(heard("GetGameSever"));
}

TEST_F(GameTest, FramesCutAnywhereArriveWhole) {
    server.splitFrames(3);
    logIn();
    EXPECT_TRUE(heard("GetRoleInfo"));
}

TEST_F(GameTest, ALoginThatNobodyAnswersCanBeTriedAgain) {
    enterLogin();
    server.drop("AccountLogin", 1);
    tap("Button_4976_Copy0");
    // Long enough for the client to give up waiting and ask; the button tapped next confirms that
    // dialog, and the login can be sent again.
    frames(14);
    tap("btn_queding");
    frames(1);
    tap("Button_4976_Copy0");
    frames(1);
    EXPECT_TRUE(heard("GetRoleInfo"));
}

// Whatever a server sends, the client abandons at most that one answer.
TEST_F(GameTest, StrangeAnswersOfEveryMessageLeaveTheGameAlive) {
    giveRole();
    logIn();
    ASSERT_TRUE(hasPlayer());
    // Has to live as long as the odd answers are being fed in, as some of them may fail inside the
    // guard.
    const ExpectCrashes expected;
    // Each oddity starts with a comma because it is appended to an object that already has a type
    // and a result. The empty one leaves an answer without any fields.
    const char* const oddities[] = {"", ",\"data\":5,\"player\":[]", ",\"uiGold\":\"x\",\"kReward\":0,\"uiSlotId\":-1"};
    for (const MessageInfo& message : catalogue::all())
        for (const int result : {0, 1})
            for (const char* fields : oddities) {
                if (message.name == "GetRoleInfo") continue; // it would take the player away
                const std::string text = "{\"type\":" + std::to_string(message.answer) +
                                         ",\"result\":" + std::to_string(result) + fields + "}";
                guarded("an odd answer", [&] { lr.resp(text); });
            }
    frames(2);
    EXPECT_TRUE(hasPlayer());
    EXPECT_NE(director.running(), nullptr);
}

TEST_F(GameTest, ResultsWithoutATextOfTheirOwnShowTheGeneralOne) {
    EXPECT_EQ(resultText(18), "钻石不够啦！");
    // Two codes may share a text; codes without one fall back to the general message.
    EXPECT_EQ(resultText(8336), resultText(8342));
    for (const int unknown : {7, 35, 8324, 8458}) EXPECT_EQ(resultText(unknown), hardCoded("HARDMSG_0078"));
}

// The tutorial's balloons are told apart by their texts, and the flags of its hints are stored under theirs.
TEST_F(GameTest, TextsThatAreKeysDiffer) {
    std::vector<std::string> texts;
    for (const char* key :
         {"guild01", "guild03", "guild011", "guild014", "guild015", "guild020", "guild021", "guild025", "guild030",
          "guild101", "guildJinLian01", "guildJinLian02", "guildTiaoZhanZhang", "guildTiaoZhanJie",
          "guildPuTongGuanQia", "guildHouGongFanHui", "guildYaoYaoLeFanHui"})
        texts.push_back(hardCoded(key));
    // Only neighbours are compared below, so equal texts must first be sorted next to each other.
    std::ranges::sort(texts);
    EXPECT_EQ(std::ranges::adjacent_find(texts), texts.end());
}
