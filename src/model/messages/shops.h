#pragma once

#include "core/session.h"
#include "model/PlayerRecord.h"
#include "model/rewards.h"

// The messages of draws, shops, recharge and VIP.

// One of the draws: when it is free again, and how far the certain purple card is.
struct DrawEntry {
    CharId uiRukouId{};
    int iFreeDrawLeftSec{}, uiRestTime{};
    FIELDS(uiRukouId, iFreeDrawLeftSec, uiRestTime)
};

struct dianjiangEnter {
    std::optional<int> uiTag{};
    FIELDS(uiTag)
    MESSAGE(dianjiangEnter)

    struct Answer {
        int result{};
        std::vector<DrawEntry> allRukou{};
        FIELDS(result, allRukou)
    };
};
inline Reply<dianjiangEnter> dianjiangEnterData;

struct CardLottery {
    CharId uiRukouID{};
    int uiSize{}, uiTimes{}, bTurnAll{};
    FIELDS(uiRukouID, uiSize, uiTimes, bTurnAll)
    MESSAGE(CardLottery)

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
        int uiFreeCard{};
        std::optional<int> uiRestTime{};
        std::vector<DrawEntry> allRukou{};
        std::optional<std::int64_t> uiMoney{};
        std::optional<int> uiFriendPoint{};
        FIELDS(result, cards, uiCardIDs, SuiPians, uiFreeCard, uiRestTime, allRukou, uiMoney, uiFriendPoint)
    };
};
inline Reply<CardLottery> CardLotteryData;

struct EquipLottery {
    int uiType{};
    FIELDS(uiType)
    MESSAGE(EquipLottery)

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

struct MallBuy {
    CharId uiGoodsId{};
    int uiBuyNum{};
    FIELDS(uiGoodsId, uiBuyNum)
    MESSAGE(MallBuy)

    struct Answer {
        int result{};
        CharId uiGoodsId{}, uiItemId{};
        std::int64_t uiItemNum{};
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
    int PerCount{}, TotalCount{};
    FIELDS(ID, GoodsStyle, GoodsID, PerCount, TotalCount)
};

struct ShenMiShangDianEnter {
    CharId uiShopId{};
    int uiRefreshFlag{};
    FIELDS(uiShopId, uiRefreshFlag)
    MESSAGE(ShenMiShangDianEnter)

    struct Answer {
        int result{};
        std::vector<ShopGoods> GoodsInfos{};
        int RefreshFlag{};
        FIELDS(result, GoodsInfos, RefreshFlag)
    };
};
inline Reply<ShenMiShangDianEnter> ShenMiShangDianEnterData;

struct ShenMiShangDianBuy {
    CharId uiGoodsId{};
    int uiBuyNum{};
    FIELDS(uiGoodsId, uiBuyNum)
    MESSAGE(ShenMiShangDianBuy)

    struct Answer {
        int result{};
        CharId GoodsId{};
        int GoodNum{};
        std::int64_t Money1Value{}, Money2Value{};
        FIELDS(result, GoodsId, GoodNum, Money1Value, Money2Value)
    };
};
inline Reply<ShenMiShangDianBuy> ShenMiShangDianBuyData;

struct ShenMiShangDianBuySuo {
    CharId uiShopId{};
    int uiGridIndex{};
    FIELDS(uiShopId, uiGridIndex)
    MESSAGE(ShenMiShangDianBuySuo)

    struct Answer {
        int result{}, OpenFlag{};
        std::optional<std::int64_t> MoneyValue1{}, MoneyValue2{}, MoneyValue3{}, MoneyValue4{}, MoneyValue5{};
        FIELDS(result, OpenFlag, MoneyValue1, MoneyValue2, MoneyValue3, MoneyValue4, MoneyValue5)
    };
};
inline Reply<ShenMiShangDianBuySuo> ShenMiShangDianBuySuoData;

// A spirit that a prayer has brought.
struct NewSpirit {
    int iSlotId{};
    CharId uiMeachineId{};
    int uiMeachineLv{}, uiMeachineExp{};
    FIELDS(iSlotId, uiMeachineId, uiMeachineLv, uiMeachineExp)
};

struct QiFuActivityEnter {
    FIELDS()
    MESSAGE(QiFuActivityEnter)

    struct Answer {
        int result{}, uiQiFuDaiCount{}, uiQiFuShiCount{}, uiTotalCount{}, uiCountByMoney{};
        std::int64_t uiMoney{};
        FIELDS(result, uiQiFuDaiCount, uiQiFuShiCount, uiTotalCount, uiCountByMoney, uiMoney)
    };
};
inline Reply<QiFuActivityEnter> QiFuActivityEnterData;

struct QiFuActivityOn {
    int uiType{}, uiCount{};
    FIELDS(uiType, uiCount)
    MESSAGE(QiFuActivityOn)

