/*
 * Tests the activity list page against the test server: the order of its rows, the answer to a tap
 * on an ended activity, a reward claimed from the details, and the weekly ranking letters. The
 * tests open the page through uiNavi and let frames pass before they look at rows or letters,
 * because requests and layouts need that time.
 */
#include "engine/ui/Scroll.h"
#include "model/messages/activities.h"
#include "screens/main/uiNavi.h"
#include "server/answers/Mailbox.h"
#include "tests/support/VeteranTest.h"

class ActivityListTest : public VeteranTest {
protected:
    Widget& row(int index) { return director.running()->get<ListView>("lvw_activities").row(index); }
};

TEST_F(ActivityListTest, WhatBeginsSoonestComesFirst) {
    using enum DF::GAMEACTIVITYSTATE;
    server.answer<AcitvityList>([](const AcitvityList&, AcitvityList::Answer& answer) {
        answer.kInfo = {{1, GAS_NOT_START, 30, 400, "a", "将来"},
                        {2, GAS_END, 0, 0, "a", "过去"},
                        {3, GAS_UNDERWAY, 0, 90, "a", "短"},
                        {4, GAS_UNDERWAY, 0, 600, "a", "长"}};
    });
    uiNavi.push("Activity");
    frames(0.3);
    std::vector<std::string> names;
    // The four activities are expected in rows 1 to 4, so counting starts at 1. The answer lists
    // them in exactly the reverse of the expected order, so a page that kept the server's order
    // would fail.
    for (int i = 1; i <= 4; ++i) names.push_back(row(i).get<Text>("lbl_name").text());
    EXPECT_EQ(names, (std::vector<std::string>{"长", "短", "过去", "将来"}));
    // Row 3 holds 过去, the one with GAS_END: the tap must bring the message and send no request for
    // details.
    tap(row(3), "btn_picture");
    EXPECT_TRUE(says("活动已经结束啦~"));
    EXPECT_FALSE(heard("AcitvityInfo"));
}

TEST_F(ActivityListTest, APartIsClaimedFromItsDetails) {
    uiNavi.push("Activity");
    frames(0.3);
    tap(row(1), "btn_picture");
    frames(1);
    ASSERT_TRUE(director.running()->findNode("ActivityInfo"));
    const std::int64_t gold = player().m_uiGold;
    tap(director.running()->get<ListView>("lvw_rewards").row(0), "btn_claim");
    frames(1);
    EXPECT_EQ(player().m_uiGold, gold + 10'000);
    EXPECT_FALSE(director.running()->findNode("ActivityInfo"));
}

TEST_F(ActivityListTest, TheStrongestOfAWeekAreRewardedOnce) {
    const auto diamonds = [this] { // of each letter
        std::vector<std::int64_t> all;
        for (const Mailbox::Letter& letter : account->of<Mailbox>().letters)
            if (letter.mail.Content.starts_with("战力争锋落幕，主公名列第"))
                all.push_back(letter.attachments.back().param2);
        return all;
    };
    clock.advance(7 * 24 * 3600);
    frames(1.1);
    ASSERT_EQ(diamonds().size(), 1u);
    uiNavi.push("Activity");
    frames(0.3);
    EXPECT_EQ(diamonds().size(), 1u);
    // Three weeks pass in one jump. They must come as a single letter with three times the
    // diamonds, not as three letters.
    clock.advance(3 * 7 * 24 * 3600);
    frames(70); // the next heartbeat
    EXPECT_EQ(diamonds(), (std::vector{diamonds()[0], 3 * diamonds()[0]})) << "for each week away";
}
