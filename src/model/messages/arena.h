/*
 * Declares the requests and answers for the ladder, the national arena, the contests between
 * servers, the world bosses and the boss fragments. A message struct holds what is asked, its
 * Answer what comes back, and an inline Reply object beside it, one for the whole program, bears
 * the message's name with Data added. Messages that start or replay a fight answer with a
 * GroupRecord, the type that fightGroupData in battle.h holds. A report view or a fight for
 * fragments needs an id or an index out of a list answer, so the list has to be asked for first.
 */
#pragma once

#include "core/DF/contests.h"
#include "model/messages/battle.h"

// The messages of the arena, the contests and the world bosses.

// ---- the ladder ---------------------------------------------------------------------------------------------------

struct LadderPlayer {
    std::uint32_t m_uiCID{};
    std::string m_acPlayerName{};
    // Lower is better, but the default 0 is no place at all, so a sort by rank must not let an
    // unset row come first.
    int m_uiArenaRanking{}; // 1 is the top
    std::int64_t m_uiShenbing{};
    CharId m_uiLeaderID{};
    FIELDS(m_uiCID, m_acPlayerName, m_uiArenaRanking, m_uiShenbing, m_uiLeaderID)
};

struct QueryArena {
    FIELDS()
    MESSAGE(QueryArena, 0x2232, 0x6232)

    struct Answer {
        int result{};
        // Because the player stands in this list too, compare m_uiCID with the player's own id
        // before offering a challenge on a row.
        std::vector<LadderPlayer> pkSimPlayer{}; // who can be challenged, and the player
        std::vector<LadderPlayer> pkSimplayerAdore{};
        std::int64_t uiReputation{};
        // A number for display, kept apart from the lists: nothing here ties it to their length,
        // so a loop has to stop at the vector's own size as well.
        int uiSize{};      // the rows that each list shows
        int uiLeftTimes{}; // draws until a free one
        int uiFreeLeftNumBattle{}, uiPayLeftNumBattle{};
        int uiLeftTimeForReward{};
        int uiArenaLuckyNum{};
        FIELDS(result, pkSimPlayer, pkSimplayerAdore, uiReputation, uiSize, uiLeftTimes, uiFreeLeftNumBattle,
               uiPayLeftNumBattle, uiLeftTimeForReward, uiArenaLuckyNum)
    };
};
inline Reply<QueryArena> QueryArenaData;

// The opponent is named by character id and not by rank, so the request still means the same
// person if places have changed since QueryArena was answered.
struct ArenaBattle {
    std::uint32_t uiTargetCID{};
    std::vector<int> uiOrder{};
    FIELDS(uiTargetCID, uiOrder)
    MESSAGE(ArenaBattle, 0x2031, 0x6031)
    using Answer = GroupRecord;
};
inline Reply<ArenaBattle> ArenaBattleData;

struct ArenaAdore {
    std::uint32_t uiTargetCID{};
    FIELDS(uiTargetCID)
    MESSAGE(ArenaAdore, 0x2032, 0x6032)
    using Answer = ResultOnly;
};
inline Reply<ArenaAdore> ArenaAdoreData;

struct ArenaExchange {
    int uiPrizeType{};
    CharId uiExchangeItemID{};
    FIELDS(uiPrizeType, uiExchangeItemID)
    MESSAGE(ArenaExchange, 0x2033, 0x6033)

    struct Answer {
        int result{};
        CharId uiID{};
        std::int64_t uiReputation{};
        FIELDS(result, uiID, uiReputation)
    };
};
inline Reply<ArenaExchange> ArenaExchangeData;

// The answer carries uiLeftTimes as QueryArena's does, so the count of draws until a free one can
// be renewed without asking for the whole ladder again.
struct ArenaLottery {
    FIELDS()
    MESSAGE(ArenaLottery, 0x2034, 0x6034)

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
    MESSAGE(ArenaRewardShow, 0x2035, 0x6035, .refusal = Refusal::handler)

