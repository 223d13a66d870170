#include "model/messages/harem.h"
#include "model/messages/shops.h"
#include "tests/support/AnswersTest.h"

#include <algorithm>
#include <set>

TEST_F(AnswersTest, EachBeautyStandsForElectionAndVotersAreThanked) {
    std::set<CharId> contestants;
    for (int vote = 0; vote < 3; ++vote) {
        sleepUntil(DF::ACTIVITYTPYE::A_LIANSAI);
        for (const PurchasesLeft& girl : ask(GetSupportInfo{}).mallPayInfos) contestants.insert(girl.GoodsId);
    }
    EXPECT_EQ(contestants.size(), 12u);
    const auto thanks = [this] {
        const std::vector<Mail> letters = ask(GetMail{}).mails;
        return std::ranges::count(letters, "人气女神评选落幕，多谢主公一路应援！", &Mail::Content);
    };
    EXPECT_EQ(thanks(), 0);
    ask(MallBuy{GetSupportInfoData->mallPayInfos.back().GoodsId, 1});
    clock.advance(24 * 3600);
    ask(GetMail{}); // the first word of the new day
    EXPECT_EQ(thanks(), 1);
}
