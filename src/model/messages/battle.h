/*
 * Declares the requests and answers for stages and sweeps, the tower, the maze and the line-up,
 * with the Reply objects that belong to them. A stage runs from BattleStart, asked once for each
 * wave, to BattleDrop, which settles the win; SaoDang skips the fight and brings much the same
 * things, so both answers extend Spoils. At the end stands fightGroupData, the one place for the
 * record of the current wave, filled by campaign and arena fights alike. Members that are optional
 * may be missing from an answer and have to be tested before use.
 */
#pragma once

#include "core/perLogin.h"
#include "core/session.h"
#include "model/PlayerRecord.h"
#include "model/messages/GroupRecord.h"
#include "model/messages/RankReward.h"
#include "model/rewards.h"

// The messages of battles, the campaign and the line-up.

// ---- battles and stages -------------------------------------------------------------------------------------------

// Asks for one wave, from 1; each answer is the battle's new record, fightGroupData.
struct BattleStart {
    CharId uiStageID{};
    // Has to be set, as the default 0 is before the first wave. A battle of three waves is asked
    // for three times, with 1, 2 and 3, and each record takes the place of the one before in
    // fightGroupData.
    int uiGroup{};
    std::vector<int> uiOrder{};
    std::uint32_t uiHelpCID{};
    FIELDS(uiStageID, uiGroup, uiOrder, uiHelpCID)
    MESSAGE(BattleStart, 0x2013, 0x6013, .overlay = Overlay::exempt)
    using Answer = GroupRecord;
};
inline Reply<BattleStart> BattleStartData;

// What a won stage and a sweep bring alike. Some things come several times, by the kind of stage.
struct Spoils : CombatPower {
    using Extends = CombatPower;
    std::vector<CardInfo> kCards{};
    std::vector<DropItem> uiDropItem{};
    // They begin at 1 and not at 0 like the other numbers, so that spoils in which nobody has set
    // them count once instead of not at all.
    int uiDropRateCommenCard = 1, uiDropRateEliteCard = 1, uiDropRateCommenStone = 1, uiDropRateEliteEquip = 1;
    std::optional<int> uiStamina{};
    std::optional<std::int64_t> uiCampExpPool{};
    FIELDS(kCards, uiDropItem, uiDropRateCommenCard, uiDropRateEliteCard, uiDropRateCommenStone, uiDropRateEliteEquip,
           uiStamina, uiCampExpPool)
};

// The settlement of a won stage. dropCampExp is the client's own mark.
struct BattleDrop {
    CharId uiStageID{};
    FIELDS(uiStageID)
    MESSAGE(BattleDrop, 0x2014, 0x6014)

    struct BossFragment {
        CharId uiBossPatchID{};
        int uiBossPatchNum{};
        FIELDS(uiBossPatchID, uiBossPatchNum)
    };
    // The Extends below must name Spoils even though Spoils has one of its own. Without it the
    // inherited name would be found, which is CombatPower, and the level between with its cards
    // and drops would be passed over.
    struct Answer : Spoils {
        using Extends = Spoils;
        int result{};
        std::optional<StageInfo> kStage{};
        // Bare ids without a count, unlike the boss fragments in the next line, which carry a
        // number each.
        std::vector<CharId> uiItemID{}, uiEquipID{};
        std::vector<BossFragment> uiBossReward{};
        std::optional<std::int64_t> uiExp{}, uiGold{};
        std::optional<int> uiFriendPoint{};
        int uiStar{};
        // dropCampExp stands in FIELDS like the members that come from the server, though the
        // client writes it; it is 0 until then.
        std::int64_t uiTotalDamage{}, dropCampExp{};
        FIELDS(result, kStage, uiItemID, uiEquipID, uiBossReward, uiExp, uiGold, uiFriendPoint, uiStar, uiTotalDamage,
               dropCampExp)
    };
};
inline Reply<BattleDrop> BattleDropData;

