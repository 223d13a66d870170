/*
 * Plays the card drawing screen by taps and simulated time, and checks what a draw costs, what it
 * brings and when it may be asked for. The fixture opens the draws page; a test then pushes the
 * scene of one pool, flips cards singly or together, lets the animations run and compares
 * balances, cards or the requests the server has heard. Where friendship points are set, the
 * client's record and the account's are set alike, so that both sides reckon with the same sum.
 */
#include "model/announcements.h"
#include "model/draws.h"
#include "model/guideStep.h"
#include "model/inventory.h"
#include "tests/support/VeteranTest.h"

namespace {

class DrawsTest : public VeteranTest {
protected:
    DrawsTest() {
        tap("btn_draws");
        frames(1);
    }
    void open(CharId pool) {
        pages::pushScene("dianjiangScene", CardDraw{pool});
        frames(1);
    }
    void skipReveals() { // each noble hero waits for a tap
        // The bound ends the loop for a draw that doesn't complete, and the caller's own
        // expectations then fail instead of the test hanging.
        for (int i = 0; i < 60 && !isComplete(); ++i) {
            frames(2);
            if (Node* reveal = director.running()->findNode("commEffect")) tap(*reveal, "pl_touch");
        }
    }
    void tapOnAndOn(Vec2 point, double seconds) {
        // A round counts as 0.3 s, so 90 s make about 300 taps on one point, whatever comes to lie
        // under it meanwhile.
        for (double done = 0; done < seconds; done += 0.3) {
            tapAt(point);
            frames(0.2);
        }
    }
    static Vec2 middleOf(std::string_view widget) {
        return director.running()->get<Widget>(widget).worldBox().centre();
    }
    static bool isComplete() { return director.running()->get<Widget>("btn_again").isVisible(); }
};

} // namespace

TEST_F(DrawsTest, FriendshipPaysWhatTheButtonsSay) {
    player().m_uiMoney = 0;
    // One point short of nine cards at 100 each, so no request may go out; a single card still can
    // be paid and leaves 799.
    player().m_uiFriend = player(*account).m_uiFriend = 899;
    open(friendshipDraw);
    tap("btn_all"); // nine for 900
    frames(0.1);
    EXPECT_FALSE(heard("CardLottery"));
    tap("pl_card5");
    frames(1);
    EXPECT_EQ(player().m_uiFriend, 799);
    player().m_uiFriend = player(*account).m_uiFriend = 800;
    tap("btn_all"); // the eight that are left
    frames(1);
    EXPECT_EQ(player().m_uiFriend, 0);
}

TEST_F(DrawsTest, AllCardsAreFlippedWithAGiftAndDealtAgain) {
    const std::size_t before = player().m_kCards.size();
    player().m_uiMoney = 8 * drawPrice(commonDraw); // one of the nine is free
    open(commonDraw);
    ASSERT_TRUE(drawIsFree(commonDraw));
    tap("btn_all");
    skipReveals();
    // The nine cards, and one more as the gift for flipping them all.
    EXPECT_EQ(player().m_kCards.size(), before + 10);
    frames(2);
    // The gift may come with a reveal of its own, which has to be closed before btn_again can be
    // tapped.
    if (Node* gift = director.running()->findNode("commEffect")) tap(*gift, "pl_touch");
    frames(1);
    tap("btn_again");
    frames(0.5);
    EXPECT_FALSE(isComplete());
    EXPECT_EQ(director.running()->get<Widget>("pl_card1").scale(), Vec2(1, 1));
}

