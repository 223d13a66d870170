#pragma once

#include "core/session.h"
#include "model/PlayerRecord.h"
#include "model/rewards.h"

// The messages of the festivals.

struct FestivalActivityList {
    int uiActivityType{};
    FIELDS(uiActivityType)
    MESSAGE(FestivalActivityList)
    using Answer = ResultOnly;
};
inline Reply<FestivalActivityList> FestivalActivityListData;

// A push: this festival is open now.
struct FestivalAcitvity {
    FIELDS()
    MESSAGE(FestivalAcitvity)

    struct Answer {
        int result{}, uiOpenActivityType{};
        FIELDS(result, uiOpenActivityType)
    };
};
inline Reply<FestivalAcitvity> FestivalAcitvityData;

// ---- spring festival
struct ChunJieChongZhiEnter {
    std::uint32_t uiActivityListID{};
    FIELDS(uiActivityListID)
    MESSAGE(ChunJieChongZhiEnter)

    struct Answer {
        int result{}, uiDay{};
        std::int64_t uiBuyDiamondsToday{};
        FIELDS(result, uiDay, uiBuyDiamondsToday)
    };
};
inline Reply<ChunJieChongZhiEnter> ChunJieChongZhiEnterData;

struct ChunJieChongZhiGet {
    CharId uiActivityID{};
    FIELDS(uiActivityID)
    MESSAGE(ChunJieChongZhiGet)

    struct Answer {
        int result{};
        CharId uiActivityID{};
        int uiDay{};
        FIELDS(result, uiActivityID, uiDay)
    };
};
inline Reply<ChunJieChongZhiGet> ChunJieChongZhiGetData;

struct ChunJieHongBaoEnter {
    std::uint32_t uiActivityListID{};
    FIELDS(uiActivityListID)
    MESSAGE(ChunJieHongBaoEnter)
    using Answer = ResultOnly;
};
inline Reply<ChunJieHongBaoEnter> ChunJieHongBaoEnterData;

struct ChunJieHongBaoGet {
    CharId uiActivityID{};
    FIELDS(uiActivityID)
    MESSAGE(ChunJieHongBaoGet)

    struct Answer {
        int result{};
        CharId uiActivityID{};
        int uiDay{};
        FIELDS(result, uiActivityID, uiDay)
    };
};
inline Reply<ChunJieHongBaoGet> ChunJieHongBaoGetData;

struct ChunJieGiftEnter {
    std::uint32_t uiActivityListID{};
    FIELDS(uiActivityListID)
    MESSAGE(ChunJieGiftEnter)

    struct Answer {
        int result{};
        CharId uiActivityID{};
        FIELDS(result, uiActivityID)
    };
};
inline Reply<ChunJieGiftEnter> ChunJieGiftEnterData;

struct ChunJieGiftBuy {
    CharId uiActivityID{};
    int uiBuyCount{};
    FIELDS(uiActivityID, uiBuyCount)
    MESSAGE(ChunJieGiftBuy)

    struct Answer {
        int result{}, uiBuyCount{};
        CharId uiRewardID{};
        FIELDS(result, uiBuyCount, uiRewardID)
    };
};
inline Reply<ChunJieGiftBuy> ChunJieGiftBuyData;

// ---- Valentine's day
struct QingRenJieEnter {
    std::uint32_t uiActivityListID{};
    FIELDS(uiActivityListID)
    MESSAGE(QingRenJieEnter)

    struct Answer {
        int result{};
        CharId uiActivityID{};
        int uiIsGet{};
        FIELDS(result, uiActivityID, uiIsGet)
    };
};
inline Reply<QingRenJieEnter> QingRenJieEnterData;

struct QingRenJieGet {
    CharId uiActivityID{};
    FIELDS(uiActivityID)
    MESSAGE(QingRenJieGet)

    struct Answer {
        int result{};
        CharId uiRewardID{};
        FIELDS(result, uiRewardID)
    };
};
inline Reply<QingRenJieGet> QingRenJieGetData;

struct ValentineFriendList {
    std::uint32_t uiActivityListID{};
    FIELDS(uiActivityListID)
    MESSAGE(ValentineFriendList)

    struct Answer {
        int result{}, uiIsFree{}, uiRevCount{};
        FIELDS(result, uiIsFree, uiRevCount)
    };
};
inline Reply<ValentineFriendList> ValentineFriendListData;

struct ValentineGiftList {
    std::uint32_t uiActivityListID{};
    FIELDS(uiActivityListID)
    MESSAGE(ValentineGiftList)

    struct Answer {
        int result{}, uiSendCount{};
        FIELDS(result, uiSendCount)
    };
};
inline Reply<ValentineGiftList> ValentineGiftListData;

struct ValentineRankList {
    std::uint32_t uiActivityListID{};
    FIELDS(uiActivityListID)
    MESSAGE(ValentineRankList)
    using Answer = ResultOnly;
};
inline Reply<ValentineRankList> ValentineRankListData;

struct ValentineSongLi {
    std::uint32_t uiActivityListID{}, uiFriendID{};
    FIELDS(uiActivityListID, uiFriendID)
    MESSAGE(ValentineSongLi)

    struct Answer {
        int result{};
        std::uint32_t uiFriendID{};
        std::string uiFriendName{};
        std::vector<CharId> uiData{}, uiSelfData{};
        int uiSendCount{}, uiRevCount{};
        std::optional<std::int64_t> uiMoney{};
        FIELDS(result, uiFriendID, uiFriendName, uiData, uiSelfData, uiSendCount, uiRevCount, uiMoney)
    };
};
inline Reply<ValentineSongLi> ValentineSongLiData;

