#pragma once

#include "core/session.h"
#include "model/PlayerRecord.h"
#include "model/rewards.h"

// The messages of battles, the campaign and the line-up.

// What one fight for a boss fragment has brought.
struct Seizure {
    std::int64_t uiGold{}, uiExp{};
    CharId uiFargmentID{};
    std::int64_t uiFargmentCount{};
    std::vector<BoxItem> LootDrops{};
    FIELDS(uiGold, uiExp, uiFargmentID, uiFargmentCount, LootDrops)
};

// One wave of a battle as the server has fought it. The battle's own fields come with the battle.
struct GroupRecord {
    int result{};
    bool bWin{};
    std::optional<std::int64_t> uiPayMoney{}; // for a fight in the arena
    int iType{};                              // of a fight for a boss fragment: 1 is five fights at once
    std::optional<int> iBossRemainTime{}, uiFriendValue{};
    std::vector<Seizure> RewardInfo{};
    FIELDS(result, bWin, uiPayMoney, iType, iBossRemainTime, uiFriendValue, RewardInfo)
};

// Asks for one wave, from 1; each answer is the battle's new record, fightGroupData.
struct BattleStart {
    CharId uiStageID{};
    int uiGroup{};
    std::vector<int> uiOrder{};
    std::uint32_t uiHelpCID{};
    FIELDS(uiStageID, uiGroup, uiOrder, uiHelpCID)
    MESSAGE(BattleStart)
    using Answer = GroupRecord;
};
inline Reply<BattleStart> BattleStartData;

// The settlement of a won stage. dropCampExp and isUsedFlag are the client's own marks.
struct BattleDrop {
    CharId uiStageID{};
    FIELDS(uiStageID)
    MESSAGE(BattleDrop)

    struct Answer {
        int result{};
        std::optional<StageInfo> kStage{};
        std::vector<CardInfo> kCards{};
        std::vector<CharId> uiEquipID{}, uiItemID{};
        std::vector<DropItem> uiDropItem{};
        int uiDropRateCommenCard{}, uiDropRateEliteCard{}, uiDropRateCommenStone{}, uiDropRateEliteEquip{};
        std::optional<std::int64_t> uiExp{}, uiGold{};
        std::optional<int> uiStamina{}, uiFriendPoint{};
        int uiStar{};
        std::optional<std::int64_t> uiCampExpPool{};
        std::int64_t dropCampExp{};
        std::optional<std::vector<CampPro>> kCampPro{};
        std::optional<std::int64_t> uiShenbing{};
        std::optional<std::vector<std::int64_t>> uiCampShenbing{};
        std::int64_t uiTotalDamage{};
        bool isUsedFlag{};
        FIELDS(result, kStage, kCards, uiEquipID, uiItemID, uiDropItem, uiDropRateCommenCard, uiDropRateEliteCard,
               uiDropRateCommenStone, uiDropRateEliteEquip, uiExp, uiGold, uiStamina, uiFriendPoint, uiStar,
               uiCampExpPool, dropCampExp, kCampPro, uiShenbing, uiCampShenbing, uiTotalDamage, isUsedFlag)
    };
};
inline Reply<BattleDrop> BattleDropData;

struct BattleRevive {
    CharId uiStageID{};
    bool bIsRestart{};
    FIELDS(uiStageID, bIsRestart)
    MESSAGE(BattleRevive)

    struct Answer {
        int result{};
        std::optional<std::int64_t> uiMoney{};
        FIELDS(result, uiMoney)
    };
};
inline Reply<BattleRevive> ReviveData;

struct BattleHeroStage {
    FIELDS()
    MESSAGE(BattleHeroStage)

    struct Answer {
        int result{}, uiType{}, uiChapter{}, uiLeftSec{};
        FIELDS(result, uiType, uiChapter, uiLeftSec)
    };
};
inline Reply<BattleHeroStage> BattleHeroStageData;

struct AssistanceFriend {
    CharId uiStageID{};
    FIELDS(uiStageID)
    MESSAGE(AssistanceFriend)
    using Answer = ResultOnly;
};
inline Reply<AssistanceFriend> AssistanceData;

