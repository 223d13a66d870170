/*
 * Tests the workshop, where heroes are made of others, evolved or taken apart. The fixture opens
 * evolveLayout, work presses a tab's button and confirm answers the question if one comes up. Many
 * tests set the bag up first, on both the client's and the server's side through give, then
 * compare slots, cards and gold before and after. Others cover or change pages while a choice is
 * pending, because choices and pickers refer to bag slots, and a slot can be given to another
 * card.
 */
#include "core/events/player.h"
#include "engine/ui/Scroll.h"
#include "model/composing.h"
#include "model/formations.h"
#include "model/growth.h"
#include "model/guideStep.h"
#include "model/inventory.h"
#include "model/messages/cards.h"
#include "model/params/workshop.h"
#include "tests/support/VeteranTest.h"
#include "widgets/Screen.h"
#include "widgets/cardDetails.h"
#include "widgets/icons.h"

#include <algorithm>
#include <set>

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
    // What tells one icon of a hero from another: the name and the mark of the level.
    static std::string face(const Node& icon) {
        constexpr std::int64_t name = 263791, level = 147697;
        const Image& mark = icon.get<Image>(level);
        // The picture counts only while the mark is visible, so an icon without one is told by its
        // name alone.
        return icon.get<Text>(name).text() + (mark.isVisible() ? mark.picture() : "");
    }
    // Tries the cards in table order and returns the first that fits, or an empty id if none does.
    static CharId whoFits(const ComposePart& part) {
        for (const CardRow& card : tb::Card)
            if (part.fits({.m_iSlotId = 1, .m_uiCardId = card.ID})) return card.ID;
        return {};
    }
    // Builds a bag whose slots equal their indexes. For two parts it holds the leader in 0, a
    // plain card for the first part in 1, and for each part a locked card and an evolved one, of
    // level 1 and 2: six cards. With takesFighter the evolved card for the first part is left out,
    // which makes five.
    std::vector<CardInfo> bagFor(const ComposeRow& recipe, bool takesFighter) const {
        std::vector<CardInfo> bag{*getBagInfo(0)};
        const auto own = [&bag](const ComposePart& part, int lv, int lock) {
            bag.push_back({int(bag.size()), whoFits(part), lv, lock});
        };
        const std::vector<ComposePart> parts = partsOf(recipe);
        own(parts.front(), 0, 0);
        for (std::size_t i = 0; i < parts.size(); ++i) {
            own(parts[i], 0, 1);
            if (i > 0 || !takesFighter) own(parts[i], int(i) + 1, 0);
        }
        return bag;
    }
    // The leader fights beside the first in the bag.
    void give(const std::vector<CardInfo>& bag, std::int64_t gold) {
        for (PlayerRecord* role : {&*account->role->player, &player()}) {
            role->m_kCards = bag;
            role->m_uiGold = gold;
            // All places are emptied before two are filled, so nobody from the old line-up points
            // at a slot of the new bag.
            for (BackupCamp& place : role->m_kBackupCamp) place.cardSlot = emptySlot;
            for (CampInfo& camp : role->m_kCamp) camp.m_uiCardIndex = emptySlot;
            role->m_kCamp[0].m_uiCardIndex = 0;
            role->m_kCamp[1].m_uiCardIndex = 1;
        }
    }
    void confirm() {
        // Not each deal asks a question; without one this just lets the time pass.
        if (Node* question = director.running()->findNode("popOneLayout")) tap(*question, "btn_queding");
        frames(1);
    }
};

} // namespace

TEST_F(WorkshopTest, AHeroIsMadeOfOthersEvenOfThoseWhoStandInTheTeam) {
    const auto& recipes = QueryComposeCardData->kComCard;
    const auto ready = std::ranges::find(recipes, 1, &ComposableCard::bCan);
    ASSERT_NE(ready, recipes.end());
    // Id, number of ingredients and gold are taken before the deal, which changes the records they
    // come from.
    const CharId card = ready->uiCardID;
    const std::size_t before = player().m_kCards.size(), used = ready->kStuffCards.size();
    const std::int64_t gold = player().m_uiGold;
    pages::push("evolveLayout", Workshop{.card = card});
    frames(0.5);
    // The answer arrives twice, so gold and cards must change as if it had come once.
    server.repeat("ComposeCard", 1);
    work("pl_compose");
    confirm();
    EXPECT_FALSE(getCardSlot(card).empty());
    EXPECT_EQ(gold - player().m_uiGold, tb::Compose[card].GoldsConsumption) << "an answer that comes twice counts once";
    // One hero comes in and the ingredients go: with three of them the bag shrinks by two.
    EXPECT_EQ(player().m_kCards.size(), before + 1 - used);
}

