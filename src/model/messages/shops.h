/*
 * Plain data for the traffic of draws, shops, prayers, the wheel, VIP gifts and recharge: an outer
 * struct holds what the client asks, its nested Answer what comes back, and a Reply variable
 * belongs to each message. MESSAGE ties the two to a pair of codes, the second being the first
 * plus 0x4000 unless catalogue::never stands in the first place, as it does for pushes. Entering a
 * screen mostly brings the full state, and the messages that act on it bring back the parts that
 * may have changed. Balances in those later answers are often optional: an empty one says nothing,
 * while 0 is a real balance.
 */
#pragma once

#include "core/AnyJson.h"
#include "core/session.h"
#include "model/PlayerRecord.h"
#include "model/rewards.h"

// The messages of draws, shops, recharge and VIP.

struct PurchasesLeft { // today
    CharId GoodsId{};
    int LeftPayDayNum{};
    FIELDS(GoodsId, LeftPayDayNum)
};

// ---- draws --------------------------------------------------------------------------------------------------------

// One of the draws: when it is free again, how many more flips bring the certain card, and the fragment that comes
// along.
struct DrawEntry {
    CharId uiRukouId{};
    // Only the first of these is a time: a span in seconds that counts from the answer, so a
    // countdown needs the moment when the answer came. uiRestTime counts flips.
    int iFreeDrawLeftSec{}, uiRestTime{};
    CharId uiSuiPianID{};
    FIELDS(uiRukouId, iFreeDrawLeftSec, uiRestTime, uiSuiPianID)
};

struct dianjiangEnter {
    // Empty unless the caller sets it, so a request without a tag differs from one with tag 0.
    std::optional<int> uiTag{};
    FIELDS(uiTag)
    MESSAGE(dianjiangEnter, 0x2204, 0x6204)

    struct Answer {
        int result{};
        // The position tells the kind: indices 0 to 5 are draws for cards and index 6 is the first
        // for equipment. Sorting or dropping entries would shift the rest to the wrong kind, and a
        // list of six or fewer has nothing for equipment.
        std::vector<DrawEntry> allRukou{}; // six for cards, then those for equipment
        std::vector<PurchasesLeft> mallPayInfos{};
        FIELDS(result, allRukou, mallPayInfos)
    };
};
// The inline lets every source that includes this header share one object. Without it, two such
// sources would each define the variable and the program wouldn't link.
inline Reply<dianjiangEnter> dianjiangEnterData;

struct CardLottery {
    CharId uiRukouID{};
    // bTurnAll is an int in spite of its first letter, so it holds a number like its neighbours.
    int uiSize{}, uiTimes{}, bTurnAll{};
    FIELDS(uiRukouID, uiSize, uiTimes, bTurnAll)
    MESSAGE(CardLottery, 0x20B1, 0x60B1)

    struct Fragment {
        CharId uiItemID{};
        std::int64_t uiItemCount{};
        FIELDS(uiItemID, uiItemCount)
    };
    struct Answer {
        int result{};
        std::vector<CardInfo> cards{};
        std::vector<CharId> uiCardIDs{};
        std::vector<Fragment> SuiPians{};
        CharId uiFreeCard{}; // a tenth on top
        std::optional<int> uiRestTime{};
        // The same type as in the answer of dianjiangEnter, so a draw can bring new waiting times
        // and flip counts without entering again.
        std::vector<DrawEntry> allRukou{};
        // Whichever currency a draw doesn't touch can be left out. Test each before use: reading
        // an empty optional through * is undefined, and taking it for 0 would wipe out the balance
        // on the screen.
        std::optional<std::int64_t> uiMoney{};
        std::optional<int> uiFriendPoint{};
        FIELDS(result, cards, uiCardIDs, SuiPians, uiFreeCard, uiRestTime, allRukou, uiMoney, uiFriendPoint)
    };
};
inline Reply<CardLottery> CardLotteryData;

// Sets .refusal to Refusal::handler, which CardLottery leaves at its default, so the two draws
// aren't interchangeable when the server says no.
struct EquipLottery {
    int uiType{};
    FIELDS(uiType)
    MESSAGE(EquipLottery, 0x210C, 0x610C, .refusal = Refusal::handler)

