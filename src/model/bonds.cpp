#include "model/bonds.h"

#include "model/inventory.h"
#include "tables/LuckySkill.h"

#include <algorithm>
#include <unordered_map>

namespace gameUtil {
namespace {

using BondIndex = std::unordered_map<CharId, std::vector<const LuckySkillRow*>>;

// By card, in the order of the table; a bond that lists a card in two places stands there twice.
const BondIndex& bondsByCard() {
    static const BondIndex index = [] {
        BondIndex bonds;
        for (const LuckySkillRow& bond : tb::LuckySkill)
            for (int place = 1; bond.Activated == 1 && place <= bond.HeroCount; ++place)
                for (const CharId card : bond.members(place)) bonds[card].push_back(&bond);
        return bonds;
    }();
    return index;
}

const std::vector<const LuckySkillRow*>& bondsOf(CharId card) {
    static const std::vector<const LuckySkillRow*> none;
    const auto found = bondsByCard().find(card);
    return found == bondsByCard().end() ? none : found->second;
}

struct Fighter {
    int slot;
    const CardRow* card;
};

// The leader joins by name, not by slot.
std::vector<Fighter> fighters(const std::vector<int>& slots) {
    std::vector<Fighter> found;
    for (const int slot : slots)
        if (slot != 0 && slot != emptySlot)
            if (const CharId card = getCardIdWithSlot(slot)) found.push_back({slot, &getCardForID(card)});
    return found;
}

enum class Army { lineUp, harem };

Bonds activeBonds(const std::vector<int>& slots, Army army) {
    std::map<CharId, std::vector<Fighter>> members;
    const std::vector<Fighter> all = fighters(slots);
    for (const Fighter& fighter : all)
        for (const LuckySkillRow* bond : bondsOf(fighter.card->ID)) members[bond->ID].push_back(fighter);

    Bonds bonds;
    for (auto& [id, list] : members) {
        const LuckySkillRow& bond = tb::LuckySkill[id];
        const auto gather = [&](auto belongs) {
            for (const Fighter& fighter : all)
                if (belongs(*fighter.card) && std::ranges::find(list, fighter.slot, &Fighter::slot) == list.end())
                    list.push_back(fighter);
        };
        const bool forFriends = bond.Target == ETarget::Friend;
        if (bond.CardNation != ECardNation::None && (forFriends || army == Army::harem))
            gather([&](const CardRow& card) { return card.CardNation == bond.CardNation; });
        if (int(bond.Occupation) != 0 && forFriends && army == Army::lineUp)
            gather([&](const CardRow& card) { return card.Occupation == bond.Occupation; });
        for (const Fighter& fighter : list) bonds[id].push_back(fighter.card->ID);
        if (bond.HeroName[1] == "主角") bonds[id].push_back(player().m_uiLeaderCard);
    }
    return bonds;
}

} // namespace

std::vector<CharId> getLuckId(CharId card) {
    std::vector<CharId> ids;
    for (const LuckySkillRow* bond : bondsOf(card)) ids.push_back(bond->ID);
    return ids;
}

Bonds getLuckPro() {
    if (!hasPlayer()) return {};
    std::vector<int> slots;
    for (const CampInfo& camp : player().m_kCamp) slots.push_back(camp.m_uiCardIndex);
    for (const BackupCamp& substitute : player().m_kBackupCamp) slots.push_back(substitute.cardSlot);
    return activeBonds(slots, Army::lineUp);
}

Bonds getHaremLuckPro() {
    if (!hasPlayer() || !player().haremBattle) return {};
    std::vector<int> slots;
    for (const auto* places : {&player().haremBattle->kCamp, &player().haremBattle->kBackup})
        for (const CardSlot& place : *places) slots.push_back(place.uiCardSlot);
    return activeBonds(slots, Army::harem);
}

bool LuckSkillIsComplete(CharId bond) {
    const LuckySkillRow* row = tb::LuckySkill.find(bond);
    if (!row) return false;
    for (int place = 1; place <= row->HeroCount; ++place)
        if (!std::ranges::any_of(row->members(place), findVolumeForCardID)) return false;
    return true;
}

} // namespace gameUtil
