#pragma once

#include "core/DF/limits.h"
#include "core/Message.h"
#include "core/moments.h"
#include "tables/CharId.h"

#include <algorithm>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

// The client's copy of what the server knows of the player, filled by the role answer and kept true by the answers'
// handlers. Everything that a screen shows of the player comes from here. The names are the server's.

inline constexpr int emptySlot = 999; // an empty place in camps, equipment places, substitutes and formations
using DF::MAX_LIMIT_SLOT;             // the highest slot that something new may take
inline constexpr int campCount = 5;

// ---- what the player owns -----------------------------------------------------------------------------------------

struct CardInfo {
    int m_iSlotId{}; // 0 is the leader's
    CharId m_uiCardId{};
    int m_uiCardLv{};   // evolution, up to 11
    int m_uiCardLock{}; // 1: neither sold nor used up
    int m_uiColor{};
    FIELDS(m_iSlotId, m_uiCardId, m_uiCardLv, m_uiCardLock, m_uiColor)
};

struct ItemInfo {
    CharId m_uiItemID{};
    std::int64_t m_uiNum{};
    FIELDS(m_uiItemID, m_uiNum)
};

struct EquipInfo {
    int m_iSlotId{};
    CharId m_uiEquipId{};
    int m_uiEquipLv{};
    FIELDS(m_iSlotId, m_uiEquipId, m_uiEquipLv)
};

struct MeachineInfo { // a spirit
    int m_iSlotId{};
    CharId m_uiMeachineId{};
    int m_uiMeachineLv{};
    int m_uiMeachineExp{};
    bool isXianLinOn{}; // stands in a camp; the client's own mark
    FIELDS(m_iSlotId, m_uiMeachineId, m_uiMeachineLv, m_uiMeachineExp, isXianLinOn)
};

// ---- the line-up --------------------------------------------------------------------------------------------------

struct CampEquip { // by type of equipment
    int m_uiEquipIndex{emptySlot};
    FIELDS(m_uiEquipIndex)
};

struct CampMeachine { // eight in each camp
    int m_uiMeachineIndex{emptySlot};
    CharId m_uiMeachineId{};
    int m_uiMeachineLv{};
    FIELDS(m_uiMeachineIndex, m_uiMeachineId, m_uiMeachineLv)
};

struct CampInfo {
    int m_uiCardIndex{emptySlot}; // the slot of the card that stands here
    CharId m_uiCardId{};
    int m_uiCardLv{};
    std::int64_t m_uiExp{}; // of the camp, not of the card
    std::vector<CampEquip> m_akEquips{};
    std::vector<CampMeachine> m_akMeachines{};
    FIELDS(m_uiCardIndex, m_uiCardId, m_uiCardLv, m_uiExp, m_akEquips, m_akMeachines)
};

struct CampPro { // what the server computed for a camp
    int uiLv{};
    std::int64_t uiHP{}, uiAttack{}, uiSpeed{};
    FIELDS(uiLv, uiHP, uiAttack, uiSpeed)
};

// Answers that change the combat power bring it along; each part may be missing.
struct CombatPower {
    std::optional<std::int64_t> uiShenbing{};
    std::optional<std::vector<std::int64_t>> uiCampShenbing{};
    std::optional<std::vector<CampPro>> kCampPro{};
    FIELDS(uiShenbing, uiCampShenbing, kCampPro)
};

// A substitute's place travels as three numbers in a row.
struct BackupCamp {
    int index{}; // from 0
    int cardSlot{emptySlot};
    bool unlocked{};
};
bool read(const Json&, BackupCamp&);
bool write(Json&, const BackupCamp&);

struct CardSlot {
    int uiCardSlot{emptySlot};
    FIELDS(uiCardSlot)
};

enum class TroopType { common, harem, maze, nation };

struct TroopFormation {
    TroopType eTroopType{};
    std::vector<CardSlot> kCamp{}, kBackup{};
    std::vector<int> aiBattleForm{}; // which camp, from 1, fights in each place
    FIELDS(eTroopType, kCamp, kBackup, aiBattleForm)
};

// ---- progress -----------------------------------------------------------------------------------------------------