struct BattleRevive {
    CharId uiStageID{};
    bool bIsRestart{};
    FIELDS(uiStageID, bIsRestart)
    MESSAGE(BattleRevive, 0x2018, 0x6018, .overlay = Overlay::exempt)

    struct Answer {
        int result{};
        // When there is no value, leave the money shown as it is; taking it for 0 would show the
        // player as having none.
        std::optional<std::int64_t> uiMoney{};
        FIELDS(result, uiMoney)
    };
};
inline Reply<BattleRevive> BattleReviveData;

struct BattleHeroStage {
    FIELDS()
    MESSAGE(BattleHeroStage, 0x2019, 0x6019)

    struct Answer {
        int result{}, uiType{}, uiChapter{}, uiLeftSec{};
        FIELDS(result, uiType, uiChapter, uiLeftSec)
    };
};
inline Reply<BattleHeroStage> BattleHeroStageData;

struct AssistanceFriend {
    CharId uiStageID{};
    FIELDS(uiStageID)
    MESSAGE(AssistanceFriend, 0x2011, 0x6011)

    struct Helper {
        std::uint32_t m_uiCID{};
        CharId m_uiLeaderID{};
        std::string m_acPlayerName{};
        std::int64_t m_uiShenbing{};
        FIELDS(m_uiCID, m_uiLeaderID, m_acPlayerName, m_uiShenbing)
    };
    struct Answer {
        int result{};
        std::vector<Helper> helpT{};
        FIELDS(result, helpT)
    };
};
inline Reply<AssistanceFriend> AssistanceFriendData;

struct BlessPk {
    FIELDS()
    MESSAGE(BlessPk, 0x2012, 0x6012)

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
    MESSAGE(SaoDang, 0x223F, 0x623F)

    struct Answer : Spoils {
        using Extends = Spoils;
        int result{};
        // The answer repeats the stage and the times, so it can be matched to its request. These
        // members, the item lists, exp and gold are named differently from BattleDrop's, so code
        // shared by the two can use just the Spoils part.
        CharId stageId{};
        int uiTimes{};
        std::vector<CharId> arrItemId{}, arrEquipId{};
        std::optional<std::int64_t> exp{}, gold{};
        FIELDS(result, stageId, uiTimes, arrItemId, arrEquipId, exp, gold)
    };
};
inline Reply<SaoDang> SaoDangData;

struct GuoJiaGuanQia {
    FIELDS()
    MESSAGE(GuoJiaGuanQia, 0x2211, 0x6211, .refusal = Refusal::handler)

    struct Nation { // whose cards may fight
        ECardNation NationInfo{};
        FIELDS(NationInfo)
    };
    struct Difficulty {
        // Test this before anything else in the entry: RewardID and HelpID have defaults, so even
        // a difficulty that isn't offered names a chest and a helper.
        CharId StageID{}; // none: isn't offered
        int StageType{};  // from common to hell
        int Winflag{};
        CharId RewardID = "GA21"_id, HelpID = "YZ21"_id; // the chest, and who assists
        FIELDS(StageID, StageType, Winflag, RewardID, HelpID)
    };
    struct Answer {
        // NationCount comes as a number of its own beside the list NationInfos, and nothing here
        // keeps the two equal. Loop over the vector's size.
        int result{}, NationCount{};
        std::vector<Nation> NationInfos{};
        std::vector<Difficulty> StageInfos{};
        // What is left is the first less the second: with 5 allowed and 2 used, 3 remain. An
        // answer that hasn't been filled also gives 5 - 0 = 5, so it can't be told from a fresh
        // day by these alone.
        int ChallengeNum = 5, ChallengeCurrentNum{}; // allowed and used
        std::optional<int> RedFlag{};
        CharId BlessId{}, ZhuJiangId{}; // the blessing in force, and the enemy's leader
        std::string Background{};
        FIELDS(result, NationCount, NationInfos, StageInfos, ChallengeNum, ChallengeCurrentNum, RedFlag, BlessId,
               ZhuJiangId, Background)
    };
};
inline Reply<GuoJiaGuanQia> GuoJiaGuanQiaData;

