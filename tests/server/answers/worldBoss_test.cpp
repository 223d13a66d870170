/*
 * Sets the wall clock around the opening hour and follows the world boss from the refusal before
 * it, through paid revivals and three forms, to the refusal after its fall. Every step builds on
 * the state left by the one before, so the order is part of the test.
 */
#include "model/inventory.h"
#include "model/messages/arena.h"
#include "model/worldBoss.h"
#include "tests/support/AnswersTest.h"

namespace {

enum Result { notYet = 42, mustRest = 43, isOver = 44 };
// In milliseconds, as setWall takes them; clock.advance counts in seconds.
constexpr std::int64_t minute = 60'000;

} // namespace

// From its hour to the last blow, which the whole server leaves to the player.
TEST_F(AnswersTest, AWorldBossFallsFormByForm) {
    // Noon plus 7 hours 50 minutes is 19:50, and one minute earlier the answer must report 60
    // seconds to wait.
    const std::int64_t opens = wallTime::noonMilliseconds() + (7 * 60 + 50) * minute;
    clock.setWall(opens - minute);
    GetSaberInfo::Answer state = ask(GetSaberInfo{});
    EXPECT_EQ(state.uiStatus, WorldBossStatus::early);
    EXPECT_EQ(state.uiRestSec, 60);
    EXPECT_EQ(refusal(FightBoss{1}), notYet);

    clock.setWall(opens + 1000);
    const std::int64_t hp = ask(GetSaberInfo{}).uiBossHp;
    ask(FightBoss{1});
    EXPECT_EQ(ask(GetSaberInfo{}).uiBossHp, hp - FightBossData->uiDamage);
    // The 5 is a mark: if the refused fight wrote its own data here, the mark would be gone.
    fightGroupData->iType = 5;
    EXPECT_EQ(refusal(FightBoss{1}), mustRest);
    EXPECT_EQ(fightGroupData->iType, 5) << "a refused fight took the place of the last battle";
    for (int revival = 0; revival < 3; ++revival) {
        const std::int64_t diamonds = player().m_uiMoney;
        // With 0 the fight is paid for instead of waited for, so it passes right where 1 was
        // refused.
        ask(FightBoss{0});
        EXPECT_EQ(player().m_uiMoney, diamonds - worldBoss::revivalPrice(revival)) << "each is dearer";
    }

    for (int form = 1; form <= 3; ++form) {
        // Ten minutes are enough rest for another fight without payment.
        clock.advance(10 * 60);
        const CharId fought = ask(GetSaberInfo{}).uiBossId;
        ask(FightBoss{1});
        EXPECT_EQ(FightBossData->uiBossForm, form);
        EXPECT_EQ(FightBossData->uiFightResult, 1);
        // After forms 1 and 2 another id must follow. After form 3 it stays the same, since no
        // further form comes.
        EXPECT_NE(ask(GetSaberInfo{}).uiBossId == fought, form < 3);
    }
    EXPECT_EQ(ask(GetSaberInfo{}).uiBossHp, 0);
    EXPECT_EQ(GetBossResultData->kHitters.size(), 3u);
    const std::string place = "挑战绿魔，伤害排名第" + std::to_string(ask(GetDamageRank{}).uiSelfRank) + "，";
    EXPECT_NE(ask(GetMail{}).mails.back().Content.find(place), std::string::npos);
    clock.advance(120);
    EXPECT_EQ(refusal(FightBoss{1}), isOver);
}
