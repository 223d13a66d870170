#include "core/hardCoded.h"
#include "model/guideStep.h"
#include "model/levels.h"
#include "model/params/stages.h"
#include "model/stages.h"
#include "tables/Account.h"
#include "tables/Group.h"
#include "tables/Task.h"
#include "tables/Vitality.h"
#include "tests/model/Player.h"

using enum EStageType;

namespace {

StageRow stage(CharId id, EStageType type, int chapter, int number, CharId needed = {}) {
    return {.ID = id, .StageType = type, .Chapter = chapter, .Stage = number, .CompleteSceneID = needed};
}

// Pages that rules open, in place of the real ones.
int staminaShortages = 0;
// Counts how often the page for missing stamina was opened, since that refusal says nothing in
// words.
const pages::Registration popTiliBuzuLayout{"popTiliBuzuLayout", [](const std::any&) {
                                                ++staminaShortages;
                                                return make<Node>();
                                            }};
std::vector<CharId> jumps;
// Keeps the stage that each jump was aimed at. The parameter must hold a PointsTarget, or any_cast
// throws.
const pages::Registration pointsLayout{"pointsLayout", [](const std::any& param) {
                                           jumps.push_back(std::any_cast<PointsTarget>(param).stage);
                                           return make<Node>();
                                       }};

} // namespace

class StagesTest : public PlayerTest {
protected:
    // These are globals and would carry the counts and the tutorial's step from one test into the
    // next.
    StagesTest() {
        staminaShortages = 0;
        jumps.clear();
        guideStep = GuideStep{};
    }

    // Adds a record with one defeat in it, so that with 0 wins the stage is known but not won. It
    // doesn't look for an older record, so call it once for each stage.
    static void fight(CharId id, int wins, int stars = 0) {
        role().m_kStageInfo.push_back({.uiStageID = id, .uiStar = stars, .uiWinTotal = wins, .uiLoseTotal = 1});
    }

    // Stage 2-1 needs 1-1 and not 1-2. So a chapter's first stage can be open while the chapter
    // before is unfinished, which the chapter test depends on.
    const OwnRows<StageRow> stages{
        tb::Stage,
        {stage("N901"_id, StageCommon, 1, 1), stage("N902"_id, StageCommon, 1, 2, "N901"_id),
         stage("N903"_id, StageCommon, 2, 1, "N901"_id), stage("N904"_id, StageCommon, 2, 2, "N903"_id),
         stage("E901"_id, StageElite, 1, 1, "N902"_id), stage("B901"_id, StageBoss, 1, 1, "N904"_id)}};
};

TEST_F(StagesTest, AStageOpensWhenTheOneBeforeItIsWon) {
    // An empty id counts as won. That is what opens a stage that needs no other, such as N901.
    EXPECT_TRUE(stageIsEnd({}));
    EXPECT_TRUE(stageIsOpen(tb::Stage["N901"_id]));
    EXPECT_FALSE(stageIsOpen(tb::Stage["N902"_id]));
    EXPECT_EQ(getLast(StageCommon), "N901"_id);
    EXPECT_EQ(getLast(StageElite), CharId());

    fight("N901"_id, 0);
    EXPECT_FALSE(stageIsEnd("N901"_id)) << "fought, but never won";
    role().m_kStageInfo[0].uiWinTotal = 1;
    // The total already includes the win in question, so the first win is a total of 1.
    EXPECT_TRUE(stageWinIsFirst("N901"_id));
    role().m_kStageInfo[0].uiWinTotal = 2;
    EXPECT_FALSE(stageWinIsFirst("N901"_id));
    EXPECT_TRUE(stageIsOpen(tb::Stage["N902"_id]));
    // Winning 1-1 has opened both 1-2 and 2-1.
    EXPECT_EQ(getLast(StageCommon), "N903"_id) << "the further chapter counts more than the stage";
}

