/*
 * Checks the two kinds of stages that follow the calendar: the nation's, with a daily chest and a
 * limit on challenges, and the hero's, whose chapters open a day apart.
 */
#include "model/inventory.h"
#include "model/messages/battle.h"
#include "model/stages.h"
#include "tests/support/AnswersTest.h"

TEST_F(AnswersTest, NationStagesPayAChestOnceADayAndTakeFiveChallenges) {
    EXPECT_TRUE(getGuoJiaRed()) << "since the login";
    const auto stages = ask(GuoJiaGuanQia{}).StageInfos;
    ASSERT_EQ(stages.size(), 5u);
    const auto& hardest = stages.back();
    const std::int64_t chests = getItemNum(hardest.RewardID);
    ask(BattleDrop{hardest.StageID});
    ask(BattleDrop{hardest.StageID});
    // Two wins on the same stage on one day add a single chest.
    EXPECT_EQ(getItemNum(hardest.RewardID), chests + 1);
    EXPECT_TRUE(ask(GuoJiaGuanQia{}).StageInfos.back().Winflag);

    const std::int64_t diamonds = player().m_uiMoney;
    ask(GuoJiaGuanQiaBless{});
    EXPECT_EQ(player().m_uiMoney, diamonds - 20);

    constexpr int noFights = 8210;
    const BattleStart fight{stages.front().StageID, 1, player().m_uiBattleForm};
    // Starting a fight is what uses up a challenge, won or not, so five starts are enough for the
    // sixth to be refused.
    for (int i = 0; i < 5; ++i) ask(fight);
    EXPECT_EQ(refusal(fight), noFights);
    ask(GuoJiaGuanQia{});
    EXPECT_FALSE(getGuoJiaRed());
}

TEST_F(AnswersTest, AClearedHeroChallengeLeadsToTheNextOnTheDayAfter) {
    for (const int chapter : {1, 2}) {
        ASSERT_EQ(ask(BattleHeroStage{}).uiChapter, chapter);
        EXPECT_EQ(BattleHeroStageData->uiLeftSec, 0) << "nobody is hurried";
        for (const StageRow* stage : tb::StageOfChapter.all(EStageType::StageHero, chapter)) {
            // Refilled on both sides before each win, so that the stamina lasts for the whole
            // chapter.
            player().m_uiStamina = player(*account).m_uiStamina = 120;
            ask(BattleDrop{stage->ID});
        }
        // The cleared chapter stays until the wait is over, and this answer also brings the
        // uiLeftSec that the clock then passes by one second.
        EXPECT_EQ(ask(BattleHeroStage{}).uiChapter, chapter);
        clock.advance(BattleHeroStageData->uiLeftSec + 1);
        ask(GetMail{});
        player() = player(*account); // what a new day brings comes with a login
    }
}
