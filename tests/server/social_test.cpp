/*
 * Asks the local server for friends, mails and chat as the client would, then checks what the
 * client holds afterwards. A request goes out through ask when it should succeed and through
 * refusal when its result code is what counts; both sides' records are reached through player()
 * and player(*account). Where the server's usual answer wouldn't show the case, server.answer puts
 * another in its place for that message type.
 */
#include "engine/base/bytes.h"
#include "model/inventory.h"
#include "model/messages/social.h"
#include "tests/server/AnswersTest.h"

using namespace gameUtil;

namespace {

// Unscoped, so that a name serves both as the number in an answer's result and in comparisons with
// what refusal returns.
enum Result { nobody = 8256, alreadyFriends = 8257, mailTaken = 8339 };

using Type = DF::MAILATTACHTYPE;

// Looks in the client's list, not the server's, so it tells whether the client has drawn the right
// conclusion from an answer.
bool isFriend(std::uint32_t id) { return rowWith(queryFriendData->friendList, &FriendInfo::m_uiCID, id) != nullptr; }

} // namespace

TEST_F(AnswersTest, FriendsAreMadeAndLost) {
    const auto before = ask(QueryFriend{}).friendList;
    const auto strangers = ask(FindGroom{}).friendList;
    ask(FollowFriend{{strangers[0].m_uiCID, strangers[1].m_uiCID}, 2});
    ask(FollowFriendName{strangers[2].m_acPlayerName});
    EXPECT_EQ(player().m_iFriendNum, int(before.size()) + 3);
    EXPECT_EQ(refusal(FollowFriendName{strangers[2].m_acPlayerName}), alreadyFriends);

    ask(UnfollowFriend{strangers[0].m_uiCID});
    EXPECT_FALSE(isFriend(strangers[0].m_uiCID));
    // The server now refuses every such request. The second stranger, still a friend from the
    // first request, has to stay in the client's list.
    server.answer<UnfollowFriend>([](const UnfollowFriend& request, UnfollowFriend::Answer& answer) {
        answer = {.result = nobody, .uiTargetCID = request.uiTargetID};
    });
    refusal(UnfollowFriend{strangers[1].m_uiCID});
    EXPECT_TRUE(isFriend(strangers[1].m_uiCID)) << "a refusal ended the friendship";
}

TEST_F(AnswersTest, FriendPointsStopAtTheirTwoLimits) {
    const auto friends = ask(QueryFriend{}).friendList;
    // Sets today's gain and the purse on both sides alike, so that client and server reckon from
    // the same numbers.
    const auto at = [&](int today, int purse) {
        roleDate->uiFriendPointDailyValue = account->role->uiFriendPointDailyValue = today;
        player().m_uiFriend = player(*account).m_uiFriend = purse;
    };
    // With 4980 gained today only 20 more count, up to 5000, so the purse goes from 1000 to 1020.
    // Below, the day is empty but the purse holds 4980, and it stops at 5000 too.
    at(4980, 1000);
    const auto sent = [] { gameUtil::addVitality("V013"_id); };
    ask(SendStamina{friends[0].m_uiCID}, sent);
    EXPECT_EQ(player().m_uiFriend, 1020);
    EXPECT_FALSE(rowWith(queryFriendData->friendList, &FriendInfo::m_uiCID, friends[0].m_uiCID)->m_uiIsCanBeSend);
    at(0, 4980);
    ask(SendStamina{friends[1].m_uiCID}, sent);
    EXPECT_EQ(player().m_uiFriend, 5000);

    at(0, 100);
    // Has to come before the count is read, which lies in the data of this answer. Five flowers
    // then bring 500 points, from 100 to 600, and use up five of the gifts left.
    ask(OtherPlayerInfo{friends[0].m_uiCID});
    const int left = OtherPlayerInfoData->SendGiftLeftTimes;
    ask(SendFriendFllower{friends[0].m_uiCID, 5});
    EXPECT_EQ(player().m_uiFriend, 600);
    EXPECT_EQ(OtherPlayerInfoData->SendGiftLeftTimes, left - 5);
}

TEST_F(AnswersTest, EachMailPaysItsAttachmentsOnce) {
    const auto mails = ask(GetMail{}).mails;
    ASSERT_FALSE(mails.empty());
    for (const Mail& mail : mails) ask(UseMail{mail.mailId, MailUse::take});
    EXPECT_EQ(refusal(UseMail{mails[0].mailId, MailUse::take}), mailTaken);

    // The mails taken above are still in the list, so the reply makes it one longer than the copy
    // from the beginning.
    ask(Message{MessageType::mail, mails[4].srcId, "", "改日一战！"});
    EXPECT_EQ(GetMailData->mails.size(), mails.size() + 1) << "the reply has come by itself";
    ask(UseMail{0, MailUse::clearFriends});
    EXPECT_LT(ask(GetMail{}).mails.size(), mails.size());
}

TEST_F(AnswersTest, AnInvitationInAMailDoesntStopWhatFollows) {
    const std::int64_t gold = player().m_uiGold;
    // The invitation stands before the gold: if its handling ended the loop over the attachments,
    // the 700 would be missing.
    server.answer<UseMail>([](const UseMail&, UseMail::Answer& answer) {
        answer.eAttachMents = {{Type::SAT_FRIEND_INV, 0, 0}, {Type::SAT_GOLD_GIFT, 0, 700}};
    });
    lr.req(UseMail{1, MailUse::take});
    frames(0.1);
    EXPECT_EQ(player().m_uiGold, gold + 700);
}

TEST_F(AnswersTest, ChatKeepsTheLastLinesOfWhoIsntBlocked) {
    const auto say = [&](const std::string& text) {
        ask(Message{MessageType::publicLine, 0, "", bytes::toBase64(text)});
    };
    // Twenty lines are kept, so the twenty-first pushes out "1" and "2" becomes the oldest.
    for (int line = 1; line <= 21; ++line) say(std::to_string(line));
    ASSERT_EQ(chat.myChatGGTab.size(), 20u);
    EXPECT_EQ(bytes::fromBase64(chat.myChatGGTab.front().acChat), "2");

    const std::uint32_t stranger = ask(FindGroom{}).friendList[0].m_uiCID;
    // Blocked before the message goes out, so the last line must still be the player's own and not
    // the stranger's reply.
    chat.pinbiTab = {stranger};
    ask(Message{MessageType::privateLine, stranger, "", bytes::toBase64("在吗？")});
    EXPECT_EQ(chat.myChatGGTab.back().uiCID, player().m_uiCID) << "the blocked player was heard";
    EXPECT_EQ(refusal(Message{MessageType::privateLine, 0, "查无此人", ""}), nobody);
}
