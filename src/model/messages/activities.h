/*
 * Describes the requests and answers of activities, sign-in, tasks, the flash sale and the lucky
 * wheel's extra prizes. A message's own members are what the request carries, its nested Answer is
 * what comes back, and FIELDS lists the members that take part. Where MESSAGE is given two
 * numbers, the second is the first plus 0x4000. The inline Reply variable after a message is one
 * object shared by the whole program. Ids link the steps: an answer that lists things supplies the
 * id with which a later request looks closer or claims.
 */
#pragma once

#include "core/DF/activities.h"
#include "core/perLogin.h"
#include "core/session.h"
#include "model/PlayerRecord.h"
#include "model/messages/RankReward.h"
#include "model/rewards.h"
#include "tables/ActivityTB.h"
#include "tables/Panicbuy.h"

// The messages of activities, tasks, sign-in and the flash sale.

// ---- the older list -----------------------------------------------------------------------------------------------

struct ActivityInfo {
    // Names the entry as a whole; AcitvityInfo sends it to ask for the details. Claiming takes
    // another id, that of a Part.
    std::uint32_t uiActivityListID{};
    DF::GAMEACTIVITYSTATE uiActivityState{};
    int iBeginLeftSeconds{}, iEndLeftSeconds{};
    std::string acPictureName{}, acActivityName{};
    FIELDS(uiActivityListID, uiActivityState, iBeginLeftSeconds, iEndLeftSeconds, acPictureName, acActivityName)
};

struct AcitvityList {
    FIELDS()
    MESSAGE(AcitvityList, 0x20E0, 0x60E0)

    struct Answer {
        int result{};
        std::vector<ActivityInfo> kInfo{};
        // Optional keeps "not sent" apart from 0 seconds, so test them before use.
        std::optional<int> iCommonActivityBeginLeftSec{}, iCommonActivityEndLeftSec{};
        FIELDS(result, kInfo, iCommonActivityBeginLeftSec, iCommonActivityEndLeftSec)
    };
};
inline Reply<AcitvityList> AcitvityListData;

// A push: the list has changed.
struct AcitvityGM {
    // The answer has the same type as that of AcitvityList, but it belongs to a Reply of its own:
    // filling one variable leaves the other as it was.
    FIELDS()
    MESSAGE(AcitvityGM, 0x20C2, 0x60C2, .road = Road::none)

    using Answer = AcitvityList::Answer;
};
inline Reply<AcitvityGM> AcitvityGMData;

struct AcitvityInfo {
    std::uint32_t uiActivityListID{};
    FIELDS(uiActivityListID)
    MESSAGE(AcitvityInfo, 0x20E1, 0x60E1)

    struct Part { // claimed by itself
        // A Part has its own text, status, id and goods, so one activity may hold several that are
        // claimed separately. AcitvityGet sends the uiActivityID found here.
        std::string acActivityIntroduce{};
        DF::ACTIVITYREWARDSTATUS eActivityRewardStatus{};
        std::uint32_t uiActivityID{};
        std::vector<ActivityAttachment> kAttachMent{};
        FIELDS(acActivityIntroduce, eActivityRewardStatus, uiActivityID, kAttachMent)
    };
    struct Condition {
        DF::ACTIVITYTIAOTPYE uiType{};
        // With ranks, places 4 to 10 come as uiOperation 4 and uiValue 10: despite its name, the
        // first is then no operator but the lower end.
        int uiOperation{}, uiValue{}; // the first and the last place
        FIELDS(uiType, uiOperation, uiValue)
    };
    struct Tier {
        // Unlike a Part, a Tier has neither an id nor a status, so nothing in it can be sent to
        // AcitvityGet.
        std::vector<Condition> kCondition{};
        std::vector<ActivityAttachment> kAttachMent{};
        FIELDS(kCondition, kAttachMent)
    };
    struct Answer {
        int result{};
        std::string acActivityName{}, acActivityContent{};
        DF::ACTIVITYTPYE uiActivityType{};
        std::vector<Part> kAllActivityInfo{};
        // At 2 the conditions of kRewardInfo are to be read as places.
        int uiCollectType{}; // 2: by rank
        std::vector<Tier> kRewardInfo{};
        FIELDS(result, acActivityName, acActivityContent, uiActivityType, kAllActivityInfo, uiCollectType, kRewardInfo)
    };
};
inline Reply<AcitvityInfo> AcitvityInfoData;

struct AcitvityGet {
    std::uint32_t uiActivityID{};
    FIELDS(uiActivityID)
    MESSAGE(AcitvityGet, 0x20E2, 0x60E2)

