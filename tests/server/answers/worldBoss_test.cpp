#include "model/inventory.h"
#include "model/messages/arena.h"
#include "tests/server/AnswersTest.h"

using namespace gameUtil;

TEST_F(AnswersTest, AFightWithTheWorldBossIsBookedByItsResultScreen) {
    const std::int64_t hp = ask(GetSaberInfo{}).uiBossHp;
    ask(FightBoss{1}, [] {
        const FightBoss::Answer& result = *FightBossData;
        player().m_uiGold = result.uiRestGold;
        player().m_uiMoney = result.uiRestMoney;
        player().m_uiCampExp += result.uiExp;
        for (const auto& item : result.kItems) addItem(item.uiItemId, item.uiItemNum);
    });
    ASSERT_TRUE(fightGroupData);
    EXPECT_EQ(ask(GetSaberInfo{}).uiBossHp, hp - FightBossData->uiDamage);
    fightGroupData->iType = 5;
    server.refuse("FightBoss", 43);
    refusal(FightBoss{1});
    EXPECT_EQ(fightGroupData->iType, 5) << "a refused fight took the place of the last battle";
}
