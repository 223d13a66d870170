/*
 * Follows the festival's three activities, the boat race, the leaves and the dumplings, each on
 * its own tab of one page. The game and the server keep separate records of the player, so a test
 * that hands out diamonds or leaves must change both. Time moves by the clock, which decides free
 * strokes and the end of the race. A reward opens a window over the page, which has to be closed
 * before the next tap can reach it.
 */
#include "engine/ui/Scroll.h"
#include "model/inventory.h"
#include "model/messages/battle.h"
#include "model/messages/festivals.h"
#include "model/params/activities.h"
#include "server/answers/Mailbox.h"
#include "server/calendar.h"
#include "server/recharged.h"
#include "tests/support/VeteranTest.h"

namespace {

class DragonBoatTest : public VeteranTest {
protected:
    void open(EOpenningActivityType kind) {
        pages::show("ActivityLayout", ActivityTab{kind});
        frames(1);
    }
    // Fails hard if no reward is open, so a call also proves that one was given.
    void closeReward() {
        tap(*director.running()->findNode("GetItemReward"), "btn_close");
        frames(1);
    }
};

} // namespace

TEST_F(DragonBoatTest, AGiftOfTheCommonBoatIsTakenOnceWhateverHappensToThePage) {
    open(EOpenningActivityType::ACTIVITY_TYPE_LONGZHOU);
    const auto fragments = [] { return getItemNum("I040"_id); };
    const auto before = fragments();
    // A refused gift must leave the fragments as they were and the gift open for another try.
    server.refuse("DuanWuZongZiRewardGet", 8435);
    tap("reward_longzhou2");
    frames(1);
    EXPECT_EQ(fragments(), before);
    server.refuse("DuanWuZongZiRewardGet", 0);
    server.delay("DuanWuZongZiRewardGet", 1);
    tap("reward_longzhou2");
    // The page is removed while the answer is on its way. The gift must still be booked and its
    // window shown, though nothing of the page is left to do it.
    director.running()->findNode("ActivityLayout")->removeFromParent();
    frames(2);
    EXPECT_EQ(fragments(), before + 2) << "the answer came after the page had gone";
    closeReward();
    open(EOpenningActivityType::ACTIVITY_TYPE_LONGZHOU);
    tap("reward_longzhou2"); // only shows what it was
    frames(1);
    EXPECT_EQ(fragments(), before + 2);
}

TEST_F(DragonBoatTest, AStrokeIsFreeEachTwoHoursAndCostsDiamondsBetween) {
    open(EOpenningActivityType::ACTIVITY_TYPE_LONGZHOU);
    struct Case {
        int diamonds, left;
    };
    // The first stroke is free and leaves 100. The next two cost 50 each, the last of them using
    // up the diamonds exactly, and 49 are too few for another.
    for (const Case& one : {Case{100, 100}, {100, 50}, {50, 0}, {49, 49}}) {
        // Both records get the same sum, or the game and the server would disagree about whether
        // the stroke can be paid.
        account->role->player->m_uiMoney = player().m_uiMoney = one.diamonds;
        tap("btn_advance");
        frames(1);
        EXPECT_EQ(player().m_uiMoney, one.left);
        if (one.diamonds != 49) closeReward();
    }
    EXPECT_TRUE(director.running()->findNode("popNotEnoughLayout"));
    // Three strokes of 500 each; the one that couldn't be paid adds nothing.
    EXPECT_EQ(director.running()->get<Text>("lbl_own").text(), "1500M");
}

TEST_F(DragonBoatTest, AStrokeIsFreeAsSoonAsThePageSaysSo) {
    clock.advance(12 * anHour); // those of the night come late
    frames(1.1);
    open(EOpenningActivityType::ACTIVITY_TYPE_LONGZHOU);
    tap("btn_advance");
    frames(1);
    closeReward();
    const std::int64_t diamonds = player().m_uiMoney;
    // Ten seconds short of the 7200 after which a stroke is free again.
    clock.advance(7190);
    // Stops at the very frame in which the label turns to free, so that the tap tests whether page
    // and server agree on that moment. The limit of 600 frames keeps a label that doesn't change
    // from holding up the test.
    for (int i = 0; i < 600 && director.running()->get<Text>("lbl_price").text() != "免费"; ++i) frame();
    tap("btn_advance");
    frames(1);
    EXPECT_EQ(player().m_uiMoney, diamonds);
    EXPECT_EQ(director.running()->get<Text>("lbl_own").text(), "1000M");
}

