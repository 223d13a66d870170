/*
 * Moves the game's clock on day by day and checks that what the pages offer is paid once and that
 * client and account stay alike. wakeUp begins a day, reachGoals writes progress straight into the
 * records, and the claim methods ask for a page, pick what is due on it and send the matching
 * request through claim. There a set of keys catches a second offer, and a running sum lets two
 * ways of playing be compared. A day has to begin with wakeUp, because the keys are built from the
 * day number that it stores.
 */
#include "core/lr.h"
#include "model/bonds.h"
#include "model/levels.h"
#include "model/messages/activities.h"
#include "model/messages/festivals.h"
#include "model/messages/shops.h"
#include "model/messages/social.h"
#include "model/newDay.h"
#include "model/tasks.h"
#include "screens/activities/ownActivities.h"
#include "server/calendar.h"
#include "server/recharged.h"
#include "server/roles.h"
#include "server/samePlayer.h"
#include "tables/Details.h"
#include "tables/Vitality.h"
#include "tests/support/GameTest.h"

#include <set>

// Somebody who stays in the game while days go by.
class CalendarTest : public GameTest {
protected:
    using Kind = EOpenningActivityType;

    CalendarTest() { enterAs(veteranRole("子龙")); }

    // The jump happens at once; the frames after it let the running scene work with the new time.
    void sleep(int seconds) {
        clock.advance(seconds);
        frames(0.3);
    }
    // Goes to midnight first and adds the hour from there, so it crosses exactly one midnight.
    // From 20:00, sleepUntil(12, 10) sleeps 4 h + 12 h 10 min = 16 h 10 min.
    void sleepUntil(int hour, int minute = 0) { // of the next day
        sleep(aDay - secondOfDay() + hour * anHour + minute * aMinute);
    }
    bool shows(std::string_view button) {
        frames(1.1); // the main scene looks at the clock each second
        return director.running()->get<Widget>(button).isVisible();
    }

    // Sends the request, lets a few frames pass for the reply and expects result 0. The reference
    // leads into the current reply of this message type, which is why callers that go on asking
    // while they read a page mostly take a copy.
    template <class Message> typename Message::Answer& ask(const Message& message) {
        EXPECT_TRUE(lr.req(message)) << Message::info().name;
        frames(0.05);
        typename Message::Answer& answer = **Reply<Message>::current;
        EXPECT_EQ(answer.result, 0) << Message::info().name << " on day " << day;
        return answer;
    }
    // What was offered may be claimed once, whenever it is offered, and brings something.
    template <class Message> void claim(const std::string& what, const Message& message) {
        // The key must name the reward and the round it belongs to. Too coarse a key makes a
        // rightful second round fail, too fine a one hides a double offer.
        EXPECT_TRUE(claimed.insert(what).second) << what << " is offered again on day " << day;
        const std::int64_t before = wealth();
        ask(message);
        EXPECT_GT(wealth(), before) << what << " is empty on day " << day;
        gained += wealth() - before;
    }
    // Adds up different units, so the sum has no meaning as a price. It serves to show that a
    // claim brought something, be it money, stamina, an item, a card or a piece of equipment.
    static std::int64_t wealth() {
        const PlayerRecord& role = player();
        std::int64_t sum = role.m_uiMoney + role.m_uiGold + role.m_uiCampExp + role.m_uiStamina + role.m_uiFriend;
        for (const ItemInfo& item : role.m_kItems) sum += item.m_uiNum;
        return sum + std::int64_t(role.m_kCards.size() + role.m_kEquips.size());
    }
    static std::string word(std::int64_t number) { return " " + std::to_string(number); }