TEST_F(DrawsTest, TheFirstFlipOfTheLessonBringsAHero) {
    constexpr int flip = 10604, praise = 10605;
    const std::size_t before = player().m_kCards.size();
    guideStep.setCurTaskId(flip);
    open(commonDraw);
    frames(0.5);
    // Holding the answer back for a second lets the next check see the lesson after the tap but
    // before the hero.
    server.delay("CardLottery", 1);
    tap("pl_card1");
    EXPECT_EQ(guideStep.getCurTaskId(), flip) << "not before the hero has come";
    for (int i = 0; i < 20 && guideStep.getCurTaskId() == flip; ++i) {
        frames(1);
        if (Node* reveal = director.running()->findNode("commEffect")) tap(*reveal, "pl_touch");
    }
    EXPECT_EQ(guideStep.getCurTaskId(), praise);
    EXPECT_EQ(player().m_kCards.size(), before + 1);
}

TEST_F(DrawsTest, TheNewsOfAHeroComesAfterTheCards) {
    // Looks the strip up in whatever scene runs at the time of the call, since popScene below
    // changes it.
    const auto runs = [] {
        return director.running()->find("AnnouncementLayout")->get<Widget>("img_background").isVisible();
    };
    open(commonDraw);
    tap("btn_all");
    frames(0.5);
    ChatZMDTab.clear();
    addAnnouncementToList("#1恭喜#6曹操");
    frames(1.5);
    EXPECT_FALSE(runs());
    game.popScene(); // in the middle of it
    frames(2);
    EXPECT_TRUE(runs());
}

TEST_F(DrawsTest, ARefusedDrawOfTenWeaponsLeavesTheCardsToTheNextTap) {
    tap("shenbing");
    frames(0.3);
    tap("img_entrance");
    frames(1);
    // Any result but 0 stands for a refusal here. The handler set further down takes its place, so
    // the second tap succeeds.
    server.answer<EquipLottery>([](const EquipLottery&, EquipLottery::Answer& answer) { answer.result = 1; });
    tap("btn_all");
    frames(0.5);
    EXPECT_TRUE(drawIsFree(weaponDraw)) << "only a draw ends what is free";
    server.answer<EquipLottery>([](const EquipLottery&, EquipLottery::Answer& answer) {
        answer.kCheckInGetInfos = {{DF::BOXITEMTPYE::B_ITEM, "I039"_id.number(), 2}};
        answer.iRemainTime = 100;
    });
    const std::int64_t before = getItemNum("I039"_id);
    tap("pl_card3");
    frames(1);
    EXPECT_EQ(getItemNum("I039"_id), before + 2);
    EXPECT_FALSE(drawIsFree(weaponDraw));
    tap("btn_back");
    frames(0.5);
    EXPECT_TRUE(director.running()->get<Widget>("DianJiangShenBingLayout").isVisible()) << "as it was left";
}

TEST_F(DrawsTest, NobodyDrawsBeforeTheCardsLieThere) {
    // Pushed directly, because open would wait a whole second and the cards would lie there
    // already.
    pages::pushScene("dianjiangScene", CardDraw{richDraw});
    frames(0.3);
    for (const char* draw : {"btn_all", "pl_card9"}) tap(draw);
    frames(0.3);
    EXPECT_FALSE(heard("CardLottery"));
    tap("pl_card9");
    frames(0.1);
    EXPECT_TRUE(heard("CardLottery"));
}

TEST_F(DrawsTest, AFingerThatTapsOnAndOnPaysForWhatItBeganWith) {
    // The balance is copied when the lambda is made, so spent() gives the sum of everything paid
    // since then.
    const auto spent = [this, before = player().m_uiMoney] { return before - player().m_uiMoney; };
    tapOnAndOn({120, 500}, 3); // a poster, where cards come up
    ASSERT_TRUE(game.isIn({"dianjiangScene"}));
    EXPECT_EQ(spent(), 0);
    // Taken once: the taps go on at this point even after the button has gone.
    const Vec2 button = middleOf("btn_all");
    frames(1);
    tapOnAndOn(button, 90); // past all heroes
    EXPECT_TRUE(isComplete());
    const auto price = spent();
    EXPECT_GT(price, 0);
    frames(1);
    tapOnAndOn(button, 10);
    EXPECT_TRUE(isComplete()) << "another round begins elsewhere, and so does its price";
    EXPECT_EQ(spent(), price);
}
