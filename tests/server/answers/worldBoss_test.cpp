#include "model/inventory.h"
#include "model/messages/arena.h"
#include "tests/server/AnswersTest.h"

using namespace gameUtil;

TEST_F(AnswersTest, AFightWithTheWorldBossPays) {
    const std::int64_t hp = ask(GetSaberInfo{}).uiBossHp;
    ask(FightBoss{1});
    ASSERT_TRUE(fightGroupData);
    EXPECT_EQ(ask(GetSaberInfo{}).uiBossHp, hp - FightBossData->uiDamage);
    fightGroupData->iType = 5;
    server.refuse("FightBoss", 43);
    refusal(FightBoss{1});
    EXPECT_EQ(fightGroupData->iType, 5) << "a refused fight took the place of the last battle";
}