    struct Answer {
        int result{};
        // The goods come with the answer itself, so the details need not be looked up again to
        // show what was gained.
        std::vector<ActivityAttachment> kRewardInfo{};
        FIELDS(result, kRewardInfo)
    };
};
inline Reply<AcitvityGet> AcitvityGetData;

// ---- the activity centre ------------------------------------------------------------------------------------------

struct AcitvityNewMsg {
    FIELDS()
    MESSAGE(AcitvityNewMsg, 0x20F5, 0x60F5)

    struct Tab {
        // The same enum goes into AcitvityNewInfoMsg to open this tab. The centre's claims then
        // use a CharId, where the older list uses plain 32-bit numbers, so the two sets of ids
        // don't mix.
        EOpenningActivityType uiActivitySubType{};
        int uiIsCanGet{}; // 1: something can be claimed
        FIELDS(uiActivitySubType, uiIsCanGet)
    };
    struct Answer {
        int result{};
        std::vector<Tab> uiActivityTypeInfo{}; // in the order of the tabs
        std::vector<ActivityTBRow> kActivityTBInfo{};
        FIELDS(result, uiActivityTypeInfo, kActivityTBInfo)
    };
};
inline Reply<AcitvityNewMsg> AcitvityNewMsgData;

// One reward of an activity. Where output is multiplied, only a number comes instead.
struct ActivityDetail {
    // Left out of FIELDS, unlike the other members; this type has a read and a write of its own,
    // declared below, which a new member may concern too.
    int multiplier{};
    CharId uiActivityID{};
    int uiIsGet{};    // 1: claimed
    int uiGetCount{}; // by the whole server
    std::int64_t uiTotalRechargeValue{};
    std::string acRankName{};
    ::RewardInfo RewardInfo{};
    FIELDS(uiActivityID, uiIsGet, uiGetCount, uiTotalRechargeValue, acRankName, RewardInfo)
};
bool read(const Json&, ActivityDetail&);
bool write(Json&, const ActivityDetail&);

struct AcitvityNewInfoMsg {
    EOpenningActivityType uiSubActivityType{};
    FIELDS(uiSubActivityType)
    MESSAGE(AcitvityNewInfoMsg, 0x20F6, 0x60F6)

    struct Answer {
        int result{}, ileftSec{};
        std::vector<ActivityDetail> uiActivityDetailInfo{};
        // These values belong to the whole tab and not to one reward: uiIsGet here is today's
        // claim, while the uiIsGet of each ActivityDetail is that reward's own.
        int uiConRechargeDay{}; // today's in a streak
        std::int64_t uiTodayRechargeValue{};
        int uiIsGet{}; // 1: today's was claimed
        int uiRank{};  // yesterday; 0: none
        FIELDS(result, ileftSec, uiActivityDetailInfo, uiConRechargeDay, uiTodayRechargeValue, uiIsGet, uiRank)
    };
};
inline Reply<AcitvityNewInfoMsg> AcitvityNewInfoMsgData;

struct AcitvityNewGetMsg {
    CharId uiActivityID{};
    FIELDS(uiActivityID)
    MESSAGE(AcitvityNewGetMsg, 0x20F7, 0x60F7)

    struct Answer {
        int result{};
        // Tells which tab the claim belonged to, though not which reward; that id stands only in
        // the request.
        EOpenningActivityType uiActivityType{};
        std::optional<std::int64_t> uiValue{}; // of a level race: packs that are gone
        FIELDS(result, uiActivityType, uiValue)
    };
};
inline Reply<AcitvityNewGetMsg> AcitvityNewGetMsgData;

// ---- rewards for each day's spending and recharging ---------------------------------------------------------------

struct DayReward : RewardInfo {
    CharId m_uiID{};
    // Counted from the event's start, whereas DayAmount uses calendar dates. The third day of an
    // event that begins on 28 May is uiDay 3 here, but uiMouth 5 and uiDay 30 there, so the two
    // can't be compared directly.
    int uiDay{};   // of the event
    int uiIsGet{}; // 1: taken
    using Extends = RewardInfo;
    // Only the three members added here are listed; the reward's own come from the base, which
    // Extends names.
    FIELDS(m_uiID, uiDay, uiIsGet)
};

struct DayAmount {
    int uiMouth{}, uiDay{};              // by the calendar
    std::int64_t uiCost{}, uiRecharge{}; // diamonds spent, or recharged
    FIELDS(uiMouth, uiDay, uiCost, uiRecharge)
};