    struct Answer {
        int result{}, uiType{};
        std::vector<NewSpirit> kMeachineInfos{};
        int uiItemCount{};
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
    MESSAGE(QiFuActivityChargeEnter)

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
    MESSAGE(QiFuActivityCharge)

    struct Answer {
        int result{}, iSlotId{};
        CharId uiMeachineId{};
        int uiMeachineLv{}, uiMeachineExp{}, uiQiFuShiCount{};
        std::vector<SpiritExchange> kExchangeInfos{};
        FIELDS(result, iSlotId, uiMeachineId, uiMeachineLv, uiMeachineExp, uiQiFuShiCount, kExchangeInfos)
    };
};
inline Reply<QiFuActivityCharge> QiFuActivityChargeData;

struct BigWheelEnter {
    FIELDS()
    MESSAGE(BigWheelEnter)

    struct Answer {
        int result{}, uiLuckyStoneCount{}, uiTurnPlateCount{};
        std::int64_t uiTotalMoney{};
        int uiLeftTime{};
        FIELDS(result, uiLuckyStoneCount, uiTurnPlateCount, uiTotalMoney, uiLeftTime)
    };
};
inline Reply<BigWheelEnter> BigWheelEnterData;

struct BigWheelGet {
    int uiType{}, uiCount{};
    FIELDS(uiType, uiCount)
    MESSAGE(BigWheelGet)

    struct Answer {
        int result{};
        std::optional<std::int64_t> uiPersonMoney{};
        std::int64_t uiTotalMoney{};
        int uiTurnPlateCount{};
        FIELDS(result, uiPersonMoney, uiTotalMoney, uiTurnPlateCount)
    };
};
inline Reply<BigWheelGet> BigWheelGetData;

struct GetVipGiftsInfo {
    FIELDS()
    MESSAGE(GetVipGiftsInfo)
    using Answer = ResultOnly;
};
inline Reply<GetVipGiftsInfo> VipGiftsInfo;

struct GetVipGift {
    int uiVipLevel{};
    FIELDS(uiVipLevel)
    MESSAGE(GetVipGift)

    struct Answer {
        int result{}, uiVipLevel{}, uiStatus{};
        FIELDS(result, uiVipLevel, uiStatus)
    };
};
inline Reply<GetVipGift> GetVipGiftData;

struct FirstCharge {
    CharId uiGiftId{};
    FIELDS(uiGiftId)
    MESSAGE(FirstCharge)

    struct Answer {
        int result{};
        CharId uiGiftId{};
        FIELDS(result, uiGiftId)
    };
};
inline Reply<FirstCharge> FirstChargeData;

struct GetGifts {
    std::string acGiftCode{};
    FIELDS(acGiftCode)
    MESSAGE(GetGifts)
    using Answer = ResultOnly;
};
inline Reply<GetGifts> GetGiftsDate;

struct RechargeEnter {
    FIELDS()
    MESSAGE(RechargeEnter)

    struct Answer {
        int result{}, uiLifeLongCard{};
        FIELDS(result, uiLifeLongCard)
    };
};
inline Reply<RechargeEnter> RechargeTable;

struct getOrderID {
    std::string proId{};
    FIELDS(proId)
    MESSAGE(getOrderID)

    struct Answer {
        int result{};
        std::string orderId{}, param{};
        FIELDS(result, orderId, param)
    };
};
inline Reply<getOrderID> orderData;

// A push: a payment has arrived.
struct Recharge {
    FIELDS()
    MESSAGE(Recharge)

    struct Answer {
        int result{};
        std::optional<std::int64_t> uiAddMoney{}, uiAddVipExp{};
        FIELDS(result, uiAddMoney, uiAddVipExp)
    };
};
inline Reply<Recharge> RechargeData;

// A push for a completed order, which the client acknowledges with the request of the same name.
struct orderTui {
    std::string orderId{};
    FIELDS(orderId)
    MESSAGE(orderTui)

    struct Answer {
        int result{};
        std::string orderId{}, productId{}, rmb{}, money{};
        FIELDS(result, orderId, productId, rmb, money)
    };
};
inline Reply<orderTui> orderTuiData;

struct orderSend {
    FIELDS()
    MESSAGE(orderSend)
    using Answer = ResultOnly;
};
inline Reply<orderSend> orderSendData;
