/*
 * Finds the bonds that are active for a set of slots, with the cards that take part in each. Slots
 * come from the main line-up or from the harem's troop, are turned into cards, and are tested
 * against the activated rows of the bond table. Both troops go through the same steps and differ
 * only in whom a bond gathers beyond its named heroes. Nothing is kept between calls, so a result
 * is out of date once the line-up changes.
 */
#include "model/bonds.h"

#include "model/album.h"
#include "model/inventory.h"
#include "tables/LuckySkill.h"

#include <algorithm>

namespace {

// In how many of the bond's places this card can stand.
std::ptrdiff_t placesFor(CharId card, const LuckySkillRow& bond) {
    // A card listed in two places gives 2, and membersOf then puts its fighter in twice.
    std::ptrdiff_t places = 0;
    for (int place = 1; place <= bond.HeroCount; ++place) places += std::ranges::count(bond.members(place), card);
    return places;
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

// Whoever has a place in the bond, and, once there is one, whoever the bond gathers around it.
std::vector<Fighter> membersOf(const LuckySkillRow& bond, const std::vector<Fighter>& all, Army army) {
    std::vector<Fighter> members;
    // Zero places insert no copy, so this one step both picks the named heroes and repeats them.
    for (const Fighter& fighter : all) members.insert(members.end(), placesFor(fighter.card->ID, bond), fighter);
    if (members.empty()) return members;
    const auto gather = [&](auto belongs) {
        // Comparing slots keeps a fighter who fits both nation and occupation from being added
        // twice, while equal cards in different slots both count.
        for (const Fighter& fighter : all)
            if (belongs(*fighter.card) && std::ranges::find(members, fighter.slot, &Fighter::slot) == members.end())
                members.push_back(fighter);
    };
    const bool forFriends = bond.Target == ETarget::Friend;
    if (bond.CardNation != ECardNation::None && (forFriends || army == Army::harem))
        gather([&](const CardRow& card) { return card.CardNation == bond.CardNation; });
    // Occupation gathers only in the line-up and only for friends; in the harem, nation gathers
    // whatever the target is.
    if (int(bond.Occupation) != 0 && forFriends && army == Army::lineUp)
        gather([&](const CardRow& card) { return card.Occupation == bond.Occupation; });
    return members;
}

Bonds activeBonds(const std::vector<int>& slots, Army army) {
    const std::vector<Fighter> all = fighters(slots);
    Bonds bonds;
    for (const LuckySkillRow& bond : tb::LuckySkill) {
        if (bond.Activated != 1) continue;
        const std::vector<Fighter> members = membersOf(bond, all, army);
        // Must come before bonds[bond.ID], which would create an entry for a bond that nobody has
        // entered.
        if (members.empty()) continue;
        std::vector<CharId>& cards = bonds[bond.ID];
        for (const Fighter& member : members) cards.push_back(member.card->ID);
        // fighters() leaves slot 0 out, so the leader's card is added here, once somebody else is
        // a member.
        if (bond.HeroName[1] == "主角") cards.push_back(player().m_uiLeaderCard);
    }
    return bonds;
}

} // namespace

std::vector<CharId> getLuckId(CharId card) {
    std::vector<CharId> ids;
    for (const LuckySkillRow& bond : tb::LuckySkill)
        if (bond.Activated == 1) ids.insert(ids.end(), placesFor(card, bond), bond.ID);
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