struct GuoJiaGuanQiaBless {
    FIELDS()
    MESSAGE(GuoJiaGuanQiaBless, 0x2212, 0x6212)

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
    MESSAGE(TowerProgressInfo, 0x224B, 0x624B)

    struct Answer {
        int result{};
        // Each of the four may be missing by itself, so one having a value says nothing about the
        // others. Progress 0 is a value and not a missing one.
        std::optional<int> uiProgress{}, uiJumpTo{}, uiCTimes{}, uiFTimes{};
        FIELDS(result, uiProgress, uiJumpTo, uiCTimes, uiFTimes)
    };
};
inline Reply<TowerProgressInfo> TowerProgressInfoData;

// The answer to TowerAccount: the card flipped at a fifth floor.
struct TowerAccountRet {
    FIELDS()
    MESSAGE(TowerAccountRet, catalogue::never, 0x680A, .road = Road::none)

    struct Answer {
        int result{};
        // Just one card, for a single floor; the cards of a sprint come as a list in TowerFanpan.
        CharId uiFanPaiDropId{};
        FIELDS(result, uiFanPaiDropId)
    };
};
inline Reply<TowerAccountRet> TowerAccountRetData;

// Its answer number is the same as TowerAccountRet's, so the answer is read from
// TowerAccountRetData and there is no TowerAccountData. A Reply here would make a second store for
// the same number, which is why just a catalogue entry is made below.
struct TowerAccount {
    FIELDS()
    MESSAGE(TowerAccount, 0x224A, 0x680A)
    using Answer = TowerAccountRet::Answer;
};
inline const catalogue::Entry TowerAccountEntry{TowerAccount::info()}; // its answer has a store already

// A push: the cards flipped on a sprint over several floors.
struct TowerFanpan {
    FIELDS()
    MESSAGE(TowerFanpan, catalogue::never, 0x680B, .road = Road::none)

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
    MESSAGE(RidingAlone, 0x223D, 0x623D)

    struct Answer {
        int result{};
        CharId uiAdventureId{};
        int uiMoveTimes{}, uiLeftSecs{};
        std::optional<std::int64_t> uiAddMoney{}, uiAddCampExp{};
        FIELDS(result, uiAdventureId, uiMoveTimes, uiLeftSecs, uiAddMoney, uiAddCampExp)
    };
};
inline Reply<RidingAlone> RidingAloneData;

// ---- the maze -----------------------------------------------------------------------------------------------------

// The board as the player left it: 20 squares with an event each.
struct MiGongHuoDong {
    FIELDS()
    MESSAGE(MiGongHuoDong, 0x2225, 0x6225, .refusal = Refusal::handler)

    struct Answer {
        int result{};
        CharId uiMapID{};
        std::vector<CharId> EventInfos{};
        // EventInfos counts from 0, so the event under the player is EventInfos[uiStep - 1]:
        // square 1 is element 0 and square 20 element 19. Check for 0, the default, since it would
        // reach before the first element.
        int uiStep{};                     // the square, from 1
        // The first counts up with use, so compare it with the number of free rolls allowed
        // instead of showing it as what is left.
        int uiFreeCount{}, iRemainTime{}; // free rolls used, and seconds to the next
        int uiLoops{}, uiShenRollCount{}; // laps done, chosen rolls bought
        std::vector<RankReward> RewardInfos{};
        std::vector<ECardNation> aeValidNation{};
        FIELDS(result, uiMapID, EventInfos, uiStep, uiFreeCount, iRemainTime, uiLoops, uiShenRollCount, RewardInfos,
               aeValidNation)
    };
};
inline Reply<MiGongHuoDong> MiGongHuoDongData;

struct MiGongShaiZi {
    int iType{}, uiNum{};
    FIELDS(iType, uiNum)
    MESSAGE(MiGongShaiZi, 0x2227, 0x6227, .refusal = Refusal::handler)

