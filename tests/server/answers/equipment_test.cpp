#include "model/equipment.h"
#include "model/inventory.h"
#include "model/messages/cards.h"
#include "tests/support/AnswersTest.h"

TEST_F(AnswersTest, EquipmentIsWornStrengthenedComposedAndTakenApart) {
    const auto wearable = std::ranges::find_if(player().m_kEquips, [](const EquipInfo& equip) {
        return getEquipForID(equip.m_uiEquipId).EquipType == EEquipType::ET_WuQi && isEquipCanQH(equip.m_iSlotId);
    });
    ASSERT_NE(wearable, player().m_kEquips.end());
    const EquipInfo sword = *wearable;
    ask(changeEuqip{1, 0, sword.m_iSlotId});
    const std::int64_t power = player().m_uiShenbing;
    ask(equipQianghua{sword.m_iSlotId});
    EXPECT_EQ(getEquipInfo(sword.m_iSlotId)->m_uiEquipLv, sword.m_uiEquipLv + 1);
    EXPECT_GT(player().m_uiShenbing, power);
    ask(equipFenJie{sword.m_iSlotId});
    EXPECT_EQ(player().m_kCamp[1].m_akEquips[0].m_uiEquipIndex, emptySlot);
    EXPECT_LT(player().m_uiShenbing, power);

    const int sold = player().m_kEquips.front().m_iSlotId;
    ask(EquipSell{1, {sold}});
    EXPECT_EQ(getEquipInfo(sold), nullptr);
}
