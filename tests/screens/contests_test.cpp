/*
 * Takes the two contests and their shop through days of game time by moving the clock forward.
 * Some tests tap through the pages, others send the requests themselves and read the answers from
 * the global data, which hold the latest answer of each kind. The contest goes by time from
 * enrolment through groups and bets to a champion, so the sums of the waits matter. The shop's
 * tests replace the server's answers with a stock of their own.
 */
#include "engine/ui/Scroll.h"
#include "model/messages/arena.h"
#include "model/messages/shops.h"
#include "model/params/shops.h"
#include "server/answers/Mailbox.h"
#include "tests/support/VeteranTest.h"

#include <set>

namespace {

class ContestsTest : public VeteranTest {
protected:
    void open(const char* page) {
        pages::push(page);
        frames(1);
    }
    // The clock jumps in one step, and the second of frames after it lets the pages and the server
    // notice the new time and exchange messages.
    void pass(double seconds) {
        clock.advance(seconds);
        frames(1);
    }
    static bool shows(std::string_view name) { return director.running()->get<Widget>(name).isShown(); }
    std::int64_t asked(std::string_view message) const { return std::ranges::count(server.heard(), message); }
    static std::string text(const Node& in, std::string_view name) { return in.get<Text>(name).text(); }
};

} // namespace

TEST_F(ContestsTest, ThePageGoesFromTheEnrolmentToTheChampion) {
    open("YingXiongHuiLayout");
    EXPECT_TRUE(shows("pl_editor"));
    // Each wait adds to the last: the groups fight after 300 seconds, bets are open at 600 and
    // closed at 900, and the champion stands after 1500.
    pass(300);
    EXPECT_TRUE(shows("pl_groupStage"));
    EXPECT_FALSE(shows("pl_editor"));
    pass(300);
    EXPECT_TRUE(shows("btn_openBets"));
    tap("btn_exchange");
    pass(300);
    EXPECT_TRUE(shows("pl_shop")) << "the shop stays open, whatever happens in the contest";
    EXPECT_FALSE(shows("pl_bracket"));
    // Back from the shop at 900 seconds, the page must show the stage the contest has reached by
    // now, not the one it was left in.
    tap("btn_contest");
    EXPECT_FALSE(shows("btn_openBets"));
    pass(600);
    EXPECT_EQ(director.running()->get<Widget>("pl_champion").children().size(), 1u);
}

// Nobody can know who wins: otherwise a bet would be a gift.
TEST_F(ContestsTest, ChampionsChangeAndTheirReportsTellSo) {
    std::set<std::uint32_t> champions;
    for (int contest = 0; contest < 30; ++contest) {
        // The contest is entered at its start, and again 1500 seconds later when its champion is
        // known. A wait of 0 just runs the frames.
        for (const int seconds : {0, 1500}) {
            pass(seconds);
            lr.req(YingXiongHuiEnter{});
            frames(0.2);
        }
        const std::uint32_t champion = YingXiongHuiEnterData->TotalFinalWinner.at(0).CharID;
        champions.insert(champion);
        lr.req(ReportList{.uiType = 7});
        frames(0.2);
        // The first report in the list is that of the final, so its winner has to be the champion
        // whom the contest itself names.
        EXPECT_EQ(ReportListData->briefReports.at(0).winnerId, champion);
        // Two days on, another contest begins.
        pass(2 * 24 * 3600);
    }
    // A set keeps each champion once. If the outcome were fixed, 30 contests would leave a single
    // entry.
    EXPECT_GT(champions.size(), 1u);
}

