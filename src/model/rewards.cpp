/*
 * Turns the many ways in which answers and tables describe a prize into one list of Reward, then
 * adds such lists to the player's record or shows them. Each source has its own codes, which a
 * kindOf overload translates; entry or the general rewardsOf then builds the result, and a code
 * without a meaning yields nothing. Converting, applying and showing are separate steps, so a
 * caller who wants both the gain and the page has to ask for both. The last functions answer
 * questions about where fragments and cards can be won.
 */
#include "model/rewards.h"

#include "core/Layers.h"
#include "core/pages.h"
#include "model/inventory.h"
#include "model/reveals.h"
#include "tables/BaoXiang.h"
#include "tables/BossCompose.h"
#include "tables/BossFragmentDropRate.h"
#include "tables/ContinueReward.h"
#include "tables/Details.h"
#include "tables/Gifts.h"
#include "tables/Harem.h"
#include "tables/Panicbuy.h"
#include "tables/Task.h"
#include "tables/WorldBossReward.h"
#include "tables/xianling.h"

#include <algorithm>

namespace {

using enum RewardKind;

// Answers carry ids as wide integers; the low 32 bits are the CharId.
CharId idOf(std::int64_t packed) { return CharId(std::uint32_t(packed)); }

template <class Code> using Words = std::initializer_list<std::pair<Code, RewardKind>>;
// Code is deduced from the first argument alone: type_identity_t keeps the braced list out of the
// deduction, so callers can write plain pairs. A code that isn't listed gives nullopt, which the
// builders below turn into no reward.
template <class Code> std::optional<RewardKind> meaning(Code code, Words<std::type_identity_t<Code>> words) {
    for (const auto& [word, kind] : words)
        if (word == code) return kind;
    return std::nullopt;
}

// These overloads are chosen by the enumeration's type, so equal numbers in two enumerations can't
// be mixed up. A field that is stored as a plain number must be cast to its enumeration first.
std::optional<RewardKind> kindOf(DF::BOXITEMTPYE code) {
    using enum DF::BOXITEMTPYE;
    return meaning(
        code,
        {{B_CARD, card}, {B_ITEM, item}, {B_EQUIP, equip}, {B_DIAMOND, diamond}, {B_GOLD, gold}, {B_CAMPEXP, campExp}});
}
std::optional<RewardKind> kindOf(DF::MAILATTACHTYPE code) {
    using enum DF::MAILATTACHTYPE;
    return meaning(code, {{SAT_ITEM_GIFT, item},
                          {SAT_CARD_GIFT, card},
                          {SAT_EQUIP_GIFT, equip},
                          {SAT_DIAMOND_GIFT, diamond},
                          {SAT_GOLD_GIFT, gold},
                          {SAT_CAMP_EXP_GIFT, campExp},
                          {SAT_STAMINA_GIFT, stamina},
                          {SAT_FLOWER_GIFT, friendship},
                          {SAT_PRESTIGE_GIFT, prestige},
                          {SAT_VIP_EXP_GIFT, vipExp},
                          {SAT_EXP_GIFT, leaderExp},
                          {SAT_YINGXIONG, heroContest},
                          {SAT_QUNYING, teamContest}});
}
// Two codes lead to equip here, since wings are looked up and added like other equipment.
std::optional<RewardKind> kindOf(EBaoXiangType code) {
    using enum EBaoXiangType;
    return meaning(code, {{BX_KAIPAI, card},
                          {BX_DAOJU, item},
                          {BX_ZHUANGBEI, equip},
                          {BX_WING, equip},
                          {BX_XIANLING, spirit},
                          {BX_ZUANSHI, diamond},
                          {BX_JINBI, gold}});
}
std::optional<RewardKind> kindOf(EPANICBUY_TYPE code) {
    using enum EPANICBUY_TYPE;
    return meaning(code, {{PANICBUY_TYPE_CARD, card},
                          {PANICBUY_TYPE_ITEM, item},
                          {PANICBUY_TYPE_EQUIP, equip},
                          {PANICBUY_TYPE_GOLD, gold},
                          {PANICBUY_TYPE_DIAMON, diamond}});
}
std::optional<RewardKind> kindOf(EGiftType code) {
    using enum EGiftType;
    return meaning(code, {{GIFTTYPE_CARD, card}, {GIFTTYPE_ITEM, item}, {GIFTTYPE_EQUIP, equip}});
}

// Kinds whose copies are separate things, each with a level of its own. They carry no amount;
// several copies take several rewards.
bool isSingle(RewardKind kind) { return kind == card || kind == equip || kind == spirit; }

// One entry. Where a code's number is an amount for items, it is the level of a card or a piece of equipment.
std::optional<Reward> entry(std::optional<RewardKind> kind, CharId id, std::int64_t num, int lv) {
    if (!kind) return std::nullopt;
    // Callers may pass the same number as num and as lv, because just one of them is used. It
    // makes a single reward even if num is above 1 for a card.
    return isSingle(*kind) ? Reward{.kind = *kind, .id = id, .lv = lv} : Reward{.kind = *kind, .id = id, .num = num};
}

// Reads lists that run in parallel but may differ in length. A missing entry reads as zero: a
// missing count then drops the reward, while a missing level leaves it at 0.
template <class List> auto at(const List& list, std::size_t i) {
    return i < list.size() ? list[i] : typename List::value_type{};
}

} // namespace

