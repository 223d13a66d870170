#pragma once

#include "core/DF/rewards.h"
#include "model/PlayerRecord.h"
#include "tables/enums.h"

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

struct BaoXiangRow;
struct ContinueRewardRow;
struct HaremRow;
struct PanicbuyRow;
struct TaskRow;
struct WorldBossRewardRow;

// What the entries of reward lists are, and what a stage drops, as the server numbers it.
enum class RewardKind {
    item = 0,
    card = 1,
    equip = 2,
    gold = 3,
    diamond = 4,
    sharedExp = 5, // for the leader and the camps alike
    campExp = 6,
    stamina = 7,
    prestige = 8,
    vipExp = 9,
    leaderExp = 10,
    friendship = 11,
    bossFragment = 12,
    spirit = 13,
    heroContest = 14, // points of the contests
    teamContest = 15
};

// Something that the player gets, whatever answer or table names it. There are many vocabularies for the same few
// things, so each is turned into Rewards where it enters; from there one function adds them and one shows them:
//
//   std::vector<Reward> won = rewardsOf(answer.akWares, BoxLayout::chest);
//   applyRewards(won);
//   showRewards(won, "兑换成功");
struct Reward {
    RewardKind kind{};
    CharId id{};          // of an item, card, piece of equipment, boss fragment or spirit
    std::int64_t num = 1; // how many, or how much of an amount
    int lv = 0;
    std::optional<int> slot{}; // where the server has put it
};
using Rewards = std::vector<Reward>;
std::string nameOf(const Reward& reward); // "钻石", or what the tables call the thing
void append(Rewards& rewards, const Rewards& more);

// So many of one kind: cards and equipment come one by one, anything else with its number. No kind, no rewards:
//   rewardsOf(kindOf(goods.GoodsStyle), goods.GoodsID, bought)
Rewards rewardsOf(std::optional<RewardKind> kind, CharId id, std::int64_t count, int lv = 0);

Rewards effectOf(CharId item); // what it gives by itself when it is used; of chests the answer tells more

std::optional<RewardKind> kindOf(EGoodsStyle code);
std::optional<RewardKind> kindOf(ERewardGoodsStyle code);
std::optional<RewardKind> kindOf(EEXCHANGE_TYPE code);
std::optional<RewardKind> kindOf(ERewardType code);
std::optional<RewardKind> kindOf(EDrawType code);

// ---- the vocabularies of answers ----------------------------------------------------------------------------------

// An entry of a chest or of loot. The two list cards and equipment differently: chests by slot and id, loot by id,
// count and level.
struct BoxItem {
    DF::BOXITEMTPYE eChestType{};
    std::int64_t uiParam1{}, uiParam2{}, uiParam3{};
    FIELDS(eChestType, uiParam1, uiParam2, uiParam3)
};
enum class BoxLayout { chest, loot };
Rewards rewardsOf(const std::vector<BoxItem>& box, BoxLayout layout);

// What a mail or an activity brings.
struct Attachment {
    DF::MAILATTACHTYPE type{};
    std::int64_t param1{}, param2{};
    FIELDS(type, param1, param2)
};
struct ActivityAttachment { // the same under other names
    DF::MAILATTACHTYPE eType{};
    std::int64_t uiParam1{}, uiParam2{};
    FIELDS(eType, uiParam1, uiParam2)
};
std::optional<Reward> rewardOf(const Attachment& attachment); // none for what is no thing, such as an invitation
Rewards rewardsOf(const std::vector<ActivityAttachment>& attachments);

// What falls in a stage.
struct DropItem {
    RewardKind uiDropType{};
    CharId uiID{};
    std::int64_t uiCount{};
    int uiLevel{};
    FIELDS(uiDropType, uiID, uiCount, uiLevel)
};
Rewards rewardsOf(const std::vector<DropItem>& drops);

// An activity's reward: parallel lists, in which the ids decide.
struct RewardInfo {
    std::vector<CharId> uiRewardCardIDs{};
    std::vector<int> uiRewardCardCounts{}, uiRewardCardLVs{};
    std::vector<CharId> uiRewardItemIDs{};
    std::vector<int> uiRewardItemCounts{};
    std::vector<CharId> uiRewardEquipIDs{};
    std::vector<int> uiRewardEquipCounts{}, uiRewardEquipLVs{};
    std::int64_t uiMoneys{}, uiGolds{};
    std::int64_t uiConValue1{}, uiConValue2{}; // the goal, or a band of ranks
    CharId uiConValueID{};                     // the bond to be collected
    int uiSpeciluiSpecilItemCountsItemID{};    // how many the whole server may claim
    int uiRewardType{};                        // of the grand prize: 1 item, 2 equipment, 3 card
    CharId uiSpecilItemID{};
    FIELDS(uiRewardCardIDs, uiRewardCardCounts, uiRewardCardLVs, uiRewardItemIDs, uiRewardItemCounts, uiRewardEquipIDs,
           uiRewardEquipCounts, uiRewardEquipLVs, uiMoneys, uiGolds, uiConValue1, uiConValue2, uiConValueID,
           uiSpeciluiSpecilItemCountsItemID, uiRewardType, uiSpecilItemID)
};
Rewards rewardsOf(const RewardInfo& info);

// ---- the vocabularies of tables -----------------------------------------------------------------------------------
std::optional<Reward> rewardOf(const BaoXiangRow& prize);
std::optional<Reward> rewardOf(const PanicbuyRow& prize);
std::optional<Reward> rewardOf(const HaremRow& level); // what reaching it unlocks; a skill is no thing
Rewards rewardsOfGift(CharId gift);                    // a Gifts row; none for an id without one
Rewards rewardsOfVipPack(int rank);                    // from 1; none for a rank without one
Rewards rewardsOfLoginDay(int day);                    // from 1; none for a day beyond the calendar
Rewards rewardsOf(const TaskRow& task);
Rewards rewardsOf(const ContinueRewardRow& day); // one of each piece of equipment and each card
Rewards rewardsOf(const WorldBossRewardRow& row);

// Adds them to the player's record. What the tables don't know is logged and left out.
void applyRewards(const Rewards& rewards);

// Opens the rewards-received pop-up; without a title it has its own.
void showRewards(const Rewards& rewards, const std::string& title = {});

Rewards getRewardTab(const RewardInfo& day);        // as the dragon-boat festival lists them: items first
Rewards getRewardRow(const RewardInfo& info);       // as races and days of spending list them: items behind equipment
std::vector<CharId> BossFragmentDrop(CharId stage); // the boss fragments that may fall there for this player
bool isInBaoXiang(CharId card);                     // the mall's draws can bring this card

struct RewardReveal { // GetItemReward
    Rewards rewards;
    std::string title;
};
