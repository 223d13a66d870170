#include "model/rewards.h"

#include "core/pages.h"
#include "model/inventory.h"
#include "tables/BossCompose.h"
#include "tables/BossFragmentDropRate.h"
#include "tables/Gifts.h"

#include <algorithm>

namespace {

using Kind = DF::DROPTYPE;

constexpr int revealLayer = 10'000;

CharId idOf(std::int64_t packed) { return CharId(std::uint32_t(packed)); }

// Cards and equipment show one by one, items with their number.
void addEach(Rewards& rewards, Kind kind, CharId id, std::int64_t count, int lv) {
    constexpr std::int64_t most = MAX_LIMIT_SLOT + 1; // there is no place for more
    for (std::int64_t i = 0; i < std::min(count, most); ++i) rewards.push_back({.kind = kind, .id = id, .lv = lv});
}

template <class List> auto at(const List& list, std::size_t i) {
    return i < list.size() ? list[i] : typename List::value_type{};
}

Reward amount(Kind kind, std::int64_t num) { return {.kind = kind, .num = num}; }

} // namespace

// ---- answers ------------------------------------------------------------------------------------------------------

Rewards rewardsOf(const std::vector<BoxItem>& box, BoxLayout layout) {
    Rewards rewards;
    for (const BoxItem& entry : box) {
        const auto thing = [&](Kind kind) {
            if (layout == BoxLayout::loot)
                addEach(rewards, kind, idOf(entry.uiParam1), entry.uiParam2, int(entry.uiParam3));
            else
                rewards.push_back({.kind = kind, .id = idOf(entry.uiParam2), .slot = int(entry.uiParam1)});
        };
        switch (entry.eChestType) {
        case DF::BOXITEMTPYE::B_CARD: thing(Kind::ESTAGEDROPTYPE_CARD); break;
        case DF::BOXITEMTPYE::B_EQUIP: thing(Kind::ESTAGEDROPTYPE_EQUIP); break;
        case DF::BOXITEMTPYE::B_ITEM:
            rewards.push_back({.kind = Kind::ESTAGEDROPTYPE_ITEM, .id = idOf(entry.uiParam1), .num = entry.uiParam2});
            break;
        case DF::BOXITEMTPYE::B_DIAMOND: rewards.push_back(amount(Kind::ESTAGEDROPTYPE_DIAMOND, entry.uiParam1)); break;
        case DF::BOXITEMTPYE::B_GOLD: rewards.push_back(amount(Kind::ESTAGEDROPTYPE_GOLD, entry.uiParam1)); break;
        case DF::BOXITEMTPYE::B_CAMPEXP:
            if (layout == BoxLayout::loot) rewards.push_back(amount(Kind::ESTAGEDROPTYPE_JUYINGEEXP, entry.uiParam1));
            break;
        }
    }
    return rewards;
}

std::optional<Reward> rewardOf(const Attachment& a) {
    using Type = DF::MAILATTACHTYPE;
    switch (a.type) {
    case Type::SAT_ITEM_GIFT: return Reward{.kind = Kind::ESTAGEDROPTYPE_ITEM, .id = idOf(a.param1), .num = a.param2};
    case Type::SAT_CARD_GIFT:
        return Reward{.kind = Kind::ESTAGEDROPTYPE_CARD, .id = idOf(a.param1), .lv = int(a.param2)};
    case Type::SAT_EQUIP_GIFT:
        return Reward{.kind = Kind::ESTAGEDROPTYPE_EQUIP, .id = idOf(a.param1), .lv = int(a.param2)};
    case Type::SAT_STAMINA_GIFT: return amount(Kind::ESTAGEDROPTYPE_TILI, a.param2);
    case Type::SAT_FLOWER_GIFT: return amount(Kind::ESTAGEDROPTYPE_FRIEND, a.param2);
    case Type::SAT_DIAMOND_GIFT: return amount(Kind::ESTAGEDROPTYPE_DIAMOND, a.param2);
    case Type::SAT_GOLD_GIFT: return amount(Kind::ESTAGEDROPTYPE_GOLD, a.param2);
    case Type::SAT_PRESTIGE_GIFT: return amount(Kind::ESTAGEDROPTYPE_PRESTIGE, a.param2);
    case Type::SAT_CAMP_EXP_GIFT: return amount(Kind::ESTAGEDROPTYPE_JUYINGEEXP, a.param2);
    case Type::SAT_VIP_EXP_GIFT: return amount(Kind::ESTAGEDROPTYPE_VIP_EXP, a.param2);
    case Type::SAT_EXP_GIFT: return amount(Kind::ESTAGEDROPTYPE_LEADER_EXP, a.param2);
    case Type::SAT_YINGXIONG: return amount(Kind::ESTAGEDROPTYPE_YINGXIONG, a.param2);
    case Type::SAT_QUNYING: return amount(Kind::ESTAGEDROPTYPE_QUNYING, a.param2);
    default: return std::nullopt;
    }
}

