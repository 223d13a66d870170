/*
 * Tests the hero album: turning pages by swipe, changing the nation, the scene when a nation's
 * last hero is looked at, and the dot on the main menu. The fixture opens the page with the owned
 * cards at status 1, and tests that need a hero not yet looked at set one back to 0.
 */
#include "model/album.h"
#include "model/albumNations.h"
#include "model/inventory.h"
#include "server/roles.h"
#include "tests/support/GameTest.h"

class AlbumTest : public GameTest {
protected:
    AlbumTest() {
        enterAs(veteranRole("子龙"));
        for (VolumeCard& card : player().m_kVolume) card.eStatus = 1;
        pages::show("cardBoxLayout", {}, 100);
        frames(1);
    }
    std::string page() { return director.running()->get<Text>("lbl_page").text().substr(0, 1); }
    // Holds the finger still for the given seconds and then moves it in one step, so way sets the
    // length and seconds the speed. A positive way leads to the next page, a negative one back:
    // 200 within 0.1 s turns, 200 within 1 s doesn't, and 310 turns even in 1 s.
    void swipe(double way, double seconds) {
        const Vec2 from = director.running()->get<Widget>("pl_cards").worldBox().centre();
        director.touchBegan(from);
        frames(seconds);
        director.touchMoved(from + Vec2{0, way});
        director.touchEnded(from + Vec2{0, way});
        frames(1);
    }
};

TEST_F(AlbumTest, ASwipeTurnsThePageWhenItIsLongOrFast) {
    swipe(-250, 0.1);
    EXPECT_EQ(page(), "1") << "nothing comes before the first page";
    swipe(200, 1);
    EXPECT_EQ(page(), "1") << "too slow";
    swipe(200, 0.1);
    EXPECT_EQ(page(), "2");
    swipe(-310, 1);
    EXPECT_EQ(page(), "1");
}

TEST_F(AlbumTest, AnotherNationBeginsOnItsFirstPage) {
    swipe(200, 0.1);
    tap("btn_shu");
    frames(1);
    EXPECT_EQ(page(), "1");
    EXPECT_FALSE(director.running()->get<Widget>("btn_shu").isBright());
}

TEST_F(AlbumTest, TheLastHeroOfANationBringsItsPrincess) {
    const AlbumNation& wei = albumNations[0];
    std::vector<VolumeCard> album;
    for (const CardRow* card : wei.cards()) album.push_back({card->ID, 1, 0});
    album.back().eStatus = 0;
    // Client and server get the same album, in which just the last hero still has status 0.
    player().m_kVolume = account->role->player->m_kVolume = album;
    tap("btn_wei");
    frames(1);
    ASSERT_TRUE(director.running()->findNode("pl_touch"));
    EXPECT_TRUE(findVolumeForCardID(wei.princess));
    EXPECT_FALSE(director.running()->get<Widget>("pl_complete").isVisible()) << "its words fly in after the last hero";
    for (std::size_t i = 0; i < album.size(); ++i) tap("pl_touch");
    frames(1);
    EXPECT_TRUE(director.running()->findNode("commEffect"));
}

TEST_F(AlbumTest, ItsDotCallsForHeroesWhoStandInSomeNationsPart) {
    const auto calls = [](CharId hero) {
        rowWith(player().m_kVolume, &VolumeCard::uiCardId, hero)->eStatus = 0;
        pages::show("ZhuJieMainBtnLayout", {}, 200);
        // The Ref keeps the menu alive after removeFromParent, so that its dot can still be read.
        const Ref<Node> menu(director.running()->findNode("ZhuJieMainBtnLayout"));
        menu->removeFromParent();
        return menu->get<Widget>("img_album").isVisible();
    };
    // This hero has to be tried first. His status stays 0 afterwards, and a dot already lit by the
    // other hero would spoil the check.
    addVolume("H033"_id);
    EXPECT_FALSE(calls("H033"_id)) << "nobody could look at him";
    EXPECT_TRUE(calls(albumNations[0].cards().back()->ID));
}