    void claimLogin() {
        // hasLoginReward is asked first, so front() is not reached when there is no login reward.
        if (!hasLoginReward() || !player().m_kLandRewards.front().bCanGet) return;
        const int next = player().m_kLandRewards.front().uiDayNum + 1;
        EXPECT_TRUE(tb::DetailsOf.find("L001"_id, next)) << "an empty pop-up on day " << day;
        claim("login " + std::to_string(next), LoginReward{"L001"_id, next});
    }
    // Takes get by value, because its activity ID is filled in anew for each row. The rows' days
    // count from 1, hence the - 1 for the list of daily costs.
    void claimDiamonds(const MeiRChongZhiEnter::Answer& event, const std::string& kind, auto get) {
        for (const DayReward& row : event.uiActivityDetailInfo) {
            const auto& date = event.uiDayCostInfo.at(std::size_t(row.uiDay - 1));
            if (row.uiIsGet == 1 || row.uiDay > event.uiToday || date.uiCost < row.uiConValue1) continue;
            // Turns the event's own day into the running day number, so that a reward keeps its
            // key however late it is fetched. On day 105 with uiToday 3, the row of day 2 gives
            // 104; on day 106 with uiToday 4 it gives 104 again.
            const std::int64_t number = day - event.uiToday + row.uiDay;
            get.uiActivityID = row.m_uiID;
            claim(kind + std::to_string(number) + " for " + std::to_string(row.uiConValue1), get);
        }
    }
    // What the centre's pages offer: a goal that was reached, the step of the day, a place in a race.
    static bool isOffered(Kind kind, const AcitvityNewInfoMsg::Answer& page, std::size_t index) {
        // The index matters beyond finding the row: in the races row 0 is the daily reward, and in
        // the streaks row i belongs to day i + 1.
        const ActivityDetail& goal = page.uiActivityDetailInfo[index];
        const std::int64_t from = goal.RewardInfo.uiConValue1, to = goal.RewardInfo.uiConValue2;
        if (goal.uiIsGet == 1) return false;
        switch (kind) {
        case Kind::ACTIVITY_TYPE_LEVEL_RUSH: return getPlayerLv() >= from && goal.uiGetCount < 100;
        case Kind::ACTIVITY_TYPE_LUCKYSKILL_CUSTOM_MADE: return LuckSkillIsComplete(goal.RewardInfo.uiConValueID);
        case Kind::ACTIVITY_TYPE_SHENBIN_RATE:
        case Kind::ACTIVITY_TYPE_HAREM_RUSHL:
            // Row 0 is due to anyone with a rank while the race still runs. The other rows wait
            // until no seconds are left and then go to the ranks from from to to, both included.
            return index == 0 ? page.uiRank != 0 && page.ileftSec > 0
                              : page.ileftSec == 0 && from <= page.uiRank && page.uiRank <= to;
        case Kind::ACTIVITY_TYPE_CONTINUS_CHARGE:
        case Kind::ACTIVITY_TYPE_DAILY_CONTUINE_CHARGE_2:
            // Just the row of the current streak day counts, and today's recharge must reach its
            // sum. With uiConRechargeDay 3 that is index 2.
            return int(index) + 1 == page.uiConRechargeDay && page.uiIsGet == 0 && page.ileftSec > 0 &&
                   page.uiTodayRechargeValue >= from;
        default: return goal.uiTotalRechargeValue >= from;
        }
    }
    void claimGoals(Kind kind) {
        const AcitvityNewInfoMsg::Answer page = ask(AcitvityNewInfoMsg{kind});
        const bool isRace = kind == Kind::ACTIVITY_TYPE_SHENBIN_RATE || kind == Kind::ACTIVITY_TYPE_HAREM_RUSHL;
        for (std::size_t i = 0; i < page.uiActivityDetailInfo.size(); ++i) {
            if (!isOffered(kind, page, i)) continue;
            const bool isDaily = kind == Kind::ACTIVITY_TYPE_DAILY_ACCUM_CHARGE || (isRace && i == 0);
            const bool isStreak = kind == Kind::ACTIVITY_TYPE_DAILY_CONTUINE_CHARGE_2;
            // Decides how often a goal may come back: daily ones each day, a streak's once a
            // round, and the rest once in the whole run, as their round stays 0. Kind 1 at index 3
            // thus becomes "goal 1 0 3", the key which the long test looks for.
            const std::int64_t round = isDaily ? day : isStreak ? roundOf(GameEvent::streak, day).first : 0;
            claim("goal" + word(int(kind)) + word(round) + word(int(i)),
                  AcitvityNewGetMsg{page.uiActivityDetailInfo[i].uiActivityID});
            streakDays += isStreak;
        }
    }
    void claimAtCentre() {
        // The loop walks a temporary copy of the answer, which lives until the loop ends, while
        // claimGoals sends further requests.
        for (const auto& tab : AcitvityNewMsg::Answer(ask(AcitvityNewMsg{})).uiActivityTypeInfo)
            if (tab.uiIsCanGet == 1 && tab.uiActivitySubType != Kind::ACTIVITY_TYPE_LONGZHOU &&
                tab.uiActivitySubType != Kind::ACTIVITY_TYPE_XINGYUNZHUANPAN)
                claimGoals(tab.uiActivitySubType);
        // Here the two kinds skipped above are checked as well, so their rewards have to be
        // fetched before. That is why fetchWhatIsReached calls claimTurns and rowBoat first.
        for (const auto& tab : ask(AcitvityNewMsg{}).uiActivityTypeInfo)
            EXPECT_EQ(tab.uiIsCanGet, 0) << "nothing is left behind the dot of " << int(tab.uiActivitySubType)
                                         << " on day " << day;
    }
    // The key holds the row's index, but the request names the reward by its distance in metres.
    void rowBoat() {
        const DuanWuEnter::Answer race = ask(DuanWuEnter{});
        for (std::size_t i = 0; i < race.kDayGets.size(); ++i)
            if (race.kDayGets[i].uiIsGet == 0 && race.kDayGets[i].uiMeter <= race.uiTotalMeter)
                claim("boat" + word(roundOf(GameEvent::festivalWeek, day).first) + word(int(i)),
                      DuanWuZongZiRewardGet{race.kDayGets[i].uiMeter});
    }
    void claimOlderGifts() {
        // Looks at the first activity of the list; at(0) throws if the list is empty.
        const auto gifts = ask(AcitvityInfo{ask(AcitvityList{}).kInfo.at(0).uiActivityListID}).kAllActivityInfo;
        for (const auto& gift : gifts)
            if (gift.eActivityRewardStatus == DF::ACTIVITYREWARDSTATUS::GARS_REWARD_CAN_GET)
                claim("gift" + word(roundOf(GameEvent::dailyGifts, day).first) + word(gift.uiActivityID),
                      AcitvityGet{gift.uiActivityID});
    }
    void claimTurns() {
        const TotalRewardPool::Answer steps = ask(TotalRewardPool{});
        const std::int64_t round = roundOf(GameEvent::wheel, day).first;
        for (const auto& step : steps.akRewardInfo)
            if (step.uiRewardGetFlag == 0 && step.m_uiReciveCounts <= steps.uiTurnPlateCount)
                claim("wheel " + std::to_string(round) + " " + std::to_string(step.m_uiSerial),
                      TotalRewardPoolGet{step.m_uiSerial});
    }
    void claimChests() {
        for (const TaskRow& chest : tb::Task) {
            const bool isOfWeek = chest.TaskType == ETaskType::TT_ZhouJiFenHuanJiangLi;
            if (!isOfWeek && chest.TaskType != ETaskType::TT_JiFenHuanJiangLi) continue;
            // Weekly chests are measured against the score in the record, daily ones against
            // today's activity points. reachGoals raises the score and the vitalities together, so
            // both kinds can be reached.
            const int points = isOfWeek ? player().m_uiScore : getNowActPoint();
            if (points >= chest.TaskConditionValue && !getTaskIsReward(chest.ID))
                claim("chest " + chest.ID.text() + word(day), SendReward{{chest.ID}, 1});
        }
    }
    // Get is the request that fetches a day, since two lists of the spring season share this loop.
    // They share the key's prefix too, so within one season an activity ID may not turn up in
    // both.
    template <class Get> void claimFestivalDays(const std::vector<FestivalDay>& days) {
        for (const FestivalDay& one : days)
            if (one.eStatus == 2)
                claim("festival" + word(roundOf(GameEvent::springSeason, day).first) + one.uiActivityID.text(),
                      Get{one.uiActivityID});
    }
    void celebrate() {
        switch (festivalOf(day)) {
        case DF::ACTIVITYTPYE::A_YUANXIAO: {
            const YuanXiaoGussEnter::Answer riddle = ask(YuanXiaoGussEnter{});
            // exchange stores the new riddle and hands back the previous one, so each riddle is
            // compared with the one asked before it, even if that was a year ago.
            EXPECT_NE(std::exchange(lastRiddle, riddle.uiRiddleID), riddle.uiRiddleID) << "each asks another one";
            claim("riddle" + word(day), YuanXiaoGuss{riddle.uiActivityID, 1});
            break;
        }
        case DF::ACTIVITYTPYE::A_VALENTINE: {
            const QingRenJieEnter::Answer gift = ask(QingRenJieEnter{});
            EXPECT_EQ(gift.uiIsGet, 0) << day;
            claim("valentine" + word(day), QingRenJieGet{gift.uiActivityID});
            break;
        }
        case DF::ACTIVITYTPYE::A_CHUNJIE:
            claimFestivalDays<ChunJieHongBaoGet>(ask(ChunJieHongBaoEnter{}).kNewYearGiftStatus);
            break;
        default: break;
        }
    }
    void wakeUp() {
        game.replaceScene(make<BaseScene>("anyScene")); // without yesterday's pop-ups
        sleepUntil(10);
        ask(updateData{});
        // Read after the sleep, so that all keys and messages of this day carry the new number.
        day = dayNumber();
        for (PlayerRecord* role : bothSides()) {
            // Both records are changed alike, or the comparison by differences would report the
            // reset itself. The reset does not touch gained, because claim measures right before
            // and after its own request.
            role->m_uiMoney = 100'000;
            std::erase_if(role->m_kEquips, [](const EquipInfo& equip) { return equip.m_iSlotId > 500; }); // makes room
        }
    }
    void reachGoals() { // all that a day offers to the busy
        // Sets today's recharged and spent diamonds in the account directly, without any purchase.
        account->today<RechargedToday>().diamonds = account->today<SpentToday>().diamonds = 1000;
        ask(BigWheelGet{BigWheelGet::forDiamonds, 10});
        ask(DuanWuBuy{});
        for (PlayerRecord* role : bothSides())
            for (const VitalityRow& act : tb::Vitality) {
                // Each act is entered as done as many times as its row asks for, and its reward
                // goes to the score that the weekly chests look at.
                role->m_kVitalities.push_back({act.ID, act.TouchTimes});
                role->m_uiScore += act.Reward;
            }
    }
    // Run after reachGoals it finds the day's goals reached; run alone it fetches whatever older
    // days have left open.
    void fetchWhatIsReached() {
        claimDiamonds(ask(MeiRChongZhiEnter{}), "spent ", MeiRChongZhiGet{});
        claimDiamonds(ask(MeiRLianXuChongZhiEnter{}), "recharged ", MeiRLianXuChongZhiGet{});
        claimTurns();
        rowBoat();
        claimAtCentre();
        claimChests();
        if (festivalOf(day) == DF::ACTIVITYTPYE::A_CHUNJIE)
            claimFestivalDays<ChunJieChongZhiGet>(ask(ChunJieChongZhiEnter{}).kContinueRechargeStatus);
    }
    void readLetters() {
        // Letters with status 2 or without an attachment are passed over. The mail's ID is key
        // enough, whatever the day.
        for (const Mail& letter : GetMail::Answer(ask(GetMail{})).mails)
            if (letter.eStatus != 2 && letter.eAttachTypes.front() != DF::MAILATTACHTYPE::SAT_NONE)
                claim("letter" + word(letter.mailId), UseMail{letter.mailId, MailUse::take});
    }

