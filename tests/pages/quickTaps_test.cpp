#include "drive/gameCommands.h"
#include "engine/base/guard.h"
#include "server/roles.h"
#include "tests/pages/sample.h"
#include "tests/support/GameTest.h"

#include <optional>

// Taps each button of each page twice, as fingers do that tap on and on: what comes up beneath them costs nothing.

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
        collect(*page);
    }
    ~Visit() override { GameTest::TearDown(); }
    void TestBody() override {}

    // The price of tapping one of the buttons in sight. None when there are fewer.
    std::optional<std::int64_t> diamondsFor(std::size_t button, int taps) {
        if (button >= buttons_.size()) return std::nullopt;
        const std::int64_t before = ::player(*account).m_uiMoney;
        const Vec2 point = buttons_[button];
        for (int i = 0; i < taps; ++i) {
            tapAt(point);
            frames(0.25);
        }
        frames(1.5);
        return before - ::player(*account).m_uiMoney;
    }

private:
    void collect(const Node& node) {
        if (!node.isVisible()) return;
        const auto* widget = dynamic_cast<const Widget*>(&node);
        if (widget && widget->answersTouch()) buttons_.push_back(widget->worldBox().centre());
        for (const Ref<Node>& child : node.children()) collect(*child);
    }
    std::vector<Vec2> buttons_;
};

} // namespace

class QuickTapsTest : public testing::TestWithParam<std::string> {};

TEST_P(QuickTapsTest, PayForNothingThatComesUp) {
    const ExpectCrashes theyAreFoundElsewhere;
    for (std::size_t button = 0; const auto paid = Visit(GetParam()).diamondsFor(button, 2); ++button) {
        if (*paid <= 0) continue;
        EXPECT_NE(Visit(GetParam()).diamondsFor(button, 1), 0)
            << "the second tap on button " << button << " costs " << *paid;
    }
}

INSTANTIATE_TEST_SUITE_P(All, QuickTapsTest, testing::ValuesIn(pages::names()),
                         [](const auto& test) { return test.param; });