    struct Item {
        CharId ItemID{};
        int ItemCount{};
        FIELDS(ItemID, ItemCount)
    };
    struct Band {
        // Both ends belong to the band: a rank r falls in it when IRank <= r <= FRank. A band from
        // 4 to 10 thus covers 10 - 4 + 1 = 7 ranks, and a band for a single rank has the same
        // number twice.
        int IRank{}, FRank{}; // the first and the last rank
        std::vector<Item> ARItems{};
        std::int64_t ARRep{}, ARGold{};
        FIELDS(IRank, FRank, ARItems, ARRep, ARGold)
    };
    struct Answer {
        int result{};
        std::vector<Band> ArenaReward{};
        FIELDS(result, ArenaReward)
    };
};
inline Reply<ArenaRewardShow> ArenaRewardShowData;

// One message and one store serve all the charts, and the answer doesn't say which chart it is.
// Whoever reads the rows has to remember the eChartType asked for, since iScore of chart 3 is an
// id and must not be shown as an amount.
struct Rank {
    int uiQueryRank{}, eChartType{};
    FIELDS(uiQueryRank, eChartType)
    MESSAGE(Rank, 0x2239, 0x6239)

    struct Row {
        int iOrder{};
        std::string name{};
        std::int64_t iScore{}; // of chart 3 a stage's id
        int iRiseOrder{};      // places won since the last time
        FIELDS(iOrder, name, iScore, iRiseOrder)
    };
    struct Answer {
        int result{};
        std::vector<Row> kChart{};
        // The player's own row stands apart from the list. It is a plain Row and not an optional,
        // so one that was never filled reads as iOrder 0 with an empty name.
        Row kSelfChart{};
        FIELDS(result, kChart, kSelfChart)
    };
};
inline Reply<Rank> RankData;

// ---- the national arena -------------------------------------------------------------------------------------------

enum class NationArenaStatus { none, enrol, closed, topEight, topFour, topTwo, done };

struct ArenaInfo {
    FIELDS()
    MESSAGE(ArenaInfo, 0x2020, 0x6020)

    struct Fighter {
        // An entry may stand for an empty place, so the size of a list of fighters doesn't tell
        // how many there are. Test the id before using the name or the card.
        std::uint32_t uiCID{}; // 0: nobody
        CharId uiLeaderCardId{};
        std::string acName{};
        FIELDS(uiCID, uiLeaderCardId, acName)
    };
    struct Answer {
        int result{};
        NationArenaStatus eNationArenaStatus{};
        int eNAPlayerStatus{}; // 1: enrolled
        int uiLeftSecond{};
        std::vector<Fighter> akTop8Fighter{};
        // Bare ids, unlike the eight above. The name and the leader's card of somebody in these
        // rounds have to be looked up in akTop8Fighter by uiCID.
        std::vector<std::uint32_t> auiTop4Fighter{}, auiTop2Fighter{};
        std::uint32_t uiFinalWinner{};
        std::uint32_t uiBetCharId{}; // whom the player has bet on, and how much
        std::int64_t uiGold{};
        std::vector<ECardNation> aeValidNation{};
        int uiOnlyGirlBattle{};
        // These have the same types as the lists that ArenaEnrol sends, so a line-up can be shown,
        // changed and sent back without conversion.
        std::vector<CardSlot> kCamp{}, kBackup{};
        std::vector<int> aiBattleForm{};
        FIELDS(result, eNationArenaStatus, eNAPlayerStatus, uiLeftSecond, akTop8Fighter, auiTop4Fighter, auiTop2Fighter,
               uiFinalWinner, uiBetCharId, uiGold, aeValidNation, uiOnlyGirlBattle, kCamp, kBackup, aiBattleForm)
    };
};
inline Reply<ArenaInfo> ArenaInfoData;

struct ArenaEnrol {
    std::vector<CardSlot> kCamp{}, kBackup{};
    std::vector<int> aiBattleForm{};
    FIELDS(kCamp, kBackup, aiBattleForm)
    MESSAGE(ArenaEnrol, 0x2021, 0x6021)
    using Answer = ResultOnly;
};
inline Reply<ArenaEnrol> ArenaEnrolData;