// By letter, as the table of prizes says: the players needn't come back to look.
TEST_F(ContestsTest, BetsAndPlacesArePaidToWhoeverComesBackDaysLater) {
    lr.req(YingXiongHuiEnter{});
    frames(0.2);
    std::vector<int> heroes;
    for (const CampInfo& camp : player().m_kCamp) heroes.push_back(camp.m_uiCardIndex);
    lr.req(YingXiongHuiBaoMing{heroes, player().m_uiBattleForm, {}});
    frames(0.2);
    // By now the groups are over and the best eight of each area are known.
    pass(600);
    lr.req(YingXiongHuiEnter{});
    frames(0.2);
    const auto area = std::size_t(YingXiongHuiEnterData->WHBPlayerEnrolArea);
    const auto& eight = YingXiongHuiEnterData->TotalTop8Fighter.at(area);
    EXPECT_EQ(std::ranges::count(eight, player().m_uiCID, &WholeBattleFighter::CharID), 1) << "the groups were easy";
    // Goes through a copy, because an answer that comes in during the loop might change the data
    // being read.
    for (const WholeBattleFighter& one : std::vector(eight)) { // one bet, whoever is asked about first
        lr.req(BattleGuessBet{.uiBattleArea = YingXiongHuiEnterData->WHBPlayerEnrolArea,
                              .uiBetCharId = one.CharID,
                              .uiBetAreaId = one.AreaID,
                              .uiGold = 50'000});
        frames(0.2);
    }
    // The server keeps the first bet and turns down the rest, so the money is on the first of the
    // eight.
    const std::uint32_t backed = eight.front().CharID;
    // Letters from before are left out of the count below.
    const std::size_t before = account->of<Mailbox>().letters.size();
    // With the 600 seconds above this makes 1500, when the final is over and its report names the
    // champion.
    pass(900);
    lr.req(ReportList{.uiType = 7, .uiBattleArea = DF::EWholeBattleArea(area)});
    frames(0.2);
    const std::uint32_t champion = ReportListData->briefReports.at(0).winnerId;
    pass(3 * 24 * 3600);
    lr.req(YingXiongHuiEnter{});
    frames(0.2);
    std::vector<std::string> letters;
    for (std::size_t i = before; i < account->of<Mailbox>().letters.size(); ++i) {
        const Mail& mail = account->of<Mailbox>().letters[i].mail;
        // Other letters may arrive in those days too, so just those that speak of the contest or
        // of bets are counted.
        if (mail.Content.find("英雄会") != std::string::npos || mail.Content.find("押注") != std::string::npos)
            letters.push_back(mail.Content);
    }
    // The place among the eight brings one letter in any case. A second one pays the bet if the
    // champion is the fighter who was backed.
    EXPECT_EQ(letters.size(), champion == backed ? 2u : 1u);
}

TEST_F(ContestsTest, ACoveredPageRestsAndCatchesUp) {
    open("YingXiongHuiLayout");
    open("rankLayout");
    pass(300);
    // The one request is from the opening. While another page lies on top, the passing of 300
    // seconds must not cause more.
    EXPECT_EQ(asked("YingXiongHuiEnter"), 1);
    tap(*director.running()->findNode("rankLayout"), "btn_back");
    frames(1);
    EXPECT_TRUE(shows("pl_groupStage"));
}

TEST_F(ContestsTest, APageThatHasRestedForDaysShowsTheNextContest) {
    open("YingXiongHuiLayout");
    pass(600);
    EXPECT_TRUE(shows("pl_bracket"));
    open("rankLayout");
    pass(3 * 24 * 3600);
    tap(*director.running()->findNode("rankLayout"), "btn_back");
    frames(1);
    EXPECT_TRUE(shows("pl_editor"));
    // The bracket of the old contest has to be removed, not merely hidden, or its fighters could
    // turn up again in the new one.
    EXPECT_EQ(director.running()->findNode("pl_bracket"), nullptr);
}

TEST_F(ContestsTest, AClosedContestAsksAgainWhenThePlayerComesBack) {
    // A refused entry is how the page learns that the contest is closed today. It then says so and
    // locks its shop.
    server.refuse("QunYingHuiEnter", 1);
    open("QunXiongZhengBaLayout");
    EXPECT_TRUE(says("群雄争霸每周日开启"));
    EXPECT_FALSE(director.running()->get<Widget>("btn_exchange").isEnabled());
    server.refuse("QunYingHuiEnter", 0);
    // Covering the page and coming back makes it ask again, which this time succeeds and frees the
    // shop button.
    open("rankLayout");
    tap(*director.running()->findNode("rankLayout"), "btn_back");
    frames(1);
    EXPECT_TRUE(shows("pl_editor"));
    EXPECT_TRUE(director.running()->get<Widget>("btn_exchange").isEnabled());
}

TEST_F(ContestsTest, ALostAnswerIsAskedForAgain) {
    server.drop("YingXiongHuiEnter", 1);
    open("YingXiongHuiLayout");
    // The game stops waiting for the dropped answer, so it is up to the page to send its request
    // again.
    lr.forgetRequest(); // as when the player comes back from another app
    frames(2);
    // No answer isn't a refusal: the page must not tell the player that the contest is closed.
    EXPECT_FALSE(says("英雄会每周二、四、六开启"));
    EXPECT_TRUE(shows("pl_editor"));
}

TEST_F(ContestsTest, EachTeamKeepsItsOrder) {
    QunYingHuiBaoMing sent;
    // Keeps the request as the server receives it, so the checks below see what was really sent
    // and not what the page shows.
    server.answer<QunYingHuiBaoMing>([&sent](const QunYingHuiBaoMing& request, auto&) { sent = request; });
    open("QunXiongZhengBaLayout");
    Node& scene = *director.running();
    const Vec2 first = scene.get<Widget>("pl_place1").worldBox().centre(),
               second = scene.get<Widget>("pl_place2").worldBox().centre();
    // Dragging the first place onto the second swaps the two. The move comes before the release,
    // as a touch without it would be a tap.
    director.touchBegan(first);
    director.touchMoved(second);
    frame();
    director.touchEnded(second);
    frame();
    // Leaving the first team and returning to it must neither undo its new order nor hand it to
    // the second.
    tap("btn_team2");
    tap("btn_team1");
    tap("btn_enrol");
    frames(0.5);
    EXPECT_TRUE(says("报名成功"));
    // Orders count places from 1. The swap turns 1, 2 into 2, 1 for the first team, and the others
    // keep the plain order.
    const std::vector<std::vector<int>> orders{{2, 1, 3, 4, 5}, {1, 2, 3, 4, 5}, {1, 2, 3, 4, 5}};
    EXPECT_EQ(sent.aiBattleForm, orders);
    // The third team has the card of slot 0 in its first place, and its free places are sent as
    // emptySlot.
    EXPECT_EQ(sent.auiCampCardSlot.at(2), (std::vector{0, emptySlot, emptySlot, emptySlot, emptySlot}));
}

TEST_F(ContestsTest, EachAreaTakesABetOfItsOwn) {
    open("YingXiongHuiLayout");
    pass(300);
    pass(300);
    tap("btn_openBets");
    frames(0.2);
    // No fighter is chosen yet, so the page asks for one instead of sending a bet.
    tap("btn_bet");
    EXPECT_TRUE(says("请确认竞猜对象"));
    const std::int64_t gold = player().m_uiGold;
    tap("chk_gouxuan_0_1");
    // Raises the stake for this fighter to 200,000, the sum that is gone after the bet.
    tap("btn_zhaohui_0_1_2");
    tap("btn_bet");
    frames(0.5);
    EXPECT_EQ(player().m_uiGold, gold - 200'000);
    // The areas share this button, so the one reference shows how its title changes from area to
    // area.
    const Label& confirm = director.running()->get<Button>("btn_bet").title();
    EXPECT_EQ(confirm.text(), "已押注");
    tap("btn_middle");
    frames(0.2);
    EXPECT_EQ(confirm.text(), "押注");
    EXPECT_FALSE(director.running()->get<CheckBox>("chk_gouxuan_0_1").isSelected());
    tap("chk_gouxuan_0");
    tap("btn_bet");
    frames(0.5);
    // 200,000 in the first area and 50,000 here make 250,000: the higher stake chosen before must
    // not carry over.
    EXPECT_EQ(player().m_uiGold, gold - 250'000) << "the smallest stake again";
    tap("btn_junior");
    // Back in the first area, the fighter backed there is ticked again.
    EXPECT_TRUE(director.running()->get<CheckBox>("chk_gouxuan_0_1").isSelected());
}

TEST_F(ContestsTest, AReportTellsWhoHasWonByPlayerAndServer) {
    // Both fighters have the id 7, and just their areas 1 and 2 tell them apart, as happens with
    // players of different servers.
    const BriefReport fight{
        .reportId = 5, .charIdA = 7, .areaIdA = 1, .nameA = "甲", .charIdB = 7, .areaIdB = 2, .nameB = "乙"};
    server.answer<ReportList>([&fight](const ReportList&, auto& answer) {
        // The same fight three times, won from area 1, 2 and 3. The last fits neither fighter, so
        // its row must leave the winner blank.
        for (const std::uint32_t home : {1, 2, 3}) {
            answer.briefReports.push_back(fight);
            answer.briefReports.back().winnerId = 7;
            answer.briefReports.back().areaIdwin = home;
        }
    });
    Node& list = *pages::show("ZhanBaoLayout", ReportList{.uiType = 6});
    frames(1);
    std::string winners;
    for (int i = 0; i < 3; ++i) winners += text(list.get<ListView>("lvw_reports").row(i), "lbl_winner") + "|";
    EXPECT_EQ(winners, "甲|乙||");
}

// ---- the shop -----------------------------------------------------------------------------------------------------

namespace {

// Gives the shop eight places with known locks, prices and coins, and opens it from the contest's
// page. The answers are set before the page is pushed, so the first request already meets them.
class ContestShopTest : public ContestsTest {
protected:
    void SetUp() override {
        ContestsTest::SetUp();
        // All eight places start closed and open by rank. The seventh opens for diamonds instead,
        // and the second and fifth are open from the start.
        stock.GridInfos.assign(8, {0, ESHOPOPENCON::SHOPOPENCON_VIPLEVEL});
        stock.GridInfos[6].OpenCondition = ESHOPOPENCON::SHOPOPENCON_DIAMOND;
        stock.GridInfos[1].OpenFlag = stock.GridInfos[4].OpenFlag = 1;
        for (std::uint32_t i = 0; i < 8; ++i)
            stock.GoodsInfos.push_back({CharId(i + 1), EGoodsStyle::GSY_ITEM, "I501"_id, 0, 5, 5, 100, 0});
        // 600 coins pay for one purchase at 5 times 100, which is 500, but not for two.
        stock.MoneyInfos = {{600}, {player().m_uiMoney}};
        stock.RefreshTime = 100;
        // The stock is read at each request, so a test can change it and see the change after the
        // next renewal.
        server.answer<ShenMiShangDianEnter>([this](const ShenMiShangDianEnter& request, auto& answer) {
            flags.push_back(request.uiRefreshFlag);
            answer = stock;
        });
        server.answer<ShenMiShangDianBuy>([](const ShenMiShangDianBuy& request, auto& answer) {
            // The 100 are the coins left of 600 after a purchase of 500.
            answer = {0, request.uiGoodsId, request.uiBuyNum, 100, player().m_uiMoney};
        });
        open("YingXiongHuiLayout");
        tap("btn_exchange");
        frames(1);
    }
    // Counts rows as they are displayed, which isn't the order of the stock.
    Widget& row(int index) const { return director.running()->get<ListView>("lvw_goods").row(index); }

    ShenMiShangDianEnter::Answer stock;
    // The reasons given with the requests for goods: 0 for opening the shop, 1 for a renewal by
    // the player, 2 for one by time.
    std::vector<int> flags;
};

} // namespace

TEST_F(ContestShopTest, OpenPlacesStandFirstAndSellUntilNothingIsLeft) {
    EXPECT_TRUE(row(0).get<Widget>("btn_buy").isShown());
    EXPECT_TRUE(row(1).get<Widget>("btn_buy").isShown());
    // The open places 1 and 4 of the stock have moved to rows 0 and 1, so row 2 is the first
    // closed one.
    EXPECT_TRUE(row(2).get<Widget>("btn_unlock").isShown());
    EXPECT_EQ(text(row(0), "lbl_price"), "500");

    tap(row(0), "btn_buy");
    frames(0.3);
    tap(*director.running()->findNode("SelectBuyNumLayout"), "btn_confirm");
    frames(0.3);
    EXPECT_TRUE(row(0).get<Widget>("img_soldOut").isVisible());
    EXPECT_EQ(text(*director.running(), "lbl_coins"), "100");
    tap(row(0), "btn_buy");
    EXPECT_TRUE(says("购买次数已用完"));

    tap(row(1), "btn_buy");
    frames(0.3);
    tap(*director.running()->findNode("SelectBuyNumLayout"), "btn_confirm");
    frames(0.3);
    EXPECT_TRUE(says("英雄币不足"));
    // The second purchase costs 500 with 100 coins left. The page finds that out by itself, so the
    // server has heard of the first alone.
    EXPECT_EQ(asked("ShenMiShangDianBuy"), 1);
}

TEST_F(ContestShopTest, APlaceOpensByRankOrForDiamonds) {
    server.answer<ShenMiShangDianBuySuo>([](const auto&, auto& answer) { answer.OpenFlag = 1; });
    // Open places come first, so the rows hold stock 1, 4, 0, 2, 3, 5, 6, 7. Rows 5 and 6 are thus
    // the sixth and seventh place, and the list must be scrolled down to reach them.
    director.running()->get<ListView>("lvw_goods").jumpToPercent(100);
    tap(row(5), "btn_unlock"); // the sixth place, by rank 10
    EXPECT_TRUE(says("Vip等级不足！"));
    tap(row(6), "btn_unlock");
    frames(0.3);
    EXPECT_EQ(asked("ShenMiShangDianBuySuo"), 0) << "a payment is asked about";
    tap("btn_queding");
    frames(0.3);
    EXPECT_TRUE(row(6).get<Widget>("btn_buy").isShown()) << "and the place stays where it is";
}

TEST_F(ContestShopTest, ItRenewsItsGoodsForARisingPriceOrByItself) {
    // The server's count of renewals sets the next price: 40 after one, 200 after nine, and still
    // 200 after twelve.
    for (const auto& [count, price] : {std::pair{1, "40"}, {9, "200"}, {12, "200"}}) {
        stock.RefreshCount = count;
        tap("btn_renew");
        tap("btn_renew"); // a double tap is one
        frames(0.6);
        EXPECT_EQ(text(*director.running(), "lbl_renewal"), price);
    }
    // One diamond short of the price of 200, so no request goes out and the list of flags stays at
    // four entries.
    player().m_uiMoney = 199;
    tap("btn_renew");
    frames(0.3);
    EXPECT_EQ(flags, (std::vector{0, 1, 1, 1}));
    // The notice about missing diamonds would catch the tap on the contest's button.
    if (Node* shortage = director.running()->findNode("popNotEnoughLayout")) shortage->removeFromParent();
    tap("btn_contest");
    // One second more than the stock's refresh time of 100.
    pass(101);
    EXPECT_EQ(flags.back(), 2) << "also while the shop is hidden";
}