    struct Answer {
        int result{};
        CharId RewardItemId{};
        std::int64_t RewardCount{};
        std::vector<BoxItem> kCheckInGetInfos{};
        int iRemainTime{};
        std::optional<std::int64_t> uiMoney{};
        FIELDS(result, RewardItemId, RewardCount, kCheckInGetInfos, iRemainTime, uiMoney)
    };
};
inline Reply<EquipLottery> EquipLotteryData;

// ---- shops --------------------------------------------------------------------------------------------------------

struct MallBuy {
    CharId uiGoodsId{};
    int uiBuyNum{};
    FIELDS(uiGoodsId, uiBuyNum)
    MESSAGE(MallBuy, 0x221F, 0x621F)

    struct Answer {
        int result{};
        CharId uiGoodsId{}, uiItemId{};
        std::int64_t uiItemNum{};
        // Three separate optionals, since goods may be paid with one currency and bring another,
        // or stamina. Each is tested for itself.
        std::optional<std::int64_t> uiGold{}, uiMoney{};
        std::optional<int> uiStamina{};
        FIELDS(result, uiGoodsId, uiItemId, uiItemNum, uiGold, uiMoney, uiStamina)
    };
};
inline Reply<MallBuy> MallBuyData;

// What stands in one place of a mysterious shop.
struct ShopGoods {
    CharId ID{};
    EGoodsStyle GoodsStyle{};
    CharId GoodsID{};
    int Level{};
    // Costs are for a unit, but a purchase takes PerCount units at once. With PerCount 5,
    // TotalCount 20 and Money1Cost 30, one purchase costs 5 * 30 = 150 and 20 / 5 = 4 purchases
    // are left.
    int PerCount{}, TotalCount{};   // units in one purchase, and units left
    int Money1Cost{}, Money2Cost{}; // for a unit: the shop's first currency, or diamonds
    FIELDS(ID, GoodsStyle, GoodsID, Level, PerCount, TotalCount, Money1Cost, Money2Cost)
};

struct ShopGrid { // a place of the shop, which may have to be opened first
    int OpenFlag{};
    ESHOPOPENCON OpenCondition{};
    FIELDS(OpenFlag, OpenCondition)
};

// A struct around a single number, because MoneyInfos is a list of objects with a named field and
// not of bare numbers.
struct ShopMoney {
    std::int64_t MoneyValue{};
    FIELDS(MoneyValue)
};

// The refresh flag travels with the shop's id, so with or without it the answer has room for the
// full set of goods, places and money.
struct ShenMiShangDianEnter {
    CharId uiShopId{};
    int uiRefreshFlag{};
    FIELDS(uiShopId, uiRefreshFlag)
    MESSAGE(ShenMiShangDianEnter, 0x2247, 0x6247, .refusal = Refusal::handler)

    struct Answer {
        int result{};
        std::vector<ShopGoods> GoodsInfos{};
        std::vector<ShopGrid> GridInfos{};
        // Index 0 is the currency of Money1Cost and index 1 that of Money2Cost. The vector starts
        // empty, so check its size before taking either.
        std::vector<ShopMoney> MoneyInfos{}; // the shop's first currency, then diamonds
        int RefreshFlag{}, RefreshTime{}, RefreshCount{};
        FIELDS(result, GoodsInfos, GridInfos, MoneyInfos, RefreshFlag, RefreshTime, RefreshCount)
    };
};
inline Reply<ShenMiShangDianEnter> ShenMiShangDianEnterData;

// Neither the request nor the Answer names the shop, unlike ShenMiShangDianEnter, which sends its
// id. Whoever handles the answer has to know which shop is open.
struct ShenMiShangDianBuy {
    CharId uiGoodsId{};
    int uiBuyNum{};
    FIELDS(uiGoodsId, uiBuyNum)
    MESSAGE(ShenMiShangDianBuy, 0x2245, 0x6245, .refusal = Refusal::handler)

    struct Answer {
        int result{};
        CharId GoodsId{};
        int GoodNum{};
        std::optional<std::int64_t> Money1Value{}, Money2Value{};
        FIELDS(result, GoodsId, GoodNum, Money1Value, Money2Value)
    };
};
inline Reply<ShenMiShangDianBuy> ShenMiShangDianBuyData;