struct BlessPk {
    FIELDS()
    MESSAGE(BlessPk)

    struct Answer {
        int result{};
        CharId uiBlessID{};
        std::optional<std::int64_t> uiGold{};
        FIELDS(result, uiBlessID, uiGold)
    };
};
inline Reply<BlessPk> BlessPkData;

// Wins a cleared stage again without a fight.
struct SaoDang {
    CharId uiStageID{};
    int uiTimes{};
    FIELDS(uiStageID, uiTimes)
    MESSAGE(SaoDang)

    struct Answer {
        int result{};
        CharId stageId{};
        int uiTimes{};
        std::optional<std::int64_t> exp{}, gold{};
        std::vector<CardInfo> kCards{};
        std::vector<CharId> arrItemId{}, arrEquipId{};
        std::vector<DropItem> uiDropItem{};
        int uiDropRateCommenCard{}, uiDropRateEliteCard{}, uiDropRateCommenStone{}, uiDropRateEliteEquip{};
        std::optional<int> uiStamina{};
        std::optional<std::int64_t> uiCampExpPool{};
        std::optional<std::vector<CampPro>> kCampPro{};
        std::optional<std::int64_t> uiShenbing{};
        std::optional<std::vector<std::int64_t>> uiCampShenbing{};
        FIELDS(result, stageId, uiTimes, exp, gold, kCards, arrItemId, arrEquipId, uiDropItem, uiDropRateCommenCard,
               uiDropRateEliteCard, uiDropRateCommenStone, uiDropRateEliteEquip, uiStamina, uiCampExpPool, kCampPro,
               uiShenbing, uiCampShenbing)
    };
};
inline Reply<SaoDang> saoDangRoleDate;

struct GuoJiaGuanQia {
    FIELDS()
    MESSAGE(GuoJiaGuanQia)

    struct Answer {
        int result{}, NationCount{}, ChallengeNum{}, ChallengeCurrentNum{};
        std::optional<int> RedFlag{};
        CharId BlessId{}, ZhuJiangId{};
        FIELDS(result, NationCount, ChallengeNum, ChallengeCurrentNum, RedFlag, BlessId, ZhuJiangId)
    };
};
inline Reply<GuoJiaGuanQia> GuoJiaGuanQiaData;

struct GuoJiaGuanQiaBless {
    FIELDS()
    MESSAGE(GuoJiaGuanQiaBless)

    struct Answer {
        int result{};
        CharId BlessID{};
        std::optional<std::int64_t> Money{};
        FIELDS(result, BlessID, Money)
    };
};
inline Reply<GuoJiaGuanQiaBless> GuoJiaGuanQiaBlessData;

struct TowerProgressInfo {
    FIELDS()
    MESSAGE(TowerProgressInfo)

    struct Answer {
        int result{}, uiProgress{}, uiJumpTo{}, uiCTimes{}, uiFTimes{};
        FIELDS(result, uiProgress, uiJumpTo, uiCTimes, uiFTimes)
    };
};
inline Reply<TowerProgressInfo> TowerProgressInfoData;

struct TowerAccount {
    FIELDS()
    MESSAGE(TowerAccount)
};

// The answer to TowerAccount: the card flipped at a fifth floor.
struct TowerAccountRet {
    FIELDS()
    MESSAGE(TowerAccountRet)

    struct Answer {
        int result{};
        CharId uiFanPaiDropId{};
        FIELDS(result, uiFanPaiDropId)
    };
};
inline Reply<TowerAccountRet> TowerAccountRetData;

// A push: the cards flipped on a sprint over several floors.
struct TowerFanpan {
    FIELDS()
    MESSAGE(TowerFanpan)

    struct Answer {
        int result{};
        std::vector<CharId> uiData{};
        FIELDS(result, uiData)
    };
};
inline Reply<TowerFanpan> TowerFanpanData;