// The bag holds each part of a recipe locked and evolved, and the first of them in the line-up too: he goes where
// nobody else is left for his part.
TEST_F(WorkshopTest, WhoIsShownIsWhoIsUsedUp) {
    for (const ComposeRow& recipe : tb::Compose)
        for (const bool takesFighter : {false, true}) {
            SCOPED_TRACE(recipe.ID.text() + (takesFighter ? " takes a fighter" : ""));
            const std::vector<CardInfo> bag = bagFor(recipe, takesFighter);
            give(bag, recipe.GoldsConsumption);
            pages::push("evolveLayout", Workshop{.card = recipe.ID});
            frames(0.5);
            // Multisets, because a recipe may take two heroes with the same face, and both have to
            // be counted.
            std::multiset<std::string> shown, gone;
            for (const Ref<Node>& icon :
                 director.running()->get<Widget>("pl_compose").get<Widget>("pl_needs").children())
                shown.insert(face(*icon));
            work("pl_compose");
            confirm();
            // A hero is gone when his slot is empty or holds another card, since the new hero may
            // have moved into a freed slot.
            for (const CardInfo& card : bag)
                if (const CardInfo* now = getBagInfo(card.m_iSlotId); !now || now->m_uiCardId != card.m_uiCardId)
                    gone.insert(
                        face(*getMinCardNode(getCardForID(card.m_uiCardId), card.m_uiCardLv, {.showsName = true})));
            EXPECT_EQ(getCardNum(recipe.ID), 1);
            EXPECT_EQ(shown, gone);
        }
}

// Whoever was lucky can make many: a lesson that asks for a lesser hero would find nobody to point at.
TEST_F(WorkshopTest, ALessonsHeroIsOfferedBesideSixBetterOnes) {
    constexpr int lesson = 20056;
    // Marks each recipe as possible, so there are more heroes than the list has room for.
    for (ComposableCard& recipe : QueryComposeCardData->kComCard) recipe.bCan = 1;
    for (const int step : {int(GuideStep::none), lesson}) {
        guideStep.setCurTaskId(step);
        // Leaving the tab and coming back has the list built anew for the current step.
        tap("btn_exchange");
        tap("btn_compose");
        const ListView& offered = director.running()->get<Widget>("pl_compose").get<ListView>("lvw_pieces");
        EXPECT_EQ(offered.count(), 6);
        EXPECT_EQ(offered.findNode("W009"_id.number()) != nullptr, step == lesson);
    }
}

// Heads are no buttons, which do so by themselves.
TEST_F(WorkshopTest, AHeadYieldsToTheFinger) {
    // Holds a finger on the head and looks at its scale before letting go. The release completes a
    // tap, which is why the picker's head ends up opening cardInfoLayout.
    const auto yields = [this](const Widget& head) {
        director.touchBegan(head.worldBox().centre());
        frames(0.2);
        const bool isSmaller = head.scale().x < 1;
        director.touchEnded(head.worldBox().centre());
        frames(0.5);
        return isSmaller;
    };
    const Widget& tab = director.running()->get<Widget>("pl_compose");
    EXPECT_TRUE(yields(tab.get<ListView>("lvw_pieces").row(0))) << "whoever can be made";
    EXPECT_TRUE(yields(dynamic_cast<Widget&>(*tab.get<Widget>("pl_needs").children().front()))) << "whoever it takes";
    tap(tab, "btn_choose");
    frames(1);
    EXPECT_TRUE(yields(director.running()->get<Widget>("selectCompose").get<Widget>("pl_icon"))) << "in the picker";
    EXPECT_TRUE(director.running()->findNode("cardInfoLayout"));
}

TEST_F(WorkshopTest, AHeroGrowsByAnotherCard) {
    // Slot 0 is left out, as are cards with a red step pending or at level 9 and above, so the one
    // found can take an ordinary step.
    const auto grows = [](const CardInfo& card) {
        return card.m_iSlotId != 0 && getRedStep(card.m_iSlotId).empty() && card.m_uiCardLv < 9 &&
               isCanEvolveUp(card.m_iSlotId);
    };
    // A copy, because evolving changes this card and removes another from the same vector.
    const CardInfo hero = *std::ranges::find_if(player().m_kCards, grows);
    const std::size_t before = player().m_kCards.size();
    pages::push("evolveLayout", Workshop{.tag = Workshop::evolve, .slot = hero.m_iSlotId});
    frames(0.5);
    work("pl_evolve");
    confirm();
    EXPECT_EQ(getBagInfo(hero.m_iSlotId)->m_uiCardLv, hero.m_uiCardLv + 1);
    EXPECT_EQ(player().m_kCards.size(), before - 1);
}

