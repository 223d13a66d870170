/*
 * Taps the buttons of every page in quick succession to catch two things: a second tap that buys
 * what has just come up under the finger, and a button that fails to hear a tap because of the one
 * before. A Visit logs in, opens one page and notes its visible buttons; its methods then tap and
 * measure. Since tapping changes the game, each measurement starts from a new Visit. A last test
 * checks for chosen buttons that a double tap sends its message only once.
 */
#include "core/lr.h"
#include "drive/gameCommands.h"
#include "engine/base/guard.h"
#include "server/roles.h"
#include "tests/pages/sample.h"
#include "tests/support/GameTest.h"

#include <optional>
#include <set>

// Taps each button of each page again and again, as fingers do: what comes up beneath them costs nothing, and what the
// player sees hears them.

namespace {

// On a page, with diamonds and little else: what is short is offered for sale.
class Visit : public GameTest {
public:
    explicit Visit(const std::string& name) {
        RoleRecord role = veteranRole("子龙");
        role.player->m_uiGold = role.player->m_uiCampExp = role.player->m_uiStamina = 0;
        enterAs(std::move(role));
        const Ref<Node> page(&openPage(name, sample::of(name)));
        frames(2.5);
        // Only after the wait, so that buttons are noted which appear while the page is opening.
        collect(*page);
    }
    ~Visit() override { GameTest::TearDown(); }
    void TestBody() override {}

    // The price of tapping one of the buttons in sight. None when there are fewer.
    std::optional<std::int64_t> diamondsFor(std::size_t button, int taps) {
        if (button >= buttons_.size()) return std::nullopt;
        const std::int64_t before = ::player(*account).m_uiMoney;
        // The point is fixed before the first tap. Later taps land on whatever lies there by then,
        // even if the button has moved or gone.
        const Vec2 point = buttons_[button]->worldBox().centre();
        for (int i = 0; i < taps; ++i) {
            tapAt(point);
            frames(0.25);
        }
        // Leaves time for answers still under way, which may change the diamonds.
        frames(1.5);
        return before - ::player(*account).m_uiMoney;
    }

    std::ptrdiff_t sentByDoubleTap(std::string_view button, std::string_view message) {
        // The list of messages heard goes back further than this page, so only the difference
        // counts.
        const auto sent = [&] { return std::ranges::count(server.heard(), message); };
        const std::ptrdiff_t before = sent();
        const Vec2 point = director.running()->get<Widget>(button).worldBox().centre();
        for (int i = 0; i < 2; ++i) {
            tapAt(point);
            frames(0.15);
        }
        return sent() - before;
    }

    // The buttons that don't hear a tap near one of their edges when another came a hair beside it, or too early.
    std::set<std::string> deafOnes() {
        std::set<std::string> deaf;
        // The handler notes which button was hit. It refers to the element of buttons_, so that
        // list must not change from here on.
        for (const Weak<Widget>& button : buttons_) button->onTap([this, &button] { heard_ = button.get(); });
        for (const Weak<Widget>& button : buttons_)
            for (const Vec2 side : {Vec2{-1, 0}, Vec2{1, 0}, Vec2{0, -1}, Vec2{0, 1}}) {
                if (!button) continue;
                const Rect box = button->worldBox();
                // Positive distances lie outside the button, negative ones inside: for a box 100
                // wide around x = 200, the right side gives 260 for 10 and 242 for -8.
                const auto beyondTheEdge = [&](double way) {
                    return box.centre() + Vec2{side.x * (box.width / 2 + way), side.y * (box.height / 2 + way)};
                };
                const auto hears = [&] {
                    const Vec2 point = beyondTheEdge(-8);
                    const bool isThere = button && button->isShown() && button->isUnder(point);
                    heard_ = nullptr;
                    tapAt(point);
                    // A button that is gone or covered at this point can't be blamed, so it passes
                    // as heard.
                    return !isThere || heard_ == button.get();
                };
                const auto isDeaf = [&] { // to this tap, though not after a rest
                    if (hears()) return false;
                    frames(0.5);
                    // heard_ is asked as well, because hears() is also true when the button isn't
                    // there. Only a button that truly answers after the rest was deaf before.
                    return hears() && heard_;
                };
                frames(0.5);
                if (!hears()) continue; // something lies on it there
                frames(0.5);
                // A miss by 10 units, followed after 0.1 by a tap 8 units inside the same edge.
                tapAt(beyondTheEdge(10));
                frames(0.1);
                if (isDeaf()) deaf.insert(button->name + " after a near miss");
                frames(0.5);
                lr.showLoadLayout(0.1);
                // This tap falls while the veil is up, and its result is of no interest. What
                // counts is whether the next one is heard.
                hears();
                frames(0.1);
                if (isDeaf()) deaf.insert(button->name + " after a tap on the veil");
            }
        return deaf;
    }

private:
    void collect(const Node& node) {
        if (!node.isVisible()) return;
        for (const Ref<Node>& child : node.children()) {
            auto* widget = dynamic_cast<Widget*>(child.get());
            if (widget && widget->isVisible() && widget->answersTouch()) buttons_.emplace_back(widget);
            collect(*child);
        }
    }
    // Weak, since a tap can close the page and take its buttons with it.
    std::vector<Weak<Widget>> buttons_;
    // Only ever compared, never followed, so it may outlive the button.
    const Widget* heard_ = nullptr;
};

} // namespace

class QuickTapsTest : public testing::TestWithParam<std::string> {};

TEST_P(QuickTapsTest, PayForNothingThatComesUp) {
    const ExpectCrashes theyAreFoundElsewhere;
    // The loop ends when the page has no button of that number. A price of 0 doesn't end it, as
    // the optional is asked whether it holds a value and not which.
    for (std::size_t button = 0; const auto paid = Visit(GetParam()).diamondsFor(button, 2); ++button) {
        if (*paid <= 0) continue;
        // Two taps may cost something if the first alone does. If one tap is free and two cost 50,
        // the second has bought what the first brought up.
        EXPECT_NE(Visit(GetParam()).diamondsFor(button, 1), 0)
            << "the second tap on button " << button << " costs " << *paid;
    }
}

TEST_P(QuickTapsTest, AreHeardByWhatThePlayerSees) {
    const ExpectCrashes theyAreFoundElsewhere;
    // Compared with an empty set, so a failure lists the deaf buttons by name.
    EXPECT_EQ(Visit(GetParam()).deafOnes(), std::set<std::string>());
}

TEST(DoubleTapTest, IsOneWhereTheFirstHasYetToBeSeen) {
    constexpr struct {
        const char *page, *button, *message;
    } cases[] = {
        {"GuaJiaGuanQiaLayout", "btn_bless", "GuoJiaGuanQiaBless"},     {"NianHuoDaLi", "btn_ten", "ChunJieGiftBuy"},
        {"ShenMiShangDianLayout", "btn_renew", "ShenMiShangDianEnter"}, {"equipSelect", "btn_choose", "changeEuqip"},
        {"xianlingSelect", "btn_choose", "XianLingShangZheng"},         {"upgradeItem", "btn_choose", "CardBattle"}};
    // The taps are 0.15 apart, and the second must not send the message again.
    for (const auto& [page, button, message] : cases)
        EXPECT_EQ(Visit(page).sentByDoubleTap(button, message), 1) << page;
}

INSTANTIATE_TEST_SUITE_P(All, QuickTapsTest, testing::ValuesIn(pages::names()),
                         [](const auto& test) { return test.param; });
