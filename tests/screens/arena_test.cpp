/*
 * Tests the arena page: the price of further challenges, a refused challenge, the tutorial's way
 * to the first fight, the prestige a draw costs, and the daily payment for the rank. The fixture
 * opens the page, which fills QueryArenaData. Tests then overwrite single figures there to reach a
 * case, or move the clock and ask the server again.
 */
#include "engine/ui/Scroll.h"
#include "model/guideStep.h"
#include "model/messages/arena.h"
#include "server/answers/Mailbox.h"
#include "tests/support/VeteranTest.h"

namespace {

class ArenaTest : public VeteranTest {
protected:
    ArenaTest() {
        pages::show("areanLayout");
        frames(1);
    }
    // Ranks count from 1 and rows from 0, so rank 11 is in row 10.
    Widget& rowOf(int rank) const { return director.running()->get<ListView>("lvw_players").row(rank - 1); }
};

} // namespace

TEST_F(ArenaTest, FurtherChallengesCostDiamonds) {
    const int rank = player().m_uiArenaRanking;
    EXPECT_FALSE(rowOf(rank).get<Widget>("btn_tiaozhan").isVisible()) << "nobody fights themselves";
    struct Case {
        int free, paid, diamonds;
        bool asks, fights;
    };
    // With no challenge left nothing is asked. With one paid challenge the question comes, but 9
    // diamonds end in the shortage dialog, while 10 are enough to send the battle.
    for (const Case& one : {Case{0, 0, 100, false, false}, {0, 1, 9, true, false}, {0, 1, 10, true, true}}) {
        QueryArenaData->uiFreeLeftNumBattle = one.free;
        QueryArenaData->uiPayLeftNumBattle = one.paid;
        player().m_uiMoney = one.diamonds;
        tap(rowOf(rank - 1), "btn_tiaozhan");
        frames(1);
        Node* question = director.running()->findNode("popOneLayout");
        ASSERT_EQ(question != nullptr, one.asks) << one.paid;
        if (question) tap(*question, "btn_queding");
        frames(0.1);
        EXPECT_EQ(heard("ArenaBattle"), one.fights) << one.diamonds;
        // A dialog left open would lie over the list when the next case taps its row.
        if (Node* shortage = director.running()->findNode("popNotEnoughLayout")) shortage->removeFromParent();
    }
}

TEST_F(ArenaTest, ARefusedChallengeTellsWhyAndFreesTheButtons) {
    constexpr int ranksHaveChanged = 8240;
    server.refuse("ArenaBattle", ranksHaveChanged);
    // The late answer leaves time to see the button disabled. Two seconds later the refusal has
    // come and the button must work again.
    server.delay("ArenaBattle", 1);
    Widget& row = rowOf(player().m_uiArenaRanking - 1);
    tap(row, "btn_tiaozhan");
    EXPECT_FALSE(row.get<Widget>("btn_tiaozhan").isEnabled());
    frames(2);
    EXPECT_TRUE(says("排名变动啦，请重新挑选对手！"));
    EXPECT_TRUE(row.get<Widget>("btn_tiaozhan").isEnabled());
}

TEST_F(ArenaTest, TheTutorialLeadsToTheFirstChallenge) {
    const int rank = player().m_uiArenaRanking;
    director.running()->findNode("areanLayout")->removeFromParent();
    // The step has to be set before the page opens, so the page is taken down first and shown
    // again afterwards.
    guideStep.setCurTaskId(10300);
    pages::show("areanLayout");
    frames(2);
    while (director.running()->findNode("talkLayout")) tapAt({320, 300});
    ASSERT_EQ(guideStep.getCurTaskId(), 10301);
    frames(0.5);
    tap(rowOf(rank - 1), "btn_tiaozhan");
    frames(0.1);
    EXPECT_TRUE(heard("ArenaBattle"));
    EXPECT_EQ(guideStep.getCurTaskId(), GuideStep::none);
}

TEST_F(ArenaTest, ADrawCostsPrestigeUnlessItIsFree) {
    tap("btn_lottery");
    frames(0.2);
    // Sets the client's figures directly. With 3 in uiLeftTimes, 99 prestige doesn't suffice,
    // while with 0 there the draw goes out even without prestige.
    const auto draw = [this](int left, int prestige) {
        QueryArenaData->uiLeftTimes = left;
        QueryArenaData->uiReputation = prestige;
        tap("btn_draw");
        frames(0.1);
        return heard("ArenaLottery");
    };
    EXPECT_FALSE(draw(3, 99));
    EXPECT_TRUE(draw(0, 0));
}

TEST_F(ArenaTest, TheRankIsPaidWhenTheCountdownEnds) {
    constexpr int minute = 60, eveningAfterNoon = 8 * 60 * minute;
    // Asks for the arena before it counts, so that the count reflects what the server does at the
    // present time of the clock.
    const auto letters = [this] {
        lr.req(QueryArena{});
        frames(0.1);
        return std::ranges::count(account->of<Mailbox>().letters, DF::MAILTYPE::SMT_ARENA_MESSAGE,
                                  [](const Mailbox::Letter& one) { return one.mail.eType; });
    };
    // The evening is 8 hours after noon, so the clock stands at 19:59 and the page, opened anew,
    // has at most 60 seconds to count down.
    clock.setWall(wallTime::noonMilliseconds() + std::int64_t{1000} * (eveningAfterNoon - minute));
    director.running()->findNode("areanLayout")->removeFromParent();
    pages::show("areanLayout");
    frames(0.1);
    const auto before = letters();
    EXPECT_LE(QueryArenaData->uiLeftTimeForReward, minute);
    clock.advance(minute);
    frames(3);
    EXPECT_GT(QueryArenaData->uiLeftTimeForReward, 23 * 60 * minute) << "the page counts to the next evening";
    EXPECT_EQ(letters(), before + 1);
    constexpr int ofRank11To20 = 54'000;
    EXPECT_EQ(account->of<Mailbox>().letters.back().attachments.front().param2, ofRank11To20);
    // Five hours after the payment it is about 01:00 of the next day, and no further evening has
    // passed.
    clock.advance(5 * 60 * minute);
    EXPECT_EQ(letters(), before + 1) << "midnight brings no second one";
    // Three more days contain three evenings. They are paid in one letter of 3 * 54,000 = 162,000.
    clock.advance(3 * 24 * 60 * minute);
    EXPECT_EQ(letters(), before + 2);
    EXPECT_TRUE(std::ranges::any_of(account->of<Mailbox>().letters, [](const Mailbox::Letter& letter) {
        return !letter.attachments.empty() && letter.attachments.front().param2 == 3 * ofRank11To20;
    })) << "for each evening away";
}
