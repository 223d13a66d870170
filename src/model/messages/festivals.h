/*
 * Describes how the client opens a festival's screen and then acts on it. The list message gives
 * ids and remaining times, an Enter request brings the state of one screen, and a later request
 * sends back an id found there, as ChunJieChongZhiGet does with the uiActivityID of a day.
 * Requests that claim, buy, give or exchange carry Refusal::handler. Some answers bring only what
 * has changed, so their handlers need the earlier Enter reply to still be there. Two things break
 * the pattern: FestivalAcitvity arrives unasked, and the list of sent flowers at the end is
 * gathered on this side.
 */
#pragma once

#include "core/DF/activities.h"
#include "core/perLogin.h"
#include "model/messages/activities.h"

// The messages of the festivals.

struct FestivalActivityList {
    // Of another enumeration than the uiActivityType in a Part, although the names are equal;
    // comparing the two would match unrelated festivals.
    DF::ACTIVITYTPYE uiActivityType{};
    FIELDS(uiActivityType)
    MESSAGE(FestivalActivityList, 0x20E3, 0x60E3)

    struct Part {
        int uiActivityType{}; // 1 to 4, of the festival's own enumeration
        // The Enter requests of the spring, Valentine and lantern festivals take an id of this
        // name and type.
        std::uint32_t uiActivityListID{};
        // Seconds left, not points in time, so they age from the moment the answer arrives: 3600
        // read ten minutes later stands for 3000. Keep the time of arrival with them.
        int iBeginLeftSeconds{}, iEndLeftSeconds{};
        FIELDS(uiActivityType, uiActivityListID, iBeginLeftSeconds, iEndLeftSeconds)
    };
    struct Answer {
        int result{};
        std::vector<Part> kActivityInfo{};
        FIELDS(result, kActivityInfo)
    };
};
inline Reply<FestivalActivityList> FestivalActivityListData;

// A push: this festival is open now.
struct FestivalAcitvity {
    // There is nothing to send, which Road::none and the empty FIELDS() express. The outer struct
    // is still needed as the type that names the reply.
    FIELDS()
    MESSAGE(FestivalAcitvity, 0x20C3, 0x60C3, .road = Road::none)

    struct Answer {
        int result{}, uiOpenActivityType{};
        FIELDS(result, uiOpenActivityType)
    };
};
inline Reply<FestivalAcitvity> FestivalAcitvityData;

// ---- spring festival ----------------------------------------------------------------------------------------------

enum FestivalTrack { recharges = 1, redPackets = 2 }; // the groups of its rewards

// One row type for both tracks, the recharges and the red packets, so the same code can show
// either list.
struct FestivalDay {
    int uiDay{};
    CharId uiActivityID{}; // claims it
    // The default 0 is none of the three states, which tells a row that was never filled from a
    // real one.
    int eStatus{};         // 1 not yet, 2 can be claimed, 3 claimed
    FIELDS(uiDay, uiActivityID, eStatus)
};

struct ChunJieChongZhiEnter {
    std::uint32_t uiActivityListID{};
    FIELDS(uiActivityListID)
    MESSAGE(ChunJieChongZhiEnter, 0x20E8, 0x60E8)

    struct Answer {
        int result{}, uiDay{};
        std::int64_t uiBuyDiamondsToday{};
        std::vector<FestivalDay> kContinueRechargeStatus{};
        FIELDS(result, uiDay, uiBuyDiamondsToday, kContinueRechargeStatus)
    };
};
inline Reply<ChunJieChongZhiEnter> ChunJieChongZhiEnterData;

// Claims one FestivalDay by its uiActivityID, which makes sense while its eStatus is 2. The answer
// repeats id and day, so the handler can find that row in the Enter reply and set it to 3.
struct ChunJieChongZhiGet {
    CharId uiActivityID{};
    FIELDS(uiActivityID)
    MESSAGE(ChunJieChongZhiGet, 0x20E9, 0x60E9, .refusal = Refusal::handler)

    struct Answer {
        int result{};
        CharId uiActivityID{};
        int uiDay{};
        FIELDS(result, uiActivityID, uiDay)
    };
};
inline Reply<ChunJieChongZhiGet> ChunJieChongZhiGetData;

// Brings only the rows; the day and the diamonds bought belong to the recharge track alone.
struct ChunJieHongBaoEnter {
    std::uint32_t uiActivityListID{};
    FIELDS(uiActivityListID)
    MESSAGE(ChunJieHongBaoEnter, 0x20E6, 0x60E6)

