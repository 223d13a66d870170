/*
 * Lets the player court beauties, give them items, hold banquets and play a slot game, and reads
 * the votes for them. HaremInfo brings the starting state; courting, gifts, banquets and spins
 * then return the Concubine list again, along with CombatPower, because they can change both.
 * Where that list is optional, an absent one means that the earlier list still holds, and only a
 * present one may replace it. Money and the remaining tries follow the same idea: the answer gives
 * new totals to take over, not differences to add.
 */
#pragma once

#include "core/session.h"
#include "model/PlayerRecord.h"
#include "model/messages/shops.h"

// The messages of the harem.

struct HaremInfo {
    int uiIndex{};
    FIELDS(uiIndex)
    MESSAGE(HaremInfo, 0x2218, 0x6218)

    struct Answer {
        int result{};
        // Absent and empty differ: clearing the harem because no list came would lose what is
        // known.
        std::optional<std::vector<Concubine>> cConcubines{};
        std::optional<CardInfo> kCard{};
        std::optional<int> uiLeftFreeTimes{}, uiRemainPapapaNums{};
        int uiAddFavorLeftTimes{}, uiAddFavorTotalTimes{};
        FIELDS(result, cConcubines, kCard, uiLeftFreeTimes, uiRemainPapapaNums, uiAddFavorLeftTimes,
               uiAddFavorTotalTimes)
    };
};
inline Reply<HaremInfo> HaremInfoData;

// Courts a beauty for diamonds.
struct HaremAddFavorRet {
    CharId uiBeautyID{};
    FIELDS(uiBeautyID)
    MESSAGE(HaremAddFavorRet, 0x2213, 0x6213)

    struct Answer : CombatPower {
        using Extends = CombatPower;
        int result{};
        // Not optional, unlike in the other answers, so an empty list may just mean a refusal.
        // Look at result before replacing anything with it.
        std::vector<Concubine> cConcubines{};
        int uiCrit{};
        std::optional<std::int64_t> uiMoney{};
        int uiAddFavorLeftTimes{}, uiAddFavorTotalTimes{};
        // Also returned by gifts and banquets, but not by the slot game. Take it over only when it
        // is present.
        std::optional<CharId> uiLeaderCardId{};
        FIELDS(result, cConcubines, uiCrit, uiMoney, uiAddFavorLeftTimes, uiAddFavorTotalTimes, uiLeaderCardId)
    };
};
inline Reply<HaremAddFavorRet> HaremAddFavorRetData;

// Pays with an item instead of diamonds, so its answer has no money to update.
struct HaremItemUse {
    CharId m_uiBeautyId{}, m_uiItemId{};
    int m_uiItemNum{}, m_bIsCrit{};
    FIELDS(m_uiBeautyId, m_uiItemId, m_uiItemNum, m_bIsCrit)
    MESSAGE(HaremItemUse, 0x2219, 0x6219)

    struct Answer : CombatPower {
        using Extends = CombatPower;
        int result{};
        CharId uiBeautyID{}, uiItemID{};
        std::optional<std::vector<Concubine>> cConcubines{};
        std::optional<int> uiHaremLv{};
        std::optional<CharId> uiLeaderCardId{};
        FIELDS(result, uiBeautyID, uiItemID, cConcubines, uiHaremLv, uiLeaderCardId)
    };
};
inline Reply<HaremItemUse> HaremItemUseData;

// Holds a banquet.
struct HaremPapapa {
    CharId m_uiBeautyId{};
    FIELDS(m_uiBeautyId)
    MESSAGE(HaremPapapa, 0x221A, 0x621A)

    struct Answer : CombatPower {
        using Extends = CombatPower;
        int result{};
        std::optional<int> uiStamina{};
        std::optional<std::vector<Concubine>> cConcubines{};
        std::optional<int> uiRemainPapapaNums{};
        std::optional<CharId> uiLeaderCardId{};
        FIELDS(result, uiStamina, cConcubines, uiRemainPapapaNums, uiLeaderCardId)
    };
};
inline Reply<HaremPapapa> HaremPapapaData;

struct HaremGetGold {
    CharId uiBeautyId{};
    FIELDS(uiBeautyId)
    MESSAGE(HaremGetGold, 0x2214, 0x6214)

    struct Answer {
        int result{};
        // Two independent optionals: one being present says nothing about the other, so each needs
        // its own test.
        std::optional<std::int64_t> uiGolds{}, uiMoney{};
        FIELDS(result, uiGolds, uiMoney)
    };
};
inline Reply<HaremGetGold> HaremGetGoldData;

