/*
 * Checks refusals from both ends: the client must lose nothing when one arrives bare, and the
 * server must refuse whatever was already taken or isn't due. The second test prepares one role
 * and then runs a table of named cases against it, each giving the result code it got. The cases
 * share that role and run in their order, so what one of them changes is there for the next.
 */
#include "model/levels.h"
#include "model/messages/activities.h"
#include "model/messages/cards.h"
#include "model/messages/festivals.h"
#include "model/messages/harem.h"
#include "model/messages/shops.h"
#include "server/answers/activityCentre.h"
#include "server/answers/festivals.h"
#include "server/dealings.h"
#include "server/recharged.h"
#include "tables/Harem.h"
#include "tables/Mall.h"
#include "tests/support/AnswersTest.h"

#include <functional>
#include <set>

// A refusal may come with its result alone: what it leaves out must not be taken for nothing left.
TEST_F(AnswersTest, ARefusalTakesNothingFromThePlayer) {
    const std::set<std::string_view> mayAct{"GetRoleInfo", "Beat", "InfoMessage", "QueryFriend"};
    for (const MessageInfo& message : catalogue::all()) {
        if (mayAct.contains(message.name)) continue;
        lr.resp("{\"type\":" + std::to_string(message.answer) + ",\"result\":1}");
        // Stops at the first message that changes something, since the difference would stay and
        // be blamed on all that follow.
        ASSERT_EQ(differences(*account), "") << message.name;
    }
}

// Whatever a screen would still offer: what comes once comes once, and nothing before its time.
TEST_F(AnswersTest, NothingIsGivenTwiceOrTooEarly) {
    constexpr int notDone = 8304;
    // The first request has to go through, so that the refusal is due to the repetition.
    const auto twice = [this](const auto& message) {
        ask(message);
        return refusal(message);
    };
    const auto ofStreak = [](int day) {
        return AcitvityNewGetMsg{claimOf(EOpenningActivityType::ACTIVITY_TYPE_DAILY_CONTUINE_CHARGE_2, day)};
    };
    const auto sixth = [this](const auto& message) {
        for (int i = 0; i < 5; ++i) ask(message);
        return refusal(message);
    };
    const auto forRecharges = [](int step) {
        // The number joins day and step: the second step of day 3 is 32. The day is read from
        // MeiRLianXuChongZhiEnterData at the call, so that page must have been asked for before.
        return MeiRLianXuChongZhiGet{claimOf(EOpenningActivityType::ACTIVITY_TYPE_DAILY_CONTUINE_CHARGE,
                                             10 * MeiRLianXuChongZhiEnterData->uiToday + step)};
    };
    ask(MeiRLianXuChongZhiEnter{});
    ask(ZhongQiuHuoDong{});
    ask(AcitvityNewInfoMsg{EOpenningActivityType::ACTIVITY_TYPE_DAILY_CONTUINE_CHARGE_2});
    // Enough for step 1 and not for step 2, which two of the cases below rely on.
    account->today<RechargedToday>().diamonds = 60; // the first of three steps
    for (PlayerRecord* role : bothSides()) {
        role->m_kLandRewards[0].bCanGet = 1;
        role->m_dwGetFR = 0; // the gift of the first recharge waits
    }
    const std::uint32_t companion = ask(QueryFriend{}).friendList.at(0).m_uiCID;
    // Takes the experience and the VIP rank away on both sides and doesn't give them back. The
    // cases that use it stand last, as those before them may need the rank.
    const auto asNewcomer = [this](const auto& message) {
        for (PlayerRecord* role : bothSides()) role->m_uiEXP = role->m_uiVipEXP = 0;
        return refusal(message);
    };
    const CharId girl = player().m_kConcubines.front().uiCardID, highest = tb::HaremOfCard.all(girl).back()->ID;
    constexpr int lastDay = 7 * DuanWuEnter::dayLength;
    // The limit depends on the VIP rank, so it is read before any case resets that. Asking for one
    // more in a single purchase goes past it: with a limit of 3, for 4.
    const int stamina = tb::Mall["A003"_id].PurchaseLimit[getVipRank()];

    // The requests are wrapped in functions, so nothing is sent while the table is built.
    const std::tuple<const char*, std::function<int()>, int> cases[]{
        {"the gift of a VIP rank", [&] { return twice(GetVipGift{1}); }, alreadyTaken},
        {"the gift of the first recharge", [&] { return twice(FirstCharge{"B001"_id}); }, alreadyTaken},
        {"a substitute's place",
         [&] {
             return refusal(BuyUnLock{0, 9});
         },
         alreadyTaken},
        {"a login's reward",
         [&] {
             return twice(LoginReward{"L001"_id, 4});
         },
         taken},
        {"a chest of daily activity",
         [&] {
             // Gives both sides the same activity, so that the first claim of the chest succeeds;
             // the cases after it still find these points.
             for (PlayerRecord* role : bothSides())
                 role->m_kVitalities = {{"V001"_id, 1}, {"V002"_id, 3}, {"V004"_id, 2}}; // 20 points
             return twice(SendReward{{"Q001"_id}, 1});
         },
         notDone},
        {"one named twice",
         [&] {
             return refusal(SendReward{{"Q002"_id, "Q002"_id}, 2});
         },
         notDone},
        {"for twenty friends when three have come",
         [&] {
             return refusal(SendReward{{"A855"_id}, 1});
         },
         notDone},
        {"stamina for a friend", [&] { return twice(SendStamina{companion}); }, noFreeTimes},
        {"more flowers than a day allows",
         [&] {
             return refusal(SendFriendFllower{companion, 1000});
         },
         noFreeTimes},
        {"two days of a streak in one", [&] { return ask(ofStreak(1)), refusal(ofStreak(2)); }, notYet},
        {"a day's recharges", [&] { return twice(forRecharges(1)); }, taken},
        {"more than was recharged", [&] { return refusal(forRecharges(2)); }, notYet},
        {"the highest level of favour",
         [&] {
             return refusal(HaremHaoGanGet{girl, highest});
         },
         noLevel},
        {"more than the mall sells a day",
         [&] {
             return refusal(MallBuy{"A003"_id, stamina + 1});
         },
         noPurchases},
        {"the last day's gift of the boat", [&] { return refusal(DuanWuZongZiRewardGet{lastDay}); }, notYet},
        {"more of the festival's yolks than it has", [&] { return sixth(ZhongQiuDuiHuan{"ZQ03"_id}); }, noMore},
        {"goods of a higher VIP rank",
         [&] {
             return asNewcomer(MallBuy{"A010"_id, 1});
         },
         noVip},
        {"the rich draw at VIP 0",
         [&] {
             return asNewcomer(CardLottery{"RK07"_id, 1, 1, 0});
         },
         noVip},
        {"goods of a higher level",
         [&] {
             return asNewcomer(MallBuy{"A013"_id, 1});
         },
         noLevel}};
    // A failed case is reported by its name and the rest still run.
    for (const auto& [what, result, expected] : cases) EXPECT_EQ(result(), expected) << what;
}
