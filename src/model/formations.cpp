/*
 * Answers who stands in the main team, and keeps, repairs and fills the separate formations stored
 * on this device. Hero families, followed through the growth table, underlie both the check for
 * doubles and the choice of the strongest. Formations loaded from the store or opened for editing
 * pass through soundFormation, which restores the shape first and then empties the places of
 * missing cards. Copies being edited are remembered, so dismissMissing can repair them along with
 * the stored ones when cards go.
 */
#include "model/formations.h"

#include "core/util.h"
#include "engine/store/Store.h"
#include "model/harem.h"
#include "model/inventory.h"
#include "model/power.h"
#include "tables/GroupUp.h"

#include <algorithm>
#include <set>
#include <utility>

namespace {

CharId grownFrom(CharId card) {
    // GroupUpTo finds a row by the card it produces, so the row's ID is the earlier card. The zero
    // id for no row ends the walk in getSimilarHero.
    const GroupUpRow* row = tb::GroupUpTo.find(card);
    return row ? row->ID : CharId{};
}

CharId growsTo(CharId card) {
    const GroupUpRow* row = tb::GroupUp.find(card);
    return row ? row->GrowToID : CharId{};
}

// The player's id is part of the key, so players who share a device keep separate formations.
std::string storeKey(const std::string& prefix) { return prefix + std::to_string(player().m_uiCID); }

StoredFormation defaultFormation() {
    StoredFormation formation{
        std::vector<CardSlot>(campCount), std::vector<CardSlot>(DF::CAMP_TIBU_NUM), {4, 3, 5, 2, 1}};
    // Slot 0 is the leader, who takes the first camp by default.
    formation.kCamp[0].uiCardSlot = 0;
    return formation;
}

bool isUsable(const StoredFormation& formation) {
    // Only the shape is checked: both sizes, and a battle form that holds 1 to 5 once each in
    // whatever order. Whether the cards still exist is for leaveOutMissing to find out.
    return formation.kCamp.size() == campCount && formation.kBackup.size() == DF::CAMP_TIBU_NUM &&
           std::ranges::is_permutation(formation.kBattleForm, defaultFormation().kBattleForm);
}

struct Candidate {
    CharId card;
    int slot;
    std::int64_t power;
};

// The strongest card of each family that may stand there, the best first.
template <class IsAllowed> std::vector<Candidate> candidates(IsAllowed isAllowed) {
    std::vector<Candidate> found;
    for (const CardInfo& card : player().m_kCards) {
        // The leader already has a place and must not be offered for another.
        if (card.m_iSlotId == 0 || !isAllowed(card.m_uiCardId)) continue;
        const Candidate fresh{card.m_uiCardId, card.m_iSlotId, getCardShenBing(card.m_uiCardId, card.m_uiCardLv)};
        const std::vector<CharId> family = getSimilarHero(card.m_uiCardId);
        const auto relative = std::ranges::find_if(
            found, [&](const Candidate& c) { return std::ranges::find(family, c.card) != family.end(); });
        // A relative found earlier gives way to a card of at least equal power, so a hero can't
        // fill two places through two cards of one family.
        if (relative == found.end())
            found.push_back(fresh);
        else if (fresh.power >= relative->power)
            *relative = fresh;
    }
    // Card id and slot break ties, so equal power still gives a settled order.
    util::powerSort(found, util::falling(&Candidate::power), util::falling(&Candidate::card),
                    util::rising(&Candidate::slot));
    return found;
}

} // namespace

std::vector<CharId> getSimilarHero(CharId card) {
    std::vector<CharId> family;
    const auto follow = [&](auto next) { // a ring in the table ends where it closes
        // Stops at a missing relative, at the card itself or at one already listed. If A grows
        // into B and B into C, the family of B is A, C, B.
        for (CharId relative = next(card);
             relative && relative != card && std::ranges::find(family, relative) == family.end();
             relative = next(relative))
            family.push_back(relative);
    };
    follow(grownFrom);
    follow(growsTo);
    family.push_back(card);
    return family;
}

// Camps count from 1; camp 0 or one past the end makes at() throw std::out_of_range.
CampInfo& getCamp(int camp) { return player().m_kCamp.at(std::size_t(camp - 1)); }

Standing isCardCampBattle(int slot) {
    if (rowWith(player().m_kCamp, &CampInfo::m_uiCardIndex, slot)) return Standing::camp;
    return rowWith(player().m_kBackupCamp, &BackupCamp::cardSlot, slot) ? Standing::substitute : Standing::none;
}

namespace {

// Whether a relative of this hero stands in one of the places; `spared` is the one to be filled, from 0.
template <class Row> bool standIn(const std::vector<Row>& places, int Row::*cardSlot, int hero, int spared) {
    // An empty slot has no relatives, and since the family never holds a zero id, places without a
    // card don't match.
    const CharId card = getCardIdWithSlot(hero);
    if (!card) return false;
    const std::vector<CharId> family = getSimilarHero(card);
    for (std::size_t i = 0; i < places.size(); ++i)
        if (int(i) != spared && std::ranges::count(family, getCardIdWithSlot(places[i].*cardSlot)) > 0) return true;
    return false;
}

} // namespace

