/*
 * Plays the movements of dialogs and list rows frame by frame and checks them halfway as well as
 * at their end. Dialogs go through curSceneAddChild() and curSceneRemoveChild(), while a widget of
 * the scene blocks touches and a UiMsg tells that the dialog has come. Rows go through
 * slideRowsIn() on lists that listOfButtons() builds. The last tests need no time: they check
 * scroll positions and the division of a node into rectangles.
 */
#include "core/BaseScene.h"
#include "core/events/guide.h"
#include "tests/support/Engine.h"
#include "widgets/Screen.h"
#include "widgets/popIn.h"

class PopInTest : public EngineTest {
protected:
    PopInTest() {
        director.replace(make<BaseScene>("anyScene"));
        frame();
        game.on<UiMsg>(*director.running(), [this](const UiMsg& msg) {
            // Keeps the bare address, to compare with the dialog, without holding it alive.
            if (msg.code == UiCode::CCNODE_ENTER) announced = msg.data.get();
        });
    }
    void TearDown() override {
        game.reset();
        EngineTest::TearDown();
    }
    bool isBlocked() const { return director.running()->get<Widget>(-1'800'000).isTouchable(); }
    static Ref<Widget> dialog() { return make<Screen>("res/gui/daochu/tishi03.json"); }

    const Node* announced = nullptr;
};

TEST_F(PopInTest, ADialogGrowsIntoItsPlaceWhileTouchesRest) {
    const Ref<Widget> layout = dialog();
    curSceneAddChild(*director.running(), layout);
    EXPECT_TRUE(isBlocked());
    EXPECT_LT(layout->scale().x, 1);
    frames(0.25);
    EXPECT_FALSE(isBlocked());
    EXPECT_EQ(layout->worldBox(), (Rect{0, 0, layout->size().width, layout->size().height}));
    EXPECT_EQ(announced, layout.get());

    curSceneRemoveChild(*layout);
    frames(0.25);
    EXPECT_EQ(layout->parent(), nullptr);
    EXPECT_FALSE(isBlocked());
}

TEST_F(PopInTest, ClosingADialogThatStillGrowsClosesIt) {
    const Ref<Widget> layout = dialog();
    curSceneAddChild(*director.running(), layout);
    frame();
    curSceneRemoveChild(*layout);
    frames(0.25);
    EXPECT_EQ(layout->parent(), nullptr);
    // No message has come, for the dialog was closed after one frame, before it had grown.
    EXPECT_EQ(announced, nullptr);
    EXPECT_FALSE(isBlocked());
}

TEST_F(PopInTest, TouchesRestUntilTheLastDialogStands) {
    const Ref<Widget> first = dialog(), second = dialog();
    curSceneAddChild(*director.running(), first);
    frames(0.1);
    curSceneAddChild(*director.running(), second);
    frames(0.13);
    EXPECT_TRUE(isBlocked()) << "the second one still moves";
    // Taken out directly, without curSceneRemoveChild(), so the block has to end without being
    // told.
    second->removeFromParent();
    frame();
    EXPECT_FALSE(isBlocked()) << "it has gone in the middle of its movement";
}

// The inner panel fills its row and takes presses, so a touch on a row meets a button first; its
// anchor puts its resting place at x = 0. Three rows fill the height of 300, ten leave 700 to
// scroll.
static ListView& listOfButtons(int count) {
    ListView& list = director.running()->add(make<ListView>());
    list.setSize({600, 300});
    for (int i = 0; i < count; ++i) {
        Widget& row = list.append(make<Panel>());
        row.setSize({600, 100});
        Widget& panel = row.add(make<Panel>());
        panel.name = "pl_danweidi";
        panel.setSize({600, 100});
        panel.setAnchor({0, 0});
        onPress(panel, [] {});
    }
    return list;
}

TEST_F(PopInTest, RowsSlideInOneAfterAnother) {
    ListView& list = listOfButtons(3);
    slideRowsIn(list);
    // Each row waits unseen for its turn: after 0.12 s row 0 shows and row 1 is still at opacity
    // 0.
    for (int shown = 0; shown < 3; ++shown) {
        EXPECT_EQ(list.row(shown).opacity(), 0);
        frames(0.12);
        EXPECT_EQ(list.row(shown).opacity(), 255);
    }
    frames(0.2);
    for (int i = 0; i < 3; ++i) EXPECT_NEAR(list.row(i).get<Widget>("pl_danweidi").position().x, 0, 1e-6);
}

TEST_F(PopInTest, RowsThatStillSlideInDragTheirListAndStayInLine) {
    ListView& list = listOfButtons(10);
    frame();
    const Vec2 point = list.row(0).worldBox().centre();
    slideRowsIn(list);
    frames(0.13);
    director.touchBegan(point);
    frame();
    director.touchEnded(point);
    frames(1.2);
    EXPECT_NEAR(list.row(0).get<Widget>("pl_danweidi").position().x, 0, 1e-6) << "a tap has stopped it on its way";

    slideRowsIn(list);
    director.touchBegan(point);
    for (int i = 1; i <= 20; ++i) {
        director.touchMoved(point + Vec2{0, 10.0 * i});
        frame();
    }
    EXPECT_GT(list.offset(), 100) << "the list has lost the finger when the row had come";
    director.touchEnded(point + Vec2{0, 200});
    frames(1.5);
    EXPECT_EQ(list.row(0).children().size(), 1u);
}

TEST_F(PopInTest, ListsBringARowToTheirEdge) {
    ListView& list = director.running()->add(make<ListView>());
    list.setSize({600, 300});
    for (int i = 0; i < 10; ++i) list.append(make<Panel>()).setSize({600, 100});
    listViewMoveToItem(list, 2);
    EXPECT_EQ(list.offset(), 200);
    // Row 9 begins at 900, but the list ends at 1000 - 300 = 700, so it stops there.
    listViewMoveToItem(list, 9);
    EXPECT_EQ(list.percent(), 100);

    ScrollView& map = director.running()->add(make<ScrollView>(Axis::horizontal));
    map.setSize({600, 300});
    map.setInnerSize({1000, 300});
    jumpToItem(map, {200, 0});
    // 200 of the 1000 - 600 = 400 that can be scrolled.
    EXPECT_EQ(map.percent(), 50);
}

TEST_F(PopInTest, ANodeIsDividedFromTheLowerLeft) {
    const Ref<Panel> picture = make<Panel>();
    picture->setSize({200, 100});
    picture->setPosition({300, 300});
    // Centred on (300, 300), the node spans 200 to 400 and 250 to 350; four parts make two rows of
    // two, the lower row first.
    EXPECT_EQ(divideSameWithNode(*picture, 4),
              (std::vector<Rect>{{200, 250, 100, 50}, {300, 250, 100, 50}, {200, 300, 100, 50}, {300, 300, 100, 50}}));
}