// The two must be different lists, since a vector can't insert a range of itself.
void append(Rewards& rewards, const Rewards& more) { rewards.insert(rewards.end(), more.begin(), more.end()); }

std::optional<RewardKind> kindOf(EGoodsStyle code) {
    using enum EGoodsStyle;
    return meaning(code,
                   {{GSY_ITEM, item}, {GSY_CARD, card}, {GSY_EQUIP, equip}, {GSY_GOLD, gold}, {GSY_STAMINA, stamina}});
}
std::optional<RewardKind> kindOf(ERewardGoodsStyle code) {
    using enum ERewardGoodsStyle;
    return meaning(code, {{RGS_ITEM, item}, {RIS_CARD, card}, {RGS_WEAPON, equip}});
}
std::optional<RewardKind> kindOf(EEXCHANGE_TYPE code) {
    using enum EEXCHANGE_TYPE;
    return meaning(code, {{EX_TY_CARD, card}, {EX_TY_EQUIP, equip}, {EX_TY_ITEM, item}});
}
std::optional<RewardKind> kindOf(ERewardType code) {
    using enum ERewardType;
    return meaning(
        code, {{RWT_DIAMOND, diamond}, {RWT_GOLD, gold}, {RWT_CAMP_EXP, campExp}, {RWT_TIEM, item}, {RWT_CARD, card}});
}
std::optional<RewardKind> kindOf(EDrawType code) {
    using enum EDrawType;
    return meaning(code, {{DT_ZUANSHI, diamond}, {DT_JINBI, gold}, {DT_CARD, card}, {DT_ITEM, item}});
}

// Three cards of level 5 become three rewards with lv 5, while three items become one reward with
// num 3. A count of zero or less gives an empty list, so callers needn't check amounts before they
// append.
Rewards rewardsOf(std::optional<RewardKind> kind, CharId id, std::int64_t count, int lv) {
    if (!kind || count <= 0) return {};
    if (!isSingle(*kind)) return {{.kind = *kind, .id = id, .num = count}};
    constexpr std::int64_t most = MAX_LIMIT_SLOT + 1; // there is no place for more
    // The cap also bounds the memory that a huge count from an answer could claim.
    return Rewards(std::size_t(std::min(count, most)), {.kind = *kind, .id = id, .lv = lv});
}

