/*
 * Drives the flash sale page and its ranking against scripted answers. The fixture keeps one
 * answer as a member and sends its present value at each request, so a test changes the member
 * first and then opens the page or comes back to it. Purchases are checked through what they leave
 * in the player's record, through the requests the server has heard and through the labels on the
 * running page. The last test uses the server's own purchase handling and moves the clock past
 * midnight.
 */
#include "engine/ui/Scroll.h"
#include "model/inventory.h"
#include "model/messages/activities.h"
#include "screens/main/uiNavi.h"
#include "server/answers/Mailbox.h"
#include "server/roles.h"
#include "tables/Panicbuy.h"
#include "tests/support/GameTest.h"

namespace {

constexpr int runs = 7; // the kind of draw that is on

// The draw defaults to the one that is on; another number makes a row the page must leave out.
PanicbuyRow prize(const char* id, EPANICBUY_TYPE kind, CharId thing, int count, int type = runs) {
    return {.ID = CharId(id), .LotteryType = type, .PANICBUY_TYPE = kind, .RewardID = thing, .CardCount = count};
}

} // namespace

class FlashSaleTest : public GameTest {
protected:
    FlashSaleTest() {
        using enum EPANICBUY_TYPE;
        enterAs(veteranRole("子龙"));
        sale.uiExtractType = runs;
        // Two hours are left until the next free purchase, so buying costs diamonds unless a test
        // sets the free time to 0.
        sale.uiFreeRemainTime = sale.uiActivitiyRemainTime = 7200;
        // Stands for a player without a rank; the page then shows a text in place of a number.
        sale.iRank = -1;
        sale.uiReward = {prize("X001", PANICBUY_TYPE_ITEM, "I036"_id, 5), prize("X002", PANICBUY_TYPE_GOLD, {}, 900),
                         prize("X003", PANICBUY_TYPE_CARD, "H008"_id, 3), prize("X004", PANICBUY_TYPE_DIAMON, {}, 70),
                         prize("X005", PANICBUY_TYPE_ITEM, "I040"_id, 1, runs + 1)};
        // The member is copied when the request arrives, not here, so later changes to it reach
        // the page with its next request.
        server.answer<FlashSale>([this](const FlashSale&, FlashSale::Answer& answer) { answer = sale; });
    }
    void open() {
        uiNavi.push("FlashSale");
        frames(0.3);
    }
    std::string text(std::string_view label) { return director.running()->get<Text>(label).text(); }

    FlashSale::Answer sale;
};

TEST_F(FlashSaleTest, SaysHowFarTheCertainHeroesAre) {
    struct Case {
        int bought;
        const char *second, *main, *score;
    };
    open();
    // Hints count down within blocks of 10 and 50, and each purchase scores 10. After 9 purchases,
    // 10 - 9 = 1 and 50 - 9 = 41 remain, with 90 points; at 10 the short count starts again at 10
    // while the long one goes on to 40. At 50 both start afresh.
    for (const Case& now : {Case{0, "购买10次必出", "购买50次必出", "积分 0"},
                            {9, "购买1次必出", "购买41次必出", "积分 90"},
                            {10, "购买10次必出", "购买40次必出", "积分 100"},
                            {49, "购买1次必出", "购买1次必出", "积分 490"},
                            {50, "购买10次必出", "购买50次必出", "积分 500"}}) {
        sale.uiExtractCount = now.bought;
        uiNavi.push("mailLayout"); // whoever comes back sees the state of now
        frames(0.3);
        uiNavi.popLayout();
        frames(0.3);
        EXPECT_EQ(text("lbl_second"), now.second) << now.bought;
        EXPECT_EQ(text("lbl_main"), now.main) << now.bought;
        EXPECT_EQ(text("lbl_score"), now.score);
    }
    EXPECT_EQ(text("lbl_rank"), "未进入排行榜");
    EXPECT_EQ(text("lbl_price"), "280钻石");
    // The list counts rows, not prizes, so a fifth prize would make this 2.
    EXPECT_EQ(director.running()->get<ListView>("lvw_prizes").count(), 1)
        << "four in a row; that of another draw is no fifth";
}

TEST_F(FlashSaleTest, BooksEachPrizeOnceThoughThePageHasGone) {
    server.answer<FlashSaleLottery>([](const FlashSaleLottery&, FlashSaleLottery::Answer& answer) {
        // The last id is not among the rewards of the sale. It must be passed over without costing
        // the player the other four.
        answer.uiData = {"X001"_id, "X002"_id, "X003"_id, "X004"_id, "X999"_id};
        answer.uiItemId = "I041"_id;
        answer.uiItemSize = 1;
        // This is a new total and not a gain: adding the 70 diamonds of X004 to it would wrongly
        // give 4391.
        answer.uiMoney = 4321;
    });
    open();
    const PlayerRecord before = player();
    const std::int64_t items = getItemNum("I036"_id), fragments = getItemNum("I041"_id);
    tap("btn_buy");
    // The page goes after the request is sent but before any frame can deliver the answer, so the
    // booking must not depend on the page.
    uiNavi.popLayout();
    frames(0.5);
    EXPECT_EQ(getItemNum("I036"_id), items + 5);
    EXPECT_EQ(getItemNum("I041"_id), fragments + 1);
    EXPECT_EQ(player().m_uiGold, before.m_uiGold + 900);
    // Three copies of a card are three entries, not one entry with a count.
    EXPECT_EQ(player().m_kCards.size(), before.m_kCards.size() + 3);
    EXPECT_EQ(player().m_uiMoney, 4321) << "the server's sum holds the won diamonds";
}

