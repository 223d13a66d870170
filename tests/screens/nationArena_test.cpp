/*
 * Leads the arena from enrolment through the knockout to the champion by moving the clock, and
 * checks the page against ArenaInfoData, the player's gold and the letters. The clock only runs
 * forward within a test, so the waits add up: 600, then 300, then 600 seconds put the last look at
 * 1500. After most waits the page is entered anew by its button; one test leaves that out to see
 * the page go on by itself.
 */
#include "engine/ui/Scroll.h"
#include "model/harem.h"
#include "model/inventory.h"
#include "model/messages/arena.h"
#include "server/answers/Mailbox.h"
#include "tests/support/VeteranTest.h"

#include <algorithm>
#include <set>
#include <string>

namespace {

class NationArenaTest : public VeteranTest {
protected:
    NationArenaTest() {
        pages::push("ZhuJiu");
        frames(0.5);
    }
    Widget& widget(std::string_view name) const { return director.running()->get<Widget>(name); }
    // Lets the time pass first and then taps the arena button, so that the page shows the state of
    // the new hour. With 0 it merely renews the page.
    void comeBackIn(double seconds) {
        clock.advance(seconds);
        tap("btn_arena");
        frames(0.5);
    }
    void enrol() {
        tap("btn_enrol");
        frames(1);
        tap("btn_queding");
        frames(1);
    }
    // Takes the reports away again once it has seen them, so that each call answers for the tap
    // just before it and the next tap is not covered.
    bool showsReports() {
        frames(1);
        Node* list = director.running()->findNode("zhanbaoLayout");
        if (list) list->removeFromParent();
        return list != nullptr;
    }
};

} // namespace

TEST_F(NationArenaTest, WhoEnrolsAloneGetsTheStrongestWhoMayFightAndCanChangeNothingAfterwards) {
    enrol();
    comeBackIn(0);
    int heroes = 0;
    for (const CardSlot& camp : ArenaInfoData->kCamp) {
        const CardInfo* card = getBagInfo(camp.uiCardSlot);
        // An empty place has slot 0 or no card behind it, and is no hero.
        if (!card || camp.uiCardSlot == 0) continue;
        ++heroes;
        EXPECT_TRUE(std::ranges::count(ArenaInfoData->aeValidNation, getCardForID(card->m_uiCardId).CardNation));
        // The harem counts only on days when uiOnlyGirlBattle is set; on others any hero of a
        // valid nation will do.
        EXPECT_TRUE(ArenaInfoData->uiOnlyGirlBattle == 0 || cardIsInHarem(card->m_uiCardId));
    }
    // Without this, a line-up left empty would pass the loop unchecked.
    EXPECT_GT(heroes, 0);
    tap("pl_place1");
    frames(0.5);
    EXPECT_FALSE(director.running()->findNode("shangZhenLayout"));
}

TEST_F(NationArenaTest, ThePageSaysInAWordOrTwoWhoMayFightToday) {
    std::set<std::string> said;
    // Steps of two days reach each day of the week once in seven rounds: 0, 2, 4, 6, then 8, 10
    // and 12, which are days 1, 3 and 5 of the next week. The set is smaller than seven because
    // some days say the same.
    for (int day = 0; day < 7; ++day) {
        said.insert(director.running()->get<Text>("lbl_nations").text());
        comeBackIn(2 * 24 * 3600);
    }
    EXPECT_EQ(said, (std::set<std::string>{"全部", "女将", " 魏国 黄巾", " 蜀国 野", " 吴国 董"}));
}

TEST_F(NationArenaTest, TheArenaGoesOnToItsChampionAndTakesOneBet) {
    enrol();
    comeBackIn(600);
    tap("btn_guess");
    frames(0.2);
    const std::int64_t gold = player().m_uiGold;
    // The first tap comes without a fighter, the next one with a fighter but no stake. Neither may
    // send anything.
    tap("btn_bet");
    tap("chk_gouxuan_0");
    tap("chk_gouxuan_0_2");
    tap("btn_bet");
    frames(0.1);
    EXPECT_FALSE(heard("ArenaGuessBet")) << "without a stake";
    tap("btn_zhaohui_0_1");
    tap("btn_bet");
    frames(0.1);
    // The stake button chosen above stands for 50,000 gold, which is taken as soon as the bet is
    // placed.
    EXPECT_EQ(player().m_uiGold, gold - 50'000);
    tap("btn_toBracket");
    tap("Button_472");
    EXPECT_FALSE(showsReports()) << "not fought yet";

    comeBackIn(300);
    // The box ticked before belongs to the fifth of the last eight, index 4.
    EXPECT_EQ(ArenaInfoData->uiBetCharId, ArenaInfoData->akTop8Fighter.at(4).uiCID);
    tap("Button_472");
    EXPECT_TRUE(showsReports());
    // At 900 seconds the first fights have reports, but this later one has not been fought yet.
    tap("Image_419");
    EXPECT_FALSE(showsReports());
    comeBackIn(600);
    tap("pl_champion");
    EXPECT_TRUE(showsReports());
    tap("btn_guess");
    EXPECT_TRUE(director.running()->get<CheckBox>("chk_gouxuan_0_2").isSelected()) << "the bet can still be seen";
}

TEST_F(NationArenaTest, WhoHasNotBetInTimeIsTold) {
    comeBackIn(900);
    tap("btn_guess");
    frames(0.1);
    EXPECT_TRUE(says("竞猜时间已过"));
}

// The page goes on by itself, and the prize comes by letter to whoever has left it.
TEST_F(NationArenaTest, TheLineUpThatEnrolledEarnsAPrize) {
    enrol();
    // The clock is moved without a tap on the arena button, so the knockout has to appear on the
    // page that is already open.
    clock.advance(600);
    frames(1);
    EXPECT_TRUE(widget("pl_knockout").isShown());
    clock.advance(2 * 24 * 3600);
    lr.req(ArenaReward{});
    frames(0.5);
    const auto& letters = account->of<Mailbox>().letters;
    // Other letters may lie in the box too, so the prize is found by the words in it.
    const auto prize = std::ranges::find_if(
        letters, [](const Mailbox::Letter& one) { return one.mail.Content.find("煮酒论英雄") != std::string::npos; });
    ASSERT_NE(prize, letters.end());
    EXPECT_GE(prize->attachments.at(0).param2, 20'000) << "among the last eight";
}
