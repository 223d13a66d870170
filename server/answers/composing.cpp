#include "model/formations.h"
#include "model/inventory.h"
#include "model/messages/cards.h"
#include "server/answers/cards.h"
#include "server/dealings.h"
#include "tables/Compose.h"

#include <algorithm>

// New cards from others, by recipe.

namespace {

bool fits(const CardRow& card, const ComposeRow& recipe, int part) {
    if (recipe.SrcCardID[part]) return card.ID == recipe.SrcCardID[part];
    const ECardNation nation = recipe.CardNation[part];
    return card.Quality == recipe.Quality[part] && (nation == ECardNation::None || card.CardNation == nation);
}

// Which cards the recipe would take: of those that fit, whoever doesn't fight, and the least evolved.
ComposableCard planOf(const ComposeRow& recipe) {
    ComposableCard plan{recipe.ID, 1};
    for (int part = 1; part <= 5; ++part) {
        if (!recipe.SrcCardID[part] && recipe.Quality[part] == EQuality::NoColor) continue;
        const CardInfo* best = nullptr;
        const auto worth = [](const CardInfo& card) {
            return std::pair(isCardBattle(card.m_iSlotId), card.m_uiCardLv);
        };
        const auto isFree = [&](const CardInfo& card) {
            return card.m_iSlotId != 0 && card.m_uiCardLock == 0 &&
                   std::ranges::count(plan.kStuffCards, card.m_iSlotId) == 0 &&
                   fits(getCardForID(card.m_uiCardId), recipe, part);
        };
        for (const CardInfo& card : player().m_kCards)
            if (isFree(card) && (!best || worth(card) < worth(*best))) best = &card;
        if (best)
            plan.kStuffCards.push_back(best->m_iSlotId);
        else
            plan.bCan = 0;
    }
    return plan;
}

std::vector<ComposableCard> plans() {
    std::vector<ComposableCard> all;
    for (const ComposeRow& recipe : tb::Compose)
        if (recipe.Activated == 1) all.push_back(planOf(recipe));
    return all;
}

} // namespace

ANSWER(QueryComposeCard) {
    const ActingFor theirs(account);
    answer.kComCard = plans();
}

ANSWER(ComposeCard) {
    const ActingFor theirs(account);
    const ComposeRow& recipe = tb::Compose[request.uiTargetCardId];
    const ComposableCard plan = planOf(recipe);
    demand(plan.bCan == 1, noCards);
    spend(player().m_uiGold, recipe.GoldsConsumption, noGold);
    for (const int slot : plan.kStuffCards) refund(slot, FragmentUse::composeReturn);
    addCard(recipe.ID);
    answer.kCard = player().m_kCards.back();
    answer.uiCardSlot = plan.kStuffCards;
    answer.uiCostGolds = recipe.GoldsConsumption;
    answer.kComCard = plans();
}