// Cards, items, equipment and spirits take their names from their tables, and an id without a row
// gives an empty name. So do the kinds without a case here, such as stamina.
std::string nameOf(const Reward& reward) {
    const auto named = [&reward](const auto& table) {
        const auto* row = table.find(reward.id);
        return row ? row->Name : std::string();
    };
    switch (reward.kind) {
    case card: return named(tb::Card);
    case item: return named(tb::Item);
    case equip: return named(tb::Equip);
    case spirit: return named(tb::xianling);
    case diamond: return "钻石";
    case gold: return "金币";
    default: return {};
    }
}

// ---- answers ------------------------------------------------------------------------------------------------------

Rewards rewardsOf(const std::vector<BoxItem>& box, BoxLayout layout) {
    Rewards rewards;
    for (const BoxItem& thing : box) {
        const std::optional<RewardKind> kind = kindOf(thing.eChestType);
        // Tested before the branches below, where campExp would otherwise be added as an amount.
        if (layout == BoxLayout::chest && kind == campExp) continue; // such a chest doesn't pay it
        if (kind == card || kind == equip) {
            // The parameters mean different things by layout. In a chest uiParam1 is the slot and
            // uiParam2 the id, for one thing; otherwise they are id and count, with the level in
            // uiParam3. Reading one layout as the other would take a slot for an id.
            if (layout == BoxLayout::chest)
                rewards.push_back({.kind = *kind, .id = idOf(thing.uiParam2), .slot = int(thing.uiParam1)});
            else
                append(rewards, rewardsOf(kind, idOf(thing.uiParam1), thing.uiParam2, int(thing.uiParam3)));
        } else if (kind == item) {
            append(rewards, rewardsOf(kind, idOf(thing.uiParam1), thing.uiParam2));
        } else {
            // Amounts have no id, so their number moves up to uiParam1. An unknown code also ends
            // here and adds nothing, as its kind is empty.
            append(rewards, rewardsOf(kind, {}, thing.uiParam1));
        }
    }
    return rewards;
}

std::optional<Reward> rewardOf(const Attachment& gift) {
    // A param2 of 20 means twenty of an item, but level 20 for a card.
    return entry(kindOf(gift.type), idOf(gift.param1), gift.param2, int(gift.param2));
}

Rewards rewardsOf(const std::vector<ActivityAttachment>& attachments) {
    Rewards rewards;
    for (const ActivityAttachment& one : attachments)
        if (const auto reward = rewardOf(Attachment{one.eType, one.uiParam1, one.uiParam2})) rewards.push_back(*reward);
    return rewards;
}

Rewards rewardsOf(const std::vector<DropItem>& drops) {
    Rewards rewards;
    for (const DropItem& drop : drops)
        append(rewards, rewardsOf(drop.uiDropType, drop.uiID, drop.uiCount, drop.uiLevel));
    return rewards;
}

// Builds cards, items, equipment, diamonds and gold, in that order; getRewardTab and getRewardRow
// rearrange the result for their callers. An empty id is skipped without ending the loop, so gaps
// in the lists are allowed.
Rewards rewardsOf(const RewardInfo& info) {
    Rewards rewards;
    for (std::size_t i = 0; i < info.uiRewardCardIDs.size(); ++i)
        if (info.uiRewardCardIDs[i])
            append(rewards, rewardsOf(card, info.uiRewardCardIDs[i], at(info.uiRewardCardCounts, i),
                                      at(info.uiRewardCardLVs, i)));
    for (std::size_t i = 0; i < info.uiRewardItemIDs.size(); ++i)
        if (info.uiRewardItemIDs[i])
            append(rewards, rewardsOf(item, info.uiRewardItemIDs[i], at(info.uiRewardItemCounts, i)));
    // Equipment has to exist in its table, a stricter test than the one for cards and items, which
    // just need an id.
    for (std::size_t i = 0; i < info.uiRewardEquipIDs.size(); ++i)
        if (tb::Equip.find(info.uiRewardEquipIDs[i]))
            append(rewards, rewardsOf(equip, info.uiRewardEquipIDs[i], at(info.uiRewardEquipCounts, i),
                                      at(info.uiRewardEquipLVs, i)));
    append(rewards, rewardsOf(diamond, {}, info.uiMoneys));
    append(rewards, rewardsOf(gold, {}, info.uiGolds));
    return rewards;
}