struct ShenMiShangDianBuySuo {
    CharId uiShopId{};
    int uiGridIndex{};
    FIELDS(uiShopId, uiGridIndex)
    MESSAGE(ShenMiShangDianBuySuo, 0x2246, 0x6246, .refusal = Refusal::handler)

    struct Answer {
        int result{}, OpenFlag{};
        std::optional<std::int64_t> MoneyValue1{}, MoneyValue2{}, MoneyValue3{}, MoneyValue5{};
        // An int, where the other four are 64 bits wide, and so declared apart from them. FIELDS
        // lists it in its numbered place, between MoneyValue3 and MoneyValue5.
        std::optional<int> MoneyValue4{}; // friendship points
        FIELDS(result, OpenFlag, MoneyValue1, MoneyValue2, MoneyValue3, MoneyValue4, MoneyValue5)
    };
};
inline Reply<ShenMiShangDianBuySuo> ShenMiShangDianBuySuoData;

// ---- prayers for spirits ------------------------------------------------------------------------------------------

// A spirit that a prayer has brought.
struct NewSpirit {
    int iSlotId{};
    CharId uiMeachineId{};
    int uiMeachineLv{}, uiMeachineExp{};
    FIELDS(iSlotId, uiMeachineId, uiMeachineLv, uiMeachineExp)
};

struct QiFuActivityEnter {
    FIELDS()
    MESSAGE(QiFuActivityEnter, 0x222E, 0x622E, .refusal = Refusal::handler)

    struct Answer {
        // Everything here is a plain value, so entering sets the whole state of the screen. The
        // answer of QiFuActivityOn renews it except for uiQiFuShiCount, which it doesn't have.
        int result{}, uiQiFuDaiCount{}, uiQiFuShiCount{}, uiTotalCount{}, uiCountByMoney{};
        std::int64_t uiMoney{};
        FIELDS(result, uiQiFuDaiCount, uiQiFuShiCount, uiTotalCount, uiCountByMoney, uiMoney)
    };
};
inline Reply<QiFuActivityEnter> QiFuActivityEnterData;

struct QiFuActivityOn {
    int uiType{}, uiCount{};
    FIELDS(uiType, uiCount)
    MESSAGE(QiFuActivityOn, 0x222F, 0x622F, .refusal = Refusal::handler)

    struct Answer {
        // The type comes back with the result, so a handler can tell which prayer was made without
        // keeping the request.
        int result{}, uiType{};
        std::vector<NewSpirit> kMeachineInfos{};
        int uiItemCount{};
        // Optional, unlike in the answer on entering: when it is empty, the number known before
        // still stands.
        std::optional<int> uiQiFuDaiCount{};
        int uiTotalCount{}, uiCountByMoney{};
        std::optional<std::int64_t> uiMoney{};
        FIELDS(result, uiType, kMeachineInfos, uiItemCount, uiQiFuDaiCount, uiTotalCount, uiCountByMoney, uiMoney)
    };
};
inline Reply<QiFuActivityOn> QiFuActivityOnData;

// How often this exchange was made.
struct SpiritExchange {
    CharId uiExchangeID{};
    int uiExchangeCount{};
    FIELDS(uiExchangeID, uiExchangeCount)
};

struct QiFuActivityChargeEnter {
    FIELDS()
    MESSAGE(QiFuActivityChargeEnter, 0x222D, 0x622D, .refusal = Refusal::handler)

    struct Answer {
        int result{}, uiQiFuShiCount{};
        std::vector<SpiritExchange> kExchangeInfos{};
        FIELDS(result, uiQiFuShiCount, kExchangeInfos)
    };
};
inline Reply<QiFuActivityChargeEnter> QiFuActivityChargeEnterData;

struct QiFuActivityCharge {
    CharId uiExchangeID{};
    FIELDS(uiExchangeID)
    MESSAGE(QiFuActivityCharge, 0x222C, 0x622C, .refusal = Refusal::handler)

    struct Answer {
        // The slot, id, level and experience are those of NewSpirit, laid out flat because an
        // exchange brings one spirit and not a list.
        int result{}, iSlotId{};
        CharId uiMeachineId{};
        int uiMeachineLv{}, uiMeachineExp{}, uiQiFuShiCount{};
        std::vector<SpiritExchange> kExchangeInfos{};
        FIELDS(result, iSlotId, uiMeachineId, uiMeachineLv, uiMeachineExp, uiQiFuShiCount, kExchangeInfos)
    };
};
inline Reply<QiFuActivityCharge> QiFuActivityChargeData;

