/*
 * Buys in the shops, draws and spins, and checks money, goods and countdowns against the prices.
 * Requests go through the fixture's ask; some carry a function with changes that belong to the
 * purchase, such as setting the purse to the amounts in the answer. The payment test also puts a
 * kit of its own into the bridge and reads what the client reports to it. Balances are taken
 * before a purchase, so the order of the lines matters.
 */
#include "engine/native/bridge.h"
#include "model/countdowns.h"
#include "model/inventory.h"
#include "model/messages/shops.h"
#include "tables/Mall.h"
#include "tests/server/AnswersTest.h"

using namespace gameUtil;

namespace {

// Stands in for the channel's kit: it opens nothing and only keeps the reports. The list is static
// because the bridge owns the kit, and so it outlives a kit and has to be cleared before use.
struct Kit : SDKUtil {
    void openLogin() override {}
    void openLogOut() override {}
    bool checkMobileIsBind() const override { return true; }
    void openBindAccount() override {}
    std::string getLoginInfo() const override { return {}; }
    void submitExtendData(const std::string& json) override { told.push_back(json); }
    void payment(const std::string&) override {}
    static inline std::vector<std::string> told;
};

} // namespace

TEST_F(AnswersTest, DrawsBringCardsAndEquipment) {
    ask(dianjiangEnter{1});
    // 0 means that the free draw is ready. Using it must start the countdown.
    EXPECT_EQ(countdowns.putongDianjiangTime, 0);
    const std::size_t cards = player().m_kCards.size();
    const std::int64_t diamonds = player().m_uiMoney;
    const auto common = [] { addVitality("V009"_id); };
    ask(CardLottery{"RK04"_id, 1, 1, 0}, common);
    EXPECT_EQ(player().m_uiMoney, diamonds) << "the first of the day is free";
    EXPECT_GT(countdowns.putongDianjiangTime, 0);
    ask(CardLottery{"RK04"_id, 8, 0, 1}, common);
    EXPECT_EQ(player().m_uiMoney, diamonds - 8 * 200);
    // One free draw, eight paid ones and one on top make 1 + 8 + 1 = 10 cards.
    EXPECT_EQ(player().m_kCards.size(), cards + 10) << "nine and one on top";
    ask(CardLottery{"RK05"_id, 1, 1, 0}, [] { addVitality("V010"_id); });
    ask(EquipLottery{1});
    ask(EquipLottery{2});
    EXPECT_EQ(EquipLotteryData->kCheckInGetInfos.size(), 10u);
}

TEST_F(AnswersTest, TheMallSellsItemsAndStamina) {
    const MallRow& stones = tb::Mall["A018"_id];
    const std::int64_t held = getItemNum(stones.TargetID);
    ask(MallBuy{stones.ID, 1});
    EXPECT_EQ(getItemNum(stones.TargetID), held + stones.Quantum);
    const int stamina = player().m_uiStamina;
    ask(MallBuy{"A003"_id, 1});
    EXPECT_EQ(player().m_uiStamina, stamina + 120);
    // The purchase of stamina must also be counted for the day.
    EXPECT_EQ(rowWith(player().m_kVitalities, &Vitality::uiVitalityId, "V011"_id)->uiDayNum, 1);
}

TEST_F(AnswersTest, TheMysteriousShopSellsWhatItShows) {
    const auto pay = [] {
        player().m_uiGold = ShenMiShangDianBuyData->Money1Value;
        player().m_uiMoney = ShenMiShangDianBuyData->Money2Value;
    };
    const auto& shop = ask(ShenMiShangDianEnter{"A001"_id, 0});
    // The loop runs over a copy, since each purchase changes the stored list. The copy also keeps
    // the old count, with which the new one is compared.
    for (const ShopGoods& goods : std::vector(shop.GoodsInfos)) {
        ask(ShenMiShangDianBuy{goods.ID, 1}, pay);
        const ShopGoods* left = rowWith(ShenMiShangDianEnterData->GoodsInfos, &ShopGoods::ID, goods.ID);
        EXPECT_EQ(left->TotalCount, goods.TotalCount - 1);
    }
    ask(ShenMiShangDianBuySuo{"A001"_id, 7});
    ask(ShenMiShangDianEnter{"A001"_id, 1},
        [] { player().m_uiMoney = ShenMiShangDianEnterData->MoneyInfos[1].MoneyValue; });
    // Only the second visit brings the grid that shows the bought place as open.
    EXPECT_EQ(ShenMiShangDianEnterData->GridInfos[7].OpenFlag, 1);
}

