/*
 * Claims the gift of the valentine festival once, then sends flowers to friends and checks the
 * list of gifts and the cards they bring. For the last gift the server's answer is replaced, so
 * that the number of cards does not depend on the draw.
 */
#include "model/inventory.h"
#include "model/messages/festivals.h"
#include "tests/support/AnswersTest.h"

namespace {

enum Result { taken = 8433 };

} // namespace

TEST_F(AnswersTest, FlowersBringBothACard) {
    sleepUntil(DF::ACTIVITYTPYE::A_VALENTINE);
    const auto gift = ask(QingRenJieEnter{}).uiActivityID;
    ask(QingRenJieGet{gift});
    EXPECT_EQ(refusal(QingRenJieGet{gift}), taken);

    // Emptied first, so that the size of 2 below counts just the two gifts of this test.
    ValentineSongLiListData.clear();
    const auto friends = ask(ValentineFriendList{}).kFriendInfo;
    ask(ValentineSongLi{1, friends.at(0).uiFriendID});
    ask(ValentineSongLi{1, friends.at(1).uiFriendID});
    ASSERT_EQ(ValentineSongLiListData.size(), 2u);
    EXPECT_EQ(ValentineSongLiListData[1].uiFriendName, friends[1].acCharName);

    const int cards = getCardNum("H004"_id);
    // Three ids are put into the answer, but the count of H004 may rise by only two.
    server.answer<ValentineSongLi>([](const ValentineSongLi&, ValentineSongLi::Answer& answer) {
        answer.uiSelfData = {"V003"_id, "V003"_id, "V003"_id};
    });
    lr.req(ValentineSongLi{1, friends[0].uiFriendID});
    frames(0.1);
    EXPECT_EQ(getCardNum("H004"_id), cards + 2) << "two are shown and paid, however many come";
}