// A fight that can be watched again.
struct BriefReport {
    // This is what a request to watch the fight has to carry, as uiReportId; index is just the
    // place in one list and can't stand in for it.
    std::uint32_t reportId{};
    int index{}; // within the list, from 0
    // Each side is a character id together with an area id, and the winner is given by the same
    // two parts. Since ReportList brings these rows for contests between servers too, a character
    // id without its area isn't enough to tell who is meant there.
    std::uint32_t charIdA{}, areaIdA{};
    std::string nameA{};
    std::uint32_t charIdB{}, areaIdB{};
    std::string nameB{};
    std::uint32_t winnerId{}, areaIdwin{};
    FIELDS(reportId, index, charIdA, areaIdA, nameA, charIdB, areaIdB, nameB, winnerId, areaIdwin)
};

struct ArenaReportList {
    // Eight fighters make 4 + 2 + 1 = 7 knock-out fights, and each has a number of its own, so one
    // request brings the reports of one pairing and not of a whole round.
    int iType{}; // 0 the player's own; 11 to 14 the quarter-finals, 15 and 16 the semi-finals, 17 the final
    FIELDS(iType)
    MESSAGE(ArenaReportList, 0x2022, 0x6022)

    struct Answer {
        int result{};
        std::vector<BriefReport> briefReports{};
        FIELDS(result, briefReports)
    };
};
inline Reply<ArenaReportList> ArenaReportListData;

struct ArenaReportView {
    std::uint32_t uiReportId{};
    FIELDS(uiReportId)
    MESSAGE(ArenaReportView, 0x2023, 0x6023)
    using Answer = GroupRecord;
};
inline Reply<ArenaReportView> ArenaReportViewData;

// Marked Road::none although it has a request number, as GetBossResult is further down. Its answer
// carries a result and nothing about the bets; the player's own bet comes with ArenaInfo.
struct ArenaGuessInfo {
    FIELDS()
    MESSAGE(ArenaGuessInfo, 0x2024, 0x6024, .road = Road::none)
    using Answer = ResultOnly;
};
inline Reply<ArenaGuessInfo> ArenaGuessInfoData;

struct ArenaGuessBet {
    std::uint32_t uiBetCharId{};
    std::int64_t uiGold{};
    FIELDS(uiBetCharId, uiGold)
    MESSAGE(ArenaGuessBet, 0x2025, 0x6025)

    struct Answer {
        int result{};
        // Empty is not the same as 0 here: check that there is a value before showing or storing
        // it, or a missing amount would look like no gold at all.
        std::optional<std::int64_t> uiGold{};
        FIELDS(result, uiGold)
    };
};
inline Reply<ArenaGuessBet> ArenaGuessBetData;

// What a place in a contest brings.
struct PlaceReward {
    // The entry has no field for its place. Keep the order of the list it came in, for apart from
    // this text nothing else in the entry could tell which place it belongs to.
    std::string acMailContent{};
    std::vector<ActivityAttachment> kAttachMent{};
    FIELDS(acMailContent, kAttachMent)
};

struct ArenaReward {
    FIELDS()
    MESSAGE(ArenaReward, 0x2026, 0x6026)

    struct Answer {
        int result{};
        std::vector<PlaceReward> akNationRewardInfo{};
        FIELDS(result, akNationRewardInfo)
    };
};
inline Reply<ArenaReward> ArenaRewardData;

// ---- contests between servers -------------------------------------------------------------------------------------

struct WholeBattleFighter {
    // A character is known by both numbers together, so look up and compare the pair. One of them
    // being 0 is enough to make the entry empty.
    std::uint32_t AreaID{}, CharID{}; // either 0: nobody
    std::string CharName{}, AreaName{};
    CharId LeaderCardId{};
    FIELDS(AreaID, CharID, CharName, AreaName, LeaderCardId)
};

