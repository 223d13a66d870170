/*
 * Visits the festival screens on their days and checks opening times, prices, rewards and
 * refusals. The clock is moved to a day of the festival before the role enters; from there the
 * taps lead from the main scene to the festival and on to one of its parts. Several tests end by
 * comparing the client's record with the account's, where an empty result of differences means
 * that both agree.
 */
#include "core/hardCoded.h"
#include "engine/ui/Scroll.h"
#include "model/inventory.h"
#include "model/messages/festivals.h"
#include "model/messages/social.h"
#include "model/params/activities.h"
#include "server/answers/Mailbox.h"
#include "server/calendar.h"
#include "server/roles.h"
#include "server/samePlayer.h"
#include "tables/LanternRiddle.h"
#include "tests/support/GameTest.h"

using enum DF::ACTIVITYTPYE;

// A player comes to the festivals by the main scene's own buttons.
class FestivalsTest : public GameTest {
protected:
    // Steps a day at a time from wherever the clock stands, so the calendar must hold the festival
    // on some later day, or the loop wouldn't end.
    void waitFor(DF::ACTIVITYTPYE festival) {
        while (festivalOf(dayNumber()) != festival) clock.advance(24 * 3600);
    }
    void enterAt(DF::ACTIVITYTPYE festival) {
        // The clock goes first, so that the login already happens on the festival's day.
        waitFor(festival);
        enterAs(regularRole("子龙"));
    }
    void come(DF::ACTIVITYTPYE festival, const char* button, const char* part) {
        enterAt(festival);
        tap(button);
        frames(0.5);
        tap(part);
        frames(0.5);
    }
    // The state of the last visit doesn't count, and whoever tries is told why.
    void cantBeHadAnyMore(const char* part, const char* state, const char* button) {
        // The part is closed and opened again so that it asks for its state anew. That refusal
        // must stay silent; only the tap on the button may bring the message, and it must leave
        // diamonds and equipment as they were.
        tap("btn_close");
        frames(0.5);
        server.refuse(state, 8437);
        tap(part);
        frames(0.5);
        EXPECT_FALSE(director.running()->findNode("popThreeLayout"));
        // A copy of the whole record, since player() itself may change with the tap.
        const PlayerRecord before = player();
        tap(button);
        frames(0.5);
        EXPECT_TRUE(director.running()->findNode("popThreeLayout"));
        EXPECT_EQ(player().m_uiMoney, before.m_uiMoney);
        EXPECT_EQ(player().m_kEquips.size(), before.m_kEquips.size());
    }
    std::string text(std::string_view name) const { return director.running()->get<Text>(name).text(); }
    Widget& row(std::string_view list, int index) const { return director.running()->get<ListView>(list).row(index); }
    std::string timeOf(const char* part) const {
        return director.running()->get<Widget>(part).get<Text>("lbl_time").text();
    }
};

TEST_F(FestivalsTest, EachHasItsDay) {
    const std::map<DF::ACTIVITYTPYE, const char*> icons{{A_VALENTINE, "btn_valentine"},
                                                        {A_CHUNJIE, "btn_springFestival"},
                                                        {A_YUANXIAO, "btn_lanterns"},
                                                        {A_LIANSAI, "btn_support"}};
    enterAs(regularRole("子龙"));
    for (const auto& [festival, icon] : icons) {
        waitFor(festival);
        lr.req(GetMail{}); // the server tells it with the next answer
        frames(1);
        // All four icons are looked at on each of the days, so one left over from the festival
        // before would be found.
        for (const auto& [other, button] : icons)
            EXPECT_EQ(director.running()->get<Widget>(button).isVisible(), other == festival) << button;
    }
}