// ---- tables -------------------------------------------------------------------------------------------------------

std::optional<Reward> rewardOf(const BaoXiangRow& prize) {
    // A prize has no level of its own, so cards, equipment and spirits come with lv 0; apply
    // raises that to 1 for spirits.
    return entry(kindOf(prize.BaoXiangType), prize.ItemID, prize.Value, 0);
}

std::optional<Reward> rewardOf(const PanicbuyRow& prize) {
    // A card or a piece of equipment takes CardLv, the other kinds take CardCount.
    return entry(kindOf(prize.PANICBUY_TYPE), prize.RewardID, prize.CardCount, prize.CardLv);
}

std::optional<Reward> rewardOf(const HaremRow& level) {
    using enum DF::UNLOCKTPYE;
    // The column is a plain number, so it is cast before the lookup. RelativeCount is the level
    // for cards and equipment and the amount for the rest.
    const auto kind = meaning(DF::UNLOCKTPYE(level.UnlockTpye),
                              {{U_EQUIP, equip}, {U_GOLD, gold}, {U_DIAMOND, diamond}, {U_ITEM, item}, {U_CARD, card}});
    return entry(kind, level.RelativeID, level.RelativeCount, level.RelativeCount);
}

Rewards rewardsOfGift(CharId gift) {
    const GiftsRow* row = tb::Gifts.find(gift);
    if (!row) return {};
    Rewards rewards;
    // The columns count from 1, and the first empty id ends the list: goods after a gap aren't
    // read. Counts holds a level for cards and equipment.
    for (int i = 1; i <= 6 && row->ItemID[i]; ++i)
        if (const auto reward = entry(kindOf(row->GiftType[i]), row->ItemID[i], row->Counts[i], row->Counts[i]))
            rewards.push_back(*reward);
    append(rewards, rewardsOf(gold, {}, row->Golds));
    append(rewards, rewardsOf(diamond, {}, row->Diamonds));
    append(rewards, rewardsOf(campExp, {}, row->CampExp));
    return rewards;
}

Rewards rewardsOfVipPack(int rank) { // the first packs of the table, in the order of the ranks
    // Rank 1 is the first row. The range is checked before std::next, which must not step past the
    // end of the table.
    const bool isKnown = rank >= 1 && std::size_t(rank) <= tb::Gifts.count();
    return isKnown ? rewardsOfGift(std::next(tb::Gifts.begin(), rank - 1)->ID) : Rewards{};
}

Rewards rewardsOfLoginDay(int day) {
    const DetailsRow* row = tb::DetailsOf.find("L001"_id, day);
    if (!row) return {};
    Rewards rewards;
    // One pass for each kind puts cards first, then items, then equipment, whatever the order of
    // the columns. Goods of other kinds match no pass and are left out.
    for (const RewardKind wanted : {card, item, equip})
        for (int i = 1; i <= 4; ++i)
            if (row->RewardGoodsID[i] && kindOf(row->RewardGoodsStyle[i]) == wanted)
                append(rewards,
                       rewardsOf(wanted, row->RewardGoodsID[i], isSingle(wanted) ? 1 : row->RewardGoodsNum[i]));
    append(rewards, rewardsOf(diamond, {}, row->Diamonds));
    append(rewards, rewardsOf(gold, {}, row->Golds));
    append(rewards, rewardsOf(leaderExp, {}, row->Exp));
    return rewards;
}