struct MeiRChongZhiEnter {
    // The `.refusal` option is set explicitly here. Messages that leave it out keep the default of
    // MESSAGE, so copying one of these declarations copies that choice too.
    FIELDS()
    MESSAGE(MeiRChongZhiEnter, 0x2220, 0x6220, .refusal = Refusal::handler)

    struct Answer {
        int result{};
        std::vector<DayReward> uiActivityDetailInfo{};
        std::vector<DayAmount> uiDayCostInfo{};
        int uiToday{}, ileftSec{};
        FIELDS(result, uiActivityDetailInfo, uiDayCostInfo, uiToday, ileftSec)
    };
};
inline Reply<MeiRChongZhiEnter> MeiRChongZhiEnterData;

struct MeiRChongZhiGet {
    CharId uiActivityID{};
    FIELDS(uiActivityID)
    MESSAGE(MeiRChongZhiGet, 0x2221, 0x6221, .refusal = Refusal::handler)

    struct Answer {
        int result{};
        // The answer repeats the id, so the claimed DayReward can be found by its m_uiID without
        // remembering the request.
        CharId uiActivityID{};
        FIELDS(result, uiActivityID)
    };
};
inline Reply<MeiRChongZhiGet> MeiRChongZhiGetData;

struct MeiRLianXuChongZhiEnter {
    // Same shape as MeiRChongZhiEnter under other numbers. Only the Answer type is shared: a field
    // added there appears here as well, while each message has its own Reply.
    FIELDS()
    MESSAGE(MeiRLianXuChongZhiEnter, 0x2222, 0x6222, .refusal = Refusal::handler)
    using Answer = MeiRChongZhiEnter::Answer;
};
inline Reply<MeiRLianXuChongZhiEnter> MeiRLianXuChongZhiEnterData;

struct MeiRLianXuChongZhiGet {
    CharId uiActivityID{};
    FIELDS(uiActivityID)
    MESSAGE(MeiRLianXuChongZhiGet, 0x2223, 0x6223, .refusal = Refusal::handler)
    using Answer = MeiRChongZhiGet::Answer;
};
inline Reply<MeiRLianXuChongZhiGet> MeiRLianXuChongZhiGetData;

// ---- signing in ---------------------------------------------------------------------------------------------------

// What one day of the month brings.
struct CheckInReward {
    int m_uiMouth{};
    // The goods' id means nothing without the style in the next member, which tells the kind of
    // thing it belongs to.
    CharId m_uiRewardGoodsID1{};
    ERewardGoodsStyle m_eRewardGoodsStyle1{};
    std::int64_t m_uiRewardGoodsNum1{}, m_uiGolds{}, m_uiDiamonds{}, m_uiExp{};
    int m_uiIsDouble{}, m_uiLimitVipLevel{}, m_uiBet{};
    FIELDS(m_uiMouth, m_uiRewardGoodsID1, m_eRewardGoodsStyle1, m_uiRewardGoodsNum1, m_uiGolds, m_uiDiamonds, m_uiExp,
           m_uiIsDouble, m_uiLimitVipLevel, m_uiBet)
};

struct QianDaoEnter {
    FIELDS()
    MESSAGE(QianDaoEnter, 0x222A, 0x622A, .refusal = Refusal::handler)

    static constexpr int isSigned = 1, beforeFirst = 2; // the player didn't play yet
    struct Day {
        int uiGet{}; // 0: not signed
        FIELDS(uiGet)
    };
    struct Answer {
        int result{}, uiToday{}, uiIsCheckIn{};
        std::vector<CheckInReward> kCheckInRewardInfos{};
        std::vector<Day> kCheckInGetInfos{};
        FIELDS(result, uiToday, uiIsCheckIn, kCheckInRewardInfos, kCheckInGetInfos)
    };
};
inline Reply<QianDaoEnter> QianDaoEnterData;

// The number itself goes out as uiType, so these values are part of the message and can't be
// renumbered freely.
enum class SignIn { today = 1, missedDay = 2 };

struct QianDaoGet {
    SignIn uiType{};
    FIELDS(uiType)
    MESSAGE(QianDaoGet, 0x222B, 0x622B, .refusal = Refusal::handler)

    struct Answer {
        int result{}, uiCheckDay{}, uiIsCheckIn{};
        // The days come again as a list of the same type as in QianDaoEnter, with the same three
        // states.
        std::vector<QianDaoEnter::Day> kCheckInGetInfos{};
        FIELDS(result, uiCheckDay, uiIsCheckIn, kCheckInGetInfos)
    };
};
inline Reply<QianDaoGet> QianDaoGetData;

