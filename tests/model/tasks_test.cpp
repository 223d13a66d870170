/*
 * Checks the rules behind the card album, the visibility and progress of tasks, and the points
 * that open rewards. The fixture puts a handful of rows of its own into the card and growth
 * tables, so every expected number can be worked out from this file. A test then writes the
 * player's record through role() and asks the model functions, which read that record and the
 * tables afresh on each call. Within a test the steps build on each other: a later expectation
 * relies on what earlier lines left in the record.
 */
#include "model/album.h"
#include "model/messages/activities.h"
#include "model/tasks.h"
#include "tables/GroupUp.h"
#include "tables/Task.h"
#include "tables/Vitality.h"
#include "tests/model/Player.h"

using enum ETaskType;
using enum EQuality;

namespace {

constexpr CharId blue = "T003"_id, purple = "T004"_id, orange = "T005"_id, twin = "T105"_id, alone = "T009"_id;

// Built to pass taskIsShow as it stands: activated, classified and without a forerunner. Tests can
// then spoil one field at a time. Every row gets the same ID, A901, so tests that need several
// must set their own.
TaskRow task(ETaskType type, int value = 0, int need = 0, CharId id = {}) {
    return {.ID = "A901"_id,
            .TaskClassify = ETaskClassify::TC_ZhuXian,
            .TaskType = type,
            .TaskConditionID = id,
            .TaskConditionValue = value,
            .TaskNeedValue = need,
            .Activated = 1};
}

} // namespace

class TasksTest : public PlayerTest {
protected:
    // Replaces the collection instead of adding to it, so each call starts a new situation.
    static void collect(std::vector<CharId> cards) {
        role().m_kVolume.clear();
        for (const CharId card : cards) role().m_kVolume.push_back({card});
    }
    // The result follows the order of the rows in tb::Card, so the expected lists must name the
    // cards in the order in which the fixture declares them.
    static std::vector<CharId> shownInAlbum() {
        std::vector<CharId> shown;
        for (const CardRow& card : tb::Card)
            if (cardBoxIsShow(card.ID)) shown.push_back(card.ID);
        return shown;
    }

    // A family of three, two of one quality, and a card without relatives.
    static CardRow card(CharId id, EQuality quality, ECardNation nation = ECardNation::ShuGuo, int sex = 0) {
        return {.ID = id, .Quality = quality, .CardNation = nation, .CardSex = sex, .Visible = 1};
    }
    // Three cards belong to ShuGuo and two to WeiGuo, which gives the totals 3 and 2 in the album
    // test. The leader has no Visible flag and yet is expected in the album.
    const OwnRows<CardRow> cards{
        tb::Card,
        {card(blue, BlueQuality),
         card(purple, PurpleQuality),
         card(orange, OrangeQuality),
         card(twin, OrangeQuality, ECardNation::WeiGuo, 1),
         card(alone, OrangeQuality, ECardNation::WeiGuo, 1),
         {.ID = leader, .ActorType = EActorType::ZhuJue, .Quality = GoldQuality, .CardSex = 1}}};
    // Each row joins a card to the one it grows into: blue to purple to orange. The row of twin
    // and alone joins two cards of equal quality, and the album is still expected to show both.
    const OwnRows<GroupUpRow> growth{tb::GroupUp, {{blue, purple}, {purple, orange}, {twin, alone}}};
};

TEST_F(TasksTest, TheAlbumShowsOneCardOfEachFamily) {
    EXPECT_EQ(shownInAlbum(), (std::vector{blue, twin, alone, leader})) << "the lowest while none is collected";
    collect({purple});
    EXPECT_EQ(shownInAlbum(), (std::vector{purple, twin, alone, leader}));
    collect({purple, orange, alone});
    EXPECT_EQ(shownInAlbum(), (std::vector{orange, twin, alone, leader})) << "the best that was collected";
    // Three cards were collected, but purple and orange are of one family and count once: orange
    // and alone make 2.
    EXPECT_EQ(getVolumeNum(), 2);

    const AlbumProgress progress = getCardBoxProgress();
    const auto shu = std::size_t(ECardNation::ShuGuo), wei = std::size_t(ECardNation::WeiGuo);
    // The total counts every card of the nation, the progress only one per family: purple and
    // orange are both collected, yet it is 1 of 3.
    EXPECT_EQ(std::pair(progress.cardBoxProgress[shu], progress.cardNumS[shu]), std::pair(1, 3));
    EXPECT_EQ(std::pair(progress.cardBoxProgress[wei], progress.cardNumS[wei]), std::pair(1, 2));
}

