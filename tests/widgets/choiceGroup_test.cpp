/*
 * Presses real touches onto a row of three widgets and looks at what the group over them reports,
 * through the indexes gathered in told and the state of each widget. Buttons and check boxes share
 * one builder, since the group finds its members by name.
 */
#include "tests/support/Engine.h"
#include "widgets/ChoiceGroup.h"

class ChoiceGroupTest : public EngineTest {
protected:
    ChoiceGroupTest() {
        director.replace(make<Scene>());
        frame();
    }
    // Three in a row: "a", "b" and "c".
    template <class Kind> Widget& page() {
        Widget& page = director.running()->add(make<Widget>());
        for (int i = 0; i < 3; ++i) {
            Widget& choice = page.add(make<Kind>());
            choice.name = std::string(1, char('a' + i));
            choice.setSize({80, 80});
            choice.setPosition({100.0 + 100 * i, 100});
        }
        return page;
    }
    // Touches where page() has put the widget of that index: index 2 lies at x = 300.
    void tap(int index) {
        director.touchBegan({100.0 + 100 * index, 100});
        director.touchEnded({100.0 + 100 * index, 100});
        frame();
    }
    std::vector<int> told;
};

TEST_F(ChoiceGroupTest, ATapChoosesWhatIsAllowedAndRestsOnTheChosenOne) {
    const Widget& tabs = page<Button>();
    ChoiceGroup group(
        tabs, {"a", "b", "c"}, [this](int index) { told.push_back(index); }, [](int index) { return index != 2; });
    group.choose(0);
    // 0 is told once, though choose(0) and the first tap both name it; 2 is refused by the last
    // function, and the second tap on 1 finds it chosen already.
    for (const int index : {0, 1, 2, 1}) tap(index);
    EXPECT_EQ(told, (std::vector{0, 1}));
    EXPECT_TRUE(tabs.get<Widget>("a").isBright());
    EXPECT_FALSE(tabs.get<Widget>("b").isBright());
    EXPECT_FALSE(tabs.get<Widget>("b").isEnabled()) << "it neither yields nor sounds";
    EXPECT_TRUE(tabs.get<Widget>("a").isEnabled());
    group.lock(true);
    tap(0);
    EXPECT_EQ(group.chosen(), 1);
}

TEST_F(ChoiceGroupTest, OneBoxAloneIsTicked) {
    const Widget& boxes = page<CheckBox>();
    ChoiceGroup group(boxes, {"a", "b", "c"}, [this](int index) { told.push_back(index); });
    for (const int index : {1, 2, 2}) tap(index);
    EXPECT_EQ(told, (std::vector{1, 2}));
    for (const char* box : {"a", "b", "c"}) EXPECT_EQ(boxes.get<CheckBox>(box).isSelected(), *box == 'c') << box;
}
