/*
 * Opens the settings page as a player would and checks when a gift code can be confirmed, which
 * dots remain and how the way back to the login ends.
 */
#include "core/gameAudio.h"
#include "engine/store/Store.h"
#include "tests/support/VeteranTest.h"

class SettingsTest : public VeteranTest {
protected:
    Widget& open() {
        Widget& settings = dynamic_cast<Widget&>(*pages::show("newSetLayout"));
        frame();
        return settings;
    }
};

TEST_F(SettingsTest, AGiftCodeHasTenBytes) {
    Widget& settings = open();
    tap("btn_code");
    EditBox& code = settings.get<EditBox>("edit_code");
    const auto type = [&](const std::string& text) {
        code.setText("");
        code.focus();
        director.text(text);
        frame();
        return settings.get<Widget>("btn_code_ok").isEnabled();
    };
    EXPECT_FALSE(type("123456789"));
    EXPECT_TRUE(type("1234567890"));
    // Bytes are counted, not characters: nine digits and one sign of three bytes in UTF-8 make ten
    // characters but 12 bytes.
    EXPECT_FALSE(type("123456789龙"));
}

TEST_F(SettingsTest, DotsGoOnceAPageWasOpened) {
    store.set("gonglue", 1);
    EXPECT_FALSE(open().get<Widget>("img_guide").isVisible());
    EXPECT_TRUE(open().get<Widget>("img_invite").isVisible());
}

TEST_F(SettingsTest, ThePlayerCanGoBackToTheLogin) {
    open();
    tap("btn_login");
    frames(1);
    // The player's data must be gone by now, and a new login must work afterwards.
    EXPECT_TRUE(game.isInLogin());
    EXPECT_FALSE(hasPlayer());
    logIn();
    frames(1);
    EXPECT_TRUE(game.isIn({"mainScene"}));
}
