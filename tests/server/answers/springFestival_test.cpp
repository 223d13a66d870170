#include "model/inventory.h"
#include "model/messages/festivals.h"
#include "tables/Mall.h"
#include "tests/server/AnswersTest.h"

using namespace gameUtil;

namespace {

enum Result { taken = 8433 };

std::uint32_t part(DF::ACTIVITYTPYE festival, int number) { return std::uint32_t(10 * int(festival) + number); }

} // namespace

TEST_F(AnswersTest, TheSpringFestivalPaysEachDayOfBothTracks) {
    for (const FestivalDay& day : ask(ChunJieChongZhiEnter{}).kContinueRechargeStatus)
        ask(ChunJieChongZhiGet{day.uiActivityID});
    const auto packets = ask(ChunJieHongBaoEnter{}).kNewYearGiftStatus;
    for (const FestivalDay& day : packets) ask(ChunJieHongBaoGet{day.uiActivityID});
    EXPECT_EQ(refusal(ChunJieHongBaoGet{packets.at(0).uiActivityID}), taken);

    for (const auto festival : {DF::ACTIVITYTPYE::A_CHUNJIE, DF::ACTIVITYTPYE::A_YUANXIAO}) {
        const MallRow& pack = tb::Mall[ask(ChunJieGiftEnter{part(festival, 4)}).uiActivityID];
        const std::int64_t diamonds = player().m_uiMoney, packs = getItemNum(pack.TargetID);
        ask(ChunJieGiftBuy{pack.ID, 1});
        ask(ChunJieGiftBuy{pack.ID, 10});
        EXPECT_EQ(player().m_uiMoney, diamonds - 10 * pack.Price) << "ten cost as much as nine";
        EXPECT_EQ(getItemNum(pack.TargetID), packs + 11);
    }
}