    struct Answer {
        int result{};
        std::vector<FestivalDay> kNewYearGiftStatus{};
        FIELDS(result, kNewYearGiftStatus)
    };
};
inline Reply<ChunJieHongBaoEnter> ChunJieHongBaoEnterData;

struct ChunJieHongBaoGet {
    CharId uiActivityID{};
    FIELDS(uiActivityID)
    MESSAGE(ChunJieHongBaoGet, 0x20E7, 0x60E7, .refusal = Refusal::handler)
    using Answer = ChunJieChongZhiGet::Answer;
};
inline Reply<ChunJieHongBaoGet> ChunJieHongBaoGetData;

struct ChunJieGiftEnter {
    std::uint32_t uiActivityListID{};
    FIELDS(uiActivityListID)
    MESSAGE(ChunJieGiftEnter, 0x20E4, 0x60E4)

    struct Answer {
        int result{};
        CharId uiActivityID{};
        FIELDS(result, uiActivityID)
    };
};
inline Reply<ChunJieGiftEnter> ChunJieGiftEnterData;

// Takes the uiActivityID that ChunJieGiftEnter has brought. uiBuyCount starts at 0 and must be
// set, or the request asks for nothing.
struct ChunJieGiftBuy {
    CharId uiActivityID{};
    int uiBuyCount{};
    FIELDS(uiActivityID, uiBuyCount)
    MESSAGE(ChunJieGiftBuy, 0x20E5, 0x60E5, .refusal = Refusal::handler)

    struct Answer {
        int result{}, uiBuyCount{};
        CharId uiRewardID{};
        FIELDS(result, uiBuyCount, uiRewardID)
    };
};
inline Reply<ChunJieGiftBuy> ChunJieGiftBuyData;

// ---- Valentine's day ----------------------------------------------------------------------------------------------

struct QingRenJieEnter {
    std::uint32_t uiActivityListID{};
    FIELDS(uiActivityListID)
    MESSAGE(QingRenJieEnter, 0x2230, 0x6230)

    struct Answer {
        int result{};
        // Needed again as the input of QingRenJieGet, so this reply has to arrive before a claim
        // can be sent.
        CharId uiActivityID{};
        int uiIsGet{};
        FIELDS(result, uiActivityID, uiIsGet)
    };
};
inline Reply<QingRenJieEnter> QingRenJieEnterData;

struct QingRenJieGet {
    CharId uiActivityID{};
    FIELDS(uiActivityID)
    MESSAGE(QingRenJieGet, 0x2231, 0x6231, .refusal = Refusal::handler)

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
    MESSAGE(ValentineFriendList, 0x2250, 0x6250)

    struct Friend {
        // The number that ValentineSongLi expects in its uiFriendID; names are for display and
        // need not be unique.
        std::uint32_t uiFriendID{};
        std::string acCharName{};
        int uiSendFriendCount{}, uiReceiveCount{};
        CharId uiLeaderID{};
        FIELDS(uiFriendID, acCharName, uiSendFriendCount, uiReceiveCount, uiLeaderID)
    };
    struct Answer {
        // Reads the other way round from its name. Since 0 is also the default, an unfilled answer
        // looks as if free flowers were left, so check result first.
        int result{}, uiIsFree{}; // 0: the free flowers can still be sent
        int uiRevCount{};
        std::vector<Friend> kFriendInfo{};
        // The rewards come with the friends and not with the ranks. A screen that shows both needs
        // this reply and that of ValentineRankList, whose uiExtractType chooses among them.
        std::vector<RankReward> uiRankRewardRes{};
        FIELDS(result, uiIsFree, uiRevCount, kFriendInfo, uiRankRewardRes)
    };
};
inline Reply<ValentineFriendList> ValentineFriendListData;

struct ValentineGiftList {
    std::uint32_t uiActivityListID{};
    FIELDS(uiActivityListID)
    MESSAGE(ValentineGiftList, 0x2251, 0x6251)

    struct Gift {
        // Only a name, no id: a gift cannot be traced to a Friend with certainty when two share a
        // name.
        std::string srcName{};
        std::vector<Attachment> eAttachMents{};
        FIELDS(srcName, eAttachMents)
    };
    struct Answer {
        int result{}, uiSendCount{};
        std::vector<Gift> mails{};
        FIELDS(result, uiSendCount, mails)
    };
};
inline Reply<ValentineGiftList> ValentineGiftListData;

struct ValentineRankList {
    std::uint32_t uiActivityListID{};
    FIELDS(uiActivityListID)
    MESSAGE(ValentineRankList, 0x2252, 0x6252)