Rewards rewardsOf(const std::vector<DropItem>& drops) {
    Rewards rewards;
    for (const DropItem& drop : drops) {
        const bool single =
            drop.uiDropType == Kind::ESTAGEDROPTYPE_CARD || drop.uiDropType == Kind::ESTAGEDROPTYPE_EQUIP;
        if (single)
            addEach(rewards, drop.uiDropType, drop.uiID, drop.uiCount, drop.uiLevel);
        else
            rewards.push_back({.kind = drop.uiDropType, .id = drop.uiID, .num = drop.uiCount});
    }
    return rewards;
}

Rewards rewardsOf(const RewardInfo& info) {
    Rewards rewards;
    for (std::size_t i = 0; i < info.uiRewardCardIDs.size(); ++i)
        if (info.uiRewardCardIDs[i])
            addEach(rewards, Kind::ESTAGEDROPTYPE_CARD, info.uiRewardCardIDs[i], at(info.uiRewardCardCounts, i),
                    at(info.uiRewardCardLVs, i));
    for (std::size_t i = 0; i < info.uiRewardItemIDs.size(); ++i)
        if (info.uiRewardItemIDs[i] && at(info.uiRewardItemCounts, i) != 0)
            rewards.push_back({.kind = Kind::ESTAGEDROPTYPE_ITEM,
                               .id = info.uiRewardItemIDs[i],
                               .num = at(info.uiRewardItemCounts, i)});
    for (std::size_t i = 0; i < info.uiRewardEquipIDs.size(); ++i)
        if (tb::Equip.find(info.uiRewardEquipIDs[i]))
            addEach(rewards, Kind::ESTAGEDROPTYPE_EQUIP, info.uiRewardEquipIDs[i], at(info.uiRewardEquipCounts, i),
                    at(info.uiRewardEquipLVs, i));
    if (info.uiMoneys != 0) rewards.push_back(amount(Kind::ESTAGEDROPTYPE_DIAMOND, info.uiMoneys));
    if (info.uiGolds != 0) rewards.push_back(amount(Kind::ESTAGEDROPTYPE_GOLD, info.uiGolds));
    return rewards;
}

// ---- tables -------------------------------------------------------------------------------------------------------

std::optional<Reward> rewardOf(const BaoXiangRow& prize) {
    switch (prize.BaoXiangType) {
    case EBaoXiangType::BX_KAIPAI: return Reward{.kind = Kind::ESTAGEDROPTYPE_CARD, .id = prize.ItemID};
    case EBaoXiangType::BX_DAOJU:
        return Reward{.kind = Kind::ESTAGEDROPTYPE_ITEM, .id = prize.ItemID, .num = prize.Value};
    case EBaoXiangType::BX_ZHUANGBEI: return Reward{.kind = Kind::ESTAGEDROPTYPE_EQUIP, .id = prize.ItemID};
    case EBaoXiangType::BX_XIANLING: return Reward{.kind = Kind::ESTAGEDROPTYPE_XIANLING, .id = prize.ItemID};
    case EBaoXiangType::BX_ZUANSHI: return amount(Kind::ESTAGEDROPTYPE_DIAMOND, prize.Value);
    case EBaoXiangType::BX_JINBI: return amount(Kind::ESTAGEDROPTYPE_GOLD, prize.Value);
    default: return std::nullopt;
    }
}

std::optional<Reward> rewardOf(const PanicbuyRow& prize) {
    switch (prize.PANICBUY_TYPE) {
    case EPANICBUY_TYPE::PANICBUY_TYPE_CARD:
        return Reward{.kind = Kind::ESTAGEDROPTYPE_CARD, .id = prize.RewardID, .lv = prize.CardLv};
    case EPANICBUY_TYPE::PANICBUY_TYPE_EQUIP:
        return Reward{.kind = Kind::ESTAGEDROPTYPE_EQUIP, .id = prize.RewardID, .lv = prize.CardLv};
    case EPANICBUY_TYPE::PANICBUY_TYPE_ITEM:
        return Reward{.kind = Kind::ESTAGEDROPTYPE_ITEM, .id = prize.RewardID, .num = prize.CardCount};
    case EPANICBUY_TYPE::PANICBUY_TYPE_GOLD: return amount(Kind::ESTAGEDROPTYPE_GOLD, prize.CardCount);
    case EPANICBUY_TYPE::PANICBUY_TYPE_DIAMON: return amount(Kind::ESTAGEDROPTYPE_DIAMOND, prize.CardCount);
    default: return std::nullopt;
    }
}

