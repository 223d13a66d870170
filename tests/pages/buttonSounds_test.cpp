/*
 * Checks which sound, if any, a button makes at the moment a finger comes down. Each case logs in
 * as a rich player, opens one page with its sample data, waits until it rests, touches the middle
 * of one widget and compares the last effect played. The list mixes widgets that click with others
 * that must stay silent.
 */
#include "drive/gameCommands.h"
#include "engine/sound/Audio.h"
#include "server/roles.h"
#include "tests/pages/sample.h"
#include "tests/support/GameTest.h"

// Buttons sound when a finger comes down on them, but for some that answer by moving or lead to louder things, and
// those that rest.

namespace {

enum Sound { click, none };
struct Touched {
    const char *page, *widget;
    // Silence is the default, so only the cases that click name a sound.
    Sound sound = none;
};
// GoogleTest finds this by argument-dependent lookup, so it must stay in the namespace of Touched.
// Failures then name the page and widget instead of raw bytes.
void PrintTo(const Touched& touched, std::ostream* out) { *out << touched.page << "/" << touched.widget; }

class ButtonSoundsTest : public GameTest, public testing::WithParamInterface<Touched> {};

} // namespace

TEST_P(ButtonSoundsTest, BeginWithTheTouch) {
    const auto& [page, widget, sound] = GetParam();
    enterAs(veteranRole("子龙"));
    const Node& opened = openPage(page, sample::of(page));
    frames(2.6); // until everything has slid to its place
    const Widget& touched = opened.get<Widget>(widget);
    // A widget that is hidden or covered would be silent too, and the silent cases would pass
    // without having tested anything.
    ASSERT_TRUE(touched.isShown() && touched.isUnder(touched.worldBox().centre()));
    // Logging in and opening the page may have played something, which must not be taken for the
    // answer to the touch.
    audio.stopEffects();
    // The finger is never lifted, so a sound that waits for the end of a tap doesn't count.
    director.touchBegan(touched.worldBox().centre());
    frame();
    EXPECT_EQ(audio.lastEffect(), sound == click ? "res/sound/tongyong/UE025.mp3" : "");
}

// Page and widget together form the name of the test, so a pair may stand here only once.
INSTANTIATE_TEST_SUITE_P(
    All, ButtonSoundsTest,
    testing::Values(Touched{"ActivityCommonTwo", "btn_claim"}, Touched{"BuZhengLayout", "btn_back"},
                    Touched{"BuZhengLayout", "btn_save"}, Touched{"commonEmbattleLayout", "btn_back", click},
                    Touched{"BuZhenTiBuLayout", "btn_back"}, Touched{"tibuLayout", "btn_back", click},
                    Touched{"DianJiangShenBingRewardLayout", "btn_close"},
                    Touched{"DianJiangCheck", "btn_close", click}, Touched{"DoubleDropLayout", "btn_go"},
                    Touched{"DuanWuDuiHuanLayout", "btn_exchange"},
                    Touched{"ZhongQiuHuoDongLayout", "btn_exchange", click}, Touched{"DuanWuLayout", "btn_advance"},
                    Touched{"DuanWuPaiHangLayout", "btn_close"}, Touched{"MiGongPaiHangBangLayout", "btn_close", click},
                    Touched{"DuanWuZongZiLayout", "btn_open"}, Touched{"SpecialActivityLayout", "btn_go"},
                    Touched{"YueQianLayout", "btn_back"}, Touched{"bulletinLayout", "btn_close"},
                    Touched{"FestivalActivity", "btn_part1", click}, Touched{"SupportBeauty", "img_nvshen", click},
                    Touched{"haremHaoGan", "Panel_384", click}, Touched{"fightLayout", "btn_elite"},
                    Touched{"fightLayout", "btn_back", click}, Touched{"fightPrompt", "Button_9"},
                    Touched{"evolveLayout", "btn_work"}, Touched{"EquipStrengthen", "btn_strengthen"}),
    [](const auto& test) { return test.param.page + std::string("_") + test.param.widget; });