    struct Answer {
        int result{}, uiExtractType{}; // which of the rewards count
        std::vector<RankRow> kRanks{};
        FIELDS(result, uiExtractType, kRanks)
    };
};
inline Reply<ValentineRankList> ValentineRankListData;

struct ValentineSongLi {
    std::uint32_t uiActivityListID{}, uiFriendID{};
    FIELDS(uiActivityListID, uiFriendID)
    MESSAGE(ValentineSongLi, 0x2253, 0x6253, .refusal = Refusal::handler)

    struct Answer {
        int result{};
        std::uint32_t uiFriendID{};
        std::string uiFriendName{};
        // Two lists of the same type, so the compiler will not notice when they are swapped; keep
        // to the names.
        std::vector<CharId> uiData{}, uiSelfData{};
        int uiSendCount{}, uiRevCount{};
        // If it is absent, the money on display has to stay as it is. Reading the empty optional
        // as 0 would wipe it.
        std::optional<std::int64_t> uiMoney{};
        FIELDS(result, uiFriendID, uiFriendName, uiData, uiSelfData, uiSendCount, uiRevCount, uiMoney)
    };
};
inline Reply<ValentineSongLi> ValentineSongLiData;

// ---- lantern festival ---------------------------------------------------------------------------------------------

// How often a player has exchanged something, by its Mall row.
struct ExchangeInfo {
    CharId uiExchangeID{};
    // Counts exchanges already made, not those left. With a limit of 5 and a count of 3, 2 remain;
    // the limit itself is not in this row.
    int uiExchangeCount{};
    FIELDS(uiExchangeID, uiExchangeCount)
};

struct YuanXiaoDuiHuanEnter {
    std::uint32_t uiActivityListID{};
    FIELDS(uiActivityListID)
    MESSAGE(YuanXiaoDuiHuanEnter, 0x225A, 0x625A, .refusal = Refusal::handler)

    struct Answer {
        int result{};
        std::vector<ExchangeInfo> ExchangeInfos{};
        // Plain here because the screen starts from it, but optional in the answer to
        // YuanXiaoDuiHuan, where an absent value means keeping this one.
        int uiYuanXiaoCount{}; // the festival's currency
        FIELDS(result, ExchangeInfos, uiYuanXiaoCount)
    };
};
inline Reply<YuanXiaoDuiHuanEnter> YuanXiaoDuiHuanEnterData;

// The answer brings one id with its new count, not the whole list. The handler has to look up that
// id among the ExchangeInfos of the Enter reply and must cope with finding no row.
struct YuanXiaoDuiHuan {
    std::uint32_t uiActivityListID{};
    CharId uiExchangeID{};
    FIELDS(uiActivityListID, uiExchangeID)
    MESSAGE(YuanXiaoDuiHuan, 0x2259, 0x6259, .refusal = Refusal::handler)

    struct Answer {
        int result{};
        CharId uiExchangeID{};
        int uiExchangeCount{};
        std::optional<int> uiYuanXiaoCount{};
        FIELDS(result, uiExchangeID, uiExchangeCount, uiYuanXiaoCount)
    };
};
inline Reply<YuanXiaoDuiHuan> YuanXiaoDuiHuanData;

struct YuanXiaoGussEnter {
    std::uint32_t uiActivityListID{};
    FIELDS(uiActivityListID)
    MESSAGE(YuanXiaoGussEnter, 0x225C, 0x625C, .refusal = Refusal::handler)

    struct Answer {
        int result{};
        // uiActivityID goes back in both YuanXiaoGuss and YuanXiaoGussRefresh; uiRiddleID serves
        // only to show the riddle and is not sent.
        CharId uiActivityID{}, uiRiddleID{};
        int uiIsGuessed{}, uiFreeLeftGuessTimes{};
        CharId uiPreviewRewardID{}; // a Panicbuy row
        FIELDS(result, uiActivityID, uiRiddleID, uiIsGuessed, uiFreeLeftGuessTimes, uiPreviewRewardID)
    };
};
inline Reply<YuanXiaoGussEnter> YuanXiaoGussEnterData;

// Does not say which riddle is meant, only the activity and the chosen answer. A choice made
// before a refresh must therefore not be sent after it, as it would count for another riddle.
struct YuanXiaoGuss {
    CharId uiActivityID{};
    int uiAnswerID{};
    FIELDS(uiActivityID, uiAnswerID)
    MESSAGE(YuanXiaoGuss, 0x225B, 0x625B, .refusal = Refusal::handler)

    struct Answer {
        int result{};
        CharId uiRewardID{};
        FIELDS(result, uiRewardID)
    };
};
inline Reply<YuanXiaoGuss> YuanXiaoGussData;