struct WholeBattleBet {
    std::uint32_t BetAreaId{}, BetCharId{}; // both 0: none
    std::int64_t Gold{};
    FIELDS(BetAreaId, BetCharId, Gold)
};

// How a contest stands. Each is fought in three areas at once: the lists of lists are by area.
struct WholeBattleState {
    // Both contests, YingXiongHuiEnter and QunYingHuiEnter, answer with this one type but keep it
    // in separate stores. The line-up is in different fields for each, so a reader must know which
    // contest it has before choosing between Camp and TotalCamp.
    int result{};
    DF::EWholeBattleStatus WholeBattleStatus{};
    int LeftSecond{}; // of this phase
    DF::EWholeBattleArea WHBPlayerEnrolArea{};
    // The first index is the area and the second the fighter: TotalTop8Fighter[1][0] is the first
    // fighter of the second area. Unlike the later rounds in ArenaInfo, each round here repeats
    // the whole fighter, so no lookup in the eight is needed.
    std::vector<std::vector<WholeBattleFighter>> TotalTop8Fighter{}, TotalTop4Fighter{}, TotalTop2Fighter{};
    // One level less than the rounds above, as an area has a single winner; here the only index is
    // the area, and likewise for the bets below.
    std::vector<WholeBattleFighter> TotalFinalWinner{};
    std::vector<WholeBattleBet> TotalBetInfo{};
    std::vector<CardSlot> Camp{}, Backup{}; // the player's line-up in the heroes' contest
    std::vector<int> BattleForm{};
    // The outer index counts the player's line-ups and not the areas, unlike the lists of
    // fighters. TotalBattleForm goes with it by the same index, and there are no substitutes in
    // this contest's lists.
    std::vector<std::vector<CardSlot>> TotalCamp{}; // the three in the teams' contest
    std::vector<std::vector<int>> TotalBattleForm{};
    FIELDS(result, WholeBattleStatus, LeftSecond, WHBPlayerEnrolArea, TotalTop8Fighter, TotalTop4Fighter,
           TotalTop2Fighter, TotalFinalWinner, TotalBetInfo, Camp, Backup, BattleForm, TotalCamp, TotalBattleForm)
};

struct YingXiongHuiEnter { // the heroes' contest
    FIELDS()
    MESSAGE(YingXiongHuiEnter, 0x2258, 0x6258)
    using Answer = WholeBattleState;
};
inline Reply<YingXiongHuiEnter> YingXiongHuiEnterData;

struct YingXiongHuiBaoMing {
    // All three are lists of int, so the compiler won't notice if two are swapped. The form stands
    // before the substitutes here, while ArenaEnrol has it last, and the cards go as plain slot
    // numbers instead of CardSlot.
    std::vector<int> auiCampCardSlot{}, aiBattleForm{}, auiBackupCardSlot{};
    FIELDS(auiCampCardSlot, aiBattleForm, auiBackupCardSlot)
    MESSAGE(YingXiongHuiBaoMing, 0x2257, 0x6257, .refusal = Refusal::handler)
    using Answer = ResultOnly;
};
inline Reply<YingXiongHuiBaoMing> YingXiongHuiBaoMingData;

struct QunYingHuiEnter { // the teams' contest
    FIELDS()
    MESSAGE(QunYingHuiEnter, 0x2237, 0x6237)
    using Answer = WholeBattleState;
};
inline Reply<QunYingHuiEnter> QunYingHuiEnterData;

struct QunYingHuiBaoMing {
    // One inner list for each line-up, with the form of a line-up at the same outer index as its
    // cards. Dropping an empty line-up from just one of the two would give the later ones a wrong
    // form.
    std::vector<std::vector<int>> auiCampCardSlot{}, aiBattleForm{};
    FIELDS(auiCampCardSlot, aiBattleForm)
    MESSAGE(QunYingHuiBaoMing, 0x2236, 0x6236, .refusal = Refusal::handler)
    using Answer = ResultOnly;
};
inline Reply<QunYingHuiBaoMing> QunYingHuiBaoMingData;

