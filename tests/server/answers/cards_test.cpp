/*
 * Checks what happens to cards and the slots they sit in: selling, locking, composing, growing,
 * turning red and filling the album. A slot number is reused once its card is gone, so several
 * tests look at what still refers to the old number. Tests that prepare state by hand change the
 * account's record and the client's alike, or copy the first over the second.
 */
#include "model/albumNations.h"
#include "model/formations.h"
#include "model/growth.h"
#include "model/inventory.h"
#include "model/messages/battle.h"
#include "model/messages/cards.h"
#include "tables/GroupUp.h"
#include "tests/support/AnswersTest.h"

namespace {
enum Result { cardIsLocked = 54 };
}

TEST_F(AnswersTest, CardsAreSoldComposedAndTakenApart) {
    ask(cardProtect{7, 0});
    ask(CardSell{2, {7, 8}});
    EXPECT_EQ(getBagInfo(7), nullptr);
    // One locked card in the list is enough to have the sale refused, even when an unlocked one
    // stands before it.
    ask(cardProtect{9, 1});
    EXPECT_EQ(refusal(CardSell{2, {10, 9}}), cardIsLocked);

    const auto& recipes = ask(QueryComposeCard{}).kComCard;
    const auto possible = std::ranges::find(recipes, 1, &ComposableCard::bCan);
    ASSERT_NE(possible, recipes.end());
    // The card and its first material are copied out, since the recipes are asked for again below.
    const CharId made = possible->uiCardID;
    const int kept = possible->kStuffCards.front();
    ask(cardProtect{kept, 1});
    for (const ComposableCard& recipe : ask(QueryComposeCard{}).kComCard)
        EXPECT_EQ(std::ranges::count(recipe.kStuffCards, kept), 0) << "a locked card is no material";
    ask(cardProtect{kept, 0});
    const int before = getCardNum(made);
    const auto& composed = ask(ComposeCard{made});
    EXPECT_EQ(getCardNum(made), before + 1);
    // The new card may land in the slot of the first material. That slot is therefore empty
    // exactly when the new card's slot is a different one.
    EXPECT_EQ(getBagInfo(composed.uiCardSlot.front()) == nullptr,
              composed.uiCardSlot.front() != composed.kCard.m_iSlotId);

    const std::int64_t fragments = getItemNum("I039"_id);
    const ExchangeRow& goods = tb::Exchange["H001"_id];
    ask(FragmentDeal{0, goods.ID.number(), 1});
    EXPECT_EQ(getItemNum("I039"_id), fragments - goods.ItemCounts);
    // Mode 1 goes the other way and names a slot instead of goods: the last one that holds the
    // card just bought.
    ask(FragmentDeal{1, std::uint32_t(getCardSlot(goods.ID).back())});
}

TEST_F(AnswersTest, AHeroIsMadeOfOthersInAFullBagToo) {
    // Fills both bags until no slot is free, so the hero can only fit in if the materials make
    // room.
    for (PlayerRecord* role : {&player(*account), &player()})
        while (const auto slot = freeSlot(role->m_kCards, 1)) role->m_kCards.push_back({*slot, "H001"_id});
    const auto recipes = ask(QueryComposeCard{}).kComCard;
    const CharId made = std::ranges::find(recipes, 1, &ComposableCard::bCan)->uiCardID;
    const int before = getCardNum(made);
    ask(ComposeCard{made});
    EXPECT_EQ(getCardNum(made), before + 1);
}

TEST_F(AnswersTest, TheNextCardDoesNotTakeASoldOnesPlaceInATroop) {
    StoredFormation troop = getBuZhenTab(nationTroop);
    troop.kCamp[1].uiCardSlot = 7;
    saveBuZhen(nationTroop, troop);
    ask(cardProtect{7, 0});
    ask(CardSell{1, {7}});
    addCard("H001"_id);
    // The check below means something only if the new card did get slot 7, hence an assertion.
    ASSERT_TRUE(getBagInfo(7));
    EXPECT_EQ(getBuZhenTab(nationTroop).kCamp[1].uiCardSlot, emptySlot);
}