struct LoginReward {
    // The answer is a bare result, so whoever shows the reward must know its content from
    // elsewhere, by this id.
    CharId uiLandId{};
    int uiDayNum{};
    FIELDS(uiLandId, uiDayNum)
    MESSAGE(LoginReward, 0x221E, 0x621E)
    using Answer = ResultOnly;
};
inline Reply<LoginReward> LoginRewardData;

// ---- tasks --------------------------------------------------------------------------------------------------------

struct vitalityList {
    FIELDS()
    MESSAGE(vitalityList, 0x2254, 0x6254)

    struct Answer {
        int result{};
        // All three are optional: a list that was not sent differs from an empty one, and the
        // score from 0. Test each by itself, as one may come without the others.
        std::optional<std::vector<Vitality>> m_kVitalities{};
        std::optional<std::vector<CharId>> m_kReward{};
        std::optional<int> uiWeekScore{};
        FIELDS(result, m_kVitalities, m_kReward, uiWeekScore)
    };
};
inline Reply<vitalityList> vitalityListData;

struct BuyWeekVitality {
    FIELDS()
    MESSAGE(BuyWeekVitality, 0x2100, 0x6100, .refusal = Refusal::handler)

    struct Answer {
        int result{};
        // Both may be missing, so a handler can't take the score or the money for granted, even
        // where it has the result.
        std::optional<int> uiScore{};
        std::optional<std::int64_t> uiMoney{};
        FIELDS(result, uiScore, uiMoney)
    };
};
inline Reply<BuyWeekVitality> BuyWeekVitalityData;

struct GetTaskMsg {
    ETaskClassify taskClassify{};
    FIELDS(taskClassify)
    MESSAGE(GetTaskMsg, 0x220D, 0x620D)

    struct Task {
        // PushTaskMsg uses the same id and status for a single task, so a push can be matched with
        // its entry here.
        CharId taskId{};
        std::int64_t value{};
        int status{};
        FIELDS(taskId, value, status)
    };
    struct Answer {
        int result{};
        // Repeated from the request, so the tasks can be filed under their class by the answer
        // alone.
        ETaskClassify taskClassify{};
        std::vector<Task> tasks{};
        FIELDS(result, taskClassify, tasks)
    };
};
inline Reply<GetTaskMsg> GetTaskMsgData;

// A push: a task has moved on.
struct PushTaskMsg {
    FIELDS()
    MESSAGE(PushTaskMsg, catalogue::never, 0x6806, .road = Road::none)

    struct Answer {
        int result{};
        // Neither the class nor the progress value is sent along: the task must be found by its
        // id, and a value known from GetTaskMsg may lag behind the new status.
        CharId taskId{};
        int status{};
        FIELDS(result, taskId, status)
    };
};
inline Reply<PushTaskMsg> PushTaskMsgData;

struct SendReward {
    // Nothing here derives iSize from the list, so the sender has to fill in both.
    std::vector<CharId> reward{};
    int iSize{};
    FIELDS(reward, iSize)
    MESSAGE(SendReward, 0x2241, 0x6241)
    using Answer = ResultOnly;
};
inline Reply<SendReward> SendRewardData;

// ---- the flash sale -----------------------------------------------------------------------------------------------

struct FlashSale {
    FIELDS()
    MESSAGE(FlashSale, 0x20B8, 0x60B8)

    struct Answer {
        int result{}, uiExtractType{};
        std::vector<PanicbuyRow> uiReward{}; // of several draws; uiExtractType tells which counts
        int uiExtractCount{}, uiFreeRemainTime{}, uiActivitiyRemainTime{};
        // The default is 0, not -1: an Answer that was never filled doesn't read as "none". In
        // AcitvityNewInfoMsg it is 0 that stands for no rank.
        int iRank{}; // -1: none
        FIELDS(result, uiExtractType, uiReward, uiExtractCount, uiFreeRemainTime, uiActivitiyRemainTime, iRank)
    };
};
inline Reply<FlashSale> FlashSaleData;

struct FlashSaleLottery {
    FIELDS()
    MESSAGE(FlashSaleLottery, 0x20B9, 0x60B9)

    struct Answer {
        int result{};
        std::vector<CharId> uiData{};
        CharId uiItemId{};
        std::int64_t uiItemSize{};
        // The times are the same two as in FlashSale, but spelled with `i` instead of `ui`; code
        // that carries them over must map the names.
        int uiExtractCount{}, iRank{}, iFreeRemainTime{}, iActivitiyRemainTime{};
        std::optional<std::int64_t> uiMoney{};
        FIELDS(result, uiData, uiItemId, uiItemSize, uiExtractCount, iRank, iFreeRemainTime, iActivitiyRemainTime,
               uiMoney)
    };
};
inline Reply<FlashSaleLottery> FlashSaleLotteryData;

