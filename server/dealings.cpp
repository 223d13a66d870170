/*
 * Takes things from a player's record, pays rewards into it and draws rewards by chance. Several
 * functions hold an ActingFor while they call the client's rules, which take no account, so that
 * those work on this player. A draw goes from rowFrom() through drawnByWeight() to a Reward, which
 * pay() can apply and boxed() lays out for the answer. Whatever fails a check here throws Refused
 * through demand().
 */
#include "server/dealings.h"

#include "engine/base/random.h"
#include "model/harem.h"
#include "model/levels.h"
#include "model/power.h"
#include "tables/BaoXiang.h"
#include "tables/HaremLevel.h"

#include <algorithm>
#include <numeric>

// A count of zero or less takes nothing; a negative one would otherwise add items in spend().
void takeItem(PlayerRecord& role, CharId item, std::int64_t count) {
    if (count <= 0) return;
    ItemInfo& held = need(rowWith(role.m_kItems, &ItemInfo::m_uiItemID, item), noItems);
    spend(held.m_uiNum, count, noItems);
    // This invalidates `held`, so it has to come last.
    std::erase_if(role.m_kItems, [](const ItemInfo& row) { return row.m_uiNum == 0; });
}

void removeEquip(PlayerRecord& role, int slot) {
    removeFrom(role.m_kEquips, slot);
    // A camp that kept the old index would wear whatever is put into that slot next.
    for (CampInfo& camp : role.m_kCamp)
        if (CampEquip* worn = rowWith(camp.m_akEquips, &CampEquip::m_uiEquipIndex, slot))
            worn->m_uiEquipIndex = emptySlot;
}

std::int64_t countOf(LocalServer::Account& account, CharId item) {
    const ActingFor theirs(account);
    return getItemNum(item);
}

int vipRankOf(LocalServer::Account& account) { return getVipRankByVipExp(player(account).m_uiVipEXP); }
const VipExpRow& vipOf(LocalServer::Account& account) {
    const ActingFor theirs(account);
    return getVipPrivileges();
}

void countAct(LocalServer::Account& account, CharId vitality) {
    const ActingFor theirs(account);
    addVitality(vitality);
}

void pay(LocalServer::Account& account, const Rewards& rewards) {
    const ActingFor theirs(account);
    applyRewards(rewards);
}

Reward giveInSlot(LocalServer::Account& account, Reward reward) {
    const PlayerRecord& role = player(account);
    // The search starts at 1 because slot 0 holds the leader's card.
    if (reward.kind == RewardKind::card) reward.slot = freeSlot(role.m_kCards, 1);
    if (reward.kind == RewardKind::equip) reward.slot = freeSlot(role.m_kEquips);
    pay(account, {reward});
    return reward;
}

// Rolls from 1 to the sum and subtracts weight after weight until nothing is left. With 50, 30, 20
// and a roll of 60, 10 is left after the first, and the second is drawn. A weight of 0 is never
// drawn while another is positive. An empty list also gives 0, so callers must check for that
// before they index.
std::size_t drawnByWeight(const std::vector<int>& weights) {
    int left = chance::between(1, std::max(std::accumulate(weights.begin(), weights.end(), 0), 1));
    for (std::size_t i = 0; i < weights.size(); ++i)
        if ((left -= weights[i]) <= 0) return i;
    return 0;
}

int multiplierOf(const ExchangeXRow& purchase) {
    constexpr int multipliers[]{1, 2, 3, 5, 10};
    return multipliers[drawnByWeight(
        {purchase.Crit1, purchase.Crit2, purchase.Crit3, purchase.Crit5, purchase.Crit10})];
}

const BaoXiangRow& rowFrom(CharId pool, bool isCertain) {
    std::vector<const BaoXiangRow*> rows = tb::BaoXiangOfPool.all(pool);
    std::erase_if(rows, [](const BaoXiangRow* row) { return row->Open != 1; });
    const auto misses = [](const BaoXiangRow* row) { return row->MustHit == 0; };
    // If no row is marked as a hit, all of them stay, or a certain draw would find the pool empty.
    if (isCertain && !std::ranges::all_of(rows, misses)) std::erase_if(rows, misses);
    std::vector<int> weights;
    for (const BaoXiangRow* row : rows) weights.push_back(row->GaiLv);
    demand(!rows.empty(), noItems);
    return *rows[drawnByWeight(weights)];
}

Reward drawFrom(CharId pool, bool isCertain) {
    const auto reward = rewardOf(rowFrom(pool, isCertain));
    demand(reward.has_value(), noItems);
    return *reward;
}

BoxItem boxed(const Reward& reward, BoxLayout layout) {
    using Type = DF::BOXITEMTPYE;
    // A chest names the slot, so the reward should have been through giveInSlot(); without a slot
    // it says 0.
    const auto thing = [&](Type type) {
        return layout == BoxLayout::chest ? BoxItem{type, reward.slot.value_or(0), reward.id.number()}
                                          : BoxItem{type, reward.id.number(), reward.num, reward.lv};
    };
    switch (reward.kind) {
    case RewardKind::card: return thing(Type::B_CARD);
    case RewardKind::equip: return thing(Type::B_EQUIP);
    case RewardKind::item: return {Type::B_ITEM, reward.id.number(), reward.num};
    case RewardKind::diamond: return {Type::B_DIAMOND, reward.num};
    case RewardKind::gold: return {Type::B_GOLD, reward.num};
    default: return {Type::B_CAMPEXP, reward.num};
    }
}

void raiseLeader(PlayerRecord& role) {
    constexpr int forms = 7; // of each leader, from green on
    role.m_uiHaremLv = haremLevelOf(role);
    // The last row whose level isn't above the role's. The table must be sorted by level and begin
    // no higher than the role.
    const auto above = std::ranges::upper_bound(tb::HaremLevel, role.m_uiHaremLv, {}, &HaremLevelRow::HaremLv);
    const int rise = int(std::prev(above)->Quality) - int(EQuality::GreenQuality);

    // Cards are numbered from 1, seven to a leader. From R008 with a rise of 2, form is 7, its
    // leader's first is 7, and 7 + 2 + 1 gives R010. The added 1000 keeps the leading zeros.
    const int form = std::stoi(role.m_uiLeaderCard.text().substr(1)) - 1;
    const std::string number = std::to_string(1000 + form / forms * forms + rise + 1);
    const CharId card("R" + number.substr(1));
    // The card's id is kept in three places, which must agree.
    for (CardInfo& one : role.m_kCards)
        if (one.m_iSlotId == 0) one.m_uiCardId = card;
    for (CampInfo& camp : role.m_kCamp)
        if (camp.m_uiCardIndex == 0) camp.m_uiCardId = card;
    role.m_uiLeaderCard = card;
}

CombatPower renewPower(LocalServer::Account& account) {
    const ActingFor theirs(account);
    const CombatPower now = powerNow();
    player().m_uiShenbing = *now.uiShenbing;
    player().m_uiCampShenbing = *now.uiCampShenbing;
    player().kCampPro = *now.kCampPro;
    return now;
}