struct Concubine { // a beauty of the harem
    CharId uiBeautyId{}, uiCardID{};
    int uiFavor{};
    int bActive{}; // 0 not met, 1 waits to be taken in, 2 lives in the harem
    int uiCardLv{};
    int LvUpExp{};
    int faceLv{};
    FIELDS(uiBeautyId, uiCardID, uiFavor, bActive, uiCardLv, LvUpExp, faceLv)
};

struct VolumeCard { // the album's memory of a card
    CharId uiCardId{};
    int eStatus{};  // 0 new, 1 seen
    int uiCardLv{}; // the highest ever owned
    FIELDS(uiCardId, eStatus, uiCardLv)
};

struct StageInfo {
    CharId uiStageID{};
    int uiStar{};
    int uiWinTotal{}, uiLoseTotal{}, uiWinDay{};
    FIELDS(uiStageID, uiStar, uiWinTotal, uiLoseTotal, uiWinDay)
};

struct Vitality { // a daily task
    CharId uiVitalityId{};
    int uiDayNum{};
    FIELDS(uiVitalityId, uiDayNum)
};

struct LandReward {
    int uiDayNum{};
    int bCanGet{};
    FIELDS(uiDayNum, bCanGet)
};

struct TowerProgress {
    int uiProgress{}; // the floor reached
    int uiJumpTo{};   // the floor that the next climb starts from
    int uiCTimes{}, uiFTimes{};
    FIELDS(uiProgress, uiJumpTo, uiCTimes, uiFTimes)
};

struct PlayerRecord {
    std::uint32_t m_uiCID{};
    std::string m_acPlayerName{};
    std::string m_acAccount{}; // empty for a guest
    std::int64_t m_uiMoney{};  // diamonds
    std::int64_t m_uiGold{};
    int m_uiStamina{};
    int m_uiFriend{}; // friendship points, at most 5000
    std::int64_t m_uiEXP{}, m_uiVipEXP{}, m_uiCampExp{};
    std::int64_t m_uiShenbing{}; // combat power
    std::vector<std::int64_t> m_uiCampShenbing{};
    int m_uiScore{}; // of the daily tasks
    std::int64_t m_uiArenaReputation{};
    int m_uiArenaRanking{};
    int m_uiTowerPro{};
    CharId m_uiLeaderCard{};
    int m_uiHaremLv{};
    std::vector<CharId> m_uiSkillsCardIds{}; // whose skills take the place of the leader's four
    std::vector<int> m_uiBattleForm{};       // which camp, from 1, fights in each place
    CharId m_uiBlessID{};
    int m_uiBlessFreeTimes{};
    CharId m_uiStageID{}, m_uiStageExID{}; // how far the common and the elite campaign have come
    int m_uiRemainPapapaNums{};            // banquets left
    int m_uiHaremLotteryTimes{};
    int m_uiNewMailNum{};
    int m_dwGetFR{}; // first recharge: 1 not yet, 0 its gift waits, 2 gift taken
    int uiTodayShareTimes{};
    int m_uiExGoldDayNum{}, m_uiExCmapExpDayNum{};
    int m_iFriendNum{};
    int m_kNationStageRedFlag{};
    int uiRestTime{}; // seconds to the next free draw
    CharId m_uiBeautyId{};
    int beautyIndex{};                  // the girl last looked at; the client's own
    std::vector<CharId> HaremGuaItem{}; // chests uncovered in the last scratch card
    std::optional<TroopFormation> haremBattle{};
    std::vector<CardInfo> m_kCards{};
    std::vector<ItemInfo> m_kItems{};
    std::vector<EquipInfo> m_kEquips{};
    std::vector<MeachineInfo> m_kMechines{};
    std::vector<CampInfo> m_kCamp{};
    std::vector<BackupCamp> m_kBackupCamp{};
    std::vector<CampPro> kCampPro{};
    std::vector<Concubine> m_kConcubines{};
    std::vector<VolumeCard> m_kVolume{};
    std::vector<StageInfo> m_kStageInfo{};
    std::vector<Vitality> m_kVitalities{};
    std::vector<CharId> m_kReward{}; // tasks whose reward was taken
    std::vector<LandReward> m_kLandRewards{};
    FIELDS(m_uiCID, m_acPlayerName, m_acAccount, m_uiMoney, m_uiGold, m_uiStamina, m_uiFriend, m_uiEXP, m_uiVipEXP,
           m_uiCampExp, m_uiShenbing, m_uiCampShenbing, m_uiScore, m_uiArenaReputation, m_uiArenaRanking, m_uiTowerPro,
           m_uiLeaderCard, m_uiHaremLv, m_uiSkillsCardIds, m_uiBattleForm, m_uiBlessID, m_uiBlessFreeTimes, m_uiStageID,
           m_uiStageExID, m_uiRemainPapapaNums, m_uiHaremLotteryTimes, m_uiNewMailNum, m_dwGetFR, uiTodayShareTimes,
           m_uiExGoldDayNum, m_uiExCmapExpDayNum, m_iFriendNum, m_kNationStageRedFlag, uiRestTime, m_uiBeautyId,
           beautyIndex, HaremGuaItem, haremBattle, m_kCards, m_kItems, m_kEquips, m_kMechines, m_kCamp, m_kBackupCamp,
           kCampPro, m_kConcubines, m_kVolume, m_kStageInfo, m_kVitalities, m_kReward, m_kLandRewards)
};

