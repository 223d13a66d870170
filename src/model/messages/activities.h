#pragma once

#include "core/session.h"
#include "model/PlayerRecord.h"
#include "model/rewards.h"
#include "tables/enums.h"

// The messages of activities, tasks, sign-in and the flash sale.

// An activity of the older list.
struct ActivityInfo {
    std::uint32_t uiActivityListID{};
    int uiActivityState{}, iBeginLeftSeconds{}, iEndLeftSeconds{};
    std::string acPictureName{}, acActivityName{};
    FIELDS(uiActivityListID, uiActivityState, iBeginLeftSeconds, iEndLeftSeconds, acPictureName, acActivityName)
};

struct AcitvityList {
    FIELDS()
    MESSAGE(AcitvityList)

    struct Answer {
        int result{};
        std::vector<ActivityInfo> kInfo{};
        std::optional<int> iCommonActivityBeginLeftSec{}, iCommonActivityEndLeftSec{};
        FIELDS(result, kInfo, iCommonActivityBeginLeftSec, iCommonActivityEndLeftSec)
    };
};
inline Reply<AcitvityList> AcitvityListData;

// A push: the list has changed.
struct AcitvityGM {
    FIELDS()
    MESSAGE(AcitvityGM)

    struct Answer {
        int result{};
        std::vector<ActivityInfo> kInfo{};
        std::optional<int> iCommonActivityBeginLeftSec{}, iCommonActivityEndLeftSec{};
        FIELDS(result, kInfo, iCommonActivityBeginLeftSec, iCommonActivityEndLeftSec)
    };
};
inline Reply<AcitvityGM> AcitvityGMData;

struct AcitvityInfo {
    std::uint32_t uiActivityListID{};
    FIELDS(uiActivityListID)
    MESSAGE(AcitvityInfo)
    using Answer = ResultOnly;
};
inline Reply<AcitvityInfo> AcitvityInfoData;

struct AcitvityGet {
    std::uint32_t uiActivityID{};
    FIELDS(uiActivityID)
    MESSAGE(AcitvityGet)

    struct Answer {
        int result{};
        std::vector<ActivityAttachment> kRewardInfo{};
        FIELDS(result, kRewardInfo)
    };
};
inline Reply<AcitvityGet> AcitvityGetData;

struct AcitvityNewMsg {
    FIELDS()
    MESSAGE(AcitvityNewMsg)
    using Answer = ResultOnly;
};
inline Reply<AcitvityNewMsg> AcitvityNewMsgData;

struct AcitvityNewInfoMsg {
    int uiSubActivityType{};
    FIELDS(uiSubActivityType)
    MESSAGE(AcitvityNewInfoMsg)
    using Answer = ResultOnly;
};
inline Reply<AcitvityNewInfoMsg> AcitvityNewInfoMsgData;

struct AcitvityNewGetMsg {
    CharId uiActivityID{};
    FIELDS(uiActivityID)
    MESSAGE(AcitvityNewGetMsg)

    struct Answer {
        int result{}, uiActivityType{};
        std::int64_t uiValue{};
        FIELDS(result, uiActivityType, uiValue)
    };
};
inline Reply<AcitvityNewGetMsg> AcitvityNewGetMsgData;

struct MeiRChongZhiEnter {
    FIELDS()
    MESSAGE(MeiRChongZhiEnter)
    using Answer = ResultOnly;
};
inline Reply<MeiRChongZhiEnter> MeiRChongZhiEnterData;

struct MeiRChongZhiGet {
    CharId uiActivityID{};
    FIELDS(uiActivityID)
    MESSAGE(MeiRChongZhiGet)

    struct Answer {
        int result{};
        CharId uiActivityID{};
        FIELDS(result, uiActivityID)
    };
};
inline Reply<MeiRChongZhiGet> MeiRChongZhiGetData;

struct MeiRLianXuChongZhiEnter {
    FIELDS()
    MESSAGE(MeiRLianXuChongZhiEnter)
    using Answer = ResultOnly;
};
inline Reply<MeiRLianXuChongZhiEnter> MeiRLianXuChongZhiEnterData;

struct MeiRLianXuChongZhiGet {
    CharId uiActivityID{};
    FIELDS(uiActivityID)
    MESSAGE(MeiRLianXuChongZhiGet)

    struct Answer {
        int result{};
        CharId uiActivityID{};
        FIELDS(result, uiActivityID)
    };
};
inline Reply<MeiRLianXuChongZhiGet> MeiRLianXuChongZhiGetData;

// What one day of the month brings.
struct CheckInReward {
    int m_uiMouth{};
    CharId m_uiRewardGoodsID1{};
    ERewardGoodsStyle m_eRewardGoodsStyle1{};
    std::int64_t m_uiRewardGoodsNum1{}, m_uiGolds{}, m_uiDiamonds{}, m_uiExp{};
    int m_uiIsDouble{}, m_uiLimitVipLevel{}, m_uiBet{};
    FIELDS(m_uiMouth, m_uiRewardGoodsID1, m_eRewardGoodsStyle1, m_uiRewardGoodsNum1, m_uiGolds, m_uiDiamonds, m_uiExp,
           m_uiIsDouble, m_uiLimitVipLevel, m_uiBet)
};

struct QianDaoEnter {
    FIELDS()
    MESSAGE(QianDaoEnter)