TEST_F(FlashSaleTest, AFingerThatTapsOnAfterTheFreePurchasePaysForNone) {
    // The first purchase is free; the answer below sets the free time back to two hours, so the
    // next one has a price.
    sale.uiFreeRemainTime = 0;
    server.answer<FlashSaleLottery>([](const FlashSaleLottery&, FlashSaleLottery::Answer& answer) {
        answer.uiData = {"X001"_id}; // no hero, whose lights would lie above the button
        answer.iFreeRemainTime = answer.iActivitiyRemainTime = 7200;
    });
    open();
    const auto bought = [this] { return std::ranges::count(server.heard(), "FlashSaleLottery"); };
    const auto tapThrice = [this] {
        for (int i = 0; i < 3; ++i) {
            tap("btn_buy");
            frames(0.2);
        }
    };
    // The first tap takes the free purchase. The other two follow at 0.2 second intervals, when
    // the button already costs diamonds, and must send nothing. After the pause each tap counts
    // again: 1 + 3 = 4.
    tapThrice();
    EXPECT_EQ(bought(), 1);
    frames(0.5);
    tapThrice();
    EXPECT_EQ(bought(), 4) << "the price has been seen";
}

TEST_F(FlashSaleTest, RanksComeWithTheRewardsOfThisDraw) {
    server.answer<FlashSaleRank>([](const FlashSaleRank&, FlashSaleRank::Answer& answer) {
        answer.kRanks = {{1, "甲", 12}, {2, "乙", 3}};
        RankReward first{.ActivityType = runs, .RankFrom = 1, .RankTo = 1};
        first.TEWARD_TYPE[1] = ETEWARD_TYPE::TEWARD_TYPE_CARD;
        first.RewardID[1] = "H002"_id;
        first.TEWARD_TYPE[2] = ETEWARD_TYPE::TEWARD_TYPE_ITEM;
        first.RewardID[2] = "I036"_id;
        first.Counts[2] = 5;
        // The bands come out of order and one belongs to another draw. The page must drop that one
        // and put rank 1 on top, which leaves two rows.
        answer.uiRankRewardRes = {{.ActivityType = runs, .RankFrom = 2, .RankTo = 5},
                                  {.ActivityType = runs + 1, .RankFrom = 1, .RankTo = 9},
                                  first};
    });
    open();
    tap("btn_ranks");
    frames(0.3);
    const Node& page = *director.running();
    ASSERT_EQ(page.get<ListView>("lvw_ranks").count(), 2);
    // The answer holds purchases and the page shows points, ten for each: 12 becomes 120.
    EXPECT_EQ(page.get<ListView>("lvw_ranks").row(0).get<Text>("lbl_score").text(), "120");
    ASSERT_EQ(page.get<ListView>("lvw_rewards").count(), 2);
    const Widget& best = page.get<ListView>("lvw_rewards").row(0);
    EXPECT_EQ(best.get<Text>("lbl_band").text(), "   1.第1名赠送");
    std::vector<std::string> amounts;
    for (const Ref<Node>& part : best.get<Widget>("pl_rewards").children().front()->children())
        if (const auto* text = dynamic_cast<const Text*>(part.get())) amounts.push_back(text->text());
    EXPECT_EQ(amounts, std::vector<std::string>{"*5"}) << "a hero comes singly";
    tap("btn_ranks");
    frames(0.3);
    EXPECT_EQ(std::ranges::count(server.heard(), "FlashSaleRank"), 2)
        << "who looks again wants to see the ranks of now";
}

TEST_F(FlashSaleTest, WhoHasBoughtMuchIsRewardedAtMidnight) {
    // Set in the server's record, since the server takes the price of the sixteen purchases from
    // there.
    player(*account).m_uiMoney = 100'000;
    for (int i = 0; i < 16; ++i) {
        lr.req(FlashSaleLottery{});
        frames(0.1);
    }
    // Letters are told apart by how their text begins, so other mail in the box does not disturb
    // the count.
    const auto rewards = [this] {
        return std::ranges::count_if(account->of<Mailbox>().letters, [](const Mailbox::Letter& letter) {
            return letter.mail.Content.starts_with("限时抢购落幕");
        });
    };
    // The second night shows that the reward is not sent again: the count must still be 1 after
    // two days.
    for (int night = 0; night < 2; ++night) {
        clock.advance(24 * 3600);
        frames(1.1);
        EXPECT_EQ(rewards(), 1) << "once";
    }
}