struct RidingAlone {
    bool bIsFirst{};
    FIELDS(bIsFirst)
    MESSAGE(RidingAlone)

    struct Answer {
        int result{};
        CharId uiAdventureId{};
        int uiMoveTimes{}, uiLeftSecs{};
        std::optional<std::int64_t> uiAddMoney{}, uiAddCampExp{};
        FIELDS(result, uiAdventureId, uiMoveTimes, uiLeftSecs, uiAddMoney, uiAddCampExp)
    };
};
inline Reply<RidingAlone> RidingAloneData;

struct MiGongHuoDong {
    FIELDS()
    MESSAGE(MiGongHuoDong)

    struct Answer {
        int result{};
        std::vector<ECardNation> aeValidNation{};
        FIELDS(result, aeValidNation)
    };
};
inline Reply<MiGongHuoDong> MiGongHuoDongData;

struct MiGongShaiZi {
    int iType{}, uiNum{};
    FIELDS(iType, uiNum)
    MESSAGE(MiGongShaiZi)

    struct Answer {
        int result{}, uiRollNum{};
        std::vector<BoxItem> RewardInfos{};
        std::optional<std::int64_t> uiMoney{};
        FIELDS(result, uiRollNum, RewardInfos, uiMoney)
    };
};
inline Reply<MiGongShaiZi> MiGongShaiZiData;

struct MiGongPaiHang {
    int uiQueryRank{};
    FIELDS(uiQueryRank)
    MESSAGE(MiGongPaiHang)
    using Answer = ResultOnly;
};
inline Reply<MiGongPaiHang> MiGongPaiHangData;

struct cardFomation {
    std::vector<int> iOrder{};
    FIELDS(iOrder)
    MESSAGE(cardFomation)
    using Answer = ResultOnly;
};
inline Reply<cardFomation> cardFomationData;

struct GetBattleInfo {
    TroopType eTroopType{};
    FIELDS(eTroopType)
    MESSAGE(GetBattleInfo)

    struct Answer {
        int result{};
        TroopType eTroopType{};
        std::vector<CardSlot> kCamp{}, kBackup{};
        std::vector<int> aiBattleForm{};
        FIELDS(result, eTroopType, kCamp, kBackup, aiBattleForm)
    };
};
inline Reply<GetBattleInfo> BattleInfo;

struct setBattleInfo {
    TroopType eTroopType{};
    std::vector<CardSlot> kCamp{}, kBackup{};
    std::vector<int> aiBattleForm{};
    FIELDS(eTroopType, kCamp, kBackup, aiBattleForm)
    MESSAGE(setBattleInfo)

    struct Answer {
        int result{};
        TroopType eTroopType{};
        std::vector<CardSlot> kCamp{}, kBackup{};
        std::vector<int> aiBattleForm{};
        FIELDS(result, eTroopType, kCamp, kBackup, aiBattleForm)
    };
};
inline Reply<setBattleInfo> setBattleInfoData;

// Changes of the line-up, each as camp or substitute (from 0), card slot (999 takes it off) and 0 for a camp, 1 for a
// substitute.
struct CardBattle {
    std::vector<std::vector<int>> akCardSetOutInfo{};
    int uiSize{};
    FIELDS(akCardSetOutInfo, uiSize)
    MESSAGE(CardBattle)

    struct Placement {
        int uiCampType{}, uiCampIndex{}, uiCardSlotIndex{};
        FIELDS(uiCampType, uiCampIndex, uiCardSlotIndex)
    };
    struct Answer {
        int result{};
        std::vector<Placement> akCardSetoutInfo{};
        std::optional<std::vector<CampPro>> kCampPro{};
        std::optional<std::int64_t> uiShenbing{};
        std::optional<std::vector<std::int64_t>> uiCampShenbing{};
        FIELDS(result, akCardSetoutInfo, kCampPro, uiShenbing, uiCampShenbing)
    };
};
inline Reply<CardBattle> CardBattleData;

// The wave that is fought or about to be: whichever message has started the battle puts its record here.
inline std::optional<GroupRecord> fightGroupData;