    struct Answer {
        // The answer tells the number rolled but not the new square, so that has to be worked out
        // from the square before: from 5, a roll of 4 leads to 9.
        int result{}, uiRollNum{}, uiFreeCount{}, iRemainTime{}, uiLoops{};
        std::vector<CharId> EventInfos{}; // after a lap there are others
        // Same name as in MiGongHuoDong but another type: BoxItem here, RankReward there, so one
        // can't be assigned to the other.
        std::vector<BoxItem> RewardInfos{};
        std::optional<std::int64_t> uiMoney{};
        FIELDS(result, uiRollNum, uiFreeCount, iRemainTime, uiLoops, EventInfos, RewardInfos, uiMoney)
    };
};
inline Reply<MiGongShaiZi> MiGongShaiZiData;

struct MiGongPaiHang {
    int uiQueryRank{};
    FIELDS(uiQueryRank)
    MESSAGE(MiGongPaiHang, 0x2226, 0x6226, .refusal = Refusal::handler)

    struct Rank {
        // A row of this message's own, scoped inside it; the message Rank in arena.h is an
        // unrelated type in spite of the name.
        int rank{};
        std::string name{};
        int Loop{};
        FIELDS(rank, name, Loop)
    };
    struct Answer {
        int result{};
        std::vector<Rank> kRanks{};
        FIELDS(result, kRanks)
    };
};
inline Reply<MiGongPaiHang> MiGongPaiHangData;

// ---- the line-up --------------------------------------------------------------------------------------------------

struct cardFomation {
    std::vector<int> iOrder{};
    FIELDS(iOrder)
    MESSAGE(cardFomation, 0x2201, 0x6201)
    using Answer = ResultOnly;
};
inline Reply<cardFomation> cardFomationData;

struct GetBattleInfo {
    TroopType eTroopType{};
    FIELDS(eTroopType)
    MESSAGE(GetBattleInfo, 0x201A, 0x601A)

    struct Answer {
        int result{};
        // One store serves all the troops, and this tells whose line-up it holds. Compare it with
        // the troop wanted before using the lists, since an answer for another troop looks just
        // the same.
        TroopType eTroopType{};
        std::vector<CardSlot> kCamp{}, kBackup{};
        std::vector<int> aiBattleForm{};
        FIELDS(result, eTroopType, kCamp, kBackup, aiBattleForm)
    };
};
inline Reply<GetBattleInfo> GetBattleInfoData;

struct setBattleInfo {
    TroopType eTroopType{};
    std::vector<CardSlot> kCamp{}, kBackup{};
    std::vector<int> aiBattleForm{};
    FIELDS(eTroopType, kCamp, kBackup, aiBattleForm)
    MESSAGE(setBattleInfo, 0x2243, 0x6243)

    struct Answer {
        // The whole line-up comes back beside the result, so check the result first and then take
        // the lists from here and not from what was sent.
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
    // Each inner list has three numbers in a fixed order: {0, 14, 0} puts card slot 14 into the
    // first camp place, and {2, 999, 1} takes the third substitute off. With the last number wrong
    // the change would hit the other row.
    std::vector<std::vector<int>> akCardSetOutInfo{};
    // Sent along with the list but not worked out from it here, so the sender has to set it.
    int uiSize{};
    FIELDS(akCardSetOutInfo, uiSize)
    MESSAGE(CardBattle, 0x2010, 0x6010)

    struct Placement {
        // The order differs from the request's triples: the kind of place comes first here and
        // last there. The list's name differs as well, by a single letter's case, Setout against
        // SetOut.
        int uiCampType{}, uiCampIndex{}, uiCardSlotIndex{};
        FIELDS(uiCampType, uiCampIndex, uiCardSlotIndex)
    };
    struct Answer : CombatPower {
        using Extends = CombatPower;
        int result{};
        std::vector<Placement> akCardSetoutInfo{};
        FIELDS(result, akCardSetoutInfo)
    };
};
inline Reply<CardBattle> CardBattleData;

// The wave that is fought or about to be: whichever message has started the battle puts its record here.
inline PerLogin<std::optional<GroupRecord>> fightGroupData;
