/*
 * Plays the client's festival requests through the AnswersTest fixture and compares the player,
 * the bag and the stored answers with what each festival should give. A typical test first asks
 * for the festival's page, takes ids from that answer and uses them in the requests that follow,
 * so the order of the calls matters. Prices and goods come from the Mall table, and balances are
 * read before and after. Two tests put their own answer into the server to see how the client
 * treats unusual numbers.
 */
#include "model/inventory.h"
#include "model/messages/festivals.h"
#include "tables/Mall.h"
#include "tests/server/AnswersTest.h"

using namespace gameUtil;

namespace {

enum Result { taken = 8433 };

// The festival's value is multiplied by ten and the number becomes the last digit, so a festival
// of value 3 with number 4 gives 34. A number above 9 would run into the ids of the next festival.
std::uint32_t part(DF::ACTIVITYTPYE festival, int number) { return std::uint32_t(10 * int(festival) + number); }

} // namespace

TEST_F(AnswersTest, TheSpringFestivalPaysEachDayOfBothTracks) {
    for (const FestivalDay& day : ask(ChunJieChongZhiEnter{}).kContinueRechargeStatus)
        ask(ChunJieChongZhiGet{day.uiActivityID});
    // The list is copied, because it is still needed for the refusal below after further answers
    // have come in.
    const auto packets = ask(ChunJieHongBaoEnter{}).kNewYearGiftStatus;
    for (const FestivalDay& day : packets) ask(ChunJieHongBaoGet{day.uiActivityID});
    // The loop has already taken the first packet, so asking for it once more has to be refused
    // with that code.
    EXPECT_EQ(refusal(ChunJieHongBaoGet{packets.at(0).uiActivityID}), taken);

    for (const auto festival : {DF::ACTIVITYTPYE::A_CHUNJIE, DF::ACTIVITYTPYE::A_YUANXIAO}) {
        const MallRow& pack = tb::Mall[ask(ChunJieGiftEnter{part(festival, 4)}).uiActivityID];
        const std::int64_t diamonds = player().m_uiMoney, packs = getItemNum(pack.TargetID);
        ask(ChunJieGiftBuy{pack.ID, 1});
        ask(ChunJieGiftBuy{pack.ID, 10});
        // One pack costs one price and the ten cost nine, which makes 1 + 9 = 10 prices for 1 + 10
        // = 11 packs.
        EXPECT_EQ(player().m_uiMoney, diamonds - 10 * pack.Price) << "ten cost as much as nine";
        EXPECT_EQ(getItemNum(pack.TargetID), packs + 11);
    }
}

TEST_F(AnswersTest, FlowersBringBothACard) {
    const auto gift = ask(QingRenJieEnter{}).uiActivityID;
    ask(QingRenJieGet{gift});
    EXPECT_EQ(refusal(QingRenJieGet{gift}), taken);

    // Gifts already in the list would spoil the count of two below.
    ValentineSongLiListData.clear();
    const auto friends = ask(ValentineFriendList{}).kFriendInfo;
    ask(ValentineSongLi{1, friends.at(0).uiFriendID});
    ask(ValentineSongLi{1, friends.at(1).uiFriendID});
    ASSERT_EQ(ValentineSongLiListData.size(), 2u);
    EXPECT_EQ(ValentineSongLiListData[1].uiFriendName, friends[1].acCharName);

    const int cards = getCardNum("H004"_id);
    // From here on the answer names three cards for one gift. The request goes straight through
    // lr.req, and the frames after it give the answer time to arrive.
    server.answer<ValentineSongLi>([](const ValentineSongLi&, ValentineSongLi::Answer& answer) {
        answer.uiSelfData = {"V003"_id, "V003"_id, "V003"_id};
    });
    lr.req(ValentineSongLi{1, friends[0].uiFriendID});
    frames(0.1);
    EXPECT_EQ(getCardNum("H004"_id), cards + 2) << "two are shown and paid, however many come";
}

TEST_F(AnswersTest, LanternsAreExchangedAndRiddlesSolved) {
    // The bag is counted anew for each of the goods, as an exchange before may have used up what
    // the next one needs.
    for (const ExchangeInfo& goods : ask(YuanXiaoDuiHuanEnter{}).ExchangeInfos)
        if (getItemNum("I201"_id) >= tb::Mall[goods.uiExchangeID].NeededItemCounts)
            ask(YuanXiaoDuiHuan{1, goods.uiExchangeID});
    const CharId game = ask(YuanXiaoGussEnter{}).uiActivityID;
    for (int riddle = 0; riddle < 8; ++riddle) {
        ask(YuanXiaoGuss{game, 1});
        ask(YuanXiaoGussRefresh{game});
    }
}

TEST_F(AnswersTest, TheDragonBoatBringsLeavesForGoods) {
    const std::int64_t diamonds = player().m_uiMoney;
    for (int advance = 0; advance < 3; ++advance) ask(DuanWuBuy{});
    // Three advances with the first one free make 2 * 20 = 40 diamonds.
    EXPECT_EQ(player().m_uiMoney, diamonds - 2 * 20) << "the first is free";
    EXPECT_EQ(ask(DuanWuEnter{}).uiSelfMeter, DuanWuBuyData->uiSelfMeter);
    ask(DuanWuZongZiOpen{1});

    for (const ExchangeInfo& goods : ask(DuanWuExchangeEnter{}).kExchangeInfos) {
        const MallRow& row = tb::Mall[goods.uiExchangeID];
        if (getItemNum("I150"_id) < row.NeededItemCounts) continue;
        // The function that goes with the request pays out one piece of the row's goods, of the
        // kind that its style stands for.
        ask(DuanWuExchange{goods.uiExchangeID},
            [&] { applyRewards(rewardsOf(kindOf(row.GoodsStyle), row.TargetID, 1)); });
    }
    // The answer now claims that no leaves remain, and the bag has to follow this number whatever
    // it held before.
    server.answer<DuanWuExchange>(
        [](const DuanWuExchange&, DuanWuExchange::Answer& answer) { answer.uiZongYeCount = 0; });
    lr.req(DuanWuExchange{"C100"_id});
    frames(0.1);
    EXPECT_EQ(getItemNum("I150"_id), 0);
}

TEST_F(AnswersTest, ThePushNamesTheOpenFestival) {
    // Nothing is asked here: the server speaks first, and the type must still reach roleDate.
    server.push<FestivalAcitvity>({.uiOpenActivityType = int(DF::ACTIVITYTPYE::A_YUANXIAO)});
    frames(0.1);
    EXPECT_EQ(roleDate->uiOpenActivityType, int(DF::ACTIVITYTPYE::A_YUANXIAO));
}
