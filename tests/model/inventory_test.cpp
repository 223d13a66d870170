/*
 * Checks the player's stock: cards and equipment take slots, items keep counts, and a new card
 * also enters the album and, for a beauty, the harem. The tests change the player through the
 * model's calls and then read the lists in role(). A card is asked about by its slot, so several
 * tests pin down which number is handed out and what happens when none is free.
 */
#include "model/album.h"
#include "tables/Exchange.h"
#include "tables/Fragment.h"
#include "tables/Harem.h"
#include "tables/Vitality.h"
#include "tests/model/Player.h"

class InventoryTest : public PlayerTest {
protected:
    static std::vector<int> slots() {
        std::vector<int> slots;
        for (const CardInfo& card : role().m_kCards) slots.push_back(card.m_iSlotId);
        return slots;
    }
    // Sorted, so that comparisons don't depend on the order in which the cards were learnt.
    static std::vector<std::pair<std::string, int>> album() {
        std::vector<std::pair<std::string, int>> cards;
        for (const VolumeCard& card : role().m_kVolume) cards.emplace_back(card.uiCardId.text(), card.uiCardLv);
        std::ranges::sort(cards);
        return cards;
    }
};

TEST_F(InventoryTest, ANewCardTakesTheLowestFreeSlot) {
    role().m_kCards = {{.m_iSlotId = 0, .m_uiCardId = leader}, {.m_iSlotId = 1}, {.m_iSlotId = 3}};
    addCard("H002"_id);
    // The gap at 2 is filled, but the card goes to the end of the list, so the list isn't ordered
    // by slot.
    EXPECT_EQ(slots(), (std::vector{0, 1, 3, 2}));
    addCard("H002"_id, 0, 40); // where the server put it
    addCard("H002"_id);
    // A slot given from outside doesn't move the search: after 40 the next free one is 4, not 41.
    EXPECT_EQ(slots(), (std::vector{0, 1, 3, 2, 40, 4}));
    addCard("????"_id);
    addCard({});
    EXPECT_EQ(slots().size(), 6u);
}

TEST_F(InventoryTest, TheLeadersSlotIsNeverGivenAway) {
    // With the list empty, slot 0 is unused as well, and still the first card gets 1.
    role().m_kCards.clear();
    addCard("H002"_id);
    EXPECT_EQ(slots(), std::vector{1});
}

TEST_F(InventoryTest, WhatFindsNoSlotIsLeftOut) {
    // Cards fill 1 to the limit beside the leader in 0, which leaves no room. Equipment fills 0 to
    // one below the limit, so exactly one more piece fits and the second is dropped.
    for (int slot = 1; slot <= MAX_LIMIT_SLOT; ++slot) role().m_kCards.push_back({.m_iSlotId = slot});
    for (int slot = 0; slot < MAX_LIMIT_SLOT; ++slot) role().m_kEquips.push_back({.m_iSlotId = slot});
    addCard("H002"_id);
    EXPECT_EQ(role().m_kCards.size(), 901u);
    addEquipWithOutSlot("E201"_id, 2);
    EXPECT_EQ(role().m_kEquips.back().m_iSlotId, MAX_LIMIT_SLOT);
    addEquipWithOutSlot("E201"_id, 2);
    EXPECT_EQ(role().m_kEquips.size(), 901u);
}

// 赵云 grows from H001 (purple) through H201 (orange) and H301 (gold) to H401 (red).
TEST_F(InventoryTest, TheAlbumLearnsTheFormsUpToACardsQuality) {
    // The form before is learnt along with the card and at its level; the later forms are not.
    addCard("H201"_id, 3);
    EXPECT_EQ(album(), (std::vector<std::pair<std::string, int>>{{"H001", 3}, {"H201", 3}}));
    addCard("H301"_id, 1);
    EXPECT_EQ(album(), (std::vector<std::pair<std::string, int>>{{"H001", 3}, {"H201", 3}, {"H301", 1}}))
        << "a lower level changes nothing";
    // Raises the entry itself and the form before it from 3 to 8. H301 is of a higher quality and
    // keeps its 1.
    addVolume("H201"_id, 8);
    EXPECT_EQ(album(), (std::vector<std::pair<std::string, int>>{{"H001", 8}, {"H201", 8}, {"H301", 1}}));
    EXPECT_TRUE(findVolumeForCardID("H301"_id));
    EXPECT_FALSE(findVolumeForCardID("H401"_id));
}

TEST_F(InventoryTest, ABeautyComesToTheHaremOnce) {
    addCard("H103"_id);
    addCard("H103"_id);
    ASSERT_EQ(role().m_kConcubines.size(), 1u);
    const Concubine& beauty = role().m_kConcubines[0];
    // Her place begins at her own level 1 row and takes over the Exp of that row.
    const HaremRow& first = tb::Harem[beauty.uiBeautyId];
    EXPECT_EQ(first.Level, 1);
    EXPECT_EQ(first.CardID, "H103"_id);
    EXPECT_EQ(std::tuple(beauty.uiCardID, beauty.bActive, beauty.LvUpExp), std::tuple("H103"_id, 2, first.Exp));
    EXPECT_EQ(role().m_kVolume[0].eStatus, 1);
    // The second copy does go into the bag, though it brings no second place in the harem.
    EXPECT_EQ(getCardNum("H103"_id), 2);
    for (const CardRow& card : tb::Card)
        if (card.ActorType == EActorType::HouGong) addCard(card.ID);
    EXPECT_EQ(role().m_kConcubines.size(), 13u) << "each has her rows, and one place, whichever of her cards come";
}