TEST_F(FestivalsTest, APartOpensWhenItsTimeHasCome) {
    enterAt(A_YUANXIAO);
    server.answer<FestivalActivityList>([](const FestivalActivityList&, FestivalActivityList::Answer& answer) {
        // Part 1 opens in 3 s and then lasts 90061 s, which is 25 h, 1 min and 1 s. Part 3 is open
        // at once and lasts 5 s.
        answer.kActivityInfo = {{1, 61, 3, 90'061}, {3, 63, 0, 5}};
    });
    // The refusal comes before the first visit, so the page knows no times and a tap on a part can
    // only bring the message.
    server.refuse("FestivalActivityList", 8432);
    tap("btn_lanterns");
    frames(0.5);
    tap("btn_part3");
    EXPECT_TRUE(says(hardCoded("HARDMSG_0111"))) << "nothing is known of it";
    server.refuse("FestivalActivityList", 0);
    // Leaving and coming back makes the page ask for the list again, now that it isn't refused.
    tap("btn_back");
    frames(0.5);
    tap("btn_lanterns");
    frames(0.1);
    EXPECT_EQ(timeOf("btn_part1"), "即将开启：00:00:03");
    tap("btn_part1");
    frames(0.5);
    // Not yet three seconds have passed, so the tap mustn't open the part.
    EXPECT_FALSE(director.running()->findNode("CaiDengMi"));
    frames(2.6);
    EXPECT_EQ(timeOf("btn_part1"), "活动时间：25:01:01");
    frames(4);
    EXPECT_EQ(timeOf("btn_part3"), "活动时间：00:00:00");
    tap("btn_part1");
    frames(0.5);
    EXPECT_EQ(text("lbl_time"), "活动时间：25:00:57");
}

TEST_F(FestivalsTest, WhoStaysPastItsEndReadsWhenItComesAgain) {
    come(A_VALENTINE, "btn_valentine", "btn_part1");
    // The day ends while the part is open, so the page below must have changed its label from
    // running to coming by the time it is seen again.
    clock.advance(24 * 3600);
    frames(1.1);
    tap("btn_back");
    frames(0.5);
    EXPECT_TRUE(timeOf("btn_part1").starts_with("即将开启：")) << timeOf("btn_part1");
}

TEST_F(FestivalsTest, ARedPacketIsOpenedOnce) {
    come(A_CHUNJIE, "btn_springFestival", "btn_part3");
    const std::int64_t diamonds = player().m_uiMoney;
    tap(row("lvw_days", 0), "btn_claim");
    server.push<ChatPush>({}); // whatever comes in between
    // A second tap without a wait in between: the reward of 188 may be credited only once, and the
    // button must be gone afterwards.
    tap(row("lvw_days", 0), "btn_claim");
    frames(0.5);
    EXPECT_EQ(player().m_uiMoney, diamonds + 188);
    EXPECT_FALSE(row("lvw_days", 0).get<Widget>("btn_claim").isVisible());
    EXPECT_EQ(differences(*account), "");
}

TEST_F(FestivalsTest, APackIsBoughtUnderItsOwnNumber) {
    come(A_CHUNJIE, "btn_springFestival", "btn_part4");
    cantBeHadAnyMore("btn_part4", "ChunJieGiftEnter", "btn_one");
}

TEST_F(FestivalsTest, AGiftIsTakenUnderItsOwnNumber) {
    come(A_VALENTINE, "btn_valentine", "btn_part2");
    cantBeHadAnyMore("btn_part2", "QingRenJieEnter", "btn_take");
}

TEST_F(FestivalsTest, OnlyTheFirstFlowersAreFree) {
    come(A_VALENTINE, "btn_valentine", "btn_part1");
    // Enough for one paid gift: the first is free, the second takes 200 and leaves 50, and the
    // third can't be paid, so the balance stays at 50.
    player(*account).m_uiMoney = player().m_uiMoney = 250;
    EXPECT_EQ(text("lbl_free"), "免费赠送 1/1");
    const auto giveTo = [this](int index) {
        tap(row("lvw_friends", index), "btn_send");
        frames(0.5);
    };
    const auto closeReveal = [this] {
        frames(3);
        // Removed directly instead of tapped, so that nothing depends on how far the reveal has
        // come.
        if (Node* reveal = director.running()->findNode("commEffect")) reveal->removeFromParent();
    };
    giveTo(0);
    closeReveal();
    EXPECT_EQ(text("lbl_free"), "免费赠送 0/1");
    EXPECT_EQ(row("lvw_friends", 0).get<Text>("lbl_sent").text(), "送出 1");
    EXPECT_EQ(row("lvw_friends", 1).get<Text>("lbl_cost").text(), "200");
    for (int i = 0; i < 2; ++i) { // for the second one the diamonds are short
        giveTo(1);
        // A gift that costs diamonds is confirmed in a dialog first, even when they don't suffice.
        tap(*director.running()->findNode("popOneLayout"), "btn_queding");
        frames(0.5);
        closeReveal();
        EXPECT_EQ(player().m_uiMoney, 50);
        EXPECT_EQ(differences(*account), "");
    }
    tap("btn_records");
    frames(0.5);
    EXPECT_EQ(director.running()->get<ListView>("lvw_records").count(), 4) << "two sent, two received";
    clock.advance(24 * 3600);
    frames(1.1);
    // Looks into the server's mailbox rather than the client's, as the letter is written there
    // when the day changes.
    EXPECT_TRUE(std::ranges::any_of(account->of<Mailbox>().letters, [](const Mailbox::Letter& letter) {
        return letter.mail.eType == DF::MAILTYPE::SMT_QINGRENRANK_MESSAGE && letter.attachments.size() == 2;
    })) << "the tenth place is rewarded when the day is over";
}

TEST_F(FestivalsTest, ARiddleIsAnsweredOnce) {
    come(A_YUANXIAO, "btn_lanterns", "btn_part1");
    const auto solve = [this](const char* button) {
        tap(button);
        frames(0.5);
    };
    // The riddle is whichever the server has sent, so the right button is looked up in the table
    // by its id.
    const int right = tb::LanternRiddle[YuanXiaoGussEnterData->uiRiddleID].CorrectIndex;
    solve(right == 1 ? "btn_answer1" : "btn_answer2");
    EXPECT_TRUE(director.running()->get<Widget>("img_right").isVisible());
    EXPECT_EQ(differences(*account), "");
}
