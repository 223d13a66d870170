#pragma once

#include "core/session.h"
#include "model/PlayerRecord.h"

// The messages of the harem.

struct HaremInfo {
    int uiIndex{};
    FIELDS(uiIndex)
    MESSAGE(HaremInfo)

    struct Answer {
        int result{};
        std::optional<std::vector<Concubine>> cConcubines{};
        std::optional<CardInfo> kCard{};
        std::optional<int> uiLeftFreeTimes{};
        int uiRemainPapapaNums{}, uiAddFavorLeftTimes{}, uiAddFavorTotalTimes{};
        FIELDS(result, cConcubines, kCard, uiLeftFreeTimes, uiRemainPapapaNums, uiAddFavorLeftTimes,
               uiAddFavorTotalTimes)
    };
};
inline Reply<HaremInfo> HaremInfoData;

// cConcubines stays the screen's, which shows what has changed.
struct HaremAddFavorRet {
    CharId uiBeautyID{};
    FIELDS(uiBeautyID)
    MESSAGE(HaremAddFavorRet)

    struct Answer {
        int result{};
        std::vector<Concubine> cConcubines{};
        int uiCrit{};
        std::optional<std::int64_t> uiMoney{};
        int uiAddFavorLeftTimes{}, uiAddFavorTotalTimes{};
        std::optional<CharId> uiLeaderCardId{};
        std::optional<std::vector<CampPro>> kCampPro{};
        std::optional<std::int64_t> uiShenbing{};
        std::optional<std::vector<std::int64_t>> uiCampShenbing{};
        FIELDS(result, cConcubines, uiCrit, uiMoney, uiAddFavorLeftTimes, uiAddFavorTotalTimes, uiLeaderCardId,
               kCampPro, uiShenbing, uiCampShenbing)
    };
};
inline Reply<HaremAddFavorRet> HaremAddFavorData;

struct HaremItemUse {
    CharId m_uiBeautyId{}, m_uiItemId{};
    int m_uiItemNum{}, m_bIsCrit{};
    FIELDS(m_uiBeautyId, m_uiItemId, m_uiItemNum, m_bIsCrit)
    MESSAGE(HaremItemUse)

    struct Answer {
        int result{};
        CharId uiBeautyID{}, uiItemID{};
        std::optional<std::vector<Concubine>> cConcubines{};
        int uiHaremLv{};
        std::optional<CharId> uiLeaderCardId{};
        std::optional<std::vector<CampPro>> kCampPro{};
        std::optional<std::int64_t> uiShenbing{};
        std::optional<std::vector<std::int64_t>> uiCampShenbing{};
        FIELDS(result, uiBeautyID, uiItemID, cConcubines, uiHaremLv, uiLeaderCardId, kCampPro, uiShenbing,
               uiCampShenbing)
    };
};
inline Reply<HaremItemUse> HaremItemUseData;

// Holds a banquet.
struct HaremPapapa {
    CharId m_uiBeautyId{};
    FIELDS(m_uiBeautyId)
    MESSAGE(HaremPapapa)

    struct Answer {
        int result{};
        std::optional<int> uiStamina{};
        std::optional<std::vector<Concubine>> cConcubines{};
        std::optional<int> uiRemainPapapaNums{};
        std::optional<CharId> uiLeaderCardId{};
        std::optional<std::vector<CampPro>> kCampPro{};
        std::optional<std::int64_t> uiShenbing{};
        std::optional<std::vector<std::int64_t>> uiCampShenbing{};
        FIELDS(result, uiStamina, cConcubines, uiRemainPapapaNums, uiLeaderCardId, kCampPro, uiShenbing, uiCampShenbing)
    };
};
inline Reply<HaremPapapa> HaremPapapaData;

struct HaremGetGold {
    CharId uiBeautyId{};
    FIELDS(uiBeautyId)
    MESSAGE(HaremGetGold)

    struct Answer {
        int result{};
        std::optional<std::int64_t> uiGolds{}, uiMoney{};
        FIELDS(result, uiGolds, uiMoney)
    };
};
inline Reply<HaremGetGold> HaremGetGoldData;

struct EnterHaremShake {
    FIELDS()
    MESSAGE(EnterHaremShake)

    struct Answer {
        int result{}, uiFreeTimes{}, uiCostTimes{};
        FIELDS(result, uiFreeTimes, uiCostTimes)
    };
};
inline Reply<EnterHaremShake> EnterHaremShakeData;

// One spin of the slot game.
struct HaremShakeMsg {
    int uiIsLockIndex{};
    FIELDS(uiIsLockIndex)
    MESSAGE(HaremShakeMsg)

    struct Answer {
        int result{};
        std::vector<int> ShakeRet{};
        std::vector<CharId> uiLottryIds{};
        int uiAddFavor{}, uiFreeTimes{}, uiCostTimes{};
        std::optional<std::int64_t> uiLeftMoney{};
        std::optional<std::vector<Concubine>> cConcubines{};
        std::optional<std::int64_t> uiShenbing{};
        std::optional<std::vector<std::int64_t>> uiCampShenbing{};
        FIELDS(result, ShakeRet, uiLottryIds, uiAddFavor, uiFreeTimes, uiCostTimes, uiLeftMoney, cConcubines,
               uiShenbing, uiCampShenbing)
    };
};
inline Reply<HaremShakeMsg> HaremShakeMsgData;

struct HaremGuaItem {
    std::vector<CharId> uiItemIds{};
    FIELDS(uiItemIds)
    MESSAGE(HaremGuaItem)
    using Answer = ResultOnly;
};
inline Reply<HaremGuaItem> HaremGuaItemData;

struct HaremStageExpend {
    FIELDS()
    MESSAGE(HaremStageExpend)

    struct Answer {
        int result{}, uiLeftCounts{}, uiNextRevertSeconds{};
        FIELDS(result, uiLeftCounts, uiNextRevertSeconds)
    };
};
inline Reply<HaremStageExpend> HaremStageExpendData;

struct HaremHaoGan {
    CharId uiCardID{};
    FIELDS(uiCardID)
    MESSAGE(HaremHaoGan)

    struct Answer {
        int result{};
        std::vector<CharId> uiData{};
        FIELDS(result, uiData)
    };
};
inline Reply<HaremHaoGan> HaremHaoGanData;

struct HaremHaoGanGet {
    CharId uiCardID{}, uiBeautyId{};
    FIELDS(uiCardID, uiBeautyId)
    MESSAGE(HaremHaoGanGet)

    struct Answer {
        int result{};
        CharId uiBeautyId{};
        FIELDS(result, uiBeautyId)
    };
};
inline Reply<HaremHaoGanGet> HaremHaoGanGetData;

struct GetSupportInfo {
    FIELDS()
    MESSAGE(GetSupportInfo)
    using Answer = ResultOnly;
};
inline Reply<GetSupportInfo> SupportInfo;