// Brings the state of the riddle anew, but without uiActivityID, which must be kept from
// YuanXiaoGussEnter. So copy member by member instead of replacing that reply as a whole.
struct YuanXiaoGussRefresh {
    CharId uiActivityID{};
    FIELDS(uiActivityID)
    MESSAGE(YuanXiaoGussRefresh, 0x225D, 0x625D, .refusal = Refusal::handler)

    struct Answer {
        int result{};
        CharId uiRiddleID{};
        int uiIsGuessed{}, uiFreeLeftGuessTimes{};
        CharId uiPreviewRewardID{};
        std::optional<std::int64_t> uiLeftDiamonds{};
        FIELDS(result, uiRiddleID, uiIsGuessed, uiFreeLeftGuessTimes, uiPreviewRewardID, uiLeftDiamonds)
    };
};
inline Reply<YuanXiaoGussRefresh> YuanXiaoGussRefreshData;

// ---- dragon-boat festival -----------------------------------------------------------------------------------------

struct DuanWuEnter {
    // No festival id is sent by any of the dragon-boat requests; the message number alone says
    // what is meant.
    FIELDS()
    MESSAGE(DuanWuEnter, 0x2101, 0x6101, .refusal = Refusal::handler)

    static constexpr int dayLength = 5000; // metres of the common boat from one gift to the next

    // The mark is compared with uiTotalMeter, never with uiSelfMeter. With gifts 5000 metres apart
    // and a total of 12000, the one at 10000 is reached and the one at 15000 still lacks 3000.
    struct Day {
        int uiIsGet{}, uiMeter{}; // 1: claimed; what all boats together must have rowed
        FIELDS(uiIsGet, uiMeter)
    };
    struct Answer {
        int result{}, uiTotalMeter{}, uiSelfMeter{};
        CharId uiAdvanceItemID{}; // what one advance brings
        // iActivityRemainTime comes again with the exchange and opening screens, while uiFreeCount
        // and iRemainTime are renewed by DuanWuBuy.
        int iActivityRemainTime{}, uiFreeCount{}, iRemainTime{};
        int uiToday{}; // of the event
        // Claims and rewards are two vectors whose lengths nothing here ties together, so check
        // both before using one index for them.
        std::vector<Day> kDayGets{};
        std::vector<RewardInfo> kDayRewards{};
        std::vector<RankReward> kRankRewards{};
        FIELDS(result, uiTotalMeter, uiSelfMeter, uiAdvanceItemID, iActivityRemainTime, uiFreeCount, iRemainTime,
               uiToday, kDayGets, kDayRewards, kRankRewards)
    };
};
inline Reply<DuanWuEnter> DuanWuEnterData;

struct DuanWuExchangeEnter {
    FIELDS()
    MESSAGE(DuanWuExchangeEnter, 0x2102, 0x6102, .refusal = Refusal::handler)

    struct Answer {
        int result{}, uiZongYeCount{}, iActivityRemainTime{};
        std::vector<ExchangeInfo> kExchangeInfos{};
        FIELDS(result, uiZongYeCount, iActivityRemainTime, kExchangeInfos)
    };
};
inline Reply<DuanWuExchangeEnter> DuanWuExchangeEnterData;

struct DuanWuZongZiEnter {
    FIELDS()
    MESSAGE(DuanWuZongZiEnter, 0x2103, 0x6103, .refusal = Refusal::handler)

    struct Answer {
        int result{}, uiCanOpenCount{}, iActivityRemainTime{};
        EOpenningActivityType activityType{}; // the client's own mark
        FIELDS(result, uiCanOpenCount, iActivityRemainTime, activityType)
    };
};
inline Reply<DuanWuZongZiEnter> DuanWuZongZiEnterData;

// Four numbers of the Enter reply return with new values and should be taken over as they are.
// Adding the own gain to the old uiTotalMeter would miss what other players have rowed meanwhile.
struct DuanWuBuy {
    FIELDS()
    MESSAGE(DuanWuBuy, 0x2104, 0x6104, .refusal = Refusal::handler)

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
    MESSAGE(DuanRank, 0x2105, 0x6105, .refusal = Refusal::handler)

    struct Row {
        // Stored in the row itself, so the place in the vector need not be the rank; show this and
        // not the index.
        int rank{};
        std::string name{};
        int Meter{};
        FIELDS(rank, name, Meter)
    };
    struct Answer {
        int result{};
        std::vector<Row> kRanks{};
        FIELDS(result, kRanks)
    };
};
inline Reply<DuanRank> DuanRankData;

