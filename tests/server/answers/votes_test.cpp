/*
 * Goes through several elections to see who stands in them, then votes with different numbers and
 * looks up the thanks in the server's mailbox. The letters are read only after the next festival
 * has begun, when the election is over.
 */
#include "model/messages/harem.h"
#include "model/messages/shops.h"
#include "server/answers/Mailbox.h"
#include "tests/support/AnswersTest.h"

#include <algorithm>
#include <set>

TEST_F(AnswersTest, EachBeautyStandsForElectionAndVotersAreThanked) {
    // A set drops repeated names, so 12 means that three elections together brought twelve
    // different contestants.
    std::set<CharId> contestants;
    for (int vote = 0; vote < 3; ++vote) {
        sleepUntil(DF::ACTIVITYTPYE::A_LIANSAI);
        for (const PurchasesLeft& girl : ask(GetSupportInfo{}).mallPayInfos) contestants.insert(girl.GoodsId);
    }
    EXPECT_EQ(contestants.size(), 12u);
    const auto thanksFor = [this](int votes) {
        sleepUntil(DF::ACTIVITYTPYE::A_LIANSAI);
        if (votes > 0) ask(MallBuy{ask(GetSupportInfo{}).mallPayInfos.back().GoodsId, votes});
        sleepUntil(DF::ACTIVITYTPYE::A_YUANXIAO);
        CharId thanks;
        // The last matching letter counts, and an empty id means none came. The case of 0 votes
        // must therefore run first, before any letter of thanks can lie in the box.
        for (const Mailbox::Letter& letter : account->of<Mailbox>().letters)
            if (letter.mail.Content.starts_with("人气女神评选落幕")) thanks = CharId(letter.attachments[0].param1);
        return thanks;
    };
    EXPECT_EQ(thanksFor(0), CharId());
    EXPECT_EQ(thanksFor(1), "I121"_id);
    EXPECT_EQ(thanksFor(10), "I120"_id);
}