// ---- lantern festival
struct YuanXiaoDuiHuanEnter {
    std::uint32_t uiActivityListID{};
    FIELDS(uiActivityListID)
    MESSAGE(YuanXiaoDuiHuanEnter)
    using Answer = ResultOnly;
};
inline Reply<YuanXiaoDuiHuanEnter> YuanXiaoDuiHuanEnterData;

struct YuanXiaoDuiHuan {
    std::uint32_t uiActivityListID{};
    CharId uiExchangeID{};
    FIELDS(uiActivityListID, uiExchangeID)
    MESSAGE(YuanXiaoDuiHuan)

    struct Answer {
        int result{};
        CharId uiExchangeID{};
        int uiExchangeCount{}, uiYuanXiaoCount{};
        FIELDS(result, uiExchangeID, uiExchangeCount, uiYuanXiaoCount)
    };
};
inline Reply<YuanXiaoDuiHuan> YuanXiaoDuiHuanData;

struct YuanXiaoGussEnter {
    std::uint32_t uiActivityListID{};
    FIELDS(uiActivityListID)
    MESSAGE(YuanXiaoGussEnter)

    struct Answer {
        int result{};
        CharId uiActivityID{}, uiRiddleID{};
        FIELDS(result, uiActivityID, uiRiddleID)
    };
};
inline Reply<YuanXiaoGussEnter> YuanXiaoGussEnterData;

struct YuanXiaoGuss {
    CharId uiActivityID{};
    int uiAnswerID{};
    FIELDS(uiActivityID, uiAnswerID)
    MESSAGE(YuanXiaoGuss)

    struct Answer {
        int result{};
        CharId uiRewardID{};
        FIELDS(result, uiRewardID)
    };
};
inline Reply<YuanXiaoGuss> YuanXiaoGussData;

struct YuanXiaoGussRefresh {
    CharId uiActivityID{};
    FIELDS(uiActivityID)
    MESSAGE(YuanXiaoGussRefresh)

    struct Answer {
        int result{};
        CharId uiRiddleID{};
        std::optional<std::int64_t> uiLeftDiamonds{};
        FIELDS(result, uiRiddleID, uiLeftDiamonds)
    };
};
inline Reply<YuanXiaoGussRefresh> YuanXiaoGussRefreshData;

// ---- dragon-boat festival
struct DuanWuEnter {
    FIELDS()
    MESSAGE(DuanWuEnter)
    using Answer = ResultOnly;
};
inline Reply<DuanWuEnter> DuanWuEnterData;

struct DuanWuExchangeEnter {
    FIELDS()
    MESSAGE(DuanWuExchangeEnter)
    using Answer = ResultOnly;
};
inline Reply<DuanWuExchangeEnter> DuanWuExchangeEnterData;

struct DuanWuZongZiEnter {
    FIELDS()
    MESSAGE(DuanWuZongZiEnter)

    struct Answer {
        int result{}, activityType{};
        FIELDS(result, activityType)
    };
};
inline Reply<DuanWuZongZiEnter> DuanWuZongZiEnterData;

struct DuanWuBuy {
    FIELDS()
    MESSAGE(DuanWuBuy)

    struct Answer {
        int result{};
        CharId uiRewardItemID{};
        int uiSelfMeter{}, uiTotalMeter{}, uiFreeCount{}, iRemainTime{};
        std::optional<std::int64_t> uiMoney{};
        FIELDS(result, uiRewardItemID, uiSelfMeter, uiTotalMeter, uiFreeCount, iRemainTime, uiMoney)
    };
};
inline Reply<DuanWuBuy> DuanWuBuyData;

struct DuanRank {
    int uiQueryRank{};
    FIELDS(uiQueryRank)
    MESSAGE(DuanRank)
    using Answer = ResultOnly;
};
inline Reply<DuanRank> DuanRankData;

struct DuanWuExchange {
    CharId uiExchangeID{};
    FIELDS(uiExchangeID)
    MESSAGE(DuanWuExchange)

    struct Answer {
        int result{}, uiZongYeCount{};
        FIELDS(result, uiZongYeCount)
    };
};
inline Reply<DuanWuExchange> DuanWuExchangeData;

struct DuanWuZongZiOpen {
    int uiType{};
    FIELDS(uiType)
    MESSAGE(DuanWuZongZiOpen)

    struct Answer {
        int result{};
        std::vector<BoxItem> kWares{};
        int uiCanOpenCount{};
        FIELDS(result, kWares, uiCanOpenCount)
    };
};
inline Reply<DuanWuZongZiOpen> DuanWuZongZiOpenData;

struct DuanWuZongZiRewardGet {
    int uiMeter{};
    FIELDS(uiMeter)
    MESSAGE(DuanWuZongZiRewardGet)
    using Answer = ResultOnly;
};
inline Reply<DuanWuZongZiRewardGet> DuanWuZongZiRewardGetData;

// ---- mid-autumn festival
struct ZhongQiuHuoDong {
    FIELDS()
    MESSAGE(ZhongQiuHuoDong)

    struct Answer {
        int result{}, iEndLeftSeconds{};
        FIELDS(result, iEndLeftSeconds)
    };
};
inline Reply<ZhongQiuHuoDong> ZhongQiuHuoDongData;

struct ZhongQiuDuiHuan {
    CharId uiExchangeID{};
    FIELDS(uiExchangeID)
    MESSAGE(ZhongQiuDuiHuan)

    struct Answer {
        int result{};
        CharId uiExchangeID{};
        int uiExchangeCount{};
        FIELDS(result, uiExchangeID, uiExchangeCount)
    };
};
inline Reply<ZhongQiuDuiHuan> ZhongQiuDuiHuanData;

// Flowers sent since the main scene was entered, each with the card that went along (a Panicbuy row).
struct SentFlowers {
    std::string uiFriendName;
    CharId data;
};
inline std::vector<SentFlowers> ValentineSongLiListData;
