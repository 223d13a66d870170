/*
 * Makes and evolves heroes on the evolve page as a veteran, and counts the cards before and after.
 * A choice is dispatched as a SelectCompose event instead of being tapped in a list; then work
 * presses the button of the panel and confirm answers the question that may follow.
 */
#include "core/events/equipment.h"
#include "model/formations.h"
#include "model/growth.h"
#include "model/inventory.h"
#include "model/messages/cards.h"
#include "server/roles.h"
#include "tests/server/GameTest.h"

#include <algorithm>

using namespace gameUtil;

namespace {

class WorkshopTest : public GameTest {
protected:
    void SetUp() override {
        GameTest::SetUp();
        enterAs(veteranRole("子龙"));
        pages::push("evolveLayout");
        frames(1);
    }
    void work(std::string_view name) {
        tap(director.running()->get<Widget>(name), "btn_work");
        frames(0.5);
    }
    void confirm() {
        // Not every piece of work asks, so a missing question is no failure.
        if (Node* question = director.running()->findNode("popOneLayout")) tap(*question, "btn_queding");
        frames(1);
    }
};

} // namespace

TEST_F(WorkshopTest, AHeroIsMadeOfOthersEvenOfThoseWhoStandInTheTeam) {
    const auto& recipes = QueryComposeCardData->kComCard;
    const auto ready = std::ranges::find(recipes, 1, &ComposableCard::bCan);
    ASSERT_NE(ready, recipes.end());
    // Card and counts are read before the work, because recipes refers to data that may change
    // with it.
    const CharId card = ready->uiCardID;
    const std::size_t before = player().m_kCards.size(), used = ready->kStuffCards.size();
    game.dispatch(SelectCompose{std::uint32_t(card.number()), 1});
    work("pl_compose");
    confirm();
    EXPECT_FALSE(getCardSlot(card).empty());
    // One hero is gained and all cards of the recipe are lost, also those in the team.
    EXPECT_EQ(player().m_kCards.size(), before + 1 - used);
}

TEST_F(WorkshopTest, AHeroGrowsByAnotherCard) {
    const auto grows = [](const CardInfo& card) {
        return card.m_iSlotId != 0 && getRedStep(card.m_iSlotId).empty() && card.m_uiCardLv < 9 &&
               isCanEvolveUp(card.m_iSlotId);
    };
    // A copy, as the level before is needed after the card itself has risen.
    const CardInfo hero = *std::ranges::find_if(player().m_kCards, grows);
    const std::size_t before = player().m_kCards.size();
    tap("btn_evolve");
    // With 2 the number is the slot of the hero to evolve; with 1, as above, it is the card to be
    // made.
    game.dispatch(SelectCompose{std::uint32_t(hero.m_iSlotId), 2});
    work("pl_evolve");
    confirm();
    EXPECT_EQ(getBagInfo(hero.m_iSlotId)->m_uiCardLv, hero.m_uiCardLv + 1);
    // The hero keeps his slot and rises by one level, and the one card missing is the one he was
    // fed.
    EXPECT_EQ(player().m_kCards.size(), before - 1);
}
