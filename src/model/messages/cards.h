/*
 * Pairs each request of the player with the shape of its answer and with one reply object for the
 * whole program. A caller fills the outer struct; FIELDS names its members, and MESSAGE ties it to
 * two numbers, the second being the first plus 0x4000, as in 0x2060 and 0x6060. The nested Answer
 * starts with result, which has to be looked at before the rest, since unfilled members simply
 * hold their defaults. A std::optional member tells a value that is absent from one that is 0 or
 * empty. Structs with Refusal::handler choose that setting themselves, the others take the default
 * of MESSAGE.
 */
#pragma once

#include "core/session.h"
#include "model/PlayerRecord.h"
#include "model/rewards.h"

// The messages of the bag, cards, equipment and spirits.

// A chest answers with its contents.
struct BagItemUse {
    CharId m_uiItemId{};
    int m_uiItemNum{};
    FIELDS(m_uiItemId, m_uiItemNum)
    MESSAGE(BagItemUse, 0x2060, 0x6060)

    struct Answer {
        int result{};
        CharId uiItemId{};
        int uiItemNum{};
        // Test it before reading: an answer without money leaves it empty, and taking that for 0
        // would show the player as broke.
        std::optional<std::int64_t> uiMoney{};
        // Absent for an item that is no chest. A list that is there but has no entries is a
        // different case, so test the optional first and the vector second.
        std::optional<std::vector<BoxItem>> akWares{};
        FIELDS(result, uiItemId, uiItemNum, uiMoney, akWares)
    };
};
inline Reply<BagItemUse> BagItemUseData;

// After its handler uiGold is what the sale has brought.
struct BagItemSell {
    // A member of its own: adding to acData does not change it, so whoever fills the list must set
    // both.
    int iSize{};
    std::vector<ItemInfo> acData{};
    FIELDS(iSize, acData)
    MESSAGE(BagItemSell, 0x2061, 0x6061)

    struct Answer {
        int result{};
        // The handler gives this field a new meaning. Code that needs the amount as it arrived has
        // to read it before the handler runs.
        std::optional<std::int64_t> uiGold{};
        FIELDS(result, uiGold)
    };
};
inline Reply<BagItemSell> BagItemSellData;

// After its handler uiGold is what the sale has brought.
struct CardSell {
    int uiSize{};
    std::vector<int> uiCardIdx{};
    FIELDS(uiSize, uiCardIdx)
    MESSAGE(CardSell, 0x2062, 0x6062)

    struct Answer {
        int result{};
        // Separate from the list of the same name in the request, so the two can differ in length;
        // what was asked for is not proof of what was sold.
        std::vector<int> uiCardIdx{};
        std::optional<std::int64_t> uiGold{};
        FIELDS(result, uiCardIdx, uiGold)
    };
};
inline Reply<CardSell> CardSellData;

// Works like CardSell, but request and answer spell their slot lists differently. A member that is
// renamed must be renamed in its FIELDS line too.
struct EquipSell {
    int uiSize{};
    std::vector<int> auiEquipSoltId{};
    FIELDS(uiSize, auiEquipSoltId)
    MESSAGE(EquipSell, 0x2063, 0x6063)

    struct Answer {
        int result{};
        std::vector<int> uiEquipSlot{};
        std::optional<std::int64_t> uiGold{};
        FIELDS(result, uiEquipSlot, uiGold)
    };
};
inline Reply<EquipSell> EquipSellData;

// Unlike the sale requests it has no count beside the list; the length of the vector is the only
// measure.
struct ChangeProSkill {
    std::vector<CharId> uiSkillCardIds{};
    FIELDS(uiSkillCardIds)
    MESSAGE(ChangeProSkill, 0x208A, 0x608A)

    struct Answer {
        int result{};
        std::vector<CharId> uiSkillCardIds{};
        FIELDS(result, uiSkillCardIds)
    };
};
inline Reply<ChangeProSkill> ChangeProSkillData;

// What could be composed now, and from which card slots.
struct ComposableCard {
    CharId uiCardID{};
    int bCan{};
    // Slots, not card ids: the same number here and in uiCardID means different things.
    std::vector<int> kStuffCards{};
    FIELDS(uiCardID, bCan, kStuffCards)
};

// Needs no input, hence the empty FIELDS(). Its rows have the type that ComposeCard returns as
// well, so one routine can show both.
struct QueryComposeCard {
    FIELDS()
    MESSAGE(QueryComposeCard, 0x2233, 0x6233)

    struct Answer {
        int result{};
        std::vector<ComposableCard> kComCard{};
        FIELDS(result, kComCard)
    };
};
inline Reply<QueryComposeCard> QueryComposeCardData;

// `fragment` is the refund, summed up by the handler.
struct ComposeCard {
    CharId uiTargetCardId{};
    FIELDS(uiTargetCardId)
    MESSAGE(ComposeCard, 0x2081, 0x6081)

