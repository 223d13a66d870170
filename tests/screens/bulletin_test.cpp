/*
 * Tests the notice board in two ways: on a phone, where a native web view shows the page, and
 * without one, where the board has a list of its own.
 */
#include "engine/scene/NativeEvents.h"
#include "engine/ui/Scroll.h"
#include "tests/core/Phone.h"
#include "tests/support/GameTest.h"

TEST_F(GameTest, APhoneShowsTheNewsInItsOwnView) {
    Phone phone;
    enterGame();
    Node* board = pages::show("bulletinLayout");
    frames(0.1);
    EXPECT_EQ(phone.webPages, std::vector{config.BULLETIN_URL});
    nativeEvents.raise("lr_come_to_foreground");
    frames(0.1);
    EXPECT_EQ(phone.webPages.size(), 2) << "back from another application it shows again";
    tap(*board, "btn_close");
    frames(0.1);
    EXPECT_TRUE(phone.webPages.empty());
    // The board is closed by now, so a returning focus must not bring its view back.
    nativeEvents.raise("on_window_focus");
    frames(0.1);
    EXPECT_TRUE(phone.webPages.empty());
}

TEST_F(GameTest, TheNoticeBoardTellsThatItsPageDidNotCome) {
    enterGame();
    // Spoils the address so that the page can't be loaded. One row is expected in its place.
    config.BULLETIN_URL += ".gone";
    const Node* board = pages::show("bulletinLayout");
    frames(0.1);
    EXPECT_EQ(board->get<ListView>("lvw_notice").count(), 1);
}
