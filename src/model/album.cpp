/*
 * Keeps the player's collected heroes in m_kVolume and decides which member of each family the
 * album shows. Entering a card adds its relatives up to its quality; cardBoxIsShow() then weighs
 * that list against the card table, and both counts rest on its verdict.
 */
#include "model/album.h"

#include "model/formations.h"
#include "model/inventory.h"

#include <algorithm>

namespace {

bool isFirstBeauty(CharId card) { return card >= "H103"_id && card <= "H108"_id; } // she counts though invisible

// A hero is listed once. When he comes again only a higher level counts, and his status stays as
// it was.
void enter(CharId card, int cardLv, int status) {
    if (VolumeCard* known = rowWith(player().m_kVolume, &VolumeCard::uiCardId, card))
        known->uiCardLv = std::max(known->uiCardLv, cardLv);
    else
        player().m_kVolume.push_back({card, status, cardLv});
}

} // namespace

// The beauties H103 to H108 are entered with status 1 and the others with 0, so
// AlbumNation::holdsNew() never reports a beauty entered here as new.
void enterNewCard(const CardRow& card, int cardLv) {
    if (card.Visible != 1 && !isFirstBeauty(card.ID)) return;
    for (const CharId member : getSimilarHero(card.ID))
        if (getCardForID(member).Quality <= card.Quality) enter(member, cardLv, isFirstBeauty(member));
}

// Here visibility is asked of each relative, not of the card that brings them.
void addVolume(CharId card, int cardLv) {
    const EQuality quality = getCardForID(card).Quality;
    for (const CharId member : getSimilarHero(card)) {
        const CardRow& row = getCardForID(member);
        if (row.Quality <= quality && row.Visible == 1) enter(member, cardLv, 0);
    }
}

bool findVolumeForCardID(CharId card) { return rowWith(player().m_kVolume, &VolumeCard::uiCardId, card) != nullptr; }

// Say a family has qualities 2, 3 and 4, and 2 and 3 are collected. Then 2 yields to the better 3,
// 4 yields because it is missing while a lower one is there, and 3 shows. With none collected,
// only the lowest visible one shows.
bool cardBoxIsShow(CharId card) {
    const std::vector<CharId> family = getSimilarHero(card);
    if (family.size() == 1) return true;
    const EQuality quality = getCardForID(card).Quality;
    const bool collected = findVolumeForCardID(card);
    bool isLowest = true;
    for (const CharId member : family) {
        const CardRow& row = getCardForID(member);
        const bool has = findVolumeForCardID(member);
        if (has && (row.Quality > quality || (row.Quality < quality && !collected))) return false;
        if (row.Quality < quality && row.Visible == 1) isLowest = false;
    }
    return collected || isLowest;
}

int getVolumeNum() {
    return int(
        std::ranges::count_if(player().m_kVolume, [](const VolumeCard& card) { return cardBoxIsShow(card.uiCardId); }));
}

AlbumProgress getCardBoxProgress() {
    AlbumProgress progress;
    for (const CardRow& card : tb::Card) {
        const int nation = int(card.CardNation);
        // The bounds keep the nation inside the arrays of 12, whose index 0 stays unused.
        if (card.Visible != 1 || nation < 1 || nation > 11) continue;
        ++progress.cardNumS[std::size_t(nation)];
        if (findVolumeForCardID(card.ID) && cardBoxIsShow(card.ID)) ++progress.cardBoxProgress[std::size_t(nation)];
    }
    return progress;
}