TEST_F(AnswersTest, PrayersBringSpiritsAndStones) {
    const std::size_t spirits = player().m_kMechines.size();
    ask(QiFuActivityEnter{});
    ask(QiFuActivityOn{1, 1});
    ask(QiFuActivityOn{2, 10});
    EXPECT_EQ(getItemNum("I214"_id), 999);
    EXPECT_EQ(getItemNum("I215"_id), 1011);
    ask(QiFuActivityChargeEnter{});
    ask(QiFuActivityCharge{"X001"_id});
    // The prayers of 1 and 10 and the one exchange add up to 12.
    EXPECT_EQ(player().m_kMechines.size(), spirits + 12);
    EXPECT_EQ(QiFuActivityChargeEnterData->kExchangeInfos.size(), 1u);
    EXPECT_EQ(QiFuActivityEnterData->uiQiFuShiCount, 991);
}

TEST_F(AnswersTest, TheLuckyWheelTakesItsPrice) {
    ask(BigWheelEnter{});
    const std::int64_t diamonds = player().m_uiMoney;
    ASSERT_TRUE(lr.req(BigWheelGet{2, 10}));
    frames(0.1);
    std::int64_t fromPool = 0;
    int hits = 0;
    for (const auto& win : BigWheelGetData->kBigMoneyInfo) fromPool += win.uiMoneyValue;
    // A prize can be hit more than once, so the flags are added up as numbers and must give the
    // ten spins.
    for (const WheelPrize& prize : BigWheelGetData->kTurnPlateInfo) hits += prize.auiRewardFlag;
    // The ten spins cost 800, and what was won from the pool comes back: wins of 50 and 30 leave
    // the player 720 poorer.
    EXPECT_EQ(player().m_uiMoney, diamonds - 800 + fromPool);
    EXPECT_EQ(hits, 10);
}

// What the channel's kit hears of a payment, and what it changes.
TEST_F(AnswersTest, ARechargeIsReportedAndOpensTheFirstGift) {
    Kit::told.clear();
    bridge().sdk = std::make_unique<Kit>();
    // Both the client's player and the account's get the flag, so that they agree before the
    // payment and any later difference comes from it.
    player().m_dwGetFR = player(*account).m_dwGetFR = 1;
    ask(RechargeEnter{});
    ASSERT_FALSE(RechargeTable->rechargeInfo.empty());
    ASSERT_TRUE(lr.req(getOrderID{"A001"}));
    frames(0.2);
    EXPECT_EQ(differences(*account), "");
    EXPECT_EQ(player().m_dwGetFR, 0);
    const std::string order = toJson(orderData->orderId);
    // The reports are compared as whole texts, so their fields and their order count too: first
    // the request, then the confirmation with the same order number.
    EXPECT_EQ(Kit::told, (std::vector<std::string>{
                             "{\"currencyAmount\":6,\"currencyType\":\"CNY\",\"iapId\":\"A001\",\"orderId\":" + order +
                                 ",\"submitType\":\"PayRequest\",\"virtualCurrencyAmount\":60}",
                             "{\"orderId\":" + order + ",\"submitType\":\"PayConfirm\"}"}));
    EXPECT_EQ(std::ranges::count(server.heard(), "orderTui"), 1);
    ask(FirstCharge{"B001"_id});
    ask(GetVipGiftsInfo{});
    ask(GetVipGift{1}, [] { applyRewards(rewardsOfGift("A001"_id)); });
}

TEST_F(AnswersTest, ADrawThatIsNotOfferedHasNoCountdown) {
    // The same draw is listed twice, with 60 and then 90, another with 0, and a third not at all.
    server.push<dianjiangEnter>({.allRukou = {{"RK04"_id, 60}, {"RK06"_id, 0}, {"RK04"_id, 90}}});
    frames(0.1);
    EXPECT_EQ(countdowns.putongDianjiangTime, 90) << "the last entry counts";
    EXPECT_EQ(countdowns.shuguoDianjiangTime, 0);
    // A missing draw has no value, which is not the same as the 0 of one that is ready.
    EXPECT_FALSE(countdowns.weiguoDianjiangTime);
}
