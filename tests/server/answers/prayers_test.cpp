/*
 * Prays for spirits and exchanges stones for more, checking what is used up, how many spirits
 * arrive and how often an exchange is allowed.
 */
#include "model/inventory.h"
#include "model/messages/shops.h"
#include "tables/BaoXiang.h"
#include "tables/Mall.h"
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
    // One prayer, ten prayers and one exchange make 1 + 10 + 1 = 12 spirits.
    EXPECT_EQ(player().m_kMechines.size(), spirits + 12);
    EXPECT_EQ(QiFuActivityChargeEnterData->kExchangeInfos.size(), 21u) << "all goods are listed";
    EXPECT_EQ(QiFuActivityEnterData->uiQiFuShiCount, 991);
}

TEST_F(AnswersTest, EachTenthPrayerIsHeardBetter) {
    for (int ten = 1; ten <= 4; ++ten) {
        const CharId tenth = ask(QiFuActivityOn{1, 10}).kMeachineInfos.back().uiMeachineId;
        // The last of ten has to stand in the pool R106; the table decides what that holds, so the
        // test names no spirit.
        EXPECT_EQ(std::ranges::count(tb::BaoXiangOfPool.all("R106"_id), tenth, &BaoXiangRow::ItemID), 1);
    }
}

TEST_F(AnswersTest, SpiritsAreExchangedAsOftenAsTheirRowsSay) {
    constexpr int noPurchases = 31;
    const MallRow& goods = tb::Mall["X001"_id];
    for (PlayerRecord* role : bothSides())
        rowWith(role->m_kItems, &ItemInfo::m_uiItemID, goods.NeededItemID)->m_uiNum = 10'000;
    for (int i = 0; i < goods.PurchaseLimit[0]; ++i) ask(QiFuActivityCharge{goods.ID});
    EXPECT_EQ(refusal(QiFuActivityCharge{goods.ID}), noPurchases);
}
