#pragma once

#include "model/messages/battle.h"

// The messages of the arena, the contests and the world bosses.

struct QueryArena {
    FIELDS()
    MESSAGE(QueryArena)

    struct Answer {
        int result{};
        std::int64_t uiReputation{};
        int uiSize{}, uiLeftTimes{}, uiFreeLeftNumBattle{}, uiPayLeftNumBattle{}, uiLeftTimeForReward{};
        int uiArenaLuckyNum{};
        FIELDS(result, uiReputation, uiSize, uiLeftTimes, uiFreeLeftNumBattle, uiPayLeftNumBattle, uiLeftTimeForReward,
               uiArenaLuckyNum)
    };
};
inline Reply<QueryArena> roleQueryArenaData;

struct ArenaBattle {
    std::uint32_t uiTargetCID{};
    std::vector<int> uiOrder{};
    FIELDS(uiTargetCID, uiOrder)
    MESSAGE(ArenaBattle)
    using Answer = GroupRecord;
};
inline Reply<ArenaBattle> ArenaBattleData;

struct ArenaAdore {
    std::uint32_t uiTargetCID{};
    FIELDS(uiTargetCID)
    MESSAGE(ArenaAdore)
    using Answer = ResultOnly;
};
inline Reply<ArenaAdore> ArenaAdoreData;

struct ArenaExchange {
    int uiPrizeType{};
    CharId uiExchangeItemID{};
    FIELDS(uiPrizeType, uiExchangeItemID)
    MESSAGE(ArenaExchange)

    struct Answer {
        int result{};
        CharId uiID{};
        std::int64_t uiReputation{};
        FIELDS(result, uiID, uiReputation)
    };
};
inline Reply<ArenaExchange> arenaExchangeData;

struct ArenaLottery {
    FIELDS()
    MESSAGE(ArenaLottery)

    struct Answer {
        int result{};
        CharId uiItemID{};
        std::int64_t uiCurReputation{};
        int uiLeftTimes{};
        FIELDS(result, uiItemID, uiCurReputation, uiLeftTimes)
    };
};
inline Reply<ArenaLottery> ArenaLotteryData;

struct ArenaRewardShow {
    FIELDS()
    MESSAGE(ArenaRewardShow)
    using Answer = ResultOnly;
};
inline Reply<ArenaRewardShow> ArenaRewardShowData;

struct Rank {
    int uiQueryRank{}, eChartType{};
    FIELDS(uiQueryRank, eChartType)
    MESSAGE(Rank)
    using Answer = ResultOnly;
};
inline Reply<Rank> RankLvData;

struct ArenaInfo {
    FIELDS()
    MESSAGE(ArenaInfo)

    struct Answer {
        int result{}, eNationArenaStatus{}, eNAPlayerStatus{}, uiLeftSecond{};
        std::uint32_t uiBetCharId{};
        std::int64_t uiGold{};
        std::vector<ECardNation> aeValidNation{};
        int uiOnlyGirlBattle{};
        std::vector<CardSlot> kCamp{}, kBackup{};
        std::vector<int> aiBattleForm{};
        FIELDS(result, eNationArenaStatus, eNAPlayerStatus, uiLeftSecond, uiBetCharId, uiGold, aeValidNation,
               uiOnlyGirlBattle, kCamp, kBackup, aiBattleForm)
    };
};
inline Reply<ArenaInfo> ArenaInfoData;

struct ArenaEnrol {
    std::vector<CardSlot> kCamp{}, kBackup{};
    std::vector<int> aiBattleForm{};
    FIELDS(kCamp, kBackup, aiBattleForm)
    MESSAGE(ArenaEnrol)
    using Answer = ResultOnly;
};
inline Reply<ArenaEnrol> ArenaEnrolData;

struct ArenaReportList {
    int iType{};
    FIELDS(iType)
    MESSAGE(ArenaReportList)
    using Answer = ResultOnly;
};
inline Reply<ArenaReportList> ArenaReportListData;