// Gives the counts before the first spin. Each HaremShakeMsg answer repeats them, so there is no
// need to ask again between spins.
struct EnterHaremShake {
    FIELDS()
    MESSAGE(EnterHaremShake, 0x205A, 0x605A)

    struct Answer {
        int result{}, uiFreeTimes{}, uiCostTimes{};
        FIELDS(result, uiFreeTimes, uiCostTimes)
    };
};
inline Reply<EnterHaremShake> EnterHaremShakeData;

// One spin of the slot game.
struct HaremShakeMsg {
    // The position is the reel: 0, 1, 0 holds the second of three and spins the others.
    std::vector<int> uiIsLockIndex{}; // for each reel, 1 locks it
    FIELDS(uiIsLockIndex)
    MESSAGE(HaremShakeMsg, 0x221B, 0x621B)

    struct Answer : CombatPower {
        using Extends = CombatPower;
        int result{};
        // In each inner list index 1 is the row and index 2 the lock. The type does not promise
        // three entries, so check the size before indexing.
        std::vector<std::vector<std::uint32_t>> ShakeRet{}; // for each reel: unread, a Harem row or 0, 1 when locked
        std::vector<CharId> uiLottryIds{};
        int uiAddFavor{}, uiFreeTimes{}, uiCostTimes{};
        std::optional<std::int64_t> uiLeftMoney{};
        std::optional<std::vector<Concubine>> cConcubines{};
        FIELDS(result, ShakeRet, uiLottryIds, uiAddFavor, uiFreeTimes, uiCostTimes, uiLeftMoney, cConcubines)
    };
};
inline Reply<HaremShakeMsg> HaremShakeMsgData;

// Only a result comes back; which items were meant has to be taken from the request.
struct HaremGuaItem {
    std::vector<CharId> uiItemIds{};
    FIELDS(uiItemIds)
    MESSAGE(HaremGuaItem, 0x2215, 0x6215)
    using Answer = ResultOnly;
};
inline Reply<HaremGuaItem> HaremGuaItemData;

struct HaremStageExpend {
    FIELDS()
    MESSAGE(HaremStageExpend, 0x221C, 0x621C)

    struct Answer {
        // The seconds run from the arrival of the answer, so a countdown needs that moment too.
        int result{}, uiLeftCounts{}, uiNextRevertSeconds{};
        FIELDS(result, uiLeftCounts, uiNextRevertSeconds)
    };
};
inline Reply<HaremStageExpend> HaremStageExpendData;

struct HaremHaoGan {
    CharId uiCardID{};
    FIELDS(uiCardID)
    MESSAGE(HaremHaoGan, 0x2216, 0x6216)

    struct Answer {
        int result{};
        std::vector<CharId> uiData{}; // the Harem rows whose reward was claimed
        FIELDS(result, uiData)
    };
};
inline Reply<HaremHaoGan> HaremHaoGanData;

// The answer names the beauty but not the card, so uiCardID must be kept from the request.
struct HaremHaoGanGet {
    CharId uiCardID{}, uiBeautyId{};
    FIELDS(uiCardID, uiBeautyId)
    MESSAGE(HaremHaoGanGet, 0x2217, 0x6217)

    struct Answer {
        int result{};
        CharId uiBeautyId{};
        FIELDS(result, uiBeautyId)
    };
};
inline Reply<HaremHaoGanGet> HaremHaoGanGetData;

struct GetSupportInfo {
    FIELDS()
    MESSAGE(GetSupportInfo, 0x220C, 0x620C, .refusal = Refusal::handler)

    struct Votes { // for one beauty, by her goods in the mall
        // An id of goods, not of a beauty; it must be translated before it is compared with a
        // uiBeautyID.
        CharId uiId{};
        std::int64_t uiNum{};
        FIELDS(uiId, uiNum)
    };
    struct Answer {
        int result{};
        std::vector<PurchasesLeft> mallPayInfos{};
        std::vector<Votes> kSupportRank{};
        // Both times are text, so they must be parsed before they are compared with a clock.
        std::string DKBeginTime{}, DKEndTime{};
        FIELDS(result, mallPayInfos, kSupportRank, DKBeginTime, DKEndTime)
    };
};
inline Reply<GetSupportInfo> GetSupportInfoData;
