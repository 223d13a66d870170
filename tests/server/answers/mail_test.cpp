/*
 * Follows letters from their arrival to the taking of their attachments, their deletion and their
 * end by age. GetMail fills GetMailData, and UseMail takes from a letter or clears a group of
 * them.
 */
#include "model/inventory.h"
#include "model/messages/arena.h"
#include "model/messages/social.h"
#include "tests/support/AnswersTest.h"

#include <algorithm>

namespace {

enum Result { cardsFull = 8289, mailTaken = 8339 };

using Type = DF::MAILATTACHTYPE;

} // namespace

TEST_F(AnswersTest, EachMailPaysItsAttachmentsOnce) {
    const auto mails = ask(GetMail{}).mails;
    ASSERT_FALSE(mails.empty());
    const std::int64_t prestige = ask(QueryArena{}).uiReputation;
    for (const Mail& mail : mails) ask(UseMail{mail.mailId, MailUse::take});
    EXPECT_GT(ask(QueryArena{}).uiReputation, prestige) << "the ladder keeps it, not the player's record";
    EXPECT_EQ(refusal(UseMail{mails[0].mailId, MailUse::take}), mailTaken);

    ask(Message{MessageType::mail, mails[4].srcId, "", "改日一战！"});
    EXPECT_EQ(GetMailData->mails.size(), mails.size() + 1) << "the reply has come by itself";
    ask(UseMail{0, MailUse::clearFriends});
    EXPECT_LT(ask(GetMail{}).mails.size(), mails.size());
}

TEST_F(AnswersTest, WhatFindsNoPlaceStaysInItsLetter) {
    const auto mails = ask(GetMail{}).mails;
    const auto withHero = std::ranges::find_if(
        mails, [](const Mail& mail) { return std::ranges::count(mail.eAttachTypes, Type::SAT_CARD_GIFT) > 0; });
    ASSERT_NE(withHero, mails.end());
    // Fills the free card slots on both sides, so that the hero in the letter finds none. Taking
    // one card away again is enough for the same letter to be accepted, which shows that the
    // refusal didn't use it up.
    for (PlayerRecord* role : bothSides())
        while (const auto slot = freeSlot(role->m_kCards, 1)) role->m_kCards.push_back({*slot, "H030"_id});
    EXPECT_EQ(refusal(UseMail{withHero->mailId, MailUse::take}), cardsFull);
    for (PlayerRecord* role : bothSides()) role->m_kCards.pop_back();
    ask(UseMail{withHero->mailId, MailUse::take});
}

TEST_F(AnswersTest, AnInvitationInAMailDoesntStopWhatFollows) {
    const std::int64_t gold = player().m_uiGold;
    // The invitation stands before the gold, so a client that stopped at it would miss the 700.
    server.answer<UseMail>([](const UseMail&, UseMail::Answer& answer) {
        answer.eAttachMents = {{Type::SAT_FRIEND_INV, 0, 0}, {Type::SAT_GOLD_GIFT, 0, 700}};
    });
    lr.req(UseMail{1, MailUse::take});
    frames(0.1);
    EXPECT_EQ(player().m_uiGold, gold + 700);
}

TEST_F(AnswersTest, LettersGrowOldAndGoAfterAMonth) {
    const std::size_t letters = ask(GetMail{}).mails.size();
    // The days add up: after 29 all the old letters are still there, after 29 + 2 = 31 none is.
    // Letters that came in between are younger than 29 days and aren't counted.
    for (const auto& [days, left] : {std::pair<int, std::size_t>{29, letters}, {2, 0}}) {
        clock.advance(days * aDay);
        lr.req(GetMail{});
        frames(0.1);
        const auto isOld = [](const Mail& mail) { return mail.createTime >= 29 * aDay; };
        EXPECT_EQ(std::ranges::count_if(GetMailData->mails, isOld), left);
    }
}