// ---- the lucky wheel ----------------------------------------------------------------------------------------------

struct WheelPrize { // one of the eight on the wheel
    EBaoXiangType uiType{};
    // Has two meanings: the id of a pool when uiIsBag is 1, and otherwise the id of the prize
    // itself. Look at uiIsBag first, or the id is sought in the wrong table.
    CharId uiGoodsID{};
    std::int64_t uiCount{};
    int uiIsBag{}; // 1: something drawn from the pool uiGoodsID
    int lv{};
    // A number of hits in spite of its name. A prize hit three times in one request holds 3, so
    // test for more than 0, not for 1.
    int auiRewardFlag{}; // how often it was hit
    FIELDS(uiType, uiGoodsID, uiCount, uiIsBag, lv, auiRewardFlag)
};

struct WheelWin { // of any player
    std::string uiCharName{};
    CharId uiItemID{};
    EBaoXiangType uiType{};
    std::int64_t uiCount{};
    FIELDS(uiCharName, uiItemID, uiType, uiCount)
};

struct BigWheelEnter {
    FIELDS()
    MESSAGE(BigWheelEnter, 0x2125, 0x6125, .refusal = Refusal::handler)

    struct Answer {
        int result{};
        std::vector<WheelPrize> kTurnPlateInfo{};
        std::vector<WheelWin> akRewardInfo{};
        int uiLuckyStoneCount{}, uiTurnPlateCount{};
        std::int64_t uiTotalMoney{}; // in the pool
        int uiLeftTime{};
        FIELDS(result, kTurnPlateInfo, akRewardInfo, uiLuckyStoneCount, uiTurnPlateCount, uiTotalMoney, uiLeftTime)
    };
};
inline Reply<BigWheelEnter> BigWheelEnterData;

struct BigWheelGet {
    // The values for uiType. Its default of 0 is neither of them, so a sender has to choose one.
    static constexpr int forStone = 1, forDiamonds = 2;
    int uiType{}, uiCount{};
    FIELDS(uiType, uiCount)
    MESSAGE(BigWheelGet, 0x2126, 0x6126, .refusal = Refusal::handler)

    struct PoolWin {
        std::int64_t uiMoneyValue{};
        FIELDS(uiMoneyValue)
    };
    struct Answer {
        int result{};
        std::vector<WheelPrize> kTurnPlateInfo{}, kLotteryBagInfo{};
        std::vector<PoolWin> kBigMoneyInfo{};
        // Wins of any player, for show. What this player hit is counted by auiRewardFlag in
        // kTurnPlateInfo.
        std::vector<WheelWin> akRewardInfo{};
        std::optional<std::int64_t> uiPersonMoney{};
        std::int64_t uiTotalMoney{};
        // The answer has no uiLuckyStoneCount, so the number of stones from BigWheelEnter isn't
        // renewed here.
        int uiTurnPlateCount{};
        FIELDS(result, kTurnPlateInfo, kLotteryBagInfo, kBigMoneyInfo, akRewardInfo, uiPersonMoney, uiTotalMoney,
               uiTurnPlateCount)
    };
};
inline Reply<BigWheelGet> BigWheelGetData;

// ---- VIP, gifts and recharge --------------------------------------------------------------------------------------

struct GetVipGiftsInfo {
    FIELDS()
    MESSAGE(GetVipGiftsInfo, 0x220F, 0x620F, .refusal = Refusal::handler)

    struct Gift {
        int uiStatus{}; // 1 claimed
        FIELDS(uiStatus)
    };
    struct Answer {
        int result{};
        // The gift of VIP n is at index n - 1: VIP 3 is VipInfos[2]. VIP 0 has no entry and must
        // be caught before subtracting.
        std::vector<Gift> VipInfos{}; // from VIP 1
        FIELDS(result, VipInfos)
    };
};
inline Reply<GetVipGiftsInfo> GetVipGiftsInfoData;

struct GetVipGift {
    int uiVipLevel{};
    FIELDS(uiVipLevel)
    MESSAGE(GetVipGift, 0x220E, 0x620E, .refusal = Refusal::handler)

