#include "model/inventory.h"
#include "model/messages/social.h"
#include "tests/support/AnswersTest.h"

namespace {

enum Result { nobody = 8256, alreadyFriends = 8257 };

bool isFriend(std::uint32_t id) { return rowWith(QueryFriendData->friendList, &FriendInfo::m_uiCID, id) != nullptr; }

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
    server.answer<UnfollowFriend>([](const UnfollowFriend& request, UnfollowFriend::Answer& answer) {
        answer = {.result = nobody, .uiTargetCID = request.uiTargetID};
    });
    refusal(UnfollowFriend{strangers[1].m_uiCID});
    EXPECT_TRUE(isFriend(strangers[1].m_uiCID)) << "a refusal ended the friendship";
}

TEST_F(AnswersTest, FriendsCountBeforeTheirListHasCome) {
    ASSERT_FALSE(QueryFriendData);
    const int before = player().m_iFriendNum;
    const auto strangers = ask(FindGroom{}).friendList;
    ask(FollowFriendName{strangers[0].m_acPlayerName});
    ask(FollowFriend{{strangers[1].m_uiCID}, 1});
    EXPECT_EQ(player().m_iFriendNum, before + 2);
    EXPECT_EQ(int(ask(QueryFriend{}).friendList.size()), before + 2);
}

TEST_F(AnswersTest, FriendPointsStopAtTheirTwoLimits) {
    const auto friends = ask(QueryFriend{}).friendList;
    const auto at = [&](int today, int purse) {
        roleDate->uiFriendPointDailyValue = account->role->uiFriendPointDailyValue = today;
        player().m_uiFriend = player(*account).m_uiFriend = purse;
    };
    at(4980, 1000);
    ask(SendStamina{friends[0].m_uiCID});
    EXPECT_EQ(player().m_uiFriend, 1020);
    EXPECT_FALSE(rowWith(QueryFriendData->friendList, &FriendInfo::m_uiCID, friends[0].m_uiCID)->m_uiIsCanBeSend);
    at(0, 4980);
    ask(SendStamina{friends[1].m_uiCID});
    EXPECT_EQ(player().m_uiFriend, 5000);

    at(0, 100);
    ask(OtherPlayerInfo{friends[0].m_uiCID});
    const int left = OtherPlayerInfoData->SendGiftLeftTimes;
    ask(SendFriendFllower{friends[0].m_uiCID, 5});
    EXPECT_EQ(player().m_uiFriend, 600);
    EXPECT_EQ(OtherPlayerInfoData->SendGiftLeftTimes, left - 5);
}