TEST_F(AnswersTest, OthersSeeAHeroOfTheTeamAsHeHasGrown) {
    const auto red = std::ranges::find_if(player().m_kCards, [](const CardInfo& card) {
        return !getRedStep(card.m_iSlotId).empty() && !isCardBattle(card.m_iSlotId);
    });
    ASSERT_NE(red, player().m_kCards.end());
    // A copy, because the requests below change the list that the iterator points into.
    const CardInfo before = *red;
    ask(CardBattle{{{1, before.m_iSlotId, 0}}, 1});
    ask(HongKaShengJi{before.m_iSlotId});
    const CardInfo& seen = ask(OtherPlayerInfo{player().m_uiCID}).kSimplayer.m_kOnBattleCard.at(1);
    EXPECT_EQ(seen.m_uiCardId, before.m_uiCardId);
    EXPECT_EQ(seen.m_uiCardLv, before.m_uiCardLv + 1);
}

TEST_F(AnswersTest, ACardGrowsAndKeepsItsLock) {
    // Walks over a copy, as growing changes the bag. The test ends with the first card that has
    // material; running through all of them without one is a failure.
    for (const CardInfo& card : std::vector(player().m_kCards)) {
        const auto materials = getEvolveMaterial(card.m_iSlotId);
        if (materials.empty()) continue;
        ask(cardProtect{card.m_iSlotId, 1});
        ask(CardLvUp{card.m_iSlotId, materials.front().m_iSlotId});
        EXPECT_EQ(getBagInfo(card.m_iSlotId)->m_uiCardLv, card.m_uiCardLv + 1);
        EXPECT_EQ(getBagInfo(card.m_iSlotId)->m_uiCardLock, 1);
        return;
    }
    FAIL() << "no card can grow";
}

TEST_F(AnswersTest, AGrownHeroTurnsRedAndBeginsAnew) {
    const auto growth =
        std::ranges::find_if(tb::GroupUp, [](const GroupUpRow& row) { return bool(isHaveHongKaUp(row.ID)); });
    ASSERT_NE(growth, tb::GroupUp.end());
    {
        // While this object lives, addCard and player() work on the account's record. After the
        // block the whole record is copied to the client, so both know the card and the means to
        // pay.
        const ActingFor theirs(*account);
        addCard(growth->ID, DF::LEVEL_LIMIT_MAX_CARDLV);
        player().m_uiGold = player().m_uiMoney = 10'000'000;
    }
    player() = player(*account);
    const int slot = player().m_kCards.back().m_iSlotId;
    ask(HongKaShengJi{slot});
    EXPECT_EQ(getBagInfo(slot)->m_uiCardId, growth->GrowToID);
    // Turning red changes the card's ID and starts its level at 0 again, though it was added at
    // the highest level.
    EXPECT_EQ(getBagInfo(slot)->m_uiCardLv, 0);
}

TEST_F(AnswersTest, APrincessComesWithTheLastHeroThatHerNationAsksFor) {
    enterAs(newRole("初来", "R001"_id));
    const AlbumNation& nation = albumNations.front();
    const AlbumNation::Cards heroes = nation.cards();
    // Heroes enter the album one at a time. With a target of 3, the first two answers would carry
    // an empty ID and the third the princess.
    for (int i = 0; i < nation.target(); ++i) {
        const CharId hero = heroes.at(std::size_t(i))->ID;
        for (PlayerRecord* role : bothSides()) role->m_kVolume.push_back({.uiCardId = hero, .eStatus = 1});
        const bool isLast = i + 1 == nation.target();
        EXPECT_EQ(ask(cardBox{1, {hero}}).uiPrinCessId, isLast ? nation.princess : CharId{}) << i;
    }
}
