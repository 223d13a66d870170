/*
 * Puts a spirit into a camp, feeds it until its level rises, and takes it out again. The spirit's
 * level is kept in the player's list and once more in the camp, so the test follows both through
 * the same requests.
 */
#include "model/inventory.h"
#include "model/messages/cards.h"
#include "model/power.h"
#include "model/spirits.h"
#include "tests/support/AnswersTest.h"

TEST_F(AnswersTest, SpiritsStandInCampsAndEatEachOther) {
    const std::int64_t power = player().m_uiShenbing;
    ask(XianLingShangZheng{1, 0, 3});
    EXPECT_NE(player().m_uiShenbing, power);
    // The request and the arrays count camps from 0, the two getters from 1: index 1 is their camp
    // 2.
    EXPECT_EQ(player().m_uiCampShenbing[1], getShenBingCamp(2)) << "its camp shows it";
    EXPECT_EQ(player().kCampPro[1].uiHP, std::int64_t(getProWithIndex(2, Attribute::HP))) << "and fights with it";

    const MeachineInfo& eater = *rowWith(player().m_kMechines, &MeachineInfo::m_iSlotId, 3);
    // The eaten spirit is copied, as its values are needed whatever becomes of its entry in the
    // list.
    const MeachineInfo eaten = *rowWith(player().m_kMechines, &MeachineInfo::m_iSlotId, 10);
    const xianlingRow* next = tb::xianlingAt.find(eater.m_uiMeachineId, eater.m_uiMeachineLv + 1);
    ASSERT_TRUE(next);
    // The eater starts just one meal short: if the next level needs 500 and the eaten one gives
    // 120, it is set to 380 on both sides.
    for (PlayerRecord* role : bothSides())
        rowWith(role->m_kMechines, &MeachineInfo::m_iSlotId, 3)->m_uiMeachineExp = next->MeachineExp - expOf(eaten);
    EXPECT_EQ(ask(XianLingShengJi{.uiLvUpSolt = 3, .iType = {2}, .iValue = {10}}).uiMeachineLV, next->MeachineLv)
        << "as soon as it has eaten enough";

    XianLingShengJi meal{.uiLvUpSolt = 3};
    // Slots from 10 up make the meal, which keeps the eater in slot 3 out of its own food.
    for (const MeachineInfo& spirit : player().m_kMechines)
        if (spirit.m_iSlotId >= 10) {
            meal.iType.push_back(2);
            meal.iValue.push_back(spirit.m_iSlotId);
        }
    ask(meal);
    EXPECT_EQ(player().m_kCamp[1].m_akMeachines[0].m_uiMeachineLv, XianLingShengJiData->uiMeachineLV);
    ask(XianLingShangZheng{1, 0, emptySlot});
    EXPECT_EQ(player().m_kCamp[1].m_akMeachines[0].m_uiMeachineIndex, emptySlot);
}
