/*
 * Buys from the recharge page and follows the order to the player's diamonds, also when the player
 * taps again, closes the page or logs in anew before it is settled. One test looks at the pages
 * beneath instead: they have to show a higher rank as soon as the recharge page closes. Some tests
 * write to both sides' records or swap the platform in the shared config, which has to be put back
 * before the next round.
 */
#include "core/config.h"
#include "engine/native/bridge.h"
#include "engine/scene/NativeEvents.h"
#include "engine/ui/Scroll.h"
#include "model/messages/shops.h"
#include "model/params/entrance.h"
#include "screens/main/uiNavi.h"
#include "server/roles.h"
#include "tests/support/GameTest.h"

// A purchase from the tap to the diamonds. The store takes what it is told: the product that was tapped first.
TEST_F(GameTest, APurchasePaysForTheProductThatWasTapped) {
    enterAs(veteranRole("子龙"));
    pages::push("recharge");
    frames(1);
    ListView& products = director.running()->get<ListView>("lvw_products");
    const std::int64_t diamonds = player().m_uiMoney;
    // The order takes a second, and the second tap comes after 0.3, so it falls into the wait.
    server.delay("getOrderID", 1);
    const auto buy = [&](int row) {
        const Vec2 point = products.row(row).get<Widget>("btn_buy").worldBox().centre();
        director.touchBegan(point);
        director.touchEnded(point);
        frames(0.3);
    };
    // Read before the purchase, while the list still shows what the player saw when tapping.
    const std::string tapped = products.row(1).get<Text>("lbl_amount").text();
    buy(1);
    buy(3); // while the order is on its way
    frames(3);
    EXPECT_EQ(std::ranges::count(server.heard(), "getOrderID"), 1);
    ASSERT_TRUE(RechargeData);
    // The label is held against uiAddVipExp, and the player's diamonds against uiAddMoney. The two
    // amounts are separate fields and need not be equal.
    EXPECT_EQ(std::to_string(*RechargeData->uiAddVipExp) + "钻石", tapped);
    EXPECT_EQ(player().m_uiMoney, diamonds + *RechargeData->uiAddMoney);
}

TEST_F(GameTest, TheCardForLifeIsSoldOnce) {
    enterAs(veteranRole("子龙"));
    pages::push("recharge");
    frames(1);
    // Fetches the row at each use, as the list may be built anew once the card is sold.
    const auto card = []() -> Widget& { return director.running()->get<ListView>("lvw_products").row(0); };
    ASSERT_EQ(card().get<Text>("lbl_title").text(), "终身卡");
    tap(card(), "btn_buy");
    frames(3);
    ASSERT_TRUE(heard("getOrderID"));
    EXPECT_FALSE(card().get<Widget>("btn_buy").isEnabled());
}

TEST_F(GameTest, ThePageBelowShowsWhatAHigherRankBrings) {
    enterAs(veteranRole("子龙"));
    // Changes the client and the server together, so that no later answer can bring the old rank
    // back.
    const auto recharged = [this](int diamonds) {
        for (PlayerRecord* role : bothSides()) role->m_uiVipEXP = diamonds;
    };
    for (const auto& [page, label] : {std::pair{"ridingAlone", "lbl_moves"}, {"SupportBeauty", "lbl_votes"}}) {
        const auto reads = [name = label] { return director.running()->get<Text>(name).text(); };
        recharged(0);
        pages::push(page, PageEntrance{});
        frames(1);
        const std::string before = reads();
        pages::push("recharge", PageEntrance{});
        frames(1);
        // The rank rises while the recharge page covers the other one. Popping it has to refresh
        // the page beneath, which is then compared with one opened anew.
        recharged(60'000);
        uiNavi.popLayout();
        frames(1);
        const std::string after = reads();
        uiNavi.popLayout();
        pages::push(page, PageEntrance{});
        frames(1);
        EXPECT_EQ(after, reads()) << page;
        EXPECT_NE(after, before) << page;
    }
}

// Where the store asks first and the server pays then, the order must reach it whatever the player does meanwhile.
TEST_F(GameTest, AnOrderIsSettledAfterItsPageHasGone) {
    enterAs(veteranRole("子龙"));
    server.answer<getOrderID>([](const getOrderID&, getOrderID::Answer& answer) { answer.orderId = "0"; });
    for (const bool logsInAnew : {false, true}) {
        // Keeps the old platform while the purchase runs under another; it is put back below,
        // before the login and the next round.
        const std::string channel = std::exchange(config.PLATFORM, "qelt");
        pages::push("recharge");
        frames(1);
        tap(director.running()->get<ListView>("lvw_products").row(1), "btn_buy");
        frames(1);
        uiNavi.clearLayout();
        // Counted after the tap, so that only the request set off by the store's word is looked
        // for.
        const auto before = std::ranges::count(server.heard(), "getOrderID");
        server.delay("GetMail", 1); // another request is under way
        pages::push("mailLayout");
        // The store reports while the mail is still being fetched. The order must wait for its
        // turn and not get lost.
        nativeEvents.raise("pay_success");
        frame();
        config.PLATFORM = channel;
        // In the second round the player logs in again before the order has gone through, and it
        // still has to arrive, once.
        if (logsInAnew) logIn();
        // Longer than the second by which the mail is held up.
        frames(1.5);
        EXPECT_EQ(std::ranges::count(server.heard(), "getOrderID"), before + 1);
        EXPECT_FALSE(game.payLoadingLayout);
    }
}