bool isHaveSameHeroBattle(int slot, int place, Standing kind) {
    // No index is -1, so nothing is spared in the list that the place doesn't belong to.
    constexpr int none = -1;
    return standIn(player().m_kCamp, &CampInfo::m_uiCardIndex, slot, kind == Standing::camp ? place : none) ||
           standIn(player().m_kBackupCamp, &BackupCamp::cardSlot, slot, kind == Standing::substitute ? place : none);
}

bool isHaveSameHero(const StoredFormation& troop, int slot, int place, Standing kind) {
    constexpr int none = -1;
    // Places count from 1 here, unlike in isHaveSameHeroBattle, so place 3 spares index 2.
    return standIn(troop.kCamp, &CardSlot::uiCardSlot, slot, kind == Standing::camp ? place - 1 : none) ||
           standIn(troop.kBackup, &CardSlot::uiCardSlot, slot, kind == Standing::substitute ? place - 1 : none);
}

// ---- kept on this device ------------------------------------------------------------------------------------------

StoredFormation getBuZhenTab(const std::string& prefix) {
    auto stored = fromJson<StoredFormation>(store.text(storeKey(prefix)));
    if (!stored || !isUsable(*stored)) {
        // The default is saved at once, so the next call finds something usable. Missing cards are
        // taken out only of the returned copy, and the caller has to save it to keep that.
        stored = defaultFormation();
        saveBuZhen(prefix, *stored);
    }
    return soundFormation(std::move(*stored));
}

void leaveOutMissing(std::vector<CardSlot>& places) {
    // Slot 0 is skipped because the leader stays, whatever the bag says.
    for (CardSlot& place : places)
        if (place.uiCardSlot != 0 && !getBagInfo(place.uiCardSlot)) place.uiCardSlot = emptySlot;
}

StoredFormation soundFormation(StoredFormation formation) {
    // Has to come first: a formation of the wrong shape is replaced whole, and the default goes
    // through the same check for missing cards.
    if (!isUsable(formation)) formation = defaultFormation();
    leaveOutMissing(formation.kCamp);
    leaveOutMissing(formation.kBackup);
    return formation;
}

bool hasEmptyCamp(const std::vector<CardSlot>& camps) {
    return std::ranges::count(camps, emptySlot, &CardSlot::uiCardSlot) > 0;
}

void saveBuZhen(const std::string& prefix, const StoredFormation& formation) {
    store.set(storeKey(prefix), toJson(formation));
}

// Weak, so that this list doesn't keep a formation alive once its editor lets go; editFormation
// clears out the expired ones.
static std::vector<std::weak_ptr<StoredFormation>> edited;

std::shared_ptr<StoredFormation> editFormation(StoredFormation formation) {
    std::erase_if(edited, [](const auto& troop) { return troop.expired(); });
    const auto troop = std::make_shared<StoredFormation>(soundFormation(std::move(formation)));
    edited.push_back(troop);
    return troop;
}

void dismissMissing() {
    // Only formations already stored are rewritten; without the check, loading would store a
    // default for stages never visited.
    for (const char* troop : {mazeTroop, nationTroop})
        if (store.has(storeKey(troop))) saveBuZhen(troop, getBuZhenTab(troop));
    // Assigned through the shared pointer, so whoever is editing sees the change in the same
    // object.
    for (const auto& one : edited)
        if (const auto troop = one.lock()) *troop = soundFormation(*troop);
}

// ---- filled by itself ---------------------------------------------------------------------------------------------

void UseDefineZhenRong(std::vector<CardSlot>& camps, std::vector<CardSlot>& substitutes,
                       const std::vector<ECardNation>& nations, bool onlyBeauties) {
    const auto isFree = [](const CardSlot& place) { return place.uiCardSlot == emptySlot; };
    // One hero other than the leader, in a camp or among the substitutes, leaves the whole
    // formation as it is.
    if (!std::ranges::all_of(camps, [&](const CardSlot& place) { return place.uiCardSlot == 0 || isFree(place); }) ||
        !std::ranges::all_of(substitutes, isFree))
        return;

    const std::vector<Candidate> fighters = candidates([&](CharId card) {
        const bool isAllowed = std::ranges::count(nations, getCardForID(card).CardNation) > 0;
        return isAllowed && (!onlyBeauties || cardIsInHarem(card));
    });
    auto next = fighters.begin();
    // Takes the next strongest and, when nobody is left, leaves the place empty.
    const auto fill = [&](CardSlot& place) { place.uiCardSlot = next == fighters.end() ? emptySlot : next++->slot; };
    for (CardSlot& camp : camps)
        if (camp.uiCardSlot != 0) fill(camp);
    // Camps are filled before substitutes: with the leader in one of five camps and six
    // candidates, the best four take camps and the other two the first unlocked places. A locked
    // place uses up no candidate.
    for (std::size_t i = 0; i < substitutes.size(); ++i)
        if (i < player().m_kBackupCamp.size() && player().m_kBackupCamp[i].unlocked) fill(substitutes[i]);
}
