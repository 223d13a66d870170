/*
 * Turns a pager over a ring of indexes and compares the text of the page in view with the order in
 * which turns were told.
 */
#include "tests/support/Engine.h"
#include "widgets/EndlessPager.h"

class EndlessPagerTest : public EngineTest {
protected:
    EndlessPagerTest() {
        director.replace(make<Scene>());
        frame();
        director.running()->add(pages);
        view.setSize({600, 400});
        view.addPage(make<Text>());
    }
    std::string inView(const EndlessPager& pager) const { return static_cast<Text&>(pager.page()).text(); }

    Ref<PageView> pages = make<PageView>();
    PageView& view = *pages;
    std::vector<int> turns;
};

TEST_F(EndlessPagerTest, ItTurnsRoundTheRingInBothDirections) {
    EndlessPager pager(
        view, [](Widget& page, int index) { static_cast<Text&>(page).setText("page " + std::to_string(index)); },
        [this](int index) { turns.push_back(index); });
    pager.previous(); // nothing is open yet
    pager.open(4, 3);
    // From 3 in a ring of 4, next() gives 0 and 1; three times previous() gives 0, 3 and 2. Each
    // turn gets half a second before the next.
    for (int i = 0; i < 2; ++i) {
        pager.next();
        frames(0.5);
    }
    EXPECT_EQ(inView(pager), "page 1");
    for (int i = 0; i < 3; ++i) {
        pager.previous();
        frames(0.5);
    }
    EXPECT_EQ(inView(pager), "page 2");
    EXPECT_EQ(turns, (std::vector{3, 0, 1, 0, 3, 2}));
    // The view holds three pages for four indexes.
    EXPECT_EQ(view.count(), 3);
    pager.open(0, 0);
    EXPECT_EQ(pager.current(), -1);
}