TEST_F(StagesTest, AChapterOpensWithItsFirstStageAndTheEndOfTheChapterBefore) {
    const auto open = [](CharId id) { return unityIsOpen(tb::Stage[id]); };
    EXPECT_TRUE(open("N902"_id));
    // B901 needs N904, which isn't won, yet its chapter is open: boss stages aren't held to that
    // here.
    EXPECT_TRUE(open("B901"_id));
    EXPECT_FALSE(open("N904"_id));
    EXPECT_FALSE(open("E901"_id));
    fight("N901"_id, 1);
    // E901 needs N902, which has just become open by the win of N901 but has no win of its own.
    EXPECT_TRUE(open("E901"_id)) << "the first elite chapter opens with the stage before it, not with its win";
    EXPECT_FALSE(open("N904"_id)) << "its first stage is open, but 1-2 isn't won";
    EXPECT_FALSE(unityIsFulfilledForType(1, StageCommon));
    // The cartoon belongs to the first stage of a new chapter, until that stage is won.
    EXPECT_TRUE(fightStageIsPlayCartoon(tb::Stage["N903"_id]));
    fight("N902"_id, 1);
    EXPECT_TRUE(open("N904"_id));
    EXPECT_TRUE(unityIsFulfilledForType(1, StageCommon));
    // A chapter without stages isn't fulfilled, though it has none left to win.
    EXPECT_FALSE(unityIsFulfilledForType(3, StageCommon));
    fight("N903"_id, 1);
    EXPECT_FALSE(fightStageIsPlayCartoon(tb::Stage["N903"_id]));
    EXPECT_FALSE(fightStageIsPlayCartoon(tb::Stage["N901"_id]));
}

TEST_F(StagesTest, StagesAreFoundByTheirPlace) {
    EXPECT_EQ(getFirstPoints(tb::Stage["N902"_id]).ID, "N901"_id);
    EXPECT_EQ(getLastPoints(tb::Stage["N901"_id]).ID, "N902"_id);
    // This is the last stage of the chapter before: from 2-2 it leads to 1-2. Chapter 1 has none
    // before it, so its own last stage is the answer.
    EXPECT_EQ(getLastStageByChapter(tb::Stage["N904"_id]).ID, "N902"_id);
    EXPECT_EQ(getLastStageByChapter(tb::Stage["N901"_id]).ID, "N902"_id);
    EXPECT_EQ(getStageID(2, 1, StageCommon)->ID, "N903"_id);
    EXPECT_FALSE(getStageID(2, 3, StageCommon));
    EXPECT_FALSE(getStageID(9, 1, StageCommon));
}

TEST_F(StagesTest, StarsAddUpByChapterAndOverall) {
    fight("N901"_id, 1, 3);
    fight("N902"_id, 1, 2);
    fight("E901"_id, 1, 1);
    fight("B901"_id, 1, 3); // bosses give none that count
    fight("????"_id, 1, 3);
    EXPECT_EQ(getPointsStar("N902"_id), 2);
    EXPECT_EQ(getPointsStar("N904"_id), 0);
    // 3 + 2 from the two common stages of chapter 1. The elite stage is also in a chapter 1, but
    // of another kind, and joins only the overall sum: 3 + 2 + 1.
    EXPECT_EQ(getUnityStar(tb::Stage["N901"_id]), 5);
    EXPECT_EQ(getAllPassingUnityStar(), 6);
}

TEST_F(StagesTest, ABattleCountsForTheDailyTaskThatNamesItsKind) {
    for (const auto& [kind, name] :
         {std::pair(StageCommon, "普通副本"), {StageElite, "精英副本"}, {StageHundred, "100层"}, {StageBoss, "BOSS"}}) {
        // The size below must be 1 for each kind, so the entry of the last round has to go first.
        role().m_kVitalities.clear();
        countBattle(kind);
        ASSERT_EQ(role().m_kVitalities.size(), 1u) << name;
        // The task is known by the end of its description in the real table, so its id isn't fixed
        // here.
        EXPECT_TRUE(tb::Vitality[role().m_kVitalities[0].uiVitalityId].Dec.ends_with(name)) << name;
    }
}

