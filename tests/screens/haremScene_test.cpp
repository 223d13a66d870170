/*
 * Visits the harem as a player would, giving presents, claiming favour, turning from beauty to
 * beauty, opening the roster and playing the slot game, and checks what the page, the player's
 * record and the server's list of requests say afterwards. Tests push haremScene, let frames pass
 * so that it settles, and look widgets up again after a change, as lists and labels may be
 * rebuilt. SlotGameTest opens the slot game beforehand and sets the server's answer, so that a
 * spin's result is known. Several tests depend on the moment of a touch, so their pauses are part
 * of what they check.
 */
#include "engine/draw/Texture.h"
#include "engine/ui/Scroll.h"
#include "model/art.h"
#include "model/harem.h"
#include "model/inventory.h"
#include "model/messages/harem.h"
#include "model/params/harem.h"
#include "server/doubled.h"
#include "server/roles.h"
#include "tests/support/VeteranTest.h"

// A present raises a beauty's favour, and a new level of hers the harem's, whatever shows by then.
TEST_F(GameTest, PresentsRaiseTheHaremWithItsBeauties) {
    enterAs(veteranRole("子龙"));
    pages::pushScene("haremScene");
    frames(1);
    // Adds up what is left of the items whose row has BelongTo 5, whichever of them a tap uses up.
    const auto presents = [] {
        std::int64_t sum = 0;
        for (const ItemRow& item : tb::Item) sum += item.BelongTo == 5 ? getItemNum(item.ID) : 0;
        return sum;
    };
    const std::int64_t before = presents();
    const int levels = getHaremBeautyLvs(), haremLv = player().m_uiHaremLv;
    for (int i = 0; i < 3; ++i) {
        // The list and its last row are fetched in each round, since a present may use up an item
        // and change the rows.
        ListView& list = director.running()->get<ListView>("lvw_wupin");
        list.scrollToRow(list.count() - 1, 0); // the dearest
        frames(0.1);
        Widget& row = list.row(list.count() - 1);
        const Vec2 point = row.worldBox().centre();
        director.touchBegan(point);
        director.touchEnded(point);
        // The effect of a rise would lie above the list and take the next tap, so it is removed by
        // hand.
        frames(1);
        while (Node* show = director.running()->findNode("commEffect")) show->removeFromParent();
    }
    EXPECT_EQ(presents(), before - 3);
    EXPECT_GT(getHaremBeautyLvs(), levels);
    // Both rise by the same amount: if the beauties gain two levels between them, the harem gains
    // two.
    EXPECT_EQ(player().m_uiHaremLv - haremLv, getHaremBeautyLvs() - levels);
    tap("btn_back");
    frames(1);
    EXPECT_TRUE(game.isIn({"mainScene"}));
}

// A scratch card shows the same picture: she mustn't vanish until it is made again.
TEST_F(GameTest, ABeautyIsKeptForAsLongAsTheHaremShowsHer) {
    enterAs(veteranRole("子龙"));
    const CharId beauty = player().m_kConcubines.front().uiBeautyId;
    pages::pushScene("haremScene", HaremVisit{player().m_kConcubines.front().uiCardID});
    frames(1);
    // A weak reference doesn't keep the picture itself, so it tells whether anybody else still
    // does.
    const Weak<Texture> picture = textures.frame(getHaremSuperiorCard(beauty)).texture;
    pages::pushScene("smearScene", ScratchCard{.id = beauty});
    frames(1);
    // The scratch card goes first and must leave the picture to the harem beneath it. Once the
    // harem is gone as well, nobody holds it and it has to be freed.
    game.popScene();
    frames(1);
    EXPECT_TRUE(picture);
    game.popScene();
    frames(1);
    EXPECT_FALSE(picture);
}