// Serves either contest, whatever its name suggests: uiBattleType chooses. The answer doesn't
// repeat the type, so the reader has to remember which contest was asked for.
struct QunYingReward {
    DF::EWholeBattleType uiBattleType{};
    FIELDS(uiBattleType)
    MESSAGE(QunYingReward, 0x2238, 0x6238, .refusal = Refusal::handler)

    struct Answer {
        int result{};
        std::vector<PlaceReward> akWholeBattleInfo{};
        FIELDS(result, akWholeBattleInfo)
    };
};
inline Reply<QunYingReward> QunYingRewardData;

// The champions of earlier contests.
struct QunXiongRiZhi {
    DF::EWholeBattleType uiBattleType{};
    FIELDS(uiBattleType)
    MESSAGE(QunXiongRiZhi, 0x2235, 0x6235, .refusal = Refusal::handler)

    struct Champion {
        // The area is written in the entry itself, so find a champion by this field and not by
        // position, as one would in TotalFinalWinner.
        DF::EWholeBattleArea uiBattleArea{};
        std::string acAreaName{}, acCharName{};
        FIELDS(uiBattleArea, acAreaName, acCharName)
    };
    struct Contest {
        int Year{}, Month{}, Day{};
        std::vector<Champion> kChampionInfo{};
        FIELDS(Year, Month, Day, kChampionInfo)
    };
    struct Answer {
        int result{};
        std::vector<Contest> BattleLogInfo{};
        FIELDS(result, BattleLogInfo)
    };
};
inline Reply<QunXiongRiZhi> QunXiongRiZhiData;

struct ReportList {
    // The knock-out numbers are 10 less than in ArenaReportList: the final is 17 there and 7 here,
    // while 0 means the same in both. Passing one list's number to the other asks for the wrong
    // fights.
    int uiType{}; // 0 the player's own; 1 to 4 the quarter-finals, 5 and 6 the semi-finals, 7 the final
    // Area and type are needed beside the number because each area of each contest has its own
    // knock-out rounds. The answer names neither, so they must be remembered for the ReportView
    // that follows.
    DF::EWholeBattleArea uiBattleArea{};
    DF::EWholeBattleType uiBattleType{};
    FIELDS(uiType, uiBattleArea, uiBattleType)
    MESSAGE(ReportList, 0x223B, 0x623B, .refusal = Refusal::handler)
    using Answer = ArenaReportList::Answer;
};
inline Reply<ReportList> ReportListData;

struct ReportView {
    std::uint32_t uiReportId{};
    DF::EWholeBattleArea uiBattleArea{};
    DF::EWholeBattleType uiBattleType{};
    FIELDS(uiReportId, uiBattleArea, uiBattleType)
    MESSAGE(ReportView, 0x223C, 0x623C, .refusal = Refusal::handler)
    using Answer = GroupRecord;
};
inline Reply<ReportView> ReportViewData;

struct BattleGuessBet {
    DF::EWholeBattleType uiBattleType{};
    // The area of the contest in which the bet is laid; uiBetAreaId below is a different thing,
    // half of the fighter's identity.
    DF::EWholeBattleArea uiBattleArea{};
    // Character first and area second, the other way round from WholeBattleBet and
    // WholeBattleFighter. Both are the same integer type, so a swap would compile and name
    // somebody else.
    std::uint32_t uiBetCharId{}, uiBetAreaId{};
    std::int64_t uiGold{};
    FIELDS(uiBattleType, uiBattleArea, uiBetCharId, uiBetAreaId, uiGold)
    MESSAGE(BattleGuessBet, 0x2120, 0x6120, .refusal = Refusal::handler)

    struct Answer {
        int result{};
        std::optional<std::int64_t> uiRemainGold{};
        FIELDS(result, uiRemainGold)
    };
};
inline Reply<BattleGuessBet> BattleGuessBetData;

// ---- world bosses -------------------------------------------------------------------------------------------------

enum class WorldBossStatus { early = 0, open = 1, notOnThisServer = 9 };

