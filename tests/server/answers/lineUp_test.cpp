/*
 * Moves cards within the main line-up, then gives a troop to the harem and takes it away again,
 * watching the lock on its card.
 */
#include "model/inventory.h"
#include "model/messages/battle.h"
#include "model/messages/cards.h"
#include "tests/support/AnswersTest.h"

TEST_F(AnswersTest, CardsChangePlacesInTheLineUp) {
    const int card = player().m_kCards[20].m_iSlotId;
    const std::int64_t power = player().m_uiShenbing;
    // The last number of a change picks the main line-up (0) or the substitutes (1), the first one
    // the place in it.
    ask(CardBattle{{{1, card, 0}, {0, 21, 1}, {2, emptySlot, 0}}, 3});
    EXPECT_EQ(player().m_kCamp[1].m_uiCardId, getCardIdWithSlot(card));
    EXPECT_EQ(player().m_kBackupCamp[0].cardSlot, 21);
    EXPECT_EQ(player().m_kCamp[2].m_uiCardId, CharId{});
    EXPECT_NE(player().m_uiShenbing, power);
    ask(cardFomation{{1, 2, 3, 4, 5}});

    ask(setBattleInfo{TroopType::harem, std::vector<CardSlot>(5, {7}), {}, {5, 4, 3, 2, 1}});
    EXPECT_GE(getBagInfo(7)->m_uiCardLock, 4) << "the troop's cards can't be used up";
    EXPECT_NE(refusal(cardProtect{7, 0}), 0) << "nor unlocked";
    // Asking for another troop must not replace the harem's stored one.
    ask(GetBattleInfo{TroopType::maze});
    EXPECT_EQ(player().haremBattle->eTroopType, TroopType::harem);
    ask(setBattleInfo{TroopType::harem, std::vector<CardSlot>(5), {}, {5, 4, 3, 2, 1}});
    EXPECT_LT(getBagInfo(7)->m_uiCardLock, 4) << "until they leave it";
    ask(GetBattleInfo{TroopType::harem});
    EXPECT_EQ(player().haremBattle->aiBattleForm.front(), 5);
}
