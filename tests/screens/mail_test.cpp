/*
 * Plays both server and player to the mail page: scripted or pushed letters go in, taps by widget
 * name act on them, and the rows, the requests heard and the popups are read back. open() sets the
 * server's answer before it pushes the page, since the page could otherwise ask too early. The
 * frames() after a step give replies and popups time to arrive.
 */
#include "engine/ui/Scroll.h"
#include "model/messages/social.h"
#include "screens/main/uiNavi.h"
#include "tests/support/VeteranTest.h"

class MailTest : public VeteranTest {
protected:
    // The lambda keeps its own copy of the letters, so it can still answer after open() has
    // returned.
    void open(std::vector<Mail> mails) {
        server.answer<GetMail>([mails](const GetMail&, GetMail::Answer& answer) { answer.mails = mails; });
        uiNavi.push("mailLayout");
        frames(0.3);
    }
    ListView& list() { return director.running()->get<ListView>("lvw_mails"); }
    std::vector<std::string> texts() {
        std::vector<std::string> all;
        for (int i = 0; i < list().count(); ++i) all.push_back(list().row(i).get<Text>("lbl_text").text());
        return all;
    }
    // Status 2 stands for a letter with nothing left to take: the first test expects it below one
    // with status 1 and with btn_use disabled.
    static Mail letter(std::uint32_t id, DF::MAILTYPE type, std::vector<DF::MAILATTACHTYPE> gifts, int status = 1) {
        return {.mailId = id,
                .eType = type,
                .eStatus = status,
                .Content = "信" + std::to_string(id),
                .eAttachTypes = std::move(gifts)};
    }
};

TEST_F(MailTest, LettersLieInTheirTabs) {
    using enum DF::MAILTYPE;
    using enum DF::MAILATTACHTYPE;
    open({letter(1, SMT_SYSTEM_MESSAGE, {SAT_GOLD_GIFT}, 2), letter(2, SMT_GIFT_MESSAGE, {SAT_ITEM_GIFT}),
          letter(3, SMT_FRIEND_MESSAGE, {SAT_NONE}), letter(4, SMT_ARENA_MESSAGE, {SAT_GOLD_GIFT, SAT_DIAMOND_GIFT}),
          letter(5, SMT_BOSSSUIPIANBAAHU, {})});
    EXPECT_EQ(texts(), (std::vector<std::string>{"   信2", "   信1"})) << "what can still be taken comes first";
    EXPECT_FALSE(list().row(1).get<Widget>("btn_use").isEnabled());
    tap("btn_friends");
    EXPECT_EQ(texts(), std::vector<std::string>{"   信3"});
    tap("btn_arena");
    // Letters 4 and 5 share this tab. The count is asserted first because texts()[1] would read
    // past the end of a shorter vector.
    ASSERT_EQ(list().count(), 2);
    EXPECT_EQ(texts()[1], "恭喜主人在擂台上获得钻石奖励！") << "of two gifts the last one decides";
}

TEST_F(MailTest, ClearingAsksWhileSomethingWouldBeLost) {
    using enum DF::MAILTYPE;
    using enum DF::MAILATTACHTYPE;
    open({letter(1, SMT_SYSTEM_MESSAGE, {SAT_GOLD_GIFT}), letter(2, SMT_FRIEND_MESSAGE, {SAT_FLOWER_GIFT})});
    tap("btn_friends");
    tap("btn_clear");
    frames(0.5);
    EXPECT_TRUE(heard("UseMail")) << "flowers alone go without a question";
    EXPECT_EQ(GetMailData->mails.size(), 1u) << "the other tabs keep their letters";
    tap("btn_system");
    tap("btn_clear");
    frames(0.5);
    EXPECT_TRUE(director.running()->findNode("popOneLayout"));
    EXPECT_EQ(GetMailData->mails.size(), 1u);
}

TEST_F(MailTest, NoLetterIsClearedThatHasComeUnseen) {
    using enum DF::MAILTYPE;
    using enum DF::MAILATTACHTYPE;
    open({letter(1, SMT_SYSTEM_MESSAGE, {SAT_GOLD_GIFT}, 2)});
    // Letter 1 has nothing left to lose, so it is letter 2 that makes the clearing ask.
    server.push<MailMessage>({.eMessageType = MessageType::mail, .mail = letter(2, SMT_GIFT_MESSAGE, {SAT_ITEM_GIFT})});
    frames(0.3);
    tap("btn_clear");
    frames(0.5);
    EXPECT_FALSE(heard("UseMail"));
    EXPECT_TRUE(director.running()->findNode("popOneLayout"));
    EXPECT_EQ(texts(), (std::vector<std::string>{"   信2", "   信1"}));
    server.push<MailMessage>({.eMessageType = MessageType::mail, .mail = letter(3, SMT_GIFT_MESSAGE, {SAT_ITEM_GIFT})});
    frames(0.3);
    // The question was put before letter 3 came, so this yes must not send UseMail. The clearing
    // has to be started afresh below.
    tap("btn_queding");
    frames(0.5);
    EXPECT_FALSE(heard("UseMail")) << "nor while the player thinks";
    EXPECT_FALSE(director.running()->findNode("popOneLayout")) << "a finger that taps on would say yes";
    tap("btn_clear");
    frames(0.5);
    tap("btn_queding");
    frames(0.5);
    EXPECT_TRUE(heard("UseMail"));
}

TEST_F(MailTest, WhatMidnightBringsShowsAtOnce) {
    uiNavi.push("mailLayout");
    frames(0.3);
    const int before = list().count();
    // A full day crosses midnight from whatever hour the test starts at.
    clock.advance(24 * 3600);
    frames(70); // the next heartbeat
    EXPECT_GT(list().count(), before);
}
