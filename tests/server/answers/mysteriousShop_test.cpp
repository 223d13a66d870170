#include "model/inventory.h"
#include "model/messages/shops.h"
#include "tests/support/AnswersTest.h"

TEST_F(AnswersTest, TheMysteriousShopSellsWhatItShows) {
    const auto& shop = ask(ShenMiShangDianEnter{"A001"_id, 0});
    for (const ShopGoods& goods : std::vector(shop.GoodsInfos)) {
        ask(ShenMiShangDianBuy{goods.ID, 1});
        const ShopGoods* left = rowWith(ShenMiShangDianEnterData->GoodsInfos, &ShopGoods::ID, goods.ID);
        EXPECT_EQ(left->TotalCount, goods.TotalCount - 1);
    }
    ask(ShenMiShangDianBuySuo{"A001"_id, 7});
    ask(ShenMiShangDianEnter{"A001"_id, 1});
    EXPECT_EQ(ShenMiShangDianEnterData->GridInfos[7].OpenFlag, 1);
}