    std::int64_t day = 0;
    // Keys of what has been claimed. A second life through the same days has to start with an
    // empty set, or its first claims would count as repeated.
    std::set<std::string> claimed;
    std::int64_t gained = 0; // by all claims
    int streakDays = 0;
    CharId lastRiddle;
};

TEST_F(CalendarTest, ADeviceThatSleptOverMidnightWakesAtTheRightHour) {
    sleepUntil(20);
    // Both records start at 0, so the 1 expected at noon must have come during the sleep.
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
    // At 8:00 there are 24 - 8 = 16 hours left until midnight. The two minutes of tolerance cover
    // the 70 seconds of frames and the short waits.
    EXPECT_NEAR(roleDate->uiTimelyExtractRemainTime.value_or(0), 16 * anHour, 2 * aMinute);
}

TEST_F(CalendarTest, ForFourHundredDaysEachClaimIsOfferedAndPaidOnce) {
    constexpr int days = 400;
    // Stops on the first day with a failure, as later days would mostly repeat its consequences.
    for (int i = 0; i < days && !HasFailure(); ++i) {
        wakeUp();
        reachGoals();
        claimLogin();
        EXPECT_EQ(ask(QianDaoEnter{}).uiIsCheckIn, 0) << day;
        claim("sign-in " + std::to_string(day), QianDaoGet{SignIn::today});
        fetchWhatIsReached();
        claimOlderGifts();
        celebrate();
        readLetters();
        // Compared at the end of each day, after all claims, so a difference is reported on the
        // day it arises.
        EXPECT_EQ(differences(*account), "") << day;
    }
    EXPECT_EQ(player().m_kLandRewards.front().uiDayNum, int(tb::Details.count()));
    EXPECT_TRUE(claimed.contains("goal 1 0 3")) << "the place at the race's end";
    // In whole numbers 400 / 28 is 14, and 14 * 15 asks for at least 210 claimed steps.
    EXPECT_GE(streakDays, days / 28 * 15) << "a new streak begins when one is over";
    pages::replaceScene("mainScene");
    frames(1);
    EXPECT_FALSE(director.running()->findNode("loginReward")) << "after the last one there is none";
    EXPECT_FALSE(shows("btn_loginDays"));
}

// Two lives through the same weeks: one fetches each day what was reached, the other one only reads letters.
TEST_F(CalendarTest, WhatIsReachedComesByLetterToWhoeverDoesNotFetchIt) {
    constexpr int busy = 30, days = busy + 28; // until each round has ended
    const auto live = [this](int daysWithTime) {
        claimed.clear();
        gained = 0;
        for (int i = 0; i < days && !HasFailure(); ++i) {
            wakeUp();
            if (i < busy) reachGoals();
            // The busy life fetches on days 0 to 29 and on the last one, day 57. The other life,
            // with daysWithTime 1, fetches on day 0 and day 57 and has to get the rest from its
            // letters.
            if (i < daysWithTime || i == days - 1) fetchWhatIsReached(); // at last what waits for good
            readLetters();
        }
        return gained;
    };
    // The sum is kept in a local, because the second life sets gained back to 0.
    const std::int64_t fetched = foresee([&live] { return live(busy); });
    EXPECT_EQ(live(1), fetched);
}