TEST_F(InventoryTest, ItemsKeepOneRowEach) {
    constexpr CharId item = "I501"_id;
    // The number of rows and the count are compared together, so that a second row for the same
    // item can't go unnoticed.
    const auto count = [&] { return std::pair(role().m_kItems.size(), getItemNum(item)); };
    addItem(item, 5);
    addItem(item, 10);
    EXPECT_EQ(count(), std::pair(1ul, 15l));
    // Sets the count to 10 where addItem would have made it 25.
    addItem2(item, 10);
    EXPECT_EQ(count(), std::pair(1ul, 10l));
    deleteItem(item, 4);
    EXPECT_EQ(count(), std::pair(1ul, 6l));
    // Taking the last ones removes the row itself.
    deleteItem(item, 6);
    EXPECT_EQ(count(), std::pair(0ul, 0l));
    addItem("????"_id, 1);
    EXPECT_EQ(count(), std::pair(0ul, 0l));

    addAnyItem(item, 2); // these keep a row at 0, and refuse what isn't there
    EXPECT_FALSE(removeAnyItem(item, 3));
    EXPECT_TRUE(removeAnyItem(item, 2));
    EXPECT_EQ(count(), std::pair(1ul, 0l));
}

TEST_F(InventoryTest, ADailyTaskPaysOnTheTimeThatCompletesIt) {
    OwnRows own(tb::Vitality,
                {{.ID = "V901"_id, .TouchTimes = 3, .Reward = 20}, {.ID = "V902"_id, .TouchTimes = 1, .Reward = 5}});
    // The reward of 20 comes with the third time. The fourth adds nothing, and the day's count
    // stays at 3.
    for (const int score : {0, 0, 20, 20}) {
        addVitality("V901"_id);
        EXPECT_EQ(role().m_uiScore, score);
    }
    EXPECT_EQ(role().m_kVitalities[0].uiDayNum, 3);
    addVitality("V902"_id);
    EXPECT_EQ(role().m_uiScore, 25);
}

TEST_F(InventoryTest, ANewLeaderTakesTheOldOnesPlaces) {
    // The leader's id is kept in three places, the role, the card in slot 0 and the first camp
    // place, and all three have to change together.
    changeLeaderId("R002"_id);
    EXPECT_EQ(role().m_uiLeaderCard, "R002"_id);
    EXPECT_EQ(getCardIdWithSlot(0), "R002"_id);
    EXPECT_EQ(role().m_kCamp[0].m_uiCardId, "R002"_id);
    stand(3, "H002"_id);
    EXPECT_EQ(getCampCardID(), std::vector{"H002"_id}) << "the leader isn't one of them";
}

TEST_F(InventoryTest, ACardLeavesTheFragmentsOfItsQualityAndLevel) {
    // The rows differ by level, so finding 30 and not 20 shows that the level counts. The last two
    // numbers are what comes back for composing and evolving.
    OwnRows own(tb::Fragment, {{.CardQuality = EQuality::PurpleQuality, .Lv = 1, .DeComposeCounts = 20},
                               {EQuality::PurpleQuality, 2, 30, 4, 5}});
    // The local own hides the helper of the same name, so the helper needs its class in front.
    const int purple = PlayerTest::own("H001"_id, 2), gold = PlayerTest::own("H002"_id, 2);
    EXPECT_EQ(getFragmentWithSlot(purple, FragmentUse::decompose), std::pair("I039"_id, 30));
    EXPECT_EQ(getFragmentWithSlot(purple, FragmentUse::composeReturn), std::pair("I039"_id, 4));
    EXPECT_EQ(getFragmentWithSlot(purple, FragmentUse::evolveReturn), std::pair("I039"_id, 5));
    // Gold has no row here: the fragment's id is still given, with a count of 0.
    EXPECT_EQ(getFragmentWithSlot(gold, FragmentUse::decompose), std::pair("I041"_id, 0));
    EXPECT_EQ(getFragmentId(EQuality::OrangeQuality), "I040"_id);
    // Blue shares the fragment of purple.
    EXPECT_EQ(getFragmentId(EQuality::BlueQuality), "I039"_id);
}

TEST_F(InventoryTest, CardsRankByTheirPower) {
    const int weak = own("H001"_id), strong = own("H001"_id, 11), twin = own("H001"_id);
    // Ranks begin at 1 with the strongest card; 0 is the answer for a slot without a card.
    EXPECT_EQ(cardRankWithSlot(strong), 1);
    EXPECT_EQ(cardRankWithSlot(weak) + 1, cardRankWithSlot(twin)) << "equal ones rank by slot";
    EXPECT_EQ(cardRankWithSlot(500), 0);
}