TEST_F(DragonBoatTest, OnMondayTheRaceBeginsAnewAndTheRowersAreRewarded) {
    open(EOpenningActivityType::ACTIVITY_TYPE_LONGZHOU);
    tap("btn_advance");
    frames(1);
    closeReward();
    const std::size_t letters = account->of<Mailbox>().letters.size();
    // Five seconds past the end of the week, so that the race is surely closed.
    clock.advance(secondsLeft(GameEvent::festivalWeek) + 5);
    frames(1.1);
    ASSERT_GT(account->of<Mailbox>().letters.size(), letters);
    // The letter is known by how its text begins, as others may have come too.
    EXPECT_TRUE(std::ranges::any_of(account->of<Mailbox>().letters, [](const Mailbox::Letter& letter) {
        return letter.mail.Content.starts_with("龙舟赛落幕") && letter.attachments.size() == 1;
    })) << "the last place brings no hero";
    open(EOpenningActivityType::ACTIVITY_TYPE_LONGZHOU);
    EXPECT_EQ(DuanWuEnterData->uiSelfMeter, 0);
}

TEST_F(DragonBoatTest, LeavesComeFromTheBossStages) {
    const auto before = getItemNum("I150"_id);
    lr.req(BattleDrop{"B000"_id});
    frames(0.5);
    // The game's own count has to grow, so the drop's answer must bring the three leaves along.
    EXPECT_EQ(getItemNum("I150"_id), before + 3);
}

TEST_F(DragonBoatTest, LeavesBuyAsMuchAsTheRankAllows) {
    addItem2("I150"_id, 1000);
    {
        // For this block addItem2 works on the server's record. Without these leaves the exchange
        // would be refused there.
        const ActingFor theirs(*account);
        addItem2("I150"_id, 1000);
    }
    open(EOpenningActivityType::ACTIVITY_TYPE_ZONGYE);
    Widget& hero = director.running()->get<ListView>("lvw_goods").row(5); // 800 leaves, once
    director.running()->get<ListView>("lvw_goods").scrollToRow(5, 0);
    frames(1);
    const std::size_t cards = player().m_kCards.size();
    tap(hero, "btn_exchange");
    frames(1);
    EXPECT_EQ(player().m_kCards.size(), cards + 1);
    // 1000 leaves less the price of 800.
    EXPECT_EQ(director.running()->get<Text>("lbl_leaves").text(), "200");
    closeReward();
    tap(hero, "btn_exchange");
    frames(0.1);
    // The 200 leaves left wouldn't pay either, but the notice speaks of the number of exchanges,
    // so that limit is checked first.
    EXPECT_TRUE(says("兑换次数不足"));
}

TEST_F(DragonBoatTest, TheLastDumplingLeadsToTheRechargeScreen) {
    open(EOpenningActivityType::ACTIVITY_TYPE_ZONGZI);
    tap("btn_openAll");
    frames(1);
    closeReward();
    EXPECT_EQ(director.running()->get<Text>("lbl_count").text(), "0");
    // With no dumpling left, the button leads to the recharge screen instead of sending a request
    // that can't succeed.
    tap("btn_open");
    frames(1);
    ASSERT_TRUE(director.running()->findNode("recharge"));
    // Of 250 diamonds, 200 count for two dumplings and the remaining 50 bring none.
    account->today<RechargedToday>().diamonds += 250;
    open(EOpenningActivityType::ACTIVITY_TYPE_ZONGZI);
    EXPECT_EQ(director.running()->get<Text>("lbl_count").text(), "2") << "one for each hundred diamonds";
}