    struct Answer {
        int result{}, uiToday{}, uiIsCheckIn{};
        std::vector<CheckInReward> kCheckInRewardInfos{};
        FIELDS(result, uiToday, uiIsCheckIn, kCheckInRewardInfos)
    };
};
inline Reply<QianDaoEnter> QianDaoEnterData;

struct QianDaoGet {
    int uiType{};
    FIELDS(uiType)
    MESSAGE(QianDaoGet)

    struct Answer {
        int result{}, uiCheckDay{}, uiIsCheckIn{};
        FIELDS(result, uiCheckDay, uiIsCheckIn)
    };
};
inline Reply<QianDaoGet> QianDaoGetData;

struct LoginReward {
    CharId uiLandId{};
    int uiDayNum{};
    FIELDS(uiLandId, uiDayNum)
    MESSAGE(LoginReward)
    using Answer = ResultOnly;
};
inline Reply<LoginReward> LoginRewardDate;

struct vitalityList {
    FIELDS()
    MESSAGE(vitalityList)

    struct Answer {
        int result{};
        std::vector<Vitality> m_kVitalities{};
        std::vector<CharId> m_kReward{};
        std::optional<int> uiWeekScore{};
        FIELDS(result, m_kVitalities, m_kReward, uiWeekScore)
    };
};
inline Reply<vitalityList> vitalityListData;

struct BuyWeekVitality {
    FIELDS()
    MESSAGE(BuyWeekVitality)

    struct Answer {
        int result{};
        std::optional<int> uiScore{};
        std::optional<std::int64_t> uiMoney{};
        FIELDS(result, uiScore, uiMoney)
    };
};
inline Reply<BuyWeekVitality> BuyWeekVitalityData;

struct GetTaskMsg {
    ETaskClassify taskClassify{};
    FIELDS(taskClassify)
    MESSAGE(GetTaskMsg)

    struct Task {
        CharId taskId{};
        std::int64_t value{};
        int status{};
        FIELDS(taskId, value, status)
    };
    struct Answer {
        int result{};
        ETaskClassify taskClassify{};
        std::vector<Task> tasks{};
        FIELDS(result, taskClassify, tasks)
    };
};
inline Reply<GetTaskMsg> GetTaskMsgData;

// A push: a task has moved on.
struct PushTaskMsg {
    FIELDS()
    MESSAGE(PushTaskMsg)

    struct Answer {
        int result{};
        CharId taskId{};
        int status{};
        FIELDS(result, taskId, status)
    };
};
inline Reply<PushTaskMsg> PushTaskMsgData;

struct SendReward {
    std::vector<CharId> reward{};
    int iSize{};
    FIELDS(reward, iSize)
    MESSAGE(SendReward)
    using Answer = ResultOnly;
};
inline Reply<SendReward> SendRewardData;

struct FlashSale {
    FIELDS()
    MESSAGE(FlashSale)
    using Answer = ResultOnly;
};
inline Reply<FlashSale> FlashSaleData;

struct FlashSaleLottery {
    FIELDS()
    MESSAGE(FlashSaleLottery)

    struct Answer {
        int result{};
        std::vector<CharId> uiData{};
        CharId uiItemId{};
        std::int64_t uiItemSize{};
        int uiExtractCount{}, iRank{}, iFreeRemainTime{}, iActivitiyRemainTime{};
        std::optional<std::int64_t> uiMoney{};
        FIELDS(result, uiData, uiItemId, uiItemSize, uiExtractCount, iRank, iFreeRemainTime, iActivitiyRemainTime,
               uiMoney)
    };
};
inline Reply<FlashSaleLottery> FlashSaleLotteryData;

struct FlashSaleRank {
    FIELDS()
    MESSAGE(FlashSaleRank)
    using Answer = ResultOnly;
};
inline Reply<FlashSaleRank> FlashSaleRankData;

struct FlashSaleUpdate {
    FIELDS()
    MESSAGE(FlashSaleUpdate)

    struct Answer {
        int result{};
        std::optional<int> uiActivityRemainTime{};
        FIELDS(result, uiActivityRemainTime)
    };
};
inline Reply<FlashSaleUpdate> FlashSaleUpdateData;

struct TotalRewardPool {
    FIELDS()
    MESSAGE(TotalRewardPool)

    struct Answer {
        int result{}, uiTurnPlateCount{};
        FIELDS(result, uiTurnPlateCount)
    };
};
inline Reply<TotalRewardPool> TotalRewardPoolData;

struct TotalRewardPoolGet {
    int uiSerial{};
    FIELDS(uiSerial)
    MESSAGE(TotalRewardPoolGet)

    struct Answer {
        int result{};
        std::int64_t uiRewardAmount{};
        FIELDS(result, uiRewardAmount)
    };
};
inline Reply<TotalRewardPoolGet> TotalRewardPoolGetData;

struct TotalRewardPoolSync {
    FIELDS()
    MESSAGE(TotalRewardPoolSync)

    struct Answer {
        int result{};
        std::int64_t uiMoney{};
        FIELDS(result, uiMoney)
    };
};
inline Reply<TotalRewardPoolSync> TotalRewardPoolSyncData;

// Marks on the tabs of the invitation tasks: something can be claimed there.
struct TaskBadges {
    bool JiangLiRenWuTag = false, BeiJiangLiRenWuTag = false;
};
inline TaskBadges taskBadges;