// Whoever takes the slot of a chosen one would be used up, or grow, unasked.
TEST_F(WorkshopTest, NobodyIsChosenInPlaceOfAHeroWhoIsGone) {
    std::vector<CardInfo> bag{*getBagInfo(0)};
    // Adds purple cards up to six in all, in slots 1 to 5 beside the one in slot 0.
    for (const CardRow& card : tb::Card)
        if (card.Quality == EQuality::PurpleQuality && bag.size() < 6)
            bag.push_back({.m_iSlotId = int(bag.size()), .m_uiCardId = card.ID});
    give(bag, 0);
    constexpr int hero = 2;
    pages::push("evolveLayout", Workshop{.tag = Workshop::evolve, .slot = hero});
    frames(0.5);
    const Widget& tab = director.running()->get<Widget>("pl_evolve");
    const ListView& materials = tab.get<ListView>("lvw_materials");
    const auto slotOf = [&materials](int row) { return std::any_cast<int>(materials.row(row).data); };
    // Sells the card in a slot and adds another, which must land in the same slot; the assertion
    // makes sure it did. Going to another tab and back then makes the page look at the bag again.
    const auto replace = [this, slotOf](int slot) {
        lr.req(CardSell{1, {slot}});
        frames(0.1);
        addCard(getCardIdWithSlot(slotOf(0)));
        ASSERT_TRUE(getBagInfo(slot));
        tap("btn_compose");
        tap("btn_evolve");
    };
    tapAt(materials.row(1).worldBox().centre());
    // White marks the tapped row. Once its card has been replaced, row 0 is expected to be white
    // instead.
    ASSERT_EQ(materials.row(1).color(), colors::white);
    replace(slotOf(1));
    EXPECT_EQ(materials.row(0).color(), colors::white);
    // The hero to be evolved is replaced in the same way, and the centre must be empty rather than
    // show the newcomer.
    replace(hero);
    EXPECT_TRUE(tab.get<Widget>("pl_centre").children().empty());
}

TEST_F(WorkshopTest, APickerOffersNobodyWhomASecondWorkshopHasUsedUp) {
    Screen& picker = dynamic_cast<Screen&>(*pages::push("selectCompose", WorkshopCardPicker{Workshop::evolve}));
    const auto first = [&picker] {
        // The button's tag is the slot of the card in its row.
        return int(picker.get<ListView>("lvw_cards").row(0).get<Widget>("btn_choose").tag);
    };
    const int slot = first();
    // Covering and uncovering by hand stands for a page opened on top; the card goes while the
    // picker can't be seen.
    picker.setCovered(true);
    deleteCard(slot);
    picker.setCovered(false);
    EXPECT_NE(first(), slot);
}

// From a hero in the picker a second workshop opens, with a picker of its own.
TEST_F(WorkshopTest, APickerSpeaksToTheWorkshopThatOpenedIt) {
    const Widget& first = director.running()->get<Widget>("evolveLayout");
    const auto isEmpty = [](const Node& workshop, const char* tab) {
        return workshop.get<Widget>(tab).get<Widget>("pl_centre").children().empty();
    };
    tap(first.get<Widget>("pl_compose"), "btn_choose");
    const Node& second = *pages::push("evolveLayout", Workshop{.tag = Workshop::evolve});
    frames(0.5);
    tap(second.get<Widget>("pl_evolve"), "btn_choose");
    frames(1);
    const auto& pages = second.parent()->children();
    // Both pickers bear the same name, so the search runs from the back, where the newer page
    // lies.
    const auto picker =
        std::find_if(pages.rbegin(), pages.rend(), [](const Ref<Node>& page) { return page->name == "selectCompose"; });
    tap((*picker)->get<ListView>("lvw_cards").row(0), "btn_choose");
    frames(0.5);
    EXPECT_FALSE(isEmpty(second, "pl_evolve"));
    EXPECT_TRUE(isEmpty(first, "pl_compose"));
}

TEST_F(WorkshopTest, WhatCanBeMadeIsAskedForAnewAfterATrade) {
    const auto asked = [this] { return std::ranges::count(server.heard(), "QueryComposeCard"); };
    const auto before = asked();
    // A change of tabs alone asks nothing. The second round differs by the CardsChanged event,
    // after which opening the tab sends exactly one request.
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
    // Puts an ingredient into the team, so making the hero would mean taking him out. Without gold
    // it must stop before the question and before any change of the line-up.
    player().m_kCamp[1].m_uiCardIndex = ready->kStuffCards.front();
    player().m_uiGold = 0;
    pages::push("evolveLayout", Workshop{.card = ready->uiCardID});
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
    // The offset is compared after the deal, when the list has one card fewer; a list that went
    // back to its top would show 0.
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
    // The fixture already has a workshop open beneath, so the details have to close and its evolve
    // tab has to come up.
    showCardDetails(hero);
    frames(1);
    tap("btn_evolve");
    frames(1);
    EXPECT_FALSE(director.running()->findNode("cardInfoLayout"));
    EXPECT_TRUE(director.running()->get<Widget>("pl_evolve").isShown());
}
