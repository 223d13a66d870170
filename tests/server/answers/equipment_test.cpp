/*
 * Wears, strengthens, takes apart and sells equipment, and checks that the player's power follows.
 * The second test holds strengthening to the level of the owner.
 */
#include "model/equipment.h"
#include "model/inventory.h"
#include "model/levels.h"
#include "model/messages/cards.h"
#include "tests/support/AnswersTest.h"

TEST_F(AnswersTest, EquipmentIsWornStrengthenedComposedAndTakenApart) {
    const auto wearable = std::ranges::find_if(player().m_kEquips, [](const EquipInfo& equip) {
        return getEquipForID(equip.m_uiEquipId).EquipType == EEquipType::ET_WuQi && isEquipCanQH(equip.m_iSlotId);
    });
    ASSERT_NE(wearable, player().m_kEquips.end());
    // A copy keeps the old level and the slot for comparison while the requests change the list.
    const EquipInfo sword = *wearable;
    ask(changeEuqip{1, 0, sword.m_iSlotId});
    const std::int64_t power = player().m_uiShenbing;
    ask(equipQianghua{sword.m_iSlotId});
    EXPECT_GT(getEquipInfo(sword.m_iSlotId)->m_uiEquipLv, sword.m_uiEquipLv);
    EXPECT_GT(player().m_uiShenbing, power);
    ask(equipFenJie{sword.m_iSlotId});
    // Taking a worn weapon apart must also clear its place, or the place would point to nothing.
    EXPECT_EQ(player().m_kCamp[1].m_akEquips[0].m_uiEquipIndex, emptySlot);
    EXPECT_LT(player().m_uiShenbing, power);

    const int sold = player().m_kEquips.front().m_iSlotId;
    ask(EquipSell{1, {sold}});
    EXPECT_EQ(getEquipInfo(sold), nullptr);
}

// However many levels a lucky blow of the hammer would bring.
TEST_F(AnswersTest, EquipmentIsNeverAheadOfItsOwner) {
    constexpr int noLevel = 23;
    // Looks for a piece that still has a price one level below the owner, so that it can be
    // strengthened there.
    const int slot = std::ranges::find_if(player().m_kEquips, [](const EquipInfo& equip) {
                         return equipQHCost(equip.m_uiEquipId, getPlayerLv() - 1);
                     })->m_iSlotId;
    for (int blow = 0; blow < 20; ++blow) {
        for (PlayerRecord* role : bothSides()) {
            // Back to one below the owner before each blow. For an owner of level 30 the piece
            // starts at 29 and must end at 30, however lucky the blow; twenty tries give luck its
            // chance.
            rowWith(role->m_kEquips, &EquipInfo::m_iSlotId, slot)->m_uiEquipLv = getPlayerLv() - 1;
            role->m_uiGold = 10'000'000;
        }
        ask(equipQianghua{slot});
        EXPECT_EQ(getEquipInfo(slot)->m_uiEquipLv, getPlayerLv());
    }
    EXPECT_EQ(refusal(equipQianghua{slot}), noLevel);
}
