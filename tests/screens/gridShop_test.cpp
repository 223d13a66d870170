/*
 * Tests the mysterious shop inside the activity page, and the picker that asks how many goods to
 * buy. The fixture answers each request for the shop with its present stock, so a test can change
 * the goods behind the page's back. Several tests are about timing: goods that are renewed while
 * the picker is open, taps that fall through to the button below, and a second renewal before the
 * new goods could be seen. Counting the requests the server heard shows whether a tap had an
 * effect.
 */
#include "engine/ui/Scroll.h"
#include "model/messages/shops.h"
#include "model/params/activities.h"
#include "model/params/shops.h"
#include "tests/support/VeteranTest.h"

namespace {

// The mysterious shop as the activity centre opens it.
class GridShopTest : public VeteranTest {
protected:
    GridShopTest() {
        server.answer<ShenMiShangDianEnter>(
            [this](const ShenMiShangDianEnter&, ShenMiShangDianEnter::Answer& answer) { answer = stock_; });
        pages::push("ActivityLayout", ActivityTab{EOpenningActivityType::ACTIVITY_TYPE_SHENMISHANGDIAN});
        frames(1);
    }
    ListView& list() { return director.running()->get<ListView>("lvw_goods"); }

    // Goods and places belong together by index. Only the second place is open, so its goods at
    // price 15 move to the first row; the others follow in their order, and the place tied to the
    // VIP level comes last.
    ShenMiShangDianEnter::Answer stock_{.GoodsInfos = {{"A101"_id, EGoodsStyle::GSY_ITEM, "I039"_id, 0, 1, 10, 0, 5},
                                                       {"A102"_id, EGoodsStyle::GSY_ITEM, "I040"_id, 0, 1, 10, 0, 15},
                                                       {"A103"_id, EGoodsStyle::GSY_ITEM, "I041"_id, 0, 1, 10, 0, 40},
                                                       {"A104"_id, EGoodsStyle::GSY_ITEM, "I042"_id, 0, 1, 10, 0, 20}},
                                        .GridInfos = {{0, ESHOPOPENCON::SHOPOPENCON_LEVEL},
                                                      {1, ESHOPOPENCON::SHOPOPENCON_LEVEL},
                                                      {0, ESHOPOPENCON::SHOPOPENCON_LEVEL},
                                                      {0, ESHOPOPENCON::SHOPOPENCON_VIPLEVEL}},
                                        .MoneyInfos = {{5000}, {9000}},
                                        .RefreshTime = 60};
};

} // namespace

TEST_F(GridShopTest, GoodsThatChangeWhileThePlayerCountsAreNotBought) {
    ASSERT_EQ(list().count(), 4);
    EXPECT_EQ(list().row(0).get<Text>("lbl_price").text(), "15") << "what is open comes first";
    tap(list().row(0), "btn_buy");
    frames(0.3);
    stock_.GoodsInfos[1].GoodsID = "I041"_id;
    // One second more than the refresh time of 60, so the shop loads the changed goods while the
    // picker is still open. The confirmation then refers to goods that are gone and must send
    // nothing.
    frames(61);
    tap("btn_confirm");
    frames(0.5);
    EXPECT_FALSE(heard("ShenMiShangDianBuy"));
}

TEST_F(GridShopTest, ARankOpensAPlaceWithoutAQuestion) {
    Widget& locked = list().row(3);
    // The last row has to be scrolled into view first, or the tap would not reach its button.
    list().scrollToRow(3, 0);
    frames(0.1);
    ASSERT_FALSE(locked.get<Widget>("pl_goods").isVisible());
    tap(locked, "btn_unlock");
    frames(0.5);
    EXPECT_TRUE(locked.get<Widget>("pl_goods").isVisible());
    EXPECT_FALSE(director.running()->findNode("popOneLayout"));
}

TEST_F(GridShopTest, APlaceThatAsksForNothingCanBeOpened) {
    // The second row is a locked place with a level condition but no level given; the request must
    // still go out.
    tap(list().row(1), "btn_unlock");
    frames(0.5);
    EXPECT_TRUE(heard("ShenMiShangDianBuySuo"));
}

TEST_F(GridShopTest, ThePickerCountsInStepsAndEndsAtWhatIsLeft) {
    const auto chosen = [this](int left, const std::vector<const char*>& taps) {
        // Stays -1 if confirming never calls back, which keeps that case apart from a chosen count
        // of 0.
        int count = -1;
        const ShopGoods goods{"A101"_id, EGoodsStyle::GSY_ITEM, "I039"_id, 0, 5, left, 0, 5};
        const CountPicker asked{.goods = goods, .buy = [&](int num, int) { count = num; }};
        Node& picker = *pages::show("SelectBuyNumLayout", asked, Layers::dialog);
        frames(0.3);
        for (const char* button : taps) tap(picker, button);
        tap(picker, "btn_confirm");
        return count;
    };
    // With steps of 5 the second tap stops at the 12 that are left, and one step back gives 7.
    // Going down by ten ends at 0 and not below.
    EXPECT_EQ(chosen(12, {"btn_more", "btn_more", "btn_less"}), 7);
    EXPECT_EQ(chosen(12, {"btn_less10"}), 0);
    EXPECT_EQ(chosen(3, {"btn_more"}), 3) << "fewer than a step are left";
}

TEST_F(GridShopTest, TwoTapsThatCloseThePickerRenewNothing) {
    const auto renewals = [this] { return std::ranges::count(server.heard(), "ShenMiShangDianEnter"); };
    const auto boxOf = [](const char* widget) { return director.running()->get<Widget>(widget).worldBox(); };
    // Measured before the picker opens, while the shop is the page on top.
    const Rect renews = boxOf("btn_renew");
    const auto before = renewals();
    tap(list().row(0), "btn_buy");
    frames(1);
    const Rect both = boxOf("btn_close").intersection(renews);
    ASSERT_FALSE(both.empty()) << "one lies above the other";
    // Both taps hit the spot where the buttons overlap. The first closes the picker; the second
    // would land on the renew button below and must be ignored.
    for (int i = 0; i < 2; ++i) tapAt(both.centre());
    frames(1);
    EXPECT_FALSE(director.running()->findNode("SelectBuyNumLayout"));
    EXPECT_EQ(renewals(), before);
}

TEST_F(GridShopTest, NewGoodsAreSeenBeforeTheyCanBeRenewed) {
    const auto renewals = [this] { return std::ranges::count(server.heard(), "ShenMiShangDianEnter"); };
    const auto before = renewals();
    // The answer comes 0.6 seconds after the first tap. The second tap, at 0.8, finds goods only
    // 0.2 seconds old and is ignored; the third, at 1.4, is accepted.
    server.delay("ShenMiShangDianEnter", 0.6);
    tap("btn_renew");
    frames(0.8);
    tap("btn_renew");
    frames(0.6);
    EXPECT_EQ(renewals(), before + 1);
    tap("btn_renew");
    frames(0.1);
    EXPECT_EQ(renewals(), before + 2);
}
