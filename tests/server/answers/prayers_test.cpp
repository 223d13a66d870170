#include "model/inventory.h"
#include "model/messages/shops.h"
#include "tests/support/AnswersTest.h"

TEST_F(AnswersTest, PrayersBringSpiritsAndStones) {
    const std::size_t spirits = player().m_kMechines.size();
    ask(QiFuActivityOn{1, 1}); // its state was refused
    ask(QiFuActivityEnter{});
    ask(QiFuActivityOn{2, 10});
    EXPECT_EQ(getItemNum("I214"_id), 999);
    EXPECT_EQ(getItemNum("I215"_id), 1011);
    ask(QiFuActivityChargeEnter{});
    ask(QiFuActivityCharge{"X001"_id});
    EXPECT_EQ(player().m_kMechines.size(), spirits + 12);
    EXPECT_EQ(QiFuActivityChargeEnterData->kExchangeInfos.size(), 21u) << "all goods are listed";
    EXPECT_EQ(QiFuActivityEnterData->uiQiFuShiCount, 991);
}