TEST_F(TasksTest, ATaskShowsBetweenItsForerunnerAndItsReward) {
    TaskRow next = task(TT_ShenBingZhi);
    EXPECT_TRUE(taskIsShow(next));
    next.QianZhiID = "A900"_id;
    EXPECT_FALSE(taskIsShow(next));
    // A forerunner counts as finished once its reward has been taken, which is when its ID stands
    // in m_kReward. The task's own ID in the same list hides the task, as the last step shows.
    role().m_kReward = {"A900"_id};
    EXPECT_TRUE(taskIsShow(next));
    next.Activated = 0;
    EXPECT_FALSE(taskIsShow(next));
    next.Activated = 1;
    next.TaskClassify = ETaskClassify::None;
    EXPECT_FALSE(taskIsShow(next));
    next.TaskClassify = ETaskClassify::TC_ZhuXian;
    role().m_kReward.push_back(next.ID);
    EXPECT_FALSE(taskIsShow(next));
}

TEST_F(TasksTest, ProgressComesFromThePlayersRecord) {
    // The leader is collected too, to prove that it is left out: the album task expects 3 of these
    // four, and the women's task expects 1, though both alone and the leader have CardSex 1.
    collect({purple, orange, alone, leader});
    own(purple, 4);
    own(orange, 7);
    role().m_kCards[0].m_uiCardLv = 11; // the leader never counts
    role().m_uiShenbing = 5000;
    role().m_iFriendNum = 6;
    role().m_uiTowerPro = 35;
    role().m_uiHaremLv = 10;
    role().kCampPro[3].uiLv = 44;
    // The first row gives stage N001 its 2 stars. The total of stars is expected to be 2 as well,
    // so the 3 of B000 stays out of it; the 9 boss battles agree with its 4 + 5.
    role().m_kStageInfo = {{"N001"_id, 2, 1}, {"B000"_id, 3, 4, 5}};
    // All rows below carry the ID A901, so this answer is on offer to each of them, but only the
    // type that the server counts may return 12.
    GetTaskMsgData = GetTaskMsg::Answer{.tasks = {{"A901"_id, 12}}};
    // Each case holds a row, the progress expected and a label for the failure message. Some types
    // count and may pass their target, such as 6 friends of 5; others only say whether a threshold
    // is met, such as combat power 5000, which gives 1 for 5000 and 0 for 5001.
    const std::tuple<TaskRow, std::int64_t, const char*> cases[] = {
        {task(TT_ZhangHaoDengJi, 5), 1, "level"},
        {task(TT_ShouJiWuJiangShuLiang, 5), 3, "album"},
        {task(TT_ShouJiNvXingWuJiangShuLiang, 5), 1, "women of the album"},
        {task(TT_GuanQiaTongGuanZhangJie, 0, 0, "N001"_id), 1, "stage won"},
        {task(TT_GuanQiaSanXingTongGuanZhangJie, 0, 0, "N001"_id), 2, "its stars"},
        {task(TT_GuanQiaSanXingTongGuanZhangJie, 0, 0, "N002"_id), 0, "never played"},
        {task(TT_YongYouHaoYou, 5), 6, "friends"},
        {task(TT_ShenBingZhi, 5000), 1, "combat power"},
        {task(TT_ShenBingZhi, 5001), 0, "combat power"},
        {task(TT_ZhuJuePinZhi, 4), 3, "the leader's quality"},
        {task(TT_KaPaiPinZhi, 7, int(OrangeQuality)), 1, "an orange card at 7"},
        {task(TT_KaPaiPinZhi, 5, int(PurpleQuality)), 0, "a purple card at 5"},
        {task(TT_KaPaiPinZhi, 5, int(GoldQuality)), 0, "a gold card, but the leader"},
        {task(TT_KaPaiPinJieCiShu, 3, 4), 2, "cards at 4"},
        {task(TT_ChongYiBaiCeng, 40), 35, "tower"},
        {task(TT_CanYuBOSS, 9), 9, "boss battles"},
        {task(TT_JunYingZuiGaoDengJi, 9), 44, "camp"},
        {task(TT_JiKaCeWanChengDu, 9, int(ECardNation::ShuGuo)), 1, "album of a nation"},
        {task(TT_JiKaCeWanChengDu, 9, 12), 0, "no nation"},
        {task(TT_TongGuanDeXing, 9), 2, "stars"},
        {task(TT_BeiYaoQing, 9), 12, "counted by the server"},
        {task(TT_JiFenHuanJiangLi, 9), 0, "no progress of its own"},
    };
    for (const auto& [row, progress, what] : cases) EXPECT_EQ(GetTaskProgress(row), progress) << what;
}