// The clock moves on by whole days until favour counts double. That happens before the player
// enters, so role and scene start on that day.
TEST_F(GameTest, OnDaysOfDoubleFavourThePlayerReadsWhatHasCome) {
    while (timesToday(Output::favour) != 2) clock.advance(24 * 3600);
    enterAs(veteranRole("子龙"));
    pages::pushScene("haremScene");
    frames(1);
    const std::int64_t twice = 2 * getFavorTotal(0);
    tap("btn_favour");
    frames(0.3);
    // Accepts the doubled total times 1, 2, 3, 5 or 10. With a total of 30 the texts may name 60,
    // 120, 180, 300 or 600, but a plain 30 fails.
    const auto tells = [&](int times) { return says("好感度增加" + std::to_string(times * twice)); };
    EXPECT_TRUE(std::ranges::any_of(std::array{1, 2, 3, 5, 10}, tells)) << "some favours are worth several";
}

TEST_F(GameTest, WhoWaitsInTheHaremSeesTheNextBanquetCome) {
    // One minute before noon, so that the wait of 60 s at the end is sure to pass it while the
    // scene stays open.
    clock.setWall(wallTime::noonMilliseconds() - 60'000);
    enterAs(veteranRole("子龙"));
    pages::pushScene("haremScene");
    frames(1);
    const Widget& badge = director.running()->get<Widget>("pl_banquets");
    // The number is read once, before the first banquet lowers it, and the loop uses up just that
    // many. The badge must be gone before the wait, or its return would prove nothing.
    for (int i = player().m_uiRemainPapapaNums; i > 0; --i) {
        tap("btn_banquet");
        frames(2);
    }
    ASSERT_FALSE(badge.isVisible());
    frames(60);
    EXPECT_TRUE(badge.isVisible());
}

// Also where one present brings several levels at once.
TEST_F(GameTest, ARisenBeautyTellsHowMuchMoreSheGives) {
    enterAs(regularRole("子龙"));
    pages::pushScene("haremScene");
    frames(1);
    // Reads the number from the plus sign on; stoi takes the sign and stops at the first character
    // that is no digit, so "+12%" gives 12. A label without a plus sign would make substr throw.
    const auto bonus = [] {
        const std::string text = director.running()->get<Text>("lbl_bonus").text();
        return std::stoi(text.substr(text.find('+')));
    };
    const int before = bonus();
    tap("btn_favour");
    frames(0.3);
    const Node *favour = director.running()->findNode("popThreeLayout"),
               *rise = director.running()->findNode("commEffect");
    ASSERT_TRUE(favour && rise);
    EXPECT_GT(favour->z(), rise->z()) << "what she gained can be read";
    // Together with the 0.3 s above this makes 3 s, after which the lines about the rise are there
    // to be read.
    frames(2.7);
    const Node& line = *director.running()->get<Panel>("pl_rises").children().front();
    // The last child of the first line holds the text, and the cast throws if it is anything else.
    // The gain is taken from the page's own bonus before and after, so it holds for one level as
    // for several.
    EXPECT_EQ(dynamic_cast<const Text&>(*line.children().back()).text(), "提升了 " + std::to_string(bonus() - before));
}

// Who isn't in the harem can be looked at, and the next visit begins with whoever was in view and is.
TEST_F(GameTest, TheHaremRemembersWhomThePlayerVisitedLast) {
    enterAs(veteranRole("子龙"));
    // The picture's name stands for the beauty in view, which spares the test from knowing who
    // comes first.
    const auto name = [] { return director.running()->get<Image>("img_name").picture(); };
    pages::pushScene("haremScene");
    frames(1);
    const std::string first = name();
    tap("btn_next");
    frames(1);
    const std::string second = name();
    EXPECT_NE(second, first);
    tap("btn_back");
    frames(1);
    pages::pushScene("haremScene");
    frames(1);
    EXPECT_EQ(name(), second);

    // With nobody active there is no one to remember. The pushed message makes the open scene look
    // at the record again, and on leaving the index has to fall back to 0.
    for (Concubine& beauty : player().m_kConcubines) beauty.bActive = 0;
    server.push<HaremShakeMsg>({});
    frames(0.1);
    EXPECT_TRUE(director.running()->get<Widget>("btn_preview").isShown());
    tap("btn_back");
    frames(1);
    EXPECT_EQ(player().beautyIndex, 0);
}

TEST_F(GameTest, WhileAPageTurnsNobodyGetsAPresent) {
    enterAs(veteranRole("子龙"));
    pages::pushScene("haremScene");
    frames(1);
    // Takes the row from the list as it is at that moment, because the page may have filled it
    // anew since the last call.
    const auto give = [this] { tap(director.running()->get<ListView>("lvw_wupin").row(4)); };
    tap("btn_next");
    // After 0.1 s the page is still turning, so this present must not be sent. The second, given a
    // second later, shows that the tap itself works.
    frames(0.1);
    give();
    frames(1);
    EXPECT_FALSE(heard("HaremItemUse"));
    give();
    frames(0.1);
    EXPECT_TRUE(heard("HaremItemUse"));
}

TEST_F(GameTest, AfterTheLastOfAPresentNoOtherIsGivenByAFingerThatTapsOn) {
    enterAs(veteranRole("子龙"));
    // Player and server keep a record each. Both get two of every item, or they would disagree on
    // when one is used up.
    for (PlayerRecord* role : bothSides())
        for (ItemInfo& item : role->m_kItems) item.m_uiNum = 2;
    pages::pushScene("haremScene");
    frames(1);
    // The point is taken once and stays, like a finger that doesn't move. When the first item is
    // used up, the next one comes to lie beneath it.
    const Vec2 first = director.running()->get<ListView>("lvw_wupin").row(0).worldBox().centre();
    const auto given = [this] { return std::ranges::count(server.heard(), "HaremItemUse"); };
    // Five taps for two pieces: the first two are sent, the other three hit the next item and must
    // be ignored. A rest of 0.5 s makes a tap count again.
    for (int i = 0; i < 5; ++i) {
        tapAt(first);
        frames(0.2);
    }
    EXPECT_EQ(given(), 2);
    frames(0.5);
    tapAt(first);
    frames(0.2);
    EXPECT_EQ(given(), 3) << "meant for the next one";
}

// Whoever lives elsewhere may be won in the arena, but first a lesson leads there. Princesses come for the album.
TEST_F(GameTest, TheRosterLeadsToTheArenasPrizes) {
    RoleRecord role = veteranRole("子龙");
    // Keeps the first beauty alone, so that the second row of the roster offers a button to get
    // her.
    role.player->m_kConcubines.resize(1);
    enterAs(role);
    pages::pushScene("haremScene");
    frames(1);
    tap("btn_roster");
    frames(1);
    // Level 13 is one short, and the tap stays in the harem. At 14 the same button leads to the
    // main scene, where the lesson shows its button.
    player().kCampPro.front().uiLv = 13;
    tap(*director.running()->get<ListView>("lvw_beauties").row(1).find<Widget>("btn_get"));
    frames(1);
    EXPECT_TRUE(game.isIn({"haremScene"}));
    player().kCampPro.front().uiLv = 14;
    tap(*director.running()->get<ListView>("lvw_beauties").row(1).find<Widget>("btn_get"));
    frames(1);
    ASSERT_TRUE(game.isIn({"mainScene"}));
    EXPECT_TRUE(director.running()->get<Widget>("btn_draw").isShown());

    pages::pushScene("haremScene");
    frames(1);
    tap("btn_roster");
    frames(1);
    frames(1); // until the last of them has slid in
    ListView& beauties = director.running()->get<ListView>("lvw_beauties");
    // Row 11 lies far down, so the list is moved to its end before the tap.
    beauties.jumpToPercent(100);
    tap(*beauties.row(11).find<Widget>("btn_get"));
    frames(1);
    EXPECT_TRUE(director.running()->get<Text>("lbl_hint").text().ends_with("孙尚香")) << "whose album shows";
}

namespace {

// The slot game is open when a test begins. Both waits let a page settle before the next tap.
class SlotGameTest : public VeteranTest {
protected:
    SlotGameTest() {
        pages::pushScene("haremScene");
        frames(1);
        tap("btn_slots");
        frames(1);
    }
    // The server's answer, with these beauties on the reels.
    void spin(std::vector<const char*> beauties) {
        // The names are captured by value, since the handler is called later, when the parameter
        // of spin() is gone.
        server.answer<HaremShakeMsg>([beauties](const HaremShakeMsg&, HaremShakeMsg::Answer& answer) {
            for (const char* beauty : beauties) answer.ShakeRet.push_back({0, CharId(beauty).number(), 0});
            answer.uiLottryIds = {"A210"_id, "A220"_id};
            answer.uiFreeTimes = 3;
        });
        tap("btn_spin");
        frames(0.1);
    }
    // Until nothing can take the prize away any more.
    void tryToLeave() {
        tap("btn_close");
        frames(1);
    }
};

} // namespace

TEST_F(SlotGameTest, TwoPairsWinNothingAndOpenTheLocks) {
    // No locks before the first spin, as there is nothing yet to hold on to.
    EXPECT_FALSE(director.running()->get<Widget>("btn_lock1").isVisible());
    spin({"A001", "A001", "A041", "A041"});
    frames(6);
    EXPECT_TRUE(game.isIn({"haremScene"}));
    tap("btn_lock1");
    tap("btn_lock3");
    // The prices are read with two locks on, so 100 and 50 hold for that state.
    EXPECT_EQ(director.running()->get<Widget>("pl_price2").get<Text>("lbl_price").text(), "100");
    EXPECT_EQ(director.running()->get<Text>("lbl_spinPrice").text(), "50");
    tryToLeave();
    EXPECT_FALSE(director.running()->findNode("haremShake"));
}

TEST_F(SlotGameTest, AWonCardIsScratchedAndItsPrizesAreReportedWhateverElseIsAsked) {
    spin({"A001", "A001", "A041", "A001"});
    // Tries to leave once while the reels turn and once after they stop. Neither may cost the
    // player the card, so the scratch scene has to come all the same.
    tryToLeave();
    frames(5);
    tryToLeave();
    frames(2);
    ASSERT_TRUE(game.isIn({"smearScene"}));
    // Strokes lie 20 apart, 42 of them from y = 60 to 880, each running from 20 to 620.
    for (double y = 60; y < 900; y += 20) { // across the whole card
        director.touchBegan({20, y});
        for (double x = 20; x <= 620; x += 20) director.touchMoved({x, y});
        director.touchEnded({620, y});
    }
    frames(12);
    // The dropped answer leaves HaremInfo pending. The report of the prizes has to wait behind it,
    // neither lost nor sent at the same time, and goes out once the request is forgotten.
    server.drop("HaremInfo", 1); // another request is under way when the player comes back
    lr.req(HaremInfo{});
    tapAt({320, 300});
    frames(1);
    EXPECT_TRUE(game.isIn({"haremScene"}));
    EXPECT_FALSE(heard("HaremGuaItem"));
    lr.forgetRequest();
    frames(2);
    EXPECT_TRUE(heard("HaremGuaItem"));
    // The list is emptied when the report is through, so the same prizes aren't reported twice.
    EXPECT_TRUE(player().HaremGuaItem.empty());
}

TEST_F(VeteranTest, AFingerTurnsTheFirstBeautiesWhereverItLies) {
    const Node& choice = *pages::show("guideHougong");
    frames(0.5);
    const std::string first = choice.get<Text>("lbl_about").text();
    // The touch begins on the text below the pictures, not on a picture, and must turn them
    // nevertheless.
    const Vec2 below = choice.get<Widget>("lbl_about").worldBox().centre();
    director.touchBegan(below);
    director.touchMoved(below + Vec2{300, 0}); // beyond half of the way to the next
    director.touchEnded(below + Vec2{300, 0});
    frames(0.5);
    EXPECT_NE(choice.get<Text>("lbl_about").text(), first);
}
