/*
 * Puts shared rows, boards and small widgets into the running scene of a logged-in player and uses
 * them by touch. Most tests build a piece, let a frame pass so that it is laid out, then touch it
 * or change the player's data and read the result from its named parts. The fixture's list holds
 * the rows, and its 100 diamonds are what costs are measured against.
 */
#include "engine/ui/Layout.h"
#include "model/inventory.h"
#include "tests/support/GameTest.h"
#include "widgets/ClaimRow.h"
#include "widgets/CurrencyBar.h"
#include "widgets/ExchangeRow.h"
#include "widgets/FighterHead.h"
#include "widgets/RankBoard.h"
#include "widgets/RisingTexts.h"

// Pieces that several screens share, each as a player meets it.
class SharedWidgetsTest : public GameTest {
protected:
    SharedWidgetsTest() {
        enterGame();
        player().m_uiMoney = 100;
        player().m_uiGold = 5000;
        list = &director.running()->add(make<ListView>());
        list->setSize({600, 300});
        list->setPosition({320, 480});
    }
    // Touches the middle of a named part of this row, through the director, so that whether a
    // button reacts is decided as for a real finger.
    void tapIn(const Widget& row, std::string_view name) {
        const Vec2 point = row.get<Widget>(name).worldBox().centre();
        director.touchBegan(point);
        frame();
        director.touchEnded(point);
        frame();
    }
    static Reward diamonds(std::int64_t number) { return {.kind = RewardKind::diamond, .num = number}; }

    ListView* list;
};

TEST_F(SharedWidgetsTest, ARewardIsClaimedOnceItsGoalIsReached) {
    int claims = 0;
    Widget& row =
        list->append(getClaimRow({.text = "充值100钻即可领取：", .rewards = {diamonds(5)}}, [&] { ++claims; }));
    frame();
    tapIn(row, "btn_claim");
    EXPECT_EQ(claims, 0);
    setClaim(row, Claim::ready);
    tapIn(row, "btn_claim");
    EXPECT_EQ(claims, 1);
    setClaim(row, Claim::claimed);
    EXPECT_FALSE(row.get<Widget>("btn_claim").isVisible());
    EXPECT_TRUE(row.get<Widget>("img_claimed").isVisible());
}

TEST_F(SharedWidgetsTest, AnExchangeTellsWhatIsLackingAndWhenItIsUsedUp) {
    int exchanges = 0;
    // With 100 diamonds the first cost can be paid and the second can't, so their texts must
    // differ in colour.
    const Rewards costs{diamonds(50), diamonds(500)};
    Widget& row = list->append(
        getExchangeRow({.gives = {diamonds(1)}, .costs = costs, .left = 1, .limit = 3}, [&] { ++exchanges; }));
    frame();
    EXPECT_EQ(row.get<Text>("lbl_left").text(), "剩余 1/3");
    const auto& strips = row.get<Panel>("pl_costs").children();
    const auto colourOf = [](const Node& strip) {
        return dynamic_cast<const Text&>(*strip.children().back()).label().style().color;
    };
    EXPECT_NE(colourOf(*strips[0]), colourOf(*strips[1]));
    tapIn(row, "btn_exchange");
    // The row reports the tap although 500 diamonds are lacking; the decision is left to the
    // callback.
    EXPECT_EQ(exchanges, 1);
    setExchangesLeft(row, 0, 3);
    EXPECT_FALSE(row.get<Widget>("btn_exchange").isBright());
}

TEST_F(SharedWidgetsTest, ARankingIsReadPageByPage) {
    std::vector<int> asked;
    RankBoard board(*list, 20, [&](int from) { asked.push_back(from); });
    board.ask();
    // Stands in for an answer with ten entries. The rank comes from the length of the list, so the
    // second page goes on with 11.
    const auto fill = [&] {
        for (int i = 0; i < 10; ++i) board.add(list->count() + 1, "子龙", "7");
    };
    const auto pull = [&] { // beyond the end
        // The drag has to start at the end of the list, as only a pull beyond it asks for more.
        list->jumpToPercent(100);
        director.touchBegan({320, 400});
        for (int y = 400; y < 700; y += 30) {
            director.touchMoved({320, double(y)});
            frame();
        }
        director.touchEnded({320, 700});
        frames(1);
    };
    fill();
    pull();
    fill();
    pull();
    // Asking starts at rank 1; the pull at 10 entries asks from 11, and the pull at 20 asks for
    // nothing because the board's limit is reached.
    EXPECT_EQ(asked, (std::vector{1, 11})) << "20 are enough";
    EXPECT_TRUE(list->row(2).get<Widget>("img_crest").isVisible());
    EXPECT_EQ(list->row(3).get<Text>("lbl_order").text(), "4");
}

TEST_F(SharedWidgetsTest, TheHeadOfAPageFollowsThePurse) {
    Widget& bar = director.running()->add(buildLayout("res/gui/pieces/currencyBar.json"));
    showCurrencies(bar);
    player().m_uiMoney -= 30;
    frame();
    EXPECT_EQ(bar.get<Text>("lbl_zuanshi").text(), "70");
}

TEST_F(SharedWidgetsTest, APlaceWithoutAFighterIsEmpty) {
    Widget& place = director.running()->add(make<Panel>());
    place.setSize({94, 94});
    showFighter(place, "R001"_id, "子龙");
    EXPECT_EQ(place.children().size(), 1);
    showFighter(place, {});
    EXPECT_TRUE(place.children().empty());
}

TEST_F(SharedWidgetsTest, WordsRiseOneAfterAnother) {
    Widget& page = director.running()->add(make<Panel>());
    page.setSize({640, 960});
    RisingTexts& news = page.add(make<RisingTexts>());
    news.sayChange("攻击", 120);
    news.sayChange("速度", 0);
    news.sayChange("血量", -5);
    frames(0.1);
    // Of the three changes the one of 0 is left out, so the loss of 5 is the second child. It
    // waits unseen until the first has had its start.
    ASSERT_EQ(news.children().size(), 2) << "nothing to say of what has stayed";
    EXPECT_TRUE(news.children()[0]->isVisible());
    EXPECT_FALSE(news.children()[1]->isVisible());
    frames(0.5);
    EXPECT_TRUE(news.children()[1]->isVisible());
    EXPECT_EQ(static_cast<Text&>(*news.children()[1]).text(), "血量-5");
    frames(3.5);
    EXPECT_TRUE(news.children().empty());
}