TEST_F(StagesTest, ABattleIsRefusedForOneReasonAtATime) {
    constexpr CharId ticket = "I501"_id;
    StageRow row = stage("N901"_id, StageCommon, 1, 1);
    row.PowerExpend = 6;
    row.NeedItemID = ticket;
    row.ConsumeCounts = 2;
    row.LevelLowerLimit = 5;
    row.LevelUpperLimit = 10;
    // This name hides the inherited own(), which is why the cards further down are added through
    // PlayerTest::own.
    const OwnRows own(tb::Stage, {row});
    const StageRow& fought = tb::Stage["N901"_id];
    // Clears the messages first, so the text belongs to this call. An empty text means that the
    // battle was refused without a word.
    const auto refusal = [&] {
        said().clear();
        EXPECT_FALSE(stageIsFight(&fought));
        return said().empty() ? "" : said()[0];
    };

    EXPECT_FALSE(stageIsFight(nullptr));
    EXPECT_TRUE(said().empty());
    // The tickets are missing from the start, but they are named last of these reasons, after
    // level, wins and stamina. Each step below removes one reason to uncover the next.
    EXPECT_EQ(refusal(), "5级开放");
    // The level asked for is that of the first camp, not the one from the player's experience.
    role().kCampPro[0].uiLv = 5;
    fight("N901"_id, 20);
    // 12 wins today are over the limit of 10. The 20 in total don't matter: after the next line
    // but one clears the day, the battle gets past this check.
    role().m_kStageInfo[0].uiWinDay = 12;
    EXPECT_EQ(refusal(), "挑战次数已到达上限");
    upDataStageInfo(); // the next day
    role().m_uiStamina = 5;
    EXPECT_EQ(refusal(), "");
    EXPECT_EQ(staminaShortages, 1);
    // Exactly the 6 that the stage costs is enough.
    role().m_uiStamina = 6;
    addItem(ticket, 1);
    EXPECT_EQ(refusal(), tb::Item[ticket].Name + "不足");
    addItem(ticket, 1);
    EXPECT_TRUE(stageIsFight(&fought));

    while (!cardBagIsFull()) PlayerTest::own("H001"_id);
    EXPECT_EQ(refusal(), hardCoded("cardIsFull"));
    // As many as the whole bag holds, on top of the two tickets, so the items are full whatever
    // else is there.
    addItem(ticket, std::int64_t(tb::Item[ticket].AddCount) * getItemBagLimit());
    // Both bags full has a message of its own; it must not be reported as just one of them.
    EXPECT_EQ(refusal(), hardCoded("itemAndCardIsFull"));
    role().m_kCards.clear();
    EXPECT_EQ(refusal(), hardCoded("itemIsFull"));
}

TEST_F(StagesTest, TheTutorialGivesBattlesWithoutTheirItem) {
    StageRow row = stage("N901"_id, StageCommon, 1, 1);
    row.NeedItemID = "I501"_id;
    row.ConsumeCounts = row.LevelUpperLimit = 1;
    const OwnRows own(tb::Stage, {row});
    const auto fights = [] { return stageIsFight(&tb::Stage["N901"_id]); };
    EXPECT_FALSE(fights());
    // No ticket is ever added in this test, so a battle that is allowed shows that the item was
    // waived.
    guideStep.BossSuiPianTag = true;
    EXPECT_TRUE(fights());
    guideStep.BossSuiPianTag = false;
    for (const auto& [step, free] : {std::pair(10904, true), {10905, true}, {10906, false}}) {
        guideStep.remember(step);
        EXPECT_EQ(fights(), free) << step;
    }
}