    struct Answer {
        int result{};
        // Not optional, so after a refusal it may be just a default card; result decides whether
        // it can be used.
        CardInfo kCard{};
        // Composing uses cards up and so can change what else is possible. The rows come again
        // here, which saves a second QueryComposeCard.
        std::vector<ComposableCard> kComCard{};
        std::vector<CharId> kVolCards{};
        std::vector<int> uiCardSlot{};
        std::optional<std::int64_t> uiCostGolds{};
        std::vector<ItemInfo> fragment{};
        FIELDS(result, kCard, kComCard, kVolCards, uiCardSlot, uiCostGolds, fragment)
    };
};
inline Reply<ComposeCard> ComposeCardData;

// The handler adds the refund for the card that was used up.
struct CardLvUp {
    // Both start at 0, which does not mark them as unset; a caller has to fill in both before
    // sending.
    int iSlot{}, iStuffSlot{};
    FIELDS(iSlot, iStuffSlot)
    MESSAGE(CardLvUp, 0x2084, 0x6084)

    struct Answer : CombatPower {
        using Extends = CombatPower;
        int result{}, iSlot{}, iStuffSlot{};
        std::optional<CardInfo> kCard{};
        // A single id with its number is enough, as one card is used up; ComposeCard needs a list
        // for its refund.
        CharId fragmentId{};
        int fragmentNum{};
        std::optional<std::int64_t> uiCostGolds{};
        FIELDS(result, iSlot, iStuffSlot, kCard, fragmentId, fragmentNum, uiCostGolds)
    };
};
inline Reply<CardLvUp> CardLvUpData;

// The answer does not repeat the slot. Beyond result it has only what CombatPower brings, so a
// handler that needs the slot must get it from the request.
struct HongKaShengJi {
    int iSlot{};
    FIELDS(iSlot)
    MESSAGE(HongKaShengJi, 0x221D, 0x621D, .refusal = Refusal::handler)

    struct Answer : CombatPower {
        using Extends = CombatPower;
        int result{};
        FIELDS(result)
    };
};
inline Reply<HongKaShengJi> HongKaShengJiData;

// A level more for a camp: uiCampSlot and iCampIndex count from 0.
struct CampUp {
    // The default 0 is a real camp, the first one, so a forgotten index does not show up as a
    // mistake.
    int iCampIndex{};
    FIELDS(iCampIndex)
    MESSAGE(CampUp, 0x2085, 0x6085)

    struct Answer : CombatPower {
        using Extends = CombatPower;
        int result{}, uiCampSlot{};
        std::optional<std::int64_t> iExp{}, iCampExp{}, uiGold{};
        FIELDS(result, uiCampSlot, iExp, iCampExp, uiGold)
    };
};
inline Reply<CampUp> CampUpData;

// 0 exchanges fragments for a card (uiCardID is its id), 1 takes a card apart (its slot).
struct FragmentDeal {
    int eFragmentDisposeType{};
    // A plain number because its meaning follows eFragmentDisposeType: with 0, the value 7 is the
    // card with id 7, with 1 it is slot 7.
    std::uint32_t uiCardID{};
    int eExchangePatchType{};
    FIELDS(eFragmentDisposeType, uiCardID, eExchangePatchType)
    MESSAGE(FragmentDeal, 0x2082, 0x6082, .refusal = Refusal::handler)

    struct Answer {
        int result{};
        std::uint32_t uiCardID{};
        // Both choices come back, so a handler can tell an exchange from a card taken apart, and
        // so read uiCardID rightly, without the request.
        int eFragmentDisposeType{}, eExchangePatchType{};
        FIELDS(result, uiCardID, eFragmentDisposeType, eExchangePatchType)
    };
};
inline Reply<FragmentDeal> FragmentDealData;

struct BuyUnLock {
    int uiOpenType{}, uiOpenParam{};
    FIELDS(uiOpenType, uiOpenParam)
    MESSAGE(BuyUnLock, 0x20B5, 0x60B5)

    struct Answer {
        int result{}, uiLeftType{};
        // When this is empty, a uiLeftType of 0 may be no more than the default.
        std::optional<std::int64_t> uiLeftNum{};
        FIELDS(result, uiLeftType, uiLeftNum)
    };
};
inline Reply<BuyUnLock> BuyUnLockData;

struct cardBox {
    int iSize{};
    std::vector<CharId> uiCardIds{};
    FIELDS(iSize, uiCardIds)
    MESSAGE(cardBox, 0x2200, 0x6200)

    struct Answer {
        int result{};
        CharId uiPrinCessId{};
        FIELDS(result, uiPrinCessId)
    };
};
inline Reply<cardBox> cardBoxData;

// The answer repeats slot and lock type, which is enough to bring the card up to date without the
// request.
struct cardProtect {
    int uiCardSlot{}, uiLockType{};
    FIELDS(uiCardSlot, uiLockType)
    MESSAGE(cardProtect, 0x2202, 0x6202)

