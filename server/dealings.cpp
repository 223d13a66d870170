#include "server/dealings.h"

#include "engine/base/random.h"
#include "model/levels.h"
#include "model/power.h"
#include "server/people.h"

using Kind = DF::DROPTYPE;

void takeItem(PlayerRecord& role, CharId item, std::int64_t count) {
    if (count <= 0) return;
    ItemInfo& held = need(rowWith(role.m_kItems, &ItemInfo::m_uiItemID, item), noItems);
    spend(held.m_uiNum, count, noItems);
    std::erase_if(role.m_kItems, [](const ItemInfo& row) { return row.m_uiNum == 0; });
}

void removeEquip(PlayerRecord& role, int slot) {
    removeFrom(role.m_kEquips, slot);
    for (CampInfo& camp : role.m_kCamp)
        if (CampEquip* worn = rowWith(camp.m_akEquips, &CampEquip::m_uiEquipIndex, slot))
            worn->m_uiEquipIndex = emptySlot;
}

std::int64_t countOf(LocalServer::Account& account, CharId item) {
    const ActingFor theirs(account);
    return gameUtil::getItemNum(item);
}

int vipRankOf(LocalServer::Account& account) { return gameUtil::getVipRankByVipExp(player(account).m_uiVipEXP); }

void countAct(LocalServer::Account& account, CharId vitality) {
    const ActingFor theirs(account);
    gameUtil::addVitality(vitality);
}

Reward giveInSlot(LocalServer::Account& account, Reward reward) {
    const PlayerRecord& role = player(account);
    if (reward.kind == Kind::ESTAGEDROPTYPE_CARD) reward.slot = freeSlot(role.m_kCards, 1);
    if (reward.kind == Kind::ESTAGEDROPTYPE_EQUIP) reward.slot = freeSlot(role.m_kEquips);
    pay(account, {reward});
    return reward;
}

Reward drawFrom(CharId pool) {
    const auto reward = rewardOf(*chance::oneOf(tb::BaoXiangOfPool.all(pool)));
    demand(reward.has_value(), noItems);
    return *reward;
}

BoxItem boxed(const Reward& reward, BoxLayout layout) {
    using Type = DF::BOXITEMTPYE;
    const auto thing = [&](Type type) {
        return layout == BoxLayout::chest ? BoxItem{type, reward.slot.value_or(0), reward.id.number()}
                                          : BoxItem{type, reward.id.number(), reward.num, reward.lv};
    };
    switch (reward.kind) {
    case Kind::ESTAGEDROPTYPE_CARD: return thing(Type::B_CARD);
    case Kind::ESTAGEDROPTYPE_EQUIP: return thing(Type::B_EQUIP);
    case Kind::ESTAGEDROPTYPE_ITEM: return {Type::B_ITEM, reward.id.number(), reward.num};
    case Kind::ESTAGEDROPTYPE_DIAMOND: return {Type::B_DIAMOND, reward.num};
    case Kind::ESTAGEDROPTYPE_GOLD: return {Type::B_GOLD, reward.num};
    default: return {Type::B_CAMPEXP, reward.num};
    }
}

CombatPower powerOf(LocalServer::Account& account) {
    const ActingFor theirs(account);
    std::int64_t sum = 0;
    std::vector<std::int64_t> camps;
    std::vector<CampPro> stats = player().kCampPro;
    stats.resize(campCount);
    for (int camp = 1; camp <= campCount; ++camp) {
        const auto now = [camp](gameUtil::Attribute attribute) {
            return std::int64_t(gameUtil::getProWithIndex(camp, attribute));
        };
        CampPro& one = stats[std::size_t(camp - 1)];
        one = {one.uiLv, now(gameUtil::Attribute::HP), now(gameUtil::Attribute::Attack),
               now(gameUtil::Attribute::Speed)};
        camps.push_back(gameUtil::getShenBingCamp(camp));
        sum += camps.back();
    }
    return {sum, camps, stats};
}

void tellPower(LocalServer::Account& account, CombatPower& answer) {
    answer = powerOf(account);
    PlayerRecord& role = player(account);
    role.m_uiShenbing = *answer.uiShenbing;
    role.m_uiCampShenbing = *answer.uiCampShenbing;
    role.kCampPro = *answer.kCampPro;
}
