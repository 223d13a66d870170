#pragma once

#include "core/DF/results.h"
#include "model/inventory.h"
#include "model/rewards.h"
#include "server/LocalServer.h"
#include "tables/VipExp.h"

// What answers do with a player's things. Whoever hasn't enough is refused.

using enum DF::Result;

inline void demand(bool fulfilled, int otherwise) {
    if (!fulfilled) throw Refused{otherwise};
}
template <class Thing> Thing& need(Thing* found, int otherwise) {
    demand(found, otherwise);
    return *found;
}
template <class Purse> void spend(Purse& purse, std::int64_t price, int otherwise) {
    demand(purse >= price, otherwise);
    purse -= Purse(price);
}

// What lies in a slot, or a refusal.
inline CardInfo& cardIn(PlayerRecord& role, int slot) {
    return need(rowWith(role.m_kCards, &CardInfo::m_iSlotId, slot), noCard);
}
inline EquipInfo& equipIn(PlayerRecord& role, int slot) {
    return need(rowWith(role.m_kEquips, &EquipInfo::m_iSlotId, slot), noEquip);
}
inline MeachineInfo& spiritIn(PlayerRecord& role, int slot) {
    return need(rowWith(role.m_kMechines, &MeachineInfo::m_iSlotId, slot), noSpirit);
}
inline CampInfo& campIn(PlayerRecord& role, int index) {
    demand(index >= 0 && std::size_t(index) < role.m_kCamp.size(), noCamp);
    return role.m_kCamp[std::size_t(index)];
}
template <class Row> void removeFrom(std::vector<Row>& rows, int slot) {
    std::erase_if(rows, [slot](const Row& row) { return row.m_iSlotId == slot; });
}
void removeEquip(PlayerRecord& role, int slot); // out of its camp too

std::int64_t countOf(LocalServer::Account& account, CharId item);
void takeItem(PlayerRecord& role, CharId item, std::int64_t count);

int vipRankOf(LocalServer::Account& account);
const VipExpRow& vipOf(LocalServer::Account& account); // what that rank allows

void countAct(LocalServer::Account& account, CharId vitality); // of the daily tasks; the screens count them too

void pay(LocalServer::Account& account, const Rewards& rewards); // by the client's own rules
// Gives cards and equipment a slot before paying them, for answers that name it.
Reward giveInSlot(LocalServer::Account& account, Reward reward);

// Something that lies in this pool, by the weights of its rows. Each tenth draw is a certain hit.
const BaoXiangRow& rowFrom(CharId pool, bool isCertain = false);
Reward drawFrom(CharId pool, bool isCertain = false);
std::size_t drawnByWeight(const std::vector<int>& weights); // which one
int multiplierOf(const ExchangeXRow& purchase);             // some bring several times as much
BoxItem boxed(const Reward& reward, BoxLayout layout);

// The harem's levels raise the leader to another grade, and that is another card.
void raiseLeader(PlayerRecord& role);

// The combat power as it is now. The role holds what the player was told of it last; some answers tell only a part.
CombatPower renewPower(LocalServer::Account& account);
inline void tellPower(LocalServer::Account& account, CombatPower& answer) { answer = renewPower(account); }