struct DuanWuExchange {
    CharId uiExchangeID{};
    FIELDS(uiExchangeID)
    MESSAGE(DuanWuExchange, 0x2106, 0x6106, .refusal = Refusal::handler)

    struct Answer {
        int result{};
        std::optional<int> uiZongYeCount{};
        // The full list type again, unlike the lantern festival, whose exchange returns a single
        // count.
        std::vector<ExchangeInfo> kExchangeInfos{};
        FIELDS(result, uiZongYeCount, kExchangeInfos)
    };
};
inline Reply<DuanWuExchange> DuanWuExchangeData;

struct DuanWuZongZiOpen {
    int uiType{};
    FIELDS(uiType)
    MESSAGE(DuanWuZongZiOpen, 0x2107, 0x6107, .refusal = Refusal::handler)

    struct Answer {
        int result{};
        // The same element type as the contents of a chest in BagItemUse, so both can be shown
        // alike.
        std::vector<BoxItem> kWares{};
        int uiCanOpenCount{};
        FIELDS(result, kWares, uiCanOpenCount)
    };
};
inline Reply<DuanWuZongZiOpen> DuanWuZongZiOpenData;

// Names the gift by its metres, not by its day: 15000, not 3. The answer is a bare result, so the
// handler must take uiMeter from the request to know which Day is now claimed.
struct DuanWuZongZiRewardGet {
    int uiMeter{};
    FIELDS(uiMeter)
    MESSAGE(DuanWuZongZiRewardGet, 0x2108, 0x6108, .refusal = Refusal::handler)
    using Answer = ResultOnly;
};
inline Reply<DuanWuZongZiRewardGet> DuanWuZongZiRewardGetData;

// ---- mid-autumn festival ------------------------------------------------------------------------------------------

struct ZhongQiuHuoDong {
    // Here the terms of each exchange travel in the answer, as Offer rows with price and yield,
    // where ExchangeInfo only points to a Mall row.
    FIELDS()
    MESSAGE(ZhongQiuHuoDong, 0x225F, 0x625F, .refusal = Refusal::handler)

    struct Need {
        CharId m_uiNeedItemIDs{};
        int m_uiNeedItemCounts{};
        FIELDS(m_uiNeedItemIDs, m_uiNeedItemCounts)
    };
    struct Get {
        CharId m_uiGetItemIDs{};
        int m_uiGetItemNums{};
        FIELDS(m_uiGetItemIDs, m_uiGetItemNums)
    };
    struct Offer {
        CharId m_uiID{};
        // The limit that Done counts against: with m_uiMaxCount 5 and 2 done, 3 remain.
        int m_uiIsOpen{}, m_uiMaxCount{};
        std::vector<Need> NeedItems{};
        // Asked for in addition to NeedItems, so an offer is affordable only if the items, the
        // ingots and the gold all suffice. 0 asks for nothing of that kind.
        std::int64_t m_uiNeedIngot{}, m_uiNeedGold{}; // ingots are diamonds
        std::vector<Get> GetItems{};
        std::int64_t m_uiGetIngot{}, m_uiGetGold{};
        FIELDS(m_uiID, m_uiIsOpen, m_uiMaxCount, NeedItems, m_uiNeedIngot, m_uiNeedGold, GetItems, m_uiGetIngot,
               m_uiGetGold)
    };
    struct Done {
        CharId uiZhongQiuID{};
        int uiZhongQiuCount{};
        FIELDS(uiZhongQiuID, uiZhongQiuCount)
    };
    struct Answer {
        int result{}, iEndLeftSeconds{};
        std::vector<Offer> kExchangeRess{};
        // Belongs to kExchangeRess by id, not by position; the two lists may differ in order and
        // length.
        std::vector<Done> kExchangeInfos{};
        FIELDS(result, iEndLeftSeconds, kExchangeRess, kExchangeInfos)
    };
};
inline Reply<ZhongQiuHuoDong> ZhongQiuHuoDongData;

// The answer tells only the id and the new count. What was paid and gained has to be looked up in
// the Offer with that id, so ZhongQiuHuoDong must have been answered before.
struct ZhongQiuDuiHuan {
    CharId uiExchangeID{};
    FIELDS(uiExchangeID)
    MESSAGE(ZhongQiuDuiHuan, 0x225E, 0x625E, .refusal = Refusal::handler)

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
// Not a Reply, since no single answer holds it: entries are added one by one, and PerLogin rather
// than a screen sets how long they last.
inline PerLogin<std::vector<SentFlowers>> ValentineSongLiListData;
