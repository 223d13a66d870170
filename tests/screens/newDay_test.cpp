/*
 * Moves the clock while pages are open or the game has just been entered, and checks that what the
 * player sees keeps up. The measure is the same page opened anew: the old one is read first, then
 * closed, opened again and read once more. Each comparison is paired with a second one that
 * demands a change, since a page that never shows anything of the day would otherwise pass.
 */
#include "core/Layers.h"
#include "core/lr.h"
#include "model/messages/activities.h"
#include "model/messages/battle.h"
#include "model/messages/cards.h"
#include "model/messages/harem.h"
#include "model/messages/shops.h"
#include "model/messages/social.h"
#include "model/params/activities.h"
#include "model/params/entrance.h"
#include "model/params/stages.h"
#include "screens/main/uiNavi.h"
#include "server/answers/sideRoads.h"
#include "server/calendar.h"
#include "tests/support/VeteranTest.h"

// Pages that stay open over midnight.
class NewDayTest : public VeteranTest {
protected:
    // The assertion leaves only this function when it fails; the caller goes on with its next
    // request. It also forces the return type to be void.
    template <class Message> void ask(const Message& message) {
        ASSERT_TRUE(lr.req(message)) << Message::info().name;
        frames(0.1);
    }
    // Leaves a trace on each of the pages compared below. The order matters in places: the friend
    // and the goods are taken from the answers to QueryFriend and GetSupportInfo, so these have to
    // be asked first, and at(0) needs at least one entry in each.
    void useUpSomeOfTheDay() {
        ask(MallBuy{"A012"_id, 2});
        ask(DiamondExchange{1});
        ask(DiamondExchange{2});
        ask(QianDaoGet{SignIn::today});
        ask(LoginReward{"L001"_id, player().m_kLandRewards.front().uiDayNum + 1});
        ask(GuoJiaGuanQiaBless{});
        ask(QueryFriend{});
        ask(SendStamina{QueryFriendData->friendList.at(0).m_uiCID});
        ask(EnterHaremShake{});
        ask(HaremShakeMsg{});
        ask(GetSupportInfo{});
        ask(MallBuy{GetSupportInfoData->mallPayInfos.at(0).GoodsId, 5});
    }
    static std::string looksOf(const Node& node) { // its words, its buttons, and which of them are dim
        // An invisible node hides its whole branch, so its children are not read either.
        if (!node.isVisible()) return {};
        std::string looks;
        if (const auto* text = dynamic_cast<const Text*>(&node)) looks = text->text() + "|";
        if (const auto* button = dynamic_cast<const Button*>(&node)) looks += button->title().text() + "|";
        if (const auto* widget = dynamic_cast<const Widget*>(&node); widget && !widget->isBright()) looks += "dim|";
        // The children follow in their order in the tree, so the same words in another place give
        // another string.
        for (const Ref<Node>& child : node.children()) looks += looksOf(*child);
        return looks;
    }
};

TEST_F(NewDayTest, OpenPagesShowWhatTheyWouldShowIfOpenedAnew) {
    for (const char* name : {"diamondToGold", "diamondToCampExp", "haremShake", "YueQianLayout", "friendLayout",
                             "ActivityTask", "GuaJiaGuanQiaLayout", "dalyRewardLayout", "SupportBeauty"}) {
        game.replaceScene(make<BaseScene>("anyScene"));
        frames(0.5);
        // Has to be done again for each page, because the round before has ended in a new day with
        // nothing used up.
        useUpSomeOfTheDay();
        const auto open = [&] {
            Node& page = director.running()->add(pages::make(name, {}));
            frames(2);
            return &page;
        };
        Node* page = open();
        const std::string evening = looksOf(*page);
        // Goes to ten minutes past midnight from any hour: at 20:00 the day has 14,400 seconds
        // left, and 600 more lead to 00:10.
        clock.advance(aDay - secondOfDay() + 10 * aMinute);
        frames(3);
        const std::string morning = looksOf(*page);
        page->removeFromParent();
        frames(0.5);
        page = open();
        EXPECT_EQ(morning, looksOf(*page)) << name;
        EXPECT_NE(evening, morning) << name << " shows nothing of the day";
    }
}

TEST_F(NewDayTest, WhatComesBackOneByOneDoesSoWhileTheDeviceSleeps) {
    // Something that is used up and comes back with time: the label that counts it, the way to its
    // page and the way to use one.
    struct Counted {
        const char* label;
        std::function<void()> open, use;
    };
    const Counted all[]{
        {"lbl_moves", [] { pages::push("ridingAlone", PageEntrance{}); }, [this] { ask(RidingAlone{}); }},
        {"lbl_charges", [] { pages::push("fightLayout", StageMapTarget{15004}); },
         [this] { spendHaremCharge(*account); }},
        {"lbl_free",
         [] { pages::show("ActivityLayout", ActivityTab{EOpenningActivityType::ACTIVITY_TYPE_MIGONG}, Layers::page); },
         [this] { ask(MiGongShaiZi{}); }}};
    for (const Counted& one : all) {
        const auto reads = [&] { return director.running()->get<Text>(one.label).text(); };
        const auto open = [&] {
            // Closes the page from before, so that the label is read from a page built anew.
            uiNavi.clearLayout();
            one.open();
            frames(2);
        };
        // Uses some up before the page opens; a full count would have nothing to regain.
        for (int i = 0; i < 9; ++i) one.use();
        open();
        const std::string before = reads();
        // One leap, as after a sleep, with a single second of frames behind it. The page cannot
        // have counted the two hours along and has to work them out from the clock.
        clock.advance(2 * 3600 + 10);
        frames(1);
        const std::string after = reads();
        open();
        EXPECT_EQ(after, reads()) << one.label;
        EXPECT_NE(after, before) << one.label;
    }
}

TEST_F(NewDayTest, WhoFallsAsleepRightAfterTheLoginWakesInANewWeek) {
    // Set before the login, so that the player arrives with the score of the old week.
    for (PlayerRecord* role : bothSides()) role->m_uiScore = 300;
    enterLogin();
    tap("Button_4976_Copy0");
    // Stops at the first frame that has a player, so that the sleep begins right after the login.
    // After 100 frames it gives up.
    for (int i = 0; i < 100 && !hasPlayer(); ++i) frame();
    ASSERT_EQ(player().m_uiScore, 300);
    // Seven days contain the start of a new week whatever the day they begin on.
    clock.advance(7 * aDay);
    frames(1);
    EXPECT_EQ(player().m_uiScore, 0);
}
