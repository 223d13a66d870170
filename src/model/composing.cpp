/*
 * Turns a recipe into the parts it needs and picks one of the player's cards for a part. A part
 * either names a card or takes anybody of a quality and nation. Slots given as spared are passed
 * over, which lets a caller fill several parts without taking one card twice.
 */
#include "model/composing.h"

#include "model/formations.h"
#include "model/inventory.h"

#include <algorithm>
#include <tuple>

bool ComposePart::fits(const CardInfo& owned) const {
    if (owned.m_iSlotId == 0) return false; // the leader
    if (card) return owned.m_uiCardId == card;
    const CardRow& row = getCardForID(owned.m_uiCardId);
    return row.Quality == quality && row.CardNation == nation;
}

std::vector<ComposePart> partsOf(const ComposeRow& recipe) {
    std::vector<ComposePart> parts;
    for (int i = recipe.SrcCardID.first; i <= recipe.SrcCardID.last; ++i)
        if (recipe.SrcCardID[i] || recipe.Quality[i] != EQuality::NoColor)
            parts.push_back({recipe.SrcCardID[i], recipe.Quality[i], recipe.CardNation[i], recipe.CeHuaKan[i]});
    return parts;
}

const CardInfo* leastMissed(const ComposePart& part, const std::vector<int>& spared) {
    // Tuples compare from left to right and false comes before true, so a level 5 card that
    // doesn't fight goes before a level 1 card that does. The slot comes last and settles ties
    // between equal cards.
    const auto worth = [](const CardInfo& card) {
        return std::tuple(isCardBattle(card.m_iSlotId), card.m_uiCardLv, getCardForID(card.m_uiCardId).Leader,
                          card.m_uiCardId, card.m_iSlotId);
    };
    const CardInfo* least = nullptr;
    for (const CardInfo& card : player().m_kCards)
        if (part.fits(card) && std::ranges::count(spared, card.m_iSlotId) == 0 &&
            (!least || worth(card) < worth(*least)))
            least = &card;
    return least;
}