// getRewardTab has already put the items first; moving the diamonds to the end keeps that order
// among the rest.
Rewards rewardsOf(const TaskRow& task) {
    Rewards rewards = getRewardTab({.uiRewardCardIDs = task.CardIDs,
                                    .uiRewardCardCounts = task.CardCounts,
                                    .uiRewardCardLVs = task.CardLvs,
                                    .uiRewardItemIDs = task.ItemIDs,
                                    .uiRewardItemCounts = task.ItemCounts,
                                    .uiRewardEquipIDs = task.EquipIDs,
                                    .uiRewardEquipCounts = task.EquipCounts,
                                    .uiRewardEquipLVs = task.EquipLvs,
                                    .uiMoneys = task.Ingot,
                                    .uiGolds = task.Gold});
    std::ranges::stable_partition(rewards, [](const Reward& reward) { return reward.kind != diamond; }); // these last
    if (task.TaskType == ETaskType::TT_TongGuanDeXing) // the beauty whom the player began with is there already
        if (const HaremRow* own = tb::Harem.find(player().m_uiBeautyId))
            std::erase_if(rewards,
                          [own](const Reward& reward) { return reward.kind == card && reward.id == own->CardID; });
    return rewards;
}

Rewards rewardsOf(const ContinueRewardRow& day) {
    // The table has no counts for cards and equipment, so each id gets a count of 1. Without these
    // lists the missing counts would read as zero and drop the rewards.
    Rewards rewards = getRewardTab({.uiRewardCardIDs = day.CardIDs,
                                    .uiRewardCardCounts = std::vector(day.CardIDs.size(), 1),
                                    .uiRewardCardLVs = day.CardLVs,
                                    .uiRewardItemIDs = day.ItemID,
                                    .uiRewardItemCounts = day.ItemRewardCounts,
                                    .uiRewardEquipIDs = day.EquipIDs,
                                    .uiRewardEquipCounts = std::vector(day.EquipIDs.size(), 1),
                                    .uiRewardEquipLVs = day.EquipLv});
    // Added here instead of through uiGolds and uiMoneys, which puts gold before diamonds;
    // rewardsOf(RewardInfo) would do the reverse.
    for (const auto& [kind, amount] : {std::pair{gold, day.GoldRewardCounts}, {diamond, day.DiamondRewardCounts}})
        if (amount > 0) rewards.push_back({.kind = kind, .num = amount});
    return rewards;
}

Rewards rewardsOf(const WorldBossRewardRow& row) {
    return getRewardTab(
        {.uiRewardItemIDs = row.ItemIDs1, .uiRewardItemCounts = row.ItemCounts1, .uiGolds = row.RewardGolds});
}

// What using an item gives, as an amount taken from its AddEffect. Items other than these four
// give an empty list.
Rewards effectOf(CharId item) {
    const int effect = getItem(item).AddEffect;
    if (item == "I031"_id || item == "I033"_id) return {{.kind = stamina, .num = effect}};
    if (item == "I042"_id || item == "I043"_id) return {{.kind = campExp, .num = effect}};
    return {};
}

// ---- adding and showing -------------------------------------------------------------------------------------------

namespace {

// Changes the record for one reward. Cards, items, equipment, spirits, stamina and VIP experience
// go through their own functions; the plain totals are raised directly.
void apply(const Reward& reward) {
    PlayerRecord& role = player();
    switch (reward.kind) {
    case item: return addItem(reward.id, reward.num);
    case card: return addCard(reward.id, reward.lv, reward.slot);
    case equip:
        // A slot named by the answer is used as it is, so that the record agrees with the
        // server's; without one the piece is added by the function that needs no slot.
        return reward.slot ? addEquip(*reward.slot, reward.id, reward.lv) : addEquipWithOutSlot(reward.id, reward.lv);
    // Rewards from tables without a level arrive with lv 0, but a spirit starts at 1.
    case spirit: return addXianLingWithOutSlot(reward.id, std::max(reward.lv, 1));
    case gold: role.m_uiGold += reward.num; return;
    case diamond: role.m_uiMoney += reward.num; return;
    case stamina: return addStamina(reward.num);
    case campExp: role.m_uiCampExp += reward.num; return;
    case vipExp: return addVipExp(reward.num);
    case leaderExp: role.m_uiEXP += reward.num; return;
    case sharedExp: // falls for the role and for its camps alike
        role.m_uiEXP += reward.num;
        role.m_uiCampExp += reward.num;
        return;
    default: return; // friendship points have caps of their own; of the others the server sends totals
    }
}

} // namespace

