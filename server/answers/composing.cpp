/*
 * Lists the recipes a player can follow and carries one out. Both requests go through planOf, so
 * what is shown and what is consumed are chosen by the same rule, and the client never names the
 * materials. Composing plans first, then pays, uses up the materials and adds the new hero.
 */
#include "model/composing.h"

#include "model/inventory.h"
#include "model/messages/cards.h"
#include "server/answers/cards.h"
#include "server/dealings.h"

// New heroes of others, by recipe.

namespace {

// Which cards the recipe would take, in the order of its parts. Locked ones stay.
ComposableCard planOf(const ComposeRow& recipe) {
    ComposableCard plan{recipe.ID, 1};
    // Slots that leastMissed may not pick. Chosen cards join the locked ones, so a recipe that
    // wants the same hero twice needs two copies.
    std::vector<int> spared;
    for (const CardInfo& card : player().m_kCards)
        if (card.m_uiCardLock != 0) spared.push_back(card.m_iSlotId);
    for (const ComposePart& part : partsOf(recipe)) {
        const CardInfo* card = leastMissed(part, spared);
        if (!card) {
            // A missing part doesn't end the search: the plan still lists the cards found for the
            // others.
            plan.bCan = 0;
            continue;
        }
        plan.kStuffCards.push_back(card->m_iSlotId);
        spared.push_back(card->m_iSlotId);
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
    const auto newSlot = freeSlot(player().m_kCards, 1); // not a material's, whose places in contests would be his
    for (const int slot : plan.kStuffCards) refund(slot, FragmentUse::composeReturn);
    addCard(recipe.ID, 0, newSlot);
    // Relies on addCard putting the new card at the end of the list.
    answer.kCard = player().m_kCards.back();
    answer.uiCardSlot = plan.kStuffCards;
    answer.uiCostGolds = recipe.GoldsConsumption;
    // Planned afresh, as the materials are gone and the new hero may serve in other recipes.
    answer.kComCard = plans();
}
