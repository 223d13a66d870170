/*
 * Checks the verdicts of a watch that taps buttons and looks at what the player then sees. judge()
 * puts a screen-wide page with one button on the dialog layer of the running scene, lets the watch
 * tap it and returns the flaw it names; an empty text means a good answer.
 */
#include "core/Layers.h"
#include "core/notices.h"
#include "drive/ButtonWatch.h"
#include "engine/App.h"
#include "model/messages/login.h"
#include "tests/support/VeteranTest.h"

// A dialog with one button on it, which the watch taps.
class ButtonWatchTest : public VeteranTest {
protected:
    std::string judge(std::function<void()> act) {
        Panel& page = director.running()->add(make<Panel>(), Layers::dialog);
        page.setAnchor({0, 0});
        page.setSize(director.visibleSize());
        page.setTouchable(true);
        Panel& button = page.add(make<Panel>());
        button.name = "btn_test" + std::to_string(++count_); // each is judged once
        button.setPosition({300, 400});
        button.setSize({100, 60});
        button.onTap(std::move(act));
        const std::string flaw = watch_.wants(button) ? watch_.tap(button) : "not wanted";
        page.removeFromParent();
        // Keeps what stands before the colon; without a colon the whole text stays.
        return flaw.substr(0, flaw.find(':'));
    }

private:
    // The driver refers to the app and the watch to the driver, so they must be declared in this
    // order.
    App app_{{.show = App::Show::headless, .ownTime = true}};
    Driver driver_{app_};
    ButtonWatch watch_{driver_, server, [this](const std::string& line) { driver_.command(line); }};
    int count_ = 0;
};

TEST_F(ButtonWatchTest, AButtonAnswersByWhatThePlayerSees) {
    Scene& scene = *director.running();
    // The page layer lies beneath the dialog that judge() spreads over the screen, so this page
    // opens hidden.
    const auto openBeneath = [&scene] { scene.add(pages::make("bagLayout"), Layers::page); };
    EXPECT_EQ(judge([] { pages::show("bagLayout"); }), "");
    EXPECT_EQ(judge([] { say("a notice"); }), "");
    EXPECT_EQ(judge([] { lr.req(updateData{}); }), "");
    EXPECT_EQ(judge([] {}), "a dead button");
    // Four buttons were judged before, so the next is btn_test5. It changes a second after the
    // tap, and the same empty action that was dead above now passes.
    scene.after(1, [&scene] { scene.get<Widget>("btn_test5").setEnabled(false); });
    EXPECT_EQ(judge([] {}), "") << "the page was still turning to where it rests";
    EXPECT_EQ(judge(openBeneath), "what it opens can't be seen") << "though it asks the server";

    const Ref<Scene> hall = make<BaseScene>("hall"); // such as a battle
    game.pushScene(hall);
    frames(0.1);
    pages::show("bagLayout");
    scene.add(pages::make("ActivityLayout"), Layers::page);
    EXPECT_EQ(judge([&] {
                  game.popScene();
                  // The page opens one frame after the hall is gone, in the scene below, so the
                  // watch has to look there.
                  scene.nextFrame(openBeneath);
              }),
              "what it opens can't be seen")
        << "where the player comes back to";
}
