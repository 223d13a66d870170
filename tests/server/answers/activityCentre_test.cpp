/*
 * Checks what the activity centre pays at once and what it sends by letter after days have passed.
 * The time tests share one order: asking for the centre or spending sets things going, the clock
 * is advanced, and GetMail is asked before the letters are read. Letters are recognised by how
 * their text begins, either in the answer or in the server's Mailbox, where the attachments can be
 * read too.
 */
#include "model/messages/activities.h"
#include "model/messages/shops.h"
#include "server/answers/Mailbox.h"
#include "server/recharged.h"
#include "tests/support/AnswersTest.h"

TEST_F(AnswersTest, TheActivityCentreShowsEveryKindOfReward) {
    const auto tabs = ask(AcitvityNewMsg{}).uiActivityTypeInfo;
    ASSERT_FALSE(tabs.empty());
    const auto& rush = ask(AcitvityNewInfoMsg{EOpenningActivityType::ACTIVITY_TYPE_LEVEL_RUSH});
    // Copied, as the later answer is compared with the count from before the claim.
    const ActivityDetail first = rush.uiActivityDetailInfo.at(0);
    ask(AcitvityNewGetMsg{first.uiActivityID});
    EXPECT_EQ(AcitvityNewGetMsgData->uiActivityType, EOpenningActivityType::ACTIVITY_TYPE_LEVEL_RUSH);
    EXPECT_EQ(AcitvityNewGetMsgData->uiValue, first.uiGetCount + 1);
    EXPECT_EQ(
        ask(AcitvityNewInfoMsg{EOpenningActivityType::ACTIVITY_TYPE_LEVEL_RUSH}).uiActivityDetailInfo[0].uiGetCount,
        first.uiGetCount + 1)
        << "the player's own pack stays gone";
    const auto& outputs = ask(AcitvityNewInfoMsg{EOpenningActivityType::ACTIVITY_TYPE_MOREDROP}).uiActivityDetailInfo;
    ASSERT_EQ(outputs.size(), 7);
    EXPECT_GE(std::ranges::count(outputs, 2, &ActivityDetail::multiplier), 2) << "multipliers come as bare numbers";

    // The purchase counts as today's spending, without which today's row could not be claimed
    // below.
    ask(MallBuy{"A012"_id, 2}); // for 100 diamonds
    auto& days = ask(MeiRChongZhiEnter{});
    const DayReward day = *rowWith(days.uiActivityDetailInfo, &DayReward::uiDay, days.uiToday);
    EXPECT_FALSE(rewardsOf(day).empty()) << "a day's row carries its rewards itself";
    ask(MeiRChongZhiGet{day.m_uiID});
}

TEST_F(AnswersTest, ThePlaceOnTheLastDayOfARaceIsPaidByLetter) {
    ask(AcitvityNewMsg{}); // it begins
    clock.advance(15 * aDay);
    ask(GetMail{});
    const auto isPrize = [](const Mail& letter) { return letter.Content.starts_with("战力排行榜"); };
    EXPECT_EQ(std::ranges::count_if(GetMailData->mails, isPrize), 1);
}

TEST_F(AnswersTest, ARacePaysEachOfItsDaysOnceHoweverLongAPlayerIsAway) {
    ask(AcitvityNewMsg{});
    // The absences add up to 1 + 3 + 11 = 15 days. The fragments are summed over the letters, so
    // the total holds however the days are spread among them.
    for (const int days : {1, 3, 11}) { // nobody fetches anything
        clock.advance(days * aDay);
        ask(GetMail{});
    }
    std::int64_t fragments = 0;
    for (const Mailbox::Letter& letter : account->of<Mailbox>().letters)
        if (letter.mail.Content.starts_with("战力排行榜")) fragments += letter.attachments.at(0).param2;
    EXPECT_EQ(fragments, 15) << "one a day";
}

TEST_F(AnswersTest, WhatARoundOfSpendingLeavesUnclaimedComesByLetter) {
    // One hour before the round ends; the two hours further down lead one hour past its end.
    clock.advance(secondsLeft(GameEvent::diamondDays) - anHour);
    frames(1);
    ask(GetMail{});
    account->today<SpentToday>().diamonds = 500; // two steps
    auto& days = ask(MeiRChongZhiEnter{});
    // Fetches one of the two steps reached, so that the letter may bring only the other.
    ask(MeiRChongZhiGet{rowWith(days.uiActivityDetailInfo, &DayReward::uiDay, days.uiToday)->m_uiID});
    clock.advance(2 * anHour);
    frames(1);
    ask(GetMail{});
    const auto& letters = account->of<Mailbox>().letters;
    const auto letter = std::ranges::find_if(
        letters, [](const Mailbox::Letter& one) { return one.mail.Content.starts_with("上一轮每日消费"); });
    ASSERT_NE(letter, letters.end());
    const Attachment& fragments = letter->attachments.at(0);
    // param1 holds the item's id as a plain number and is turned back into a CharId for the
    // comparison.
    EXPECT_EQ(std::pair(CharId(fragments.param1), fragments.param2), std::pair("I040"_id, std::int64_t{2}));
}