struct GetSaberInfo {
    FIELDS()
    MESSAGE(GetSaberInfo, 0x220B, 0x620B, .refusal = Refusal::handler)

    struct Answer {
        int result{};
        WorldBossStatus uiStatus{};
        // Which of the two it counts depends on uiStatus: with early it runs to the boss's coming,
        // with open to its going. Read the status first.
        int uiRestSec{};     // until the boss comes, or goes
        int uiColdDownSec{}; // until the player may fight again
        // The id alone doesn't find the row, since the level is part of the key; keep uiBossLv
        // beside it when the boss changes.
        CharId uiBossId{};   // with the level a WorldBoss row
        int uiBossLv{};
        std::int64_t uiBossHp{};
        ECardNation uiNation{}; // whose heroes do twice the damage
        int uiReviveNum{};      // fights paid for so far
        std::int64_t uiDamageSum{};
        FIELDS(result, uiStatus, uiRestSec, uiColdDownSec, uiBossId, uiBossLv, uiBossHp, uiNation, uiReviveNum,
               uiDamageSum)
    };
};
inline Reply<GetSaberInfo> GetSaberInfoData;

struct DamageRow {
    int uiRank{};
    std::string acName{};
    std::int64_t uiDamage{};
    FIELDS(uiRank, acName, uiDamage)
};

struct GetDamageRank {
    FIELDS()
    MESSAGE(GetDamageRank, 0x202B, 0x602B, .refusal = Refusal::handler)

    struct Answer {
        int result{};
        std::vector<DamageRow> kDamageRank{};
        // Given apart from the rows, so the player's rank can be shown without searching
        // kDamageRank for a name.
        int uiSelfRank{};
        FIELDS(result, kDamageRank, uiSelfRank)
    };
};
inline Reply<GetDamageRank> GetDamageRankData;

struct FightBoss {
    int uiIsFree{};
    FIELDS(uiIsFree)
    MESSAGE(FightBoss, 0x202C, 0x602C, .refusal = Refusal::handler)

    struct Item {
        CharId uiItemId{};
        int uiItemNum{};
        FIELDS(uiItemId, uiItemNum)
    };
    // Copying this into fightGroupData keeps the GroupRecord part alone, because that store's type
    // has no room for the rest. Damage, gold and items must therefore be read from FightBossData.
    struct Answer : GroupRecord {           // with what the fight has brought
        std::optional<int> uiFightResult{}; // 1: the boss fell
        // Empty means that no value is there, and 0 is a real number of hit points. Reading an
        // empty one as 0 would show a living boss as fallen.
        std::optional<std::int64_t> uiBossHp{};
        std::int64_t uiDamage{};
        std::int64_t uiGold{}, uiExp{};
        std::optional<std::int64_t> uiRestGold{}, uiRestMoney{}; // what the player has now
        std::vector<Item> kItems{};
        using Extends = GroupRecord;
        FIELDS(uiFightResult, uiBossHp, uiDamage, uiGold, uiExp, uiRestGold, uiRestMoney, kItems)
    };
};
inline Reply<FightBoss> FightBossData;

// With catalogue::never in place of a request number it isn't asked for but just arrives. It
// brings the boss's id, level and hit points; status, times and nation aren't in it and still have
// to come from GetSaberInfo.
struct RefreshBossInfo {
    FIELDS()
    MESSAGE(RefreshBossInfo, catalogue::never, 0x6808, .road = Road::none, .refusal = Refusal::handler)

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
    MESSAGE(GetBossResult, 0x202D, 0x602D, .road = Road::none, .refusal = Refusal::handler)

    struct Hitter {
        std::string acName{};
        FIELDS(acName)
    };
    struct Answer {
        // uiBossType has no default but 0, so look at it only once an answer is there.
        int result{}, uiBossType{};
        std::string acHitterName{};
        std::vector<Hitter> kHitters{}; // of each of the boss's forms
        std::vector<DamageRow> kDamageRank{};
        FIELDS(result, uiBossType, acHitterName, kHitters, kDamageRank)
    };
};
inline Reply<GetBossResult> GetBossResultData;