TEST_F(StagesTest, StarRewardsShowTheNextOnesTheMostImportantFirst) {
    std::vector<TaskRow> tasks;
    // The tasks go in from 25 stars down to 1, so the rising order expected below has to come from
    // sorting. The task for 4 stars has high priority and must come before all others.
    for (int i = 25; i >= 1; --i)
        tasks.push_back({.ID = CharId("T000"_id.number() + std::uint32_t(i)),
                         .TaskType = ETaskType::TT_TongGuanDeXing,
                         .TaskConditionValue = i,
                         .TaskPriority = i == 4 ? ETaskPriority::TASKPRIORITY_HIGH : ETaskPriority::TASKPRIORITY_LOW});
    const auto values = [](int count, int extra) {
        std::vector<int> values;
        for (const TaskRow* task : getAllStarReward(count, extra)) values.push_back(task->TaskConditionValue);
        return values;
    };
    {
        const OwnRows own(tb::Task, tasks);
        // The number returned is count + extra - 1: 10 + 0 - 1 = 9 here and 9 + 10 - 1 = 18 below.
        EXPECT_EQ(values(10, 0), (std::vector{4, 1, 2, 3, 5, 6, 7, 8, 9}));
        EXPECT_EQ(values(9, 10).size(), 18u);
        EXPECT_FALSE(getNewStarReward());
        fight("N901"_id, 1, 2);
        // Two stars reach the tasks for 1 and 2. Once both are taken, the next one needs 3 and
        // nothing new is left.
        EXPECT_TRUE(getNewStarReward());
        // The task for i stars is at index 25 - i.
        role().m_kReward = {tasks[24].ID, tasks[23].ID}; // for one star and for two
        EXPECT_EQ(values(10, 0), (std::vector{4, 3, 5, 6, 7, 8, 9, 10, 11}));
        EXPECT_FALSE(getNewStarReward());
    }
    // Keeps the first 15, for 25 down to 11 stars, none of them taken.
    tasks.resize(15);
    const OwnRows fewer(tb::Task, tasks);
    // 18 are wanted and 15 are there, so this list stays empty rather than short, while
    // nextStarRewards gives what it has.
    EXPECT_EQ(values(9, 10).size(), 0u);
    EXPECT_EQ(nextStarRewards(18).size(), 15u) << "all that there are";
}

TEST_F(StagesTest, PlacesOfADropAreFoundAndOpened) {
    const OwnRows waves(tb::Group, {GroupRow{.ID = "W001"_id, .DropID = {{CharId(), "H001"_id}}}, {.ID = "W002"_id}});
    StageRow late = stage("N902"_id, StageCommon, 1, 2, "N901"_id);
    // The card falls in the last wave. The wave without drops and the id without a row must not
    // end the search.
    late.Group = {"W002"_id, "????"_id, "W001"_id};
    const OwnRows own(tb::Stage, {stage("N901"_id, StageCommon, 1, 1), late, stage("B901"_id, StageBoss, 1, 1)});
    ASSERT_EQ(getDropStageForCard("H001"_id).size(), 1u);
    EXPECT_EQ(getDropStageForCard("H001"_id)[0]->ID, "N902"_id);

    // N901 isn't won, so N902 is closed: the player gets a message and no page opens.
    jumpToPoints("N902"_id);
    EXPECT_EQ(said(), std::vector{hardCoded("HARDMSG_0130")});
    jumpToPoints("N901"_id);
    EXPECT_EQ(jumps, std::vector{"N901"_id});

    // The total of row 24 is the least experience of level 25, one short of what bosses need.
    role().m_uiEXP = tb::Account[24].TotleExp; // level 25
    jumpToBossFight("B901"_id, 1);
    EXPECT_EQ(said().back(), "Boss26级开启");
    role().m_uiEXP = tb::Account[25].TotleExp;
    jumpToBossFight("B901"_id, 2); // there is no such chapter
    EXPECT_EQ(jumps.size(), 1u);
    jumpToBossFight("B901"_id, 1);
    EXPECT_EQ(jumps.back(), "B901"_id);
    // One message for the closed stage and one for the level. The jump to a missing chapter opened
    // nothing and said nothing.
    EXPECT_EQ(said().size(), 2u);
}
