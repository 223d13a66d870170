/*
 * Claims rewards from the server and checks that they are paid once and booked alike on both
 * sides. The player exists twice: player() is the client's copy, player(*account) the server's.
 * ask() sends a request and returns its answer, which also stays readable in the matching Data
 * global; a callable given to it books on the client what the answer leaves to the screen.
 * refusal() is for requests that must fail and yields the server's result number. State set by
 * hand has to go into both copies where both sides use it.
 */
#include "model/inventory.h"
#include "model/levels.h"
#include "model/messages/activities.h"
#include "tables/Details.h"
#include "tests/server/AnswersTest.h"

using namespace gameUtil;

namespace {
// The server gives the first number for an activity's reward fetched twice and for a login day
// that cannot be claimed, the second for signing twice on one day.
enum Result { taken = 8433, alreadySigned = 8497 };
}

TEST_F(AnswersTest, ActivitiesPayTheirAttachmentsOnce) {
    ask(AcitvityList{});
    const std::uint32_t list = AcitvityListData->kInfo.at(0).uiActivityListID;
    // A copy, because the same list is asked for again below to see the changed status.
    const auto parts = ask(AcitvityInfo{list}).kAllActivityInfo;
    ask(AcitvityGet{parts.at(0).uiActivityID});
    EXPECT_EQ(refusal(AcitvityGet{parts[0].uiActivityID}), taken);
    EXPECT_EQ(ask(AcitvityInfo{list}).kAllActivityInfo[0].eActivityRewardStatus,
              DF::ACTIVITYREWARDSTATUS::GARS_REWARD_HAS_GET);
}

TEST_F(AnswersTest, TheActivityCentreShowsEveryKindOfReward) {
    const auto tabs = ask(AcitvityNewMsg{}).uiActivityTypeInfo;
    ASSERT_FALSE(tabs.empty());
    const auto& rush = ask(AcitvityNewInfoMsg{EOpenningActivityType::ACTIVITY_TYPE_LEVEL_RUSH});
    const ActivityDetail first = rush.uiActivityDetailInfo.at(0);
    ask(AcitvityNewGetMsg{first.uiActivityID}, [&] { applyRewards(rewardsOf(first.RewardInfo)); });
    EXPECT_EQ(AcitvityNewGetMsgData->uiActivityType, EOpenningActivityType::ACTIVITY_TYPE_LEVEL_RUSH);
    EXPECT_EQ(
        ask(AcitvityNewInfoMsg{EOpenningActivityType::ACTIVITY_TYPE_MOREDROP}).uiActivityDetailInfo.at(5).multiplier, 3)
        << "multipliers come as bare numbers";

    const DayReward day = ask(MeiRChongZhiEnter{}).uiActivityDetailInfo.at(4);
    EXPECT_FALSE(rewardsOf(day).empty()) << "a day's row carries its rewards itself";
    ask(MeiRChongZhiGet{day.m_uiID}, [&] { applyRewards(rewardsOf(day)); });
}

// One that doubles for a high rank, plain ones, and a reward of each kind.
TEST_F(AnswersTest, EveryDayOfTheMonthCanBeSigned) {
    // The month is copied before signing, since the calendar in QianDaoEnterData changes with it.
    // A doubled row of 50 with a factor of 2 would read 100 there afterwards, while the copy keeps
    // 50.
    const auto month = ask(QianDaoEnter{}).kCheckInRewardInfos;
    const int today = QianDaoEnterData->uiToday;
    const std::int64_t fee = getSundryNum("A034"_id);
    ask(QianDaoGet{SignIn::today});
    EXPECT_EQ(roleDate->uiCheckInIsGet, 0);
    EXPECT_EQ(refusal(QianDaoGet{SignIn::today}), alreadySigned);
    // Days 1 to today - 1 are made up for, each for the fee. On the first of a month there are
    // none.
    for (int missed = 1; missed < today; ++missed)
        ask(QianDaoGet{SignIn::missedDay}, [&] { player().m_uiMoney -= fee; });

    const auto doubled = std::ranges::find(month, 1, &CheckInReward::m_uiIsDouble);
    const auto& paid = QianDaoEnterData->kCheckInRewardInfos[std::size_t(doubled - month.begin())];
    EXPECT_EQ(paid.m_uiRewardGoodsNum1, doubled->m_uiRewardGoodsNum1 * doubled->m_uiBet) << "the calendar shows it";
}

TEST_F(AnswersTest, LoginDaysPayWhatTheirRowsSay) {
    const auto finish = [] { player().m_kLandRewards[0].bCanGet = 0; };
    for (const DetailsRow& day : tb::Details) {
        LandReward& login = player(*account).m_kLandRewards[0];
        // The login count stands one below the day that is claimed: a row for day 3 is fetched
        // with uiDayNum 2. Both copies get the same state, as the previous claim has used it up.
        login = {.uiDayNum = day.LastTime - 1, .bCanGet = 1};
        player().m_kLandRewards[0] = login;
        ask(LoginReward{"L001"_id, day.LastTime}, finish);
    }
    EXPECT_EQ(refusal(LoginReward{"L001"_id, 99}), taken);
}

TEST_F(AnswersTest, TasksAndActivityPointsAreClaimed) {
    ask(vitalityList{});
    // Given to the server's copy, which decides whether the claims below are granted.
    player(*account).m_uiScore = 400;
    const std::int64_t diamonds = player().m_uiMoney;
    ask(BuyWeekVitality{});
    EXPECT_EQ(player().m_uiMoney, diamonds - 1000);
    const std::vector<CharId> claims{"Q001"_id, "A851"_id};
    ask(SendReward{claims, 2}, [&] {
        for (const CharId id : claims) {
            applyRewards(rewardsOf(tb::Task[id]));
            player().m_kReward.push_back(id);
        }
    });

    // Cleared so that the badges show the effect of these pushes alone. The task with status 1
    // lights nothing; the same task without a status lights the first badge and leaves the second
    // dark.
    taskBadges = {};
    server.push<PushTaskMsg>({.taskId = "A851"_id, .status = 1});
    frames(0.1);
    EXPECT_FALSE(taskBadges.JiangLiRenWuTag);
    server.push<PushTaskMsg>({.taskId = "A851"_id});
    frames(0.1);
    EXPECT_TRUE(taskBadges.JiangLiRenWuTag);
    EXPECT_FALSE(taskBadges.BeiJiangLiRenWuTag);
}

TEST_F(AnswersTest, TheFlashSaleSellsPrizesWithAFragmentEach) {
    ask(FlashSale{});
    const std::int64_t fragments = getItemNum("I041"_id);
    const auto book = [] {
        for (const CharId id : FlashSaleLotteryData->uiData)
            if (const auto won = rewardOf(tb::Panicbuy[id]); won->kind != DF::DROPTYPE::ESTAGEDROPTYPE_DIAMOND)
                applyRewards({*won}); // diamonds are part of the answer's total
    };
    // As many draws as there are rows of lottery type 1. Each draw has to add at least one I041,
    // hence the lower bound below.
    const int prizes = int(std::ranges::count(tb::Panicbuy, 1, &PanicbuyRow::LotteryType));
    for (int i = 0; i < prizes; ++i) ask(FlashSaleLottery{}, book);
    EXPECT_GE(getItemNum("I041"_id), fragments + prizes);
    server.push<FlashSaleUpdate>({.uiActivityRemainTime = 50});
    frames(0.1);
    // One second of tolerance, because the time left runs on during the frames.
    EXPECT_NEAR(roleDate->uiTimelyExtractRemainTime, 50, 1);
}
