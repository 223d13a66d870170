/*
 * Drives the client against the test server from the login to lost links and odd answers. Tests
 * tap buttons by name, let frames pass, and then look at the messages that the server has heard or
 * at the page that is showing. Faults such as a dropped answer or a refused link are set up on the
 * server before the step that meets them. Two tests work without the network: one cuts frames by
 * hand, the other compares texts.
 */
#include "core/JsonNet.h"
#include "core/ZuGameRet.h"
#include "core/hardCoded.h"
#include "core/lr.h"
#include "core/session.h"
#include "engine/base/guard.h"
#include "model/messages/shops.h"
#include "tests/server/GameTest.h"

TEST_F(GameTest, ANewPlayerPassesEveryGateOfTheLogin) {
    logIn();
    const std::vector<std::string> road{"GetGameSeverList", "AccountLogin", "GetGameSever", "GetRoleInfo", "roleName"};
    auto next = road.begin();
    // The road must occur in this order, but other messages may come in between, since next moves
    // on only when its own name is heard.
    for (const std::string& message : server.heard())
        if (next != road.end() && message == *next) ++next;
    // The name is read only if the check fails, and then next still points at one.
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
    // Must come before the tap, so that the first login request is the one left without an answer.
    server.drop("AccountLogin", 1);
    tap("Button_4976_Copy0");
    // Long enough for the client to give up waiting and show the dialog that is confirmed next.
    frames(14);
    tap("btn_queding");
    frames(1);
    tap("Button_4976_Copy0");
    frames(1);
    EXPECT_TRUE(heard("GetRoleInfo"));
}

// ---- links that break ----------------------------------------------------------------------------------------------

class LinkLossTest : public GameTest {
protected:
    // The player is in the game before a test begins, so the tests count messages from there on
    // and compare differences, not totals.
    LinkLossTest() { enterGame(); }
    bool shows(std::string_view page) const { return director.running()->findNode(page) != nullptr; }
    auto countOf(std::string_view message) const { return std::ranges::count(server.heard(), message); }
};

TEST_F(LinkLossTest, TheHeartbeatGoesOnWhateverTheSceneIs) {
    const auto before = countOf("Beat");
    frames(125);
    EXPECT_EQ(countOf("Beat") - before, 2);
}

TEST_F(LinkLossTest, AFirstDropIsMendedWithoutAWord) {
    const auto before = countOf("updateData");
    server.closeLinks();
    frames(3);
    EXPECT_TRUE(lr.net->getGameStatus());
    // Coming back isn't only a matter of the link: the client must also ask for its data again.
    EXPECT_GT(countOf("updateData"), before);
    EXPECT_FALSE(shows("popReconnectionLayout"));
}

TEST_F(LinkLossTest, AServerThatStaysAwayLeadsBackToTheLogin) {
    // Refusing has to begin before the links are closed, or the first attempt to reconnect would
    // succeed.
    server.refuseLinks(true);
    server.closeLinks();
    frames(15);
    ASSERT_TRUE(shows("popReconnectionLayout"));
    tap("btn_queding");
    frames(1);
    EXPECT_TRUE(game.isInLogin());
}

TEST_F(LinkLossTest, ARequestWithoutAnAnswerIsSentAgainAfterReconnecting) {
    server.drop("MallBuy", 1);
    ASSERT_TRUE(lr.req(MallBuy{}));
    frames(12);
    // One is the request that was lost and the other its repetition. A third would mean that the
    // answered request was sent again.
    EXPECT_EQ(countOf("MallBuy"), 2);
    EXPECT_FALSE(shows("popReconnectionLayout"));
    EXPECT_TRUE(lr.req(updateData{})) << "the lost request still holds the others back";
}

// Whatever a server sends, the client abandons at most that one answer.
TEST_F(GameTest, StrangeAnswersOfEveryMessageLeaveTheGameAlive) {
    giveRole();
    logIn();
    ASSERT_TRUE(hasPlayer());
    const ExpectCrashes expected;
    // Each entry continues the JSON object after the result, hence the leading comma. The second
    // turns objects into a number or a list, and the third puts text, a number and -1 where other
    // values belong.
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

TEST(FrameTest, OnlyWholeFramesAreTaken) {
    const std::string text = "{\"type\":1,\"acName\":\"关羽\"}", frame = JsonNet::frame(text);
    // The frame is cut at every byte, even within a Chinese character. A piece that is too short
    // must stay in the buffer untouched, since the rest is appended to it. After that exactly one
    // frame is taken and the one behind it remains.
    for (std::size_t cut = 0; cut < frame.size(); ++cut) {
        std::string buffer = frame.substr(0, cut), out;
        EXPECT_FALSE(takeFrame(buffer, out)) << cut;
        buffer += frame.substr(cut) + frame;
        EXPECT_TRUE(takeFrame(buffer, out));
        EXPECT_EQ(out, text);
        EXPECT_EQ(buffer, frame);
    }
    // The length is given because the text contains a zero byte, at which it would otherwise end
    // after one character.
    std::string junk("\x04\x00junk", 6), out = "before";
    // The junk still counts as taken, but yields an empty text that replaces the earlier content
    // of out.
    EXPECT_TRUE(takeFrame(junk, out));
    EXPECT_EQ(out, "");
}

TEST_F(GameTest, ResultsWithoutATextOfTheirOwnShowTheGeneralOne) {
    EXPECT_EQ(resultText(18), "钻石不够啦！");
    // Two codes may share a text. The codes in the loop below have none and fall back on the
    // general one.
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
    // Sorting brings equal texts next to each other, so comparing neighbours is enough to find any
    // pair.
    std::ranges::sort(texts);
    EXPECT_EQ(std::ranges::adjacent_find(texts), texts.end());
}
