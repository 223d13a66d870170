#pragma once

#include "core/lr.h"
#include "model/messages/social.h"
#include "server/calendar.h"
#include "server/roles.h"
#include "server/samePlayer.h"
#include "tests/support/GameTest.h"

// A player who has come far asks one thing after the other. After each answer both sides must hold the same player.
class AnswersTest : public GameTest {
protected:
    AnswersTest() {
        server.giveRole(*account, veteranRole("子龙"));
        for (ItemInfo& item : player(*account).m_kItems) item.m_uiNum = 1000;
        logIn();
        game.replaceScene(make<BaseScene>("anyScene"));
        frames(1);
    }

    void sleepUntil(DF::ACTIVITYTPYE festival) { // its day; at least for a night
        do clock.advance(24 * 3600);
        while (festivalOf(dayNumber()) != festival);
        lr.req(GetMail{});
        frames(0.1);
        player() = player(*account); // what new days bring comes with a login
    }

    template <class Message> typename Message::Answer& ask(const Message& message) {
        EXPECT_TRUE(lr.req(message)) << Message::info().name;
        frames(0.1);
        typename Message::Answer& answer = **Reply<Message>::current;
        EXPECT_EQ(answer.result, 0) << Message::info().name;
        EXPECT_EQ(differences(*account), "") << "after " << Message::info().name;
        return answer;
    }
    // Of those that were read last, the letters with something in them: others come as chance wills it.
    static std::ptrdiff_t gifts() {
        return std::ranges::count_if(GetMailData->mails, [](const Mail& letter) {
            return letter.eAttachTypes.front() != DF::MAILATTACHTYPE::SAT_NONE;
        });
    }
    template <class Message> int refusal(const Message& message) {
        EXPECT_TRUE(lr.req(message)) << Message::info().name;
        frames(0.1);
        EXPECT_EQ(differences(*account), "") << "after a refused " << Message::info().name;
        return (*Reply<Message>::current)->result;
    }
};
