#include "core/events/equipment.h"
#include "core/events/player.h"
#include "engine/ui/Scroll.h"
#include "model/formations.h"
#include "model/growth.h"
#include "model/inventory.h"
#include "model/messages/cards.h"
#include "tables/Compose.h"
#include "tests/support/VeteranTest.h"
#include "widgets/cardDetails.h"

#include <algorithm>

namespace {

class WorkshopTest : public VeteranTest {
protected:
    WorkshopTest() {
        pages::push("evolveLayout");
        frames(1);
    }
    void work(std::string_view name) {
        tap(director.running()->get<Widget>(name), "btn_work");
        frames(0.5);
    }
    void confirm() {
        if (Node* question = director.running()->findNode("popOneLayout")) tap(*question, "btn_queding");
        frames(1);
    }
};

} // namespace

TEST_F(WorkshopTest, AHeroIsMadeOfOthersEvenOfThoseWhoStandInTheTeam) {
    const auto& recipes = QueryComposeCardData->kComCard;
    const auto ready = std::ranges::find(recipes, 1, &ComposableCard::bCan);
    ASSERT_NE(ready, recipes.end());
    const CharId card = ready->uiCardID;
    const std::size_t before = player().m_kCards.size(), used = ready->kStuffCards.size();
    const std::int64_t gold = player().m_uiGold;
    game.dispatch(SelectCompose{std::uint32_t(card.number()), 1});
    server.repeat("ComposeCard", 1);
    work("pl_compose");
    confirm();
    EXPECT_FALSE(getCardSlot(card).empty());
    EXPECT_EQ(gold - player().m_uiGold, tb::Compose[card].GoldsConsumption) << "an answer that comes twice counts once";
    EXPECT_EQ(player().m_kCards.size(), before + 1 - used);
}

TEST_F(WorkshopTest, AHeroGrowsByAnotherCard) {
    const auto grows = [](const CardInfo& card) {
        return card.m_iSlotId != 0 && getRedStep(card.m_iSlotId).empty() && card.m_uiCardLv < 9 &&
               isCanEvolveUp(card.m_iSlotId);
    };
    const CardInfo hero = *std::ranges::find_if(player().m_kCards, grows);
    const std::size_t before = player().m_kCards.size();
    tap("btn_evolve");
    game.dispatch(SelectCompose{std::uint32_t(hero.m_iSlotId), 2});
    work("pl_evolve");
    confirm();
    EXPECT_EQ(getBagInfo(hero.m_iSlotId)->m_uiCardLv, hero.m_uiCardLv + 1);
    EXPECT_EQ(player().m_kCards.size(), before - 1);
}

TEST_F(WorkshopTest, WhatCanBeMadeIsAskedForAnewAfterATrade) {
    const auto asked = [this] { return std::ranges::count(server.heard(), "QueryComposeCard"); };
    const auto before = asked();
    tap("btn_evolve");
    tap("btn_compose");
    frames(0.5);
    EXPECT_EQ(asked(), before);
    tap("btn_takeApart");
    game.dispatch(CardsChanged{});
    tap("btn_compose");
    frames(0.5);
    EXPECT_EQ(asked(), before + 1);
}

TEST_F(WorkshopTest, WithoutGoldNobodyLeavesTheTeam) {
    const auto& recipes = QueryComposeCardData->kComCard;
    const auto ready = std::ranges::find(recipes, 1, &ComposableCard::bCan);
    ASSERT_NE(ready, recipes.end());
    player().m_kCamp[1].m_uiCardIndex = ready->kStuffCards.front();
    player().m_uiGold = 0;
    game.dispatch(SelectCompose{std::uint32_t(ready->uiCardID.number()), 1});
    work("pl_compose");
    EXPECT_FALSE(director.running()->findNode("popOneLayout"));
    EXPECT_FALSE(heard("CardBattle"));
}

TEST_F(WorkshopTest, AListStaysWhereThePlayerWasWhenACardIsTakenApart) {
    std::erase_if(player().m_kCards, [](const CardInfo& card) { // red ones leave no fragments
        return getCardForID(card.m_uiCardId).Quality == EQuality::RedQuality;
    });
    tap("btn_takeApart");
    frames(2);
    ListView& list = director.running()->get<Widget>("pl_takeApart").get<ListView>("lvw_cards");
    list.setOffset(200);
    frames(0.1);
    const std::size_t cards = player().m_kCards.size();
    tap(list.row(3), "btn_deal");
    frames(0.5);
    confirm();
    EXPECT_EQ(player().m_kCards.size(), cards - 1);
    EXPECT_EQ(list.offset(), 200);
}

TEST_F(WorkshopTest, TheDetailsOfAHeroLeadToHisEvolutionInsideTheWorkshopToo) {
    const CardInfo& hero = player().m_kCards.at(1);
    showCardDetails(hero);
    frames(1);
    tap("btn_evolve");
    frames(1);
    EXPECT_FALSE(director.running()->findNode("cardInfoLayout"));
    EXPECT_TRUE(director.running()->get<Widget>("pl_evolve").isShown());
}