struct ArenaReportView {
    std::uint32_t uiReportId{};
    FIELDS(uiReportId)
    MESSAGE(ArenaReportView)
    using Answer = GroupRecord;
};
inline Reply<ArenaReportView> ArenaReportViewData;

struct ArenaGuessInfo {
    FIELDS()
    MESSAGE(ArenaGuessInfo)
    using Answer = ResultOnly;
};
inline Reply<ArenaGuessInfo> ArenaGuessInfoData;

struct ArenaGuessBet {
    std::uint32_t uiBetCharId{};
    std::int64_t uiGold{};
    FIELDS(uiBetCharId, uiGold)
    MESSAGE(ArenaGuessBet)

    struct Answer {
        int result{};
        std::optional<std::int64_t> uiGold{};
        FIELDS(result, uiGold)
    };
};
inline Reply<ArenaGuessBet> ArenaGuessBetData;

struct ArenaReward {
    FIELDS()
    MESSAGE(ArenaReward)
    using Answer = ResultOnly;
};
inline Reply<ArenaReward> ArenaRewardData;

struct YingXiongHuiEnter {
    FIELDS()
    MESSAGE(YingXiongHuiEnter)
    using Answer = ResultOnly;
};
inline Reply<YingXiongHuiEnter> YingXiongHuiEnterData;

struct YingXiongHuiBaoMing {
    std::vector<int> auiCampCardSlot{}, aiBattleForm{}, auiBackupCardSlot{};
    FIELDS(auiCampCardSlot, aiBattleForm, auiBackupCardSlot)
    MESSAGE(YingXiongHuiBaoMing)
    using Answer = ResultOnly;
};
inline Reply<YingXiongHuiBaoMing> YingXiongHuiBaoMingData;

struct QunYingHuiEnter {
    FIELDS()
    MESSAGE(QunYingHuiEnter)

    struct Answer {
        int result{}, WholeBattleStatus{}, LeftSecond{};
        FIELDS(result, WholeBattleStatus, LeftSecond)
    };
};
inline Reply<QunYingHuiEnter> QunYingHuiEnterData;

struct QunYingHuiBaoMing {
    std::vector<std::vector<int>> auiCampCardSlot{}, aiBattleForm{};
    FIELDS(auiCampCardSlot, aiBattleForm)
    MESSAGE(QunYingHuiBaoMing)
    using Answer = ResultOnly;
};
inline Reply<QunYingHuiBaoMing> QunYingHuiBaoMingData;

struct QunYingReward {
    int uiBattleType{};
    FIELDS(uiBattleType)
    MESSAGE(QunYingReward)
    using Answer = ResultOnly;
};
inline Reply<QunYingReward> QunYingRewardData;

struct QunXiongRiZhi {
    int uiBattleType{};
    FIELDS(uiBattleType)
    MESSAGE(QunXiongRiZhi)
    using Answer = ResultOnly;
};
inline Reply<QunXiongRiZhi> QunXiongRiZhiData;

struct ReportList {
    int uiType{}, uiBattleArea{}, uiBattleType{};
    FIELDS(uiType, uiBattleArea, uiBattleType)
    MESSAGE(ReportList)
    using Answer = ResultOnly;
};
inline Reply<ReportList> ReportListData;

struct ReportView {
    std::uint32_t uiReportId{};
    int uiBattleArea{}, uiBattleType{};
    FIELDS(uiReportId, uiBattleArea, uiBattleType)
    MESSAGE(ReportView)
    using Answer = GroupRecord;
};
inline Reply<ReportView> ReportViewData;

struct BattleGuessBet {
    int uiBattleType{}, uiBattleArea{};
    std::uint32_t uiBetCharId{}, uiBetAreaId{};
    std::int64_t uiGold{};
    FIELDS(uiBattleType, uiBattleArea, uiBetCharId, uiBetAreaId, uiGold)
    MESSAGE(BattleGuessBet)

    struct Answer {
        int result{};
        std::optional<std::int64_t> uiRemainGold{};
        FIELDS(result, uiRemainGold)
    };
};
inline Reply<BattleGuessBet> BattleGuessBetData;