    struct Answer {
        int result{}, uiCardSlot{}, uiLockType{};
        FIELDS(result, uiCardSlot, uiLockType)
    };
};
inline Reply<cardProtect> cardProtectData;

struct DiamondExchange {
    int uiExType{};
    FIELDS(uiExType)
    MESSAGE(DiamondExchange, 0x20B7, 0x60B7)

    struct Answer {
        int result{}, uiExType{};
        std::optional<int> uiExNum{};
        std::optional<std::int64_t> uiExParam{};
        // Plain between optional neighbours, so a missing value and a real 0 look the same here.
        int uiCrit{};
        std::optional<std::int64_t> uiPayMoney{};
        FIELDS(result, uiExType, uiExNum, uiExParam, uiCrit, uiPayMoney)
    };
};
inline Reply<DiamondExchange> DiamondExchangeData;

struct changeEuqip {
    int uiCampIndex{}, uiEquipType{}, uiEquipIndex{};
    FIELDS(uiCampIndex, uiEquipType, uiEquipIndex)
    MESSAGE(changeEuqip, 0x2203, 0x6203)

    struct Answer {
        int result{}, uiCampIndex{}, uiEquipType{}, uiEquipIndex{};
        std::optional<std::int64_t> uiShengBing{};
        // Has two kinds of nothing: no list at all, which should leave earlier values alone, and a
        // list without entries.
        std::optional<std::vector<std::int64_t>> uiCampShenbing{};
        FIELDS(result, uiCampIndex, uiEquipType, uiEquipIndex, uiShengBing, uiCampShenbing)
    };
};
inline Reply<changeEuqip> changeEuqipData;

struct equipHecheng {
    CharId uiArtifactID{};
    FIELDS(uiArtifactID)
    MESSAGE(equipHecheng, 0x2206, 0x6206, .refusal = Refusal::handler)

    struct Answer : CombatPower {
        using Extends = CombatPower;
        int result{}, uiSlotId{};
        CharId uiEquipID{};
        int uiEquipLv{};
        // The request names no slots, so the slots that were used up can be learnt only from here.
        std::vector<int> uiDeleteEquipSoltIDs{};
        std::optional<std::int64_t> uiGold{};
        FIELDS(result, uiSlotId, uiEquipID, uiEquipLv, uiDeleteEquipSoltIDs, uiGold)
    };
};
inline Reply<equipHecheng> equipHechengData;

struct equipQianghua {
    int uiSlotId{};
    FIELDS(uiSlotId)
    MESSAGE(equipQianghua, 0x2207, 0x6207, .refusal = Refusal::handler)

    struct Answer : CombatPower {
        using Extends = CombatPower;
        // Both levels arrive, so the rise needs no earlier copy of the item: 3 and 5 make 2
        // levels.
        int result{}, uiSlotId{}, uiOldLv{}, uiNewLv{};
        FIELDS(result, uiSlotId, uiOldLv, uiNewLv)
    };
};
inline Reply<equipQianghua> equipQianghuaData;

struct equipFenJie {
    int uiSlotId{};
    FIELDS(uiSlotId)
    MESSAGE(equipFenJie, 0x2205, 0x6205, .refusal = Refusal::handler)

    struct Answer : CombatPower {
        using Extends = CombatPower;
        int result{}, uiSlotId{};
        FIELDS(result, uiSlotId)
    };
};
inline Reply<equipFenJie> equipFenJieData;

// Request and answer spell the machine members differently, so copying between them has to be
// written out by hand.
struct XianLingShangZheng {
    int uiCampIndex{}, uiMechineIndex{}, uiMechineSlot{};
    FIELDS(uiCampIndex, uiMechineIndex, uiMechineSlot)
    MESSAGE(XianLingShangZheng, 0x2255, 0x6255, .refusal = Refusal::handler)

    struct Answer {
        int result{}, uiCampIndex{}, uiMeachineIndex{}, uiMeachineSlot{};
        std::optional<std::int64_t> uiShengBing{};
        FIELDS(result, uiCampIndex, uiMeachineIndex, uiMeachineSlot, uiShengBing)
    };
};
inline Reply<XianLingShangZheng> XianLingShangZhengData;

struct XianLingShengJi {
    int uiLvUpSolt{};
    // Two independent vectors; the type does not keep their lengths equal, so a loop over one must
    // not index the other unchecked.
    std::vector<int> iType{}, iValue{};
    FIELDS(uiLvUpSolt, iType, iValue)
    MESSAGE(XianLingShengJi, 0x2256, 0x6256, .refusal = Refusal::handler)

    struct Answer {
        int result{}, uiMeachineSlot{}, uiMeachineLV{}, uiMeachineExp{};
        std::optional<std::int64_t> uiShengBing{};
        FIELDS(result, uiMeachineSlot, uiMeachineLV, uiMeachineExp, uiShengBing)
    };
};
inline Reply<XianLingShengJi> XianLingShengJiData;
