#include "core/lr.h"
#include "model/messages/activities.h"
#include "model/messages/festivals.h"
#include "model/messages/shops.h"
#include "model/newDay.h"
#include "screens/activities/ownActivities.h"
#include "server/calendar.h"
#include "server/recharged.h"
#include "server/roles.h"
#include "server/samePlayer.h"
#include "tables/Details.h"
#include "tests/support/GameTest.h"

#include <set>

// Somebody who stays in the game while days go by.
class CalendarTest : public GameTest {
protected:
    CalendarTest() { enterAs(regularRole("子龙")); }

    void sleep(int seconds) {
        clock.advance(seconds);
        frames(0.3);
    }
    void sleepUntil(int hour, int minute = 0) { // of the next day
        sleep(aDay - secondOfDay() + hour * anHour + minute * aMinute);
    }
    bool shows(std::string_view button) {
        frames(1.1); // the main scene looks at the clock each second
        return director.running()->get<Widget>(button).isVisible();
    }

    template <class Message> typename Message::Answer& ask(const Message& message) {
        EXPECT_TRUE(lr.req(message)) << Message::info().name;
        frames(0.05);
        typename Message::Answer& answer = **Reply<Message>::current;
        EXPECT_EQ(answer.result, 0) << Message::info().name << " on day " << day;
        return answer;
    }
    // What was offered may be claimed once, whenever it is offered.
    template <class Message> void claim(const std::string& what, const Message& message) {
        EXPECT_TRUE(claimed.insert(what).second) << what << " is offered again on day " << day;
        ask(message);
    }

    void claimLogin() {
        if (!hasLoginReward() || !player().m_kLandRewards.front().bCanGet) return;
        const int next = player().m_kLandRewards.front().uiDayNum + 1;
        EXPECT_TRUE(tb::DetailsOf.find("L001"_id, next)) << "an empty pop-up on day " << day;
        claim("login " + std::to_string(next), LoginReward{"L001"_id, next});
    }
    void claimDiamonds(const MeiRChongZhiEnter::Answer& event, const std::string& kind, auto get) {
        for (const DayReward& row : event.uiActivityDetailInfo) {
            const auto& date = event.uiDayCostInfo.at(std::size_t(row.uiDay - 1));
            if (row.uiIsGet == 1 || row.uiDay > event.uiToday || date.uiCost < row.uiConValue1) continue;
            const std::int64_t number = day - event.uiToday + row.uiDay;
            get.uiActivityID = row.m_uiID;
            claim(kind + std::to_string(number) + " for " + std::to_string(row.uiConValue1), get);
        }
    }
    void claimStreak() { // its page offers the step of the day
        constexpr EOpenningActivityType kind = EOpenningActivityType::ACTIVITY_TYPE_DAILY_CONTUINE_CHARGE_2;
        const AcitvityNewInfoMsg::Answer streak = ask(AcitvityNewInfoMsg{kind});
        const std::size_t step = std::size_t(streak.uiConRechargeDay);
        if (streak.uiIsGet == 1 || step > streak.uiActivityDetailInfo.size()) return;
        const std::int64_t round = roundOf(GameEvent::streak, day).first;
        claim("streak " + std::to_string(round) + " " + std::to_string(step),
              AcitvityNewGetMsg{streak.uiActivityDetailInfo[step - 1].uiActivityID});
        ++streakDays;
    }
    void claimTurns() {
        ask(BigWheelGet{BigWheelGet::forDiamonds, 10});
        const TotalRewardPool::Answer steps = ask(TotalRewardPool{});
        const std::int64_t round = roundOf(GameEvent::wheel, day).first;
        for (const auto& step : steps.akRewardInfo)
            if (step.uiRewardGetFlag == 0 && step.m_uiReciveCounts <= steps.uiTurnPlateCount)
                claim("wheel " + std::to_string(round) + " " + std::to_string(step.m_uiSerial),
                      TotalRewardPoolGet{step.m_uiSerial});
    }
    void solveRiddle() {
        if (festivalOf(day) != DF::ACTIVITYTPYE::A_YUANXIAO) return;
        const YuanXiaoGussEnter::Answer riddle = ask(YuanXiaoGussEnter{});
        EXPECT_NE(std::exchange(lastRiddle, riddle.uiRiddleID), riddle.uiRiddleID) << "each festival asks another one";
        ask(YuanXiaoGuss{riddle.uiActivityID, 1});
        ask(YuanXiaoGussRefresh{riddle.uiActivityID});
    }

    std::int64_t day = 0;
    std::set<std::string> claimed;
    int streakDays = 0;
    CharId lastRiddle;
};

TEST_F(CalendarTest, ADeviceThatSleptOverMidnightWakesAtTheRightHour) {
    sleepUntil(20);
    player().m_uiRemainPapapaNums = player(*account).m_uiRemainPapapaNums = 0;
    sleepUntil(12, 10);
    EXPECT_TRUE(shows("btn_noonBoss"));
    EXPECT_FALSE(shows("btn_eveningBoss"));
    EXPECT_EQ(player().m_uiRemainPapapaNums, 1) << "the banquet of noon";
    sleep(8 * anHour);
    EXPECT_FALSE(shows("btn_noonBoss"));
    EXPECT_TRUE(shows("btn_eveningBoss"));
    while (dayOfWeek() != 6) sleepUntil(8);
    frames(70); // the next heartbeat
    EXPECT_TRUE(shows("btn_flashSale"));
    EXPECT_NEAR(roleDate->uiTimelyExtractRemainTime.value_or(0), 16 * anHour, 2 * aMinute);
}

TEST_F(CalendarTest, ForFourHundredDaysEachClaimIsOfferedAndPaidOnce) {
    constexpr int days = 400;
    for (int i = 0; i < days && !HasFailure(); ++i) {
        game.replaceScene(make<BaseScene>("anyScene")); // without yesterday's pop-ups
        sleepUntil(10);
        ask(updateData{});
        day = dayNumber();
        player().m_uiMoney = player(*account).m_uiMoney = 100'000;
        account->today<RechargedToday>().diamonds = account->today<SpentToday>().diamonds = 1000;
        claimLogin();
        EXPECT_EQ(ask(QianDaoEnter{}).uiIsCheckIn, 0) << day;
        claim("sign-in " + std::to_string(day), QianDaoGet{SignIn::today});
        claimDiamonds(ask(MeiRChongZhiEnter{}), "spent ", MeiRChongZhiGet{});
        claimDiamonds(ask(MeiRLianXuChongZhiEnter{}), "recharged ", MeiRLianXuChongZhiGet{});
        claimStreak();
        claimTurns();
        solveRiddle();
        EXPECT_EQ(differences(*account), "") << day;
    }
    EXPECT_EQ(player().m_kLandRewards.front().uiDayNum, int(tb::Details.count()));
    EXPECT_GE(streakDays, days / 28 * 15) << "a new streak begins when one is over";
}
