#include "engine/App.h"
#include "engine/drive/Driver.h"
#include "model/params/stages.h"
#include "screens/main/mainScene.h"
#include "screens/main/uiNavi.h"
#include "tests/support/VeteranTest.h"

// Where buttons lead from a dialog or from another scene: what they open is what the player sees next. The driver taps
// only what a finger reaches.
class WaysTest : public VeteranTest {
protected:
    void press(const char* button) {
        driver_.until(button);
        driver_.tap(button);
        frames(1);
    }
    bool canTouch(const char* widget) const { return driver_.shows(widget); }

private:
    App app_{{.show = App::Show::headless, .ownTime = true}};
    Driver driver_{app_};
};

TEST_F(WaysTest, WhoeverLacksStaminaForASweepComesToTheRecharge) {
    for (PlayerRecord* role : bothSides()) role->m_uiStamina = role->m_uiMoney = 0;
    pages::push("pointsLayout", PointsTarget{.stage = "N007"_id});
    pages::show("SaoDangLayout", SweepTarget{"N007"_id});
    frames(1);
    for (const char* button : {"btn_buy", "btn_charge"}) press(button);
    EXPECT_EQ(uiNavi.top(), "recharge");
    EXPECT_TRUE(canTouch("btn_vip"));
}

// As from the details of a hero who lies on the table.
TEST_F(WaysTest, AFightForADrawnHeroEndsAtItsStage) {
    pages::pushScene("dianjiangScene");
    frames(1);
    currentMainScene()->jumpToNextView("btn_campaign", "N007"_id);
    frames(1);
    EXPECT_EQ(uiNavi.top(), "pointsLayout");
    press("btn_tiaozhan");
    EXPECT_EQ(uiNavi.top(), "assistFriend");
    press("btn_start");
    EXPECT_FALSE(game.isIn({"mainScene"}));
    game.popScene();
    frames(1);
    EXPECT_EQ(uiNavi.top(), "pointsLayout");
}