// ---- the role record ----------------------------------------------------------------------------------------------

struct GetRoleInfo {
    std::string acDeviceModel{}, acResolution{}, acISP{};
    int eNetworkType{};
    std::string acDeviceSysVer{};
    int eDeviceType{};
    std::string acVersion{};
    FIELDS(acDeviceModel, acResolution, acISP, eNetworkType, acDeviceSysVer, eDeviceType, acVersion)
    MESSAGE(GetRoleInfo, 0x220A, 0x620A)

    struct Answer {
        int result{}; // 0 the role, 4144 there is none yet
        std::optional<PlayerRecord> player{};
        std::string acCloseInfo{}; // one character a feature, "0" closed
        int uiFriendPointDailyValue{};
        SecondsLeft iBossRemainTime{}; // truce: nobody may seize the player's boss fragments
        // What the role doesn't bring isn't known.
        std::optional<SecondsLeft> iCommonActivityBeginLeftSec{}, iCommonActivityEndLeftSec{};
        std::optional<SecondsLeft> uiTimelyExtractRemainTime{}; // of the flash sale
        int uiOpenActivityType{};
        std::vector<CharId> uiBossId{}; // bosses whose fragments were composed
        int uiCheckInIsGet{};
        TowerProgress towerProgressInfo{};
        std::string acIp{};
        int iPort{};
        FIELDS(result, player, acCloseInfo, uiFriendPointDailyValue, iBossRemainTime, iCommonActivityBeginLeftSec,
               iCommonActivityEndLeftSec, uiTimelyExtractRemainTime, uiOpenActivityType, uiBossId, uiCheckInIsGet,
               towerProgressInfo, acIp, iPort)
    };
    // Nobody can go on without the player they are.
    static bool mayReplace(const Answer& known, const Answer& fresh) { return fresh.player || !known.player; }
};
using RoleRecord = GetRoleInfo::Answer;
inline Reply<GetRoleInfo> roleDate; // from the role answer until the login scene is entered again

inline bool hasPlayer() { return roleDate && roleDate->player; }
inline PlayerRecord& player() { return roleDate->player.value(); } // throws without one

// What this device remembers of each player apart.
inline std::string playerKey(std::string_view what) { return std::to_string(player().m_uiCID) + std::string(what); }

// ---- finding rows -------------------------------------------------------------------------------------------------

// The first row whose member has this value, or none: rowWith(player().m_kCards, &CardInfo::m_iSlotId, slot).
template <class Rows, class Row, class Member, class Value>
auto* rowWith(Rows& rows, Member Row::*member, const Value& value) {
    const auto found = std::find_if(rows.begin(), rows.end(), [&](const Row& row) { return row.*member == value; });
    return found == rows.end() ? nullptr : &*found;
}

// The lowest slot that no row uses; none when all are taken. Slot 0 of the cards is the leader's: they begin at 1.
template <class Row> std::optional<int> freeSlot(const std::vector<Row>& rows, int first = 0) {
    std::vector<bool> used(MAX_LIMIT_SLOT + 1);
    for (const Row& row : rows)
        if (row.m_iSlotId >= 0 && row.m_iSlotId <= MAX_LIMIT_SLOT) used[std::size_t(row.m_iSlotId)] = true;
    const auto found = std::find(used.begin() + first, used.end(), false);
    if (found == used.end()) return std::nullopt;
    return int(found - used.begin());
}
