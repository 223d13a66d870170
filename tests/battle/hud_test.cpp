/*
 * Checks HUD widgets by what their node trees hold: a loading bar's percent, a count of children,
 * the height of a child. Each test puts one widget into a fresh scene, feeds it what a battle
 * would report and compares the outcome, after letting the animated ones run.
 */
#include "battle/hud/assistanceUI.h"
#include "battle/hud/skillTextUi.h"
#include "battle/hud/timeBar.h"
#include "core/game.h"
#include "tests/support/Engine.h"

// What stands over a battle and follows it.

class HudTest : public EngineTest {
protected:
    HudTest() { game.startup(); }
    void TearDown() override {
        game.reset();
        EngineTest::TearDown();
    }
    // frame(0) makes the new scene the running one before the widget joins it. The scene keeps the
    // widget, so the reference is good only while that scene lives.
    template <class T, class... Args> T& put(Args... args) {
        director.replace(make<Scene>());
        director.frame(0);
        return director.running()->add(make<T>(args...));
    }
};

TEST_F(HudTest, AHuntsBarFillsOverAllItsWaves) {
    timeBar& bar = put<timeBar>();
    const auto surface = std::ranges::find_if(
        bar.children(), [](const Ref<Node>& child) { return dynamic_cast<LoadingBar*>(child.get()) != nullptr; });
    // Each wave owns an equal share and fractions are cut off: 10 of 20 records in the first of 3
    // waves is 0.5 / 3, so 16.
    for (const auto& [wavesDone, shown, percent] : {std::tuple{0, 10, 16}, {0, 20, 33}, {1, 20, 66}, {2, 20, 100}}) {
        bar.updateTimeBarNextPercent({.waves = 3, .wavesDone = wavesDone, .records = 20, .shown = shown});
        for (int i = 0; i < 200; ++i) bar.updateTimeBar(1);
        EXPECT_EQ(dynamic_cast<LoadingBar&>(**surface).percent(), percent);
    }
}

TEST_F(HudTest, SkillsAreNamedOnceAndBasicAttacksNever) {
    constexpr int withWeapon = 4 * 101;
    // The order matters, since one skillTextUi remembers across the rows: a repeat from the same
    // place adds nothing, while another place or other extras add a name again.
    const std::tuple<const char*, int, int, std::size_t> cases[]{// what, whose place, extras, names that it adds
                                                                 {"AT01", 1, 0, 0},
                                                                 {"S145", 1, 0, 1},
                                                                 {"S145", 1, 0, 0},
                                                                 {"S145", 2, 0, 1},
                                                                 {"S145", 2, withWeapon, 1}};
    skillTextUi& names = put<skillTextUi>();
    for (const auto& [skill, place, extras, added] : cases) {
        const std::size_t before = names.children().size();
        names.playSkillTextByID({.ActID = CharId(skill), .ActCardIdx = place, .EX = extras}, "");
        EXPECT_EQ(names.children().size() - before, added) << skill << " " << place;
    }
}

TEST_F(HudTest, AHelpersColoursRiseWithHisRageAndGoAtOnce) {
    assistanceUI& gauge = put<assistanceUI>("H009"_id);
    const Node& grey = *gauge.children().back();
    const double whole = grey.size().height;
    // The grey cover loses 0.6 percent per point, so 50 leaves 0.7 and 10 leaves 0.94, but 100
    // uncovers everything. The fall gets only 0.1 seconds.
    for (const auto& [rage, seconds, share] : {std::tuple{50, 1.2, 0.7}, {100, 1.2, 0.0}, {10, 0.1, 0.94}}) {
        gauge.updateAssistanceUI(rage);
        frames(seconds);
        EXPECT_NEAR(grey.size().height / whole, share, 0.01) << rage;
    }
}