Rewards rewardsOfGift(CharId gift) {
    const GiftsRow* row = tb::Gifts.find(gift);
    if (!row) return {};
    Rewards rewards;
    for (int i = 1; i <= 6; ++i) {
        if (!row->ItemID[i]) continue;
        switch (row->GiftType[i]) {
        case EGiftType::GIFTTYPE_CARD:
            rewards.push_back({.kind = Kind::ESTAGEDROPTYPE_CARD, .id = row->ItemID[i], .lv = row->Counts[i]});
            break;
        case EGiftType::GIFTTYPE_EQUIP:
            rewards.push_back({.kind = Kind::ESTAGEDROPTYPE_EQUIP, .id = row->ItemID[i], .lv = row->Counts[i]});
            break;
        case EGiftType::GIFTTYPE_ITEM:
            rewards.push_back({.kind = Kind::ESTAGEDROPTYPE_ITEM, .id = row->ItemID[i], .num = row->Counts[i]});
            break;
        }
    }
    if (row->Diamonds != 0) rewards.push_back(amount(Kind::ESTAGEDROPTYPE_DIAMOND, row->Diamonds));
    if (row->Golds != 0) rewards.push_back(amount(Kind::ESTAGEDROPTYPE_GOLD, row->Golds));
    if (row->CampExp != 0) rewards.push_back(amount(Kind::ESTAGEDROPTYPE_JUYINGEEXP, row->CampExp));
    return rewards;
}

// ---- adding and showing -------------------------------------------------------------------------------------------

namespace gameUtil {
namespace {

void apply(const Reward& reward) {
    PlayerRecord& role = player();
    switch (reward.kind) {
    case Kind::ESTAGEDROPTYPE_ITEM: return addItem(reward.id, reward.num);
    case Kind::ESTAGEDROPTYPE_CARD: return addCard(reward.id, reward.lv, reward.slot);
    case Kind::ESTAGEDROPTYPE_EQUIP:
        return reward.slot ? addEquip(*reward.slot, reward.id, reward.lv) : addEquipWithOutSlot(reward.id, reward.lv);
    case Kind::ESTAGEDROPTYPE_XIANLING: return addXianLingWithOutSlot(reward.id, std::max(reward.lv, 1));
    case Kind::ESTAGEDROPTYPE_GOLD: role.m_uiGold += reward.num; return;
    case Kind::ESTAGEDROPTYPE_DIAMOND: role.m_uiMoney += reward.num; return;
    case Kind::ESTAGEDROPTYPE_TILI: role.m_uiStamina += int(reward.num); return;
    case Kind::ESTAGEDROPTYPE_JUYINGEEXP: role.m_uiCampExp += reward.num; return;
    case Kind::ESTAGEDROPTYPE_VIP_EXP: role.m_uiVipEXP += reward.num; return;
    case Kind::ESTAGEDROPTYPE_LEADER_EXP: role.m_uiEXP += reward.num; return;
    case Kind::ESTAGEDROPTYPE_ZHUJUEEXP: // falls for the role and for its camps alike
        role.m_uiEXP += reward.num;
        role.m_uiCampExp += reward.num;
        return;
    default: return; // prestige and the contests' coins: their screens ask the server for the totals
    }
}

} // namespace

void applyRewards(const Rewards& rewards) {
    for (const Reward& reward : rewards) apply(reward);
}

void showRewards(const Rewards& rewards, const std::string& title) {
    pages::show("GetItemReward", RewardReveal{rewards, title}, revealLayer);
}

Rewards getRewardTab(const RewardInfo& day) {
    Rewards rewards = rewardsOf(day);
    std::ranges::stable_partition(rewards,
                                  [](const Reward& reward) { return reward.kind == Kind::ESTAGEDROPTYPE_ITEM; });
    return rewards;
}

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
    for (const BossFragmentDropRateRow& row : tb::BossFragmentDropRate)
        if (row.StageID == stage && !row.CharID && int(row.FragmentQuality) < quality) return {};
    for (const BossFragmentDropRateRow& row : tb::BossFragmentDropRate)
        if (row.BOSSTYPE == here->BOSSTYPE && int(row.FragmentQuality) == quality) return row.Drops;
    return {};
}

bool isInBaoXiang(CharId card) {
    return std::ranges::any_of(tb::BaoXiang, [card](const BaoXiangRow& prize) {
        const bool mall = prize.RuKouID == "RK05"_id || prize.RuKouID == "RK04"_id || prize.RuKouID == "RK07"_id;
        return mall && prize.BaoXiangType == EBaoXiangType::BX_KAIPAI && prize.ItemID == card;
    });
}

} // namespace gameUtil