struct GetSaberInfo {
    FIELDS()
    MESSAGE(GetSaberInfo)

    struct Answer {
        int result{}, uiStatus{}, uiRestSec{};
        std::int64_t uiDamageSum{};
        FIELDS(result, uiStatus, uiRestSec, uiDamageSum)
    };
};
inline Reply<GetSaberInfo> SaberInfo;

struct GetDamageRank {
    FIELDS()
    MESSAGE(GetDamageRank)
    using Answer = ResultOnly;
};
inline Reply<GetDamageRank> DamageRank;

struct FightBoss {
    int uiIsFree{};
    FIELDS(uiIsFree)
    MESSAGE(FightBoss)
    using Answer = GroupRecord;
};
inline Reply<FightBoss> FightBossData;

struct RefreshBossInfo {
    FIELDS()
    MESSAGE(RefreshBossInfo)

    struct Answer {
        int result{};
        CharId uiBossId{};
        int uiBossLv{};
        std::int64_t uiBossHp{};
        FIELDS(result, uiBossId, uiBossLv, uiBossHp)
    };
};
inline Reply<RefreshBossInfo> RefreshBossInfoData;

// A push: a world boss has fallen.
struct GetBossResult {
    FIELDS()
    MESSAGE(GetBossResult)

    struct Hitter {
        std::string acName{};
        FIELDS(acName)
    };
    struct Rank {
        int uiRank{};
        std::string acName{};
        FIELDS(uiRank, acName)
    };
    struct Answer {
        int result{}, uiBossType{};
        std::string acHitterName{};
        std::vector<Hitter> kHitters{};
        std::vector<Rank> kDamageRank{};
        FIELDS(result, uiBossType, acHitterName, kHitters, kDamageRank)
    };
};
inline Reply<GetBossResult> BossResult;

// What the server has just given for surplus fragments.
struct AddedItem {
    CharId uiItemID{};
    std::int64_t uiItemNum{};
    FIELDS(uiItemID, uiItemNum)
};

// Its FragmentInfo is the player's store of boss fragments.
struct GetBossInfo {
    FIELDS()
    MESSAGE(GetBossInfo)

    struct Answer {
        int result{};
        std::vector<ItemInfo> FragmentInfo{};
        std::vector<AddedItem> AddItemInfo{};
        int iRemainTime{};
        std::optional<int> iBossRemainTime{};
        FIELDS(result, FragmentInfo, AddItemInfo, iRemainTime, iBossRemainTime)
    };
};
inline Reply<GetBossInfo> GetBossInfoData;

struct BossSuiPianHeCheng {
    CharId uiBossID{};
    FIELDS(uiBossID)
    MESSAGE(BossSuiPianHeCheng)

    struct Answer {
        int result{};
        CharId uiBossID{};
        std::optional<std::vector<ItemInfo>> FragmentInfo{};
        std::vector<AddedItem> AddItemInfo{};
        std::optional<std::int64_t> Gold{}, uiShenbing{};
        std::optional<std::vector<std::int64_t>> uiCampShenbing{};
        FIELDS(result, uiBossID, FragmentInfo, AddItemInfo, Gold, uiShenbing, uiCampShenbing)
    };
};
inline Reply<BossSuiPianHeCheng> BossSuiPianHeChengData;

struct BossSuiQiangDuo {
    CharId uiFragmentID{};
    FIELDS(uiFragmentID)
    MESSAGE(BossSuiQiangDuo)
    using Answer = ResultOnly;
};
inline Reply<BossSuiQiangDuo> BossSuiQiangDuoData;

struct BossSuiFight {
    int iType{}, iIndex{};
    FIELDS(iType, iIndex)
    MESSAGE(BossSuiFight)
    using Answer = GroupRecord;
};
inline Reply<BossSuiFight> BossSuiFightData;

// The formation for the national arena while the player edits it.
inline TroopFormation nationArenaFormation;