struct RankRow {
    int rank{};
    std::string name{};
    std::int64_t count{};
    FIELDS(rank, name, count)
};

struct FlashSaleRank {
    FIELDS()
    MESSAGE(FlashSaleRank, 0x20BA, 0x60BA)

    struct Answer {
        int result{};
        std::vector<RankRow> kRanks{};
        // Each band becomes a list of rewards through rewardsOf in RankReward.h.
        std::vector<RankReward> uiRankRewardRes{};
        FIELDS(result, kRanks, uiRankRewardRes)
    };
};
inline Reply<FlashSaleRank> FlashSaleRankData;

struct FlashSaleUpdate {
    FIELDS()
    MESSAGE(FlashSaleUpdate, 0x20BB, 0x60BB, .road = Road::none)

    struct Answer {
        int result{};
        // A push may come without the time, in which case the last known one has to stay.
        std::optional<int> uiActivityRemainTime{};
        FIELDS(result, uiActivityRemainTime)
    };
};
inline Reply<FlashSaleUpdate> FlashSaleUpdateData;

// ---- what the lucky wheel pays for many turns ---------------------------------------------------------------------

struct TotalRewardPool {
    FIELDS()
    MESSAGE(TotalRewardPool, 0x2248, 0x6248, .refusal = Refusal::handler)

    struct Item {
        // Item, Equip and Card have the same shape but other field names, and FIELDS goes by those
        // names, so one common type could not replace them.
        CharId m_uiItemID{};
        int m_uiItemRewardCounts{};
        FIELDS(m_uiItemID, m_uiItemRewardCounts)
    };
    struct Equip {
        CharId m_uiEquipIDs{};
        int m_uiEquipRewardCounts{};
        FIELDS(m_uiEquipIDs, m_uiEquipRewardCounts)
    };
    struct Card {
        CharId m_uiCardIDs{};
        int m_uiCardRewardCounts{};
        FIELDS(m_uiCardIDs, m_uiCardRewardCounts)
    };
    struct Tier {
        int m_uiSerial{}, m_uiReciveCounts{}; // the turns it takes
        // What is left and what is claimed are separate: a tier may have packs left and yet be
        // claimed, or be unclaimed with none left.
        std::int64_t uiRewardAmount{};        // 0: none left
        int uiRewardGetFlag{};                // 1: claimed
        std::int64_t m_uiGoldRewardCounts{}, m_uiDiamondRewardCounts{};
        std::vector<Item> kItemInfo{};
        std::vector<Equip> kEquipInfo{};
        std::vector<Card> kCardInfo{};
        FIELDS(m_uiSerial, m_uiReciveCounts, uiRewardAmount, uiRewardGetFlag, m_uiGoldRewardCounts,
               m_uiDiamondRewardCounts, kItemInfo, kEquipInfo, kCardInfo)
    };
    struct Answer {
        int result{}, uiTurnPlateCount{};
        std::vector<Tier> akRewardInfo{};
        FIELDS(result, uiTurnPlateCount, akRewardInfo)
    };
};
inline Reply<TotalRewardPool> TotalRewardPoolData;

struct TotalRewardPoolGet {
    // Picks the tier by its m_uiSerial. The answer doesn't repeat it, so the handler needs the
    // request to know whose uiRewardAmount has changed.
    int uiSerial{};
    FIELDS(uiSerial)
    MESSAGE(TotalRewardPoolGet, 0x2249, 0x6249, .refusal = Refusal::handler)

    struct Answer {
        int result{};
        std::optional<std::int64_t> uiRewardAmount{}; // what is left
        FIELDS(result, uiRewardAmount)
    };
};
inline Reply<TotalRewardPoolGet> TotalRewardPoolGetData;

struct TotalRewardPoolSync {
    FIELDS()
    MESSAGE(TotalRewardPoolSync, catalogue::never, 0x6809, .road = Road::none, .refusal = Refusal::handler)

    struct Answer {
        int result{};
        std::int64_t uiMoney{};
        FIELDS(result, uiMoney)
    };
};
inline Reply<TotalRewardPoolSync> TotalRewardPoolSyncData;

// Marks on the tabs of the invitation tasks: something can be claimed there.
struct TaskBadges {
    // One mark for each tab, both unset at first; setting one leaves the other alone.
    bool JiangLiRenWuTag = false, BeiJiangLiRenWuTag = false;
};
inline PerLogin<TaskBadges> taskBadges;