    struct Answer {
        // Level and status together are enough to bring entry uiVipLevel - 1 of VipInfos up to
        // date without asking for the list again.
        int result{}, uiVipLevel{}, uiStatus{};
        FIELDS(result, uiVipLevel, uiStatus)
    };
};
inline Reply<GetVipGift> GetVipGiftData;

struct FirstCharge {
    CharId uiGiftId{};
    FIELDS(uiGiftId)
    MESSAGE(FirstCharge, 0x2079, 0x6079)

    struct Answer {
        int result{};
        CharId uiGiftId{};
        FIELDS(result, uiGiftId)
    };
};
inline Reply<FirstCharge> FirstChargeData;

// The answer is a bare result, with no list of what the code has brought.
struct GetGifts {
    std::string acGiftCode{};
    FIELDS(acGiftCode)
    MESSAGE(GetGifts, 0x2078, 0x6078)
    using Answer = ResultOnly;
};
inline Reply<GetGifts> GetGiftsData;

// What is on sale for money. The numbers are the server's; no table is asked.
struct RechargeProduct {
    std::string ID{}, Name{};
    // A floating-point price, fit for showing but not for comparing with ==, since a value such as
    // 0.1 has no exact form.
    double RMB{};
    // The player gets the sum: Amount 300 with Diamonds 30 makes 330.
    std::int64_t Amount{}, Diamonds{}; // diamonds bought, and added to them
    int DoubleTimes{}, Count{}, MaxCount{};
    int Activated{}, RechargePro{};
    // The numbers don't follow the length of the cards, as a week is 2 and a month 1, so compare
    // them for equality and not by size. The default of 0 makes a product plain.
    int ReChargeTpye{};                // 0 plain; a card for a month 1, a week 2, life 3
    // Empty is possible, above all for what isn't a card, so test it before showing a daily gift.
    std::optional<int> LoginReceive{}; // diamonds that a card gives each day
    std::string Icon{};
    FIELDS(ID, Name, RMB, Amount, Diamonds, DoubleTimes, Count, MaxCount, Activated, RechargePro, ReChargeTpye,
           LoginReceive, Icon)
};

struct RechargeEnter {
    FIELDS()
    MESSAGE(RechargeEnter, 0x223A, 0x623A)

    struct Answer {
        int result{};
        std::vector<RechargeProduct> rechargeInfo{};
        int uiLifeLongCard{};
        FIELDS(result, rechargeInfo, uiLifeLongCard)
    };
};
inline Reply<RechargeEnter> RechargeEnterData;

struct getOrderID {
    std::string proId{};
    FIELDS(proId)
    MESSAGE(getOrderID, 0x2209, 0x6209)

    struct Answer {
        int result{};
        std::string orderId{};
        // AnyJson gives it no fixed shape here, so nothing in this struct depends on which fields
        // a store wants.
        AnyJson param{}; // for the store alone
        FIELDS(result, orderId, param)
    };
};
inline Reply<getOrderID> getOrderIDData;

// A push: a payment has arrived.
struct Recharge {
    FIELDS()
    MESSAGE(Recharge, catalogue::never, 0x6807, .road = Road::none)

    struct Answer {
        int result{};
        // Either can be missing without the other, so each is tested alone.
        std::optional<std::int64_t> uiAddMoney{}, uiAddVipExp{};
        FIELDS(result, uiAddMoney, uiAddVipExp)
    };
};
inline Reply<Recharge> RechargeData;

// A push for a completed order, which the client acknowledges with the request of the same name.
struct orderTui {
    // Names the order that the push brought in Answer::orderId. Because the client does send this
    // message, it has a request code of its own where the other pushes here have catalogue::never.
    std::string orderId{};
    FIELDS(orderId)
    MESSAGE(orderTui, 0x2228, 0x6228, .overlay = Overlay::exempt)

    struct Answer {
        int result{};
        std::string orderId{}, productId{};
        double rmb{};
        std::int64_t money{}; // the diamonds bought
        FIELDS(result, orderId, productId, rmb, money)
    };
};
inline Reply<orderTui> orderTuiData;

// Carries a result alone and no order id, so it can't tell which order it speaks of. orderTui can.
struct orderSend {
    FIELDS()
    MESSAGE(orderSend, catalogue::never, 0x6805, .road = Road::none)
    using Answer = ResultOnly;
};
inline Reply<orderSend> orderSendData;