// Adds to what is there, so a list must be applied once for each gain: a second call would count
// the gold and the things again.
void applyRewards(const Rewards& rewards) {
    for (const Reward& reward : rewards) apply(reward);
}

void showRewards(const Rewards& rewards, const std::string& title) {
    // Only opens the page; the record changes through applyRewards.
    pages::show("GetItemReward", RewardReveal{rewards, title}, Layers::dialog);
}

Rewards getRewardTab(const RewardInfo& day) {
    Rewards rewards = rewardsOf(day);
    // Items move to the front and the rest keep their order: card, item, equipment, gold becomes
    // item, card, equipment, gold. rewardsOf for tasks and for daily rewards builds on this.
    std::stable_partition(rewards.begin(), rewards.end(), [](const Reward& reward) { return reward.kind == item; });
    return rewards;
}

Rewards getRewardRow(const RewardInfo& info) {
    Rewards rewards = rewardsOf(info);
    // Ranks are 0 for single things, 1 for items and 2 for amounts. The sort is stable, so cards
    // stay ahead of equipment and diamonds ahead of gold.
    std::ranges::stable_sort(rewards, {}, [](const Reward& one) {
        return isSingle(one.kind) ? 0 : one.kind == item ? 1 : 2;
    });
    return rewards;
}

// An empty list opens nothing. A single reward is wrapped in a Reveal, while several are passed on
// as the whole list.
void reveal(const Rewards& won) {
    if (won.size() > 1)
        pages::show("HaveTwoCardCommEffect", won, Layers::page);
    else if (!won.empty())
        pages::show("commEffect", Reveal{won.front()}, Layers::page);
}

// What a stage drops depends on the boss that the player already has. Without one of the stage's
// BOSSTYPE the quality sought is 3; otherwise it is that of the first such boss in uiBossId. A
// stage that isn't in the table drops nothing.
std::vector<CharId> BossFragmentDrop(CharId stage) {
    const auto here = std::ranges::find(tb::BossFragmentDropRate, stage, &BossFragmentDropRateRow::StageID);
    if (here == tb::BossFragmentDropRate.end()) return {};
    int quality = 3;
    for (const CharId id : roleDate->uiBossId) {
        const BossComposeRow* boss = tb::BossCompose.find(id);
        if (!boss || boss->BOSSTYPE != here->BOSSTYPE) continue;
        quality = int(boss->Quality);
        break;
    }
    // A row of this stage without a CharID sets its limit: if its quality is 3 and the player's
    // boss has 4, the stage has nothing to offer. With no boss yet, 3 < 3 is false and the search
    // goes on.
    for (const BossFragmentDropRateRow& row : tb::BossFragmentDropRate)
        if (row.StageID == stage && !row.CharID && int(row.FragmentQuality) < quality) return {};
    // The drops come from the first row with this type and quality, which may belong to another
    // stage.
    for (const BossFragmentDropRateRow& row : tb::BossFragmentDropRate)
        if (row.BOSSTYPE == here->BOSSTYPE && int(row.FragmentQuality) == quality) return row.Drops;
    return {};
}

bool isInBaoXiang(CharId card) {
    return std::ranges::any_of(tb::BaoXiang, [card](const BaoXiangRow& prize) {
        // Just these three entrances count, so a card that is a prize elsewhere in the table gives
        // false.
        const bool mall = prize.RuKouID == "RK05"_id || prize.RuKouID == "RK04"_id || prize.RuKouID == "RK07"_id;
        return mall && prize.BaoXiangType == EBaoXiangType::BX_KAIPAI && prize.ItemID == card;
    });
}