TEST_F(TasksTest, OnlyARankThatWasWonCounts) {
    // Rank 0 stands for no rank at all and must not pass as better than 1. The limit itself still
    // counts: 100 does, 101 doesn't.
    for (const auto& [rank, done] : {std::pair(0, 0), {1, 1}, {100, 1}, {101, 0}}) {
        role().m_uiArenaRanking = rank;
        EXPECT_EQ(GetTaskProgress(task(TT_LeiTaiPaiMing, 100)), done) << rank;
    }
    // For a rank the value is a limit and the progress 0 or 1, so the target is 1 and not 100. The
    // stars of a stage have a fixed target of 3; only the last type takes the value as it is.
    EXPECT_EQ(taskTarget(task(TT_LeiTaiPaiMing, 100)), 1);
    EXPECT_EQ(taskTarget(task(TT_GuanQiaSanXingTongGuanZhangJie, 100)), 3);
    EXPECT_EQ(taskTarget(task(TT_TongGuanDeXing, 100)), 100);
}

// Daily rewards at 20, 50, 100 and 120 points, the week's at 600.
TEST_F(TasksTest, PointsOfTheDayAndOfTheWeekOpenRewards) {
    std::vector<TaskRow> rewards;
    for (const auto& [id, points] :
         {std::pair("A905"_id, 600), {"A901"_id, 20}, {"A902"_id, 50}, {"A903"_id, 100}, {"A904"_id, 120}}) {
        // The type follows from the points: 600 makes the week's reward, which is measured against
        // m_uiScore, and the others are measured against the points of the day.
        rewards.push_back(task(points == 600 ? TT_ZhouJiFenHuanJiangLi : TT_JiFenHuanJiangLi, points));
        rewards.back().ID = id;
    }
    const OwnRows tasks(tb::Task, rewards);
    const OwnRows acts(tb::Vitality, {VitalityRow{.ID = "V901"_id, .TouchTimes = 2, .Reward = 50},
                                      {.ID = "V902"_id, .TouchTimes = 1, .Reward = 50}});
    EXPECT_FALSE(isHaveActivityGet());
    // One of the two times asked gives nothing yet, and an ID without a row in the table must be
    // passed over.
    role().m_kVitalities = {{"V901"_id, 1}, {"????"_id, 9}};
    EXPECT_EQ(getNowActPoint(), 0);
    role().m_kVitalities[0].uiDayNum = 5; // more often than asked
    EXPECT_EQ(getNowActPoint(), 50);
    EXPECT_TRUE(isHaveActivityGet());
    // With 50 points the rewards at 20 and 50 are open; once both are taken nothing is left to
    // get.
    role().m_kReward = {"A901"_id, "A902"_id};
    EXPECT_FALSE(isHaveActivityGet());
    // The second activity brings the day to 100, which opens A903. A904 at 120 stays out of reach,
    // so taking A903 closes the day again.
    role().m_kVitalities.push_back({"V902"_id, 1});
    EXPECT_TRUE(isHaveActivityGet());
    role().m_kReward.push_back("A903"_id);
    EXPECT_FALSE(isHaveActivityGet());
    role().m_uiScore = 600;
    EXPECT_TRUE(isHaveActivityGet());
}
