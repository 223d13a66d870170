/*
 * Opens the page that offers stamina and checks both ways out of a shortage, a pill and a
 * purchase, and what it shows when the server refuses another purchase.
 */
#include "model/inventory.h"
#include "tests/support/AnswersTest.h"

class ShortageTest : public AnswersTest {
protected:
    ShortageTest() {
        pages::show("popTiliBuzuLayout");
        frames(0.2);
    }
    std::string text(std::string_view label) const { return director.running()->get<Text>(label).text(); }
    bool shows(std::string_view part) const { return director.running()->findNode(part) != nullptr; }
};

TEST_F(ShortageTest, APillIsTakenAndThePriceRisesWithEachPurchase) {
    // Client and server start from the same value, or differences would report the test's own
    // change.
    player().m_uiStamina = player(*account).m_uiStamina = 0;
    EXPECT_EQ(text("lbl_price"), "50");
    tap("btn_pill");
    frames(0.2);
    EXPECT_EQ(player().m_uiStamina, 50);
    EXPECT_EQ(text("lbl_pills"), std::to_string(getItemNum("I033"_id)));
    for (int purchase = 1; purchase <= 2; ++purchase) {
        // The reward window of the step before is still up and is taken away before the next tap.
        director.running()->findNode("GetItemReward")->removeFromParent();
        tap("btn_buy");
        frames(0.2);
    }
    EXPECT_EQ(text("lbl_price"), "100") << "of the third";
    EXPECT_EQ(differences(*account), "");
}

TEST_F(ShortageTest, WhoeverMayBuyNoMoreSeesWhatTheNextRankBrings) {
    server.refuse("MallBuy", 31);
    tap("btn_buy");
    frames(0.2);
    EXPECT_FALSE(shows("btn_pill"));
    EXPECT_EQ(text("lbl_title"), "体力购买次数不足");
    EXPECT_EQ(text("lbl_nextRank"), "VIP10");
}
