/*
 * Exercises the friend list, the gifts between friends and the points they earn. Tests get ids
 * from QueryFriend for friends or FindGroom for strangers, act on them, then compare the client's
 * counts and rows. Two rules recur: a refusal must leave the list alone, and the friend count must
 * be right even while the list itself has not been asked for.
 */
#include "model/inventory.h"
#include "model/messages/social.h"
#include "tests/support/AnswersTest.h"

#include <algorithm>
#include <set>

namespace {

enum Result { nobody = 8256, alreadyFriends = 8257 };

bool isFriend(std::uint32_t id) { return rowWith(QueryFriendData->friendList, &FriendInfo::m_uiCID, id) != nullptr; }

} // namespace

TEST_F(AnswersTest, FriendsAreMadeAndLost) {
    const auto before = ask(QueryFriend{}).friendList;
    const auto strangers = ask(FindGroom{}).friendList;
    ask(FollowFriend{{strangers[0].m_uiCID, strangers[1].m_uiCID}, 2});
    ask(FollowFriendName{strangers[2].m_acPlayerName});
    // Two were followed by id and one by name, which makes three.
    EXPECT_EQ(player().m_iFriendNum, int(before.size()) + 3);
    EXPECT_EQ(refusal(FollowFriendName{strangers[2].m_acPlayerName}), alreadyFriends);

    ask(UnfollowFriend{strangers[0].m_uiCID});
    EXPECT_FALSE(isFriend(strangers[0].m_uiCID));
    // The scripted refusal still names its target, so the client has to look at the result before
    // it removes anybody.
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
    // The count was kept without a list; the list that comes now must have the same length.
    EXPECT_EQ(int(ask(QueryFriend{}).friendList.size()), before + 2);
}

TEST_F(AnswersTest, FriendPointsStopAtTheirTwoLimits) {
    const auto friends = ask(QueryFriend{}).friendList;
    // Sets the points earned today and the purse on the client and on the server's account alike,
    // as a value changed on one side would make the two disagree.
    const auto at = [&](int today, int purse) {
        roleDate->uiFriendPointDailyValue = account->role->uiFriendPointDailyValue = today;
        player().m_uiFriend = player(*account).m_uiFriend = purse;
    };
    // Today's count has 20 left up to 5000, so the purse goes from 1000 to 1020. The next case has
    // the same 20 left in the purse itself: 4980 becomes 5000.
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
    // Five flowers bring 250 points, 50 for each, on top of the 100 set above.
    EXPECT_EQ(player().m_uiFriend, 350) << "half of what the friend gets";
    EXPECT_EQ(OtherPlayerInfoData->SendGiftLeftTimes, left - 5);
}

TEST_F(AnswersTest, EachLookAtStrangersShowsOthers) {
    std::set<std::uint32_t> seen;
    // The insertion fails for an id met before, so four looks of eight must give 32 different
    // strangers.
    for (int look = 0; look < 4; ++look)
        for (const FriendInfo& one : ask(FindGroom{}).friendList) EXPECT_TRUE(seen.insert(one.m_uiCID).second);
    EXPECT_EQ(seen.size(), 32u) << "eight at a time, enough for thirty friends";
}

TEST_F(AnswersTest, FriendsReturnWhatTheyGot) {
    const auto friends = ask(QueryFriend{}).friendList;
    // Counts letters and not attachments: one with two gifts of the kind counts once.
    const auto gifts = [this](DF::MAILATTACHTYPE kind) {
        return std::ranges::count_if(ask(GetMail{}).mails, [kind](const Mail& letter) {
            return std::ranges::count(letter.eAttachTypes, kind) > 0;
        });
    };
    const auto stamina = gifts(DF::MAILATTACHTYPE::SAT_STAMINA_GIFT),
               flowers = gifts(DF::MAILATTACHTYPE::SAT_FLOWER_GIFT);
    for (int day = 0; day < 5; ++day) {
        for (const FriendInfo& one : friends) {
            ask(SendStamina{one.m_uiCID});
            ask(SendFriendFllower{one.m_uiCID, 1});
        }
        // Stamina goes to the same friend once a day, so a day has to pass before the next round.
        clock.advance(24 * 3600);
        ask(GetMail{});
    }
    EXPECT_GT(gifts(DF::MAILATTACHTYPE::SAT_STAMINA_GIFT), stamina);
    EXPECT_GT(gifts(DF::MAILATTACHTYPE::SAT_FLOWER_GIFT), flowers);
}