// ---- boss fragments -----------------------------------------------------------------------------------------------

// What the server has just given for surplus fragments.
struct AddedItem {
    CharId uiItemID{};
    std::int64_t uiItemNum{};
    FIELDS(uiItemID, uiItemNum)
};

// Its FragmentInfo is the player's store of boss fragments.
struct GetBossInfo {
    FIELDS()
    MESSAGE(GetBossInfo, 0x20F8, 0x60F8, .refusal = Refusal::handler)

    struct Boss {
        CharId id{}; // a BossCompose row
        FIELDS(id)
    };
    struct Answer {
        int result{};
        std::vector<Boss> uiBossInfo{};
        std::vector<ItemInfo> FragmentInfo{};
        std::vector<AddedItem> AddItemInfo{};
        int iRemainTime{};
        // Unlike iRemainTime beside it this one may be absent, which is not the same as a time
        // that has run down to 0.
        std::optional<int> iBossRemainTime{};
        FIELDS(result, uiBossInfo, FragmentInfo, AddItemInfo, iRemainTime, iBossRemainTime)
    };
};
inline Reply<GetBossInfo> GetBossInfoData;

struct BossSuiPianHeCheng {
    CharId uiBossID{};
    FIELDS(uiBossID)
    MESSAGE(BossSuiPianHeCheng, 0x20F9, 0x60F9, .refusal = Refusal::handler)

    struct Answer : CombatPower {
        using Extends = CombatPower;
        int result{};
        CharId uiBossID{};
        // Absent and empty differ: without a value there is no new list to take over, while a
        // value with no elements is a store that holds no fragments. Test the optional before
        // replacing what GetBossInfo gave.
        std::optional<std::vector<ItemInfo>> FragmentInfo{};
        std::vector<AddedItem> AddItemInfo{};
        std::optional<std::int64_t> Gold{};
        FIELDS(result, uiBossID, FragmentInfo, AddItemInfo, Gold)
    };
};
inline Reply<BossSuiPianHeCheng> BossSuiPianHeChengData;

struct BossSuiQiangDuo {
    CharId uiFragmentID{};
    FIELDS(uiFragmentID)
    MESSAGE(BossSuiQiangDuo, 0x20FA, 0x60FA, .refusal = Refusal::handler)

    struct Rival {
        // Send this number back and not the position in the vector; sorting or filtering the
        // rivals would otherwise start a fight with another one.
        int iIndex{}; // names the rival in BossSuiFight
        std::string acName{};
        // uiLootRate is a grade out of an enumeration kept as an int, so it must not be printed as
        // a percentage.
        int uiLevel{}, uiLootRate{}; // of DF::EShowRate
        int uiIsRobot{};
        std::vector<CampInfo> m_kCamp{};
        FIELDS(iIndex, acName, uiLevel, uiLootRate, uiIsRobot, m_kCamp)
    };
    struct Answer {
        int result{};
        // The first divided by the second, rounded down, is the number of fights the player can
        // pay for: 25 points at 10 a fight make two. Guard against a cost of 0, which is the
        // default, before dividing.
        int uiFriendValue{}, uiCostFriendValue{}; // friend points held, and what one fight costs
        std::vector<Rival> BattlePlayerInfo{};
        FIELDS(result, uiFriendValue, uiCostFriendValue, BattlePlayerInfo)
    };
};
inline Reply<BossSuiQiangDuo> BossSuiQiangDuoData;

struct BossSuiFight {
    // The rival goes by index alone, with no name or id to check it by, so iIndex makes sense only
    // with the BossSuiQiangDuo answer it was taken from.
    int iType{}, iIndex{};
    FIELDS(iType, iIndex)
    MESSAGE(BossSuiFight, 0x20FB, 0x60FB, .refusal = Refusal::handler)
    using Answer = GroupRecord;
};
inline Reply<BossSuiFight> BossSuiFightData;
