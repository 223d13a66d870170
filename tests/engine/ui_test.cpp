/*
 * Puts buttons, edit boxes, lists, page views and layouts read from JSON on a screen, touches
 * them, and checks what they tell and where they lie. Helpers hand touches to the director and let
 * frames pass, since a touch is delivered only in a frame; the widgets' functions write short
 * marks into log, which a test compares as one string. ListTest builds on this with a list of ten
 * rows. The layout tests write a file, build it and compare boxes on the screen, where y grows
 * upwards.
 */
#include "engine/base/guard.h"
#include "engine/base/log.h"
#include "engine/scene/Touch.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Scroll.h"
#include "tests/support/Engine.h"

#include <stdexcept>

namespace {

// A scene of 640 x 960 with a finger on it.
class UiTest : public EngineTest {
protected:
    UiTest() {
        director.setScreenSize(640, 960);
        files::addSearchPath(folder, true);
        director.push(make<Scene>());
        frame();
        scene = director.running();
    }

    // With the anchor at {0, 0} the position is the lower left corner, so box is exactly what the
    // widget covers in its parent.
    template <class T> T& put(Node& parent, Ref<T> widget, Rect box) {
        widget->setAnchor({0, 0});
        widget->setPosition(box.origin());
        widget->setSize(box.size());
        return parent.add(widget);
    }
    void write(const std::string& name, const std::string& text) {
        std::filesystem::create_directories((folder / name).parent_path());
        EXPECT_TRUE(files::write(folder / name, text));
    }
    // Each call writes the same file and adds another root beside the earlier ones, so look
    // widgets up in the returned root, not in the scene.
    Widget& build(const std::string& json) {
        write("test.json", json);
        frame(); // within one, a file is read once
        return scene->add(buildLayout("test.json"));
    }
    // Writes own and one letter per phase: b for began, m for moved, e for ended, c for cancelled.
    auto writer(std::string own) {
        return [this, own](Widget&, TouchPhase phase) { log += own + "bmec"[int(phase)] + ' '; };
    }
    // The frame between the two lets the widget hear the beginning before the end comes.
    void tap(Vec2 point) {
        director.touchBegan(point);
        frame();
        director.touchEnded(point);
        frame();
    }
    // Moves in equal steps, one per frame, and leaves the finger down, so the caller has to end
    // the touch.
    void drag(Vec2 from, Vec2 to, int steps = 10) {
        director.touchBegan(from);
        for (int i = 1; i <= steps; ++i) {
            frame();
            director.touchMoved(from + (to - from) * (double(i) / steps));
        }
        frame();
    }
    void swipe(Vec2 from, Vec2 to) {
        drag(from, to);
        director.touchEnded(to);
        // Two seconds give a flung list time to come to rest.
        frames(2);
    }

    Scene* scene = nullptr;
    std::string log;
};

// ---- touching -------------------------------------------------------------------------------------------------------

TEST_F(UiTest, AButtonTellsWhereTheFingerLetsGo) {
    put(*scene, make<Button>(), {100, 100, 100, 50}).onTouch(writer("b"));
    tap({150, 120});
    drag({150, 120}, {400, 400}, 1);
    director.touchEnded({400, 400});
    frame();
    // The tap gives "bb be". The drag leaves the button before letting go, so its touch finishes
    // as cancelled instead of ended, and would not count as a tap.
    EXPECT_EQ(log, "bb be bb bm bc ");
}

TEST_F(UiTest, TouchableEnabledAndBrightAreSeparate) {
    put(*scene, make<Button>(), {0, 0, 100, 100}).onTap([this] { log += "below "; });
    auto& above = put(*scene, make<Button>(), {0, 0, 100, 100});
    above.onTap([this] { log += "above "; });
    // Losing its brightness changes only how a button looks: the first tap still reaches it.
    above.setBright(false);
    tap({50, 50});
    above.setEnabled(false);
    tap({50, 50});
    above.setTouchable(false);
    tap({50, 50});
    above.setTouchable(true);
    above.setEnabled(true);
    above.setVisible(false);
    tap({50, 50});
    // Four taps leave three marks, so one of those made after the first acts on neither button.
    EXPECT_EQ(log, "above below below ");
}

TEST_F(UiTest, AButtonMayBeMadeUntouchableOrRemovedInItsOwnTouch) {
    auto& button = put(*scene, make<Button>(), {0, 0, 100, 100});
    button.onTouch([&, tell = writer("")](Widget& self, TouchPhase phase) {
        tell(self, phase);
        // Already done as the touch begins; the touch under way must still bring its end, hence
        // the "e ".
        self.setTouchable(false);
        if (phase != TouchPhase::ended) return;
        // This drops the function that is running, yet log is still reached through its captures
        // two lines on, and self has to outlive its removal.
        self.onTouch(nullptr);
        self.removeFromParent();
        log += self.name; // still alive
    });
    button.name = "gone";
    tap({50, 50});
    tap({50, 50});
    EXPECT_EQ(log, "b e gone");
}

TEST_F(UiTest, AFailingTouchFunctionStillHearsTheEnd) {
    put(*scene, make<Button>(), {0, 0, 100, 100}).onTouch([&, tell = writer("")](Widget& self, TouchPhase phase) {
        tell(self, phase);
        if (phase == TouchPhase::began) throw std::runtime_error("meant");
    });
    const ExpectCrashes expected;
    tap({50, 50});
    // The throw comes after "b " was written. It must cost neither the touch nor the function, so
    // the end arrives as usual.
    EXPECT_EQ(log, "b e ");
}

TEST_F(UiTest, WhatAPanelCutsAwayCannotBeTouched) {
    auto& panel = put(*scene, make<Panel>(), {100, 100, 100, 100});
    put(panel, make<Button>(), {50, 0, 100, 100}).onTap([this] { log += "hit "; });
    // The button covers x from 150 to 250 and its panel ends at 200. So 220 hits only while the
    // panel doesn't clip, and 180 hits either way.
    tap({220, 150});
    panel.setClipping(true);
    tap({220, 150});
    tap({180, 150});
    EXPECT_EQ(log, "hit hit ");
}

TEST_F(UiTest, AWidgetMayListenForTouchesBesideItsOwn) {
    put(*scene, make<Button>(), {0, 0, 640, 100}).onTap([this] { log += "below "; });
    auto& panel = put(*scene, make<Panel>(), {0, 0, 100, 100});
    // The comma lets the listener write its mark and still return true, which claims the touch.
    panel.listenTouch({.began = [this](const Touch&) { return log += "heard ", true; },
                       .ended = [this](const Touch&) { log += "ended "; },
                       .swallow = false});
    tap({50, 50});
    panel.setTouchable(true); // covers what lies below it, and hears of the rest of the screen as before
    tap({50, 50});
    tap({300, 50});
    // The first tap passes through the untouchable panel to the button. The second stops at the
    // panel, though its listener still hears it. The third lies beside the panel, so listener and
    // button both hear it.
    EXPECT_EQ(log, "heard ended below heard ended heard ended below ");
}

TEST_F(UiTest, QuickTapsBelongToWhatTheyBeganWith) {
    // Makes a button that writes its name when tapped and, unless it stays, removes itself and so
    // uncovers what lies below.
    const auto putButton = [this](const std::string& name, Rect box, bool stays) {
        auto& button = put(*scene, make<Button>(), box);
        button.name = name;
        button.onTap([this, &button, stays] {
            log += button.name + ' ';
            if (!stays) button.removeFromParent();
        });
    };
    const auto tapAfter = [this](double seconds, Vec2 point) {
        frames(seconds);
        tap(point);
    };
    putButton("buy", {0, 0, 100, 100}, true);
    putButton("back", {200, 0, 100, 100}, true);
    putButton("open", {0, 0, 100, 100}, false);
    // The first tap removes "open". The other three hit "buy", each 0.2 seconds after the last,
    // and are ignored; an ignored tap starts the wait afresh.
    for (int i = 0; i < 4; ++i) tapAfter(0.2, {50, 50});
    EXPECT_EQ(log, "open ") << "what lay below it waits";
    putButton("open", {0, 0, 100, 100}, false);
    tapAfter(0.2, {50, 50});
    EXPECT_EQ(log, "open open ") << "the same made anew doesn't";
    // A quick tap on another button that was there all along acts, and "buy" then acts again as
    // well.
    tapAfter(0.2, {250, 50});
    tapAfter(0.2, {50, 50});
    EXPECT_EQ(log, "open open back buy ") << "nor what lies elsewhere";
    // The touch begins on "back" and ends over "buy", so it is a tap on neither; the quick tap
    // that follows still reaches "buy".
    drag({250, 50}, {50, 50});
    director.touchEnded({50, 50});
    tapAfter(0.2, {50, 50});
    EXPECT_EQ(log, "open open back buy buy ") << "nor where a finger has been drawn to";

    log.clear();
    // This one covers the whole screen. Neither its own tap, soon after "buy", nor the one on
    // "buy" soon after it has to wait.
    putButton("read", {0, 0, 640, 960}, false);
    tapAfter(0.2, {50, 50});
    tapAfter(0.2, {50, 50});
    EXPECT_EQ(log, "read buy ") << "what fills the screen is passed on the way";
    putButton("open", {0, 0, 100, 100}, false);
    // "open" has come up over the "buy" just tapped, so the tap after 0.2 seconds is ignored. The
    // one after a rest of 0.5 reaches it.
    tapAfter(0.2, {50, 50});
    tapAfter(0.5, {50, 50});
    EXPECT_EQ(log, "read buy open ") << "after a rest anything may be touched";
    // A single frame of two seconds is longer than the rest asked for, but doesn't count as one:
    // the tap on the uncovered "buy" is ignored.
    frame(2);
    tap({50, 50});
    EXPECT_EQ(log, "read buy open ") << "but nobody saw what lies there during a frame that took long";

    log.clear();
    const auto tapOnNothing = [&] { tapAfter(0.2, {450, 50}); };
    tapOnNothing();
    putButton("late", {400, 0, 100, 100}, true);
    // The taps span 0.8 seconds in all, more than a rest, but no pause between two of them is long
    // enough.
    for (int i = 0; i < 4; ++i) tapOnNothing();
    EXPECT_EQ(log, "") << "nor does it belong to what comes up where nothing was";
    tapAfter(0.5, {450, 50});
    EXPECT_EQ(log, "late ");
    putButton("next", {515, 0, 100, 100}, true);
    // 507 lies in the gap between "late", which ends at 500, and "next", which begins at 515. Both
    // stood there already, so the quick taps after the miss act.
    tapAfter(0.5, {507, 50});
    tapAfter(0.2, {495, 50});
    tapAfter(0.2, {520, 50});
    EXPECT_EQ(log, "late late next ") << "whoever misses a button, or hits its neighbour, tries again";

    log.clear();
    tapAfter(0.5, {50, 50});
    putButton("pay", {200, 0, 100, 100}, true);
    // Only the middle tap, on "buy", acts. Both taps on the new "pay" come 0.05 seconds after
    // another tap and are ignored; the one 0.2 seconds later gets through.
    for (const Vec2 finger : {Vec2{250, 50}, Vec2{50, 50}, Vec2{250, 50}}) tapAfter(0.05, finger);
    EXPECT_EQ(log, "buy buy ") << "two fingers drum on, and meet what has come up";
    tapAfter(0.2, {250, 50});
    EXPECT_EQ(log, "buy buy pay ");

    log.clear();
    swipe({50, 50}, {350, 50});
    putButton("row", {0, 0, 100, 100}, true);
    tapAfter(0.2, {50, 50});
    EXPECT_EQ(log, "row ") << "whoever drags a list touches what it has brought";
}

TEST_F(UiTest, ACheckBoxTellsItsStateFromBeforeTheTouch) {
    auto& box = put(*scene, make<CheckBox>(), {0, 0, 50, 50});
    // The function runs before the box changes, so isSelected() gives the old state and the new
    // one is its opposite. Two taps write "off on " and leave the box unselected.
    box.onTap([&] { log += box.isSelected() ? "on " : "off "; });
    tap({20, 20});
    tap({20, 20});
    EXPECT_EQ(log, "off on ");
    EXPECT_FALSE(box.isSelected());
}

TEST_F(UiTest, AnEditBoxTakesWhatFitsAndIsAllowed) {
    auto& edit = put(*scene, make<EditBox>(), {0, 0, 300, 50});
    edit.setMaxLength(3);
    edit.onChange([this](const std::string& text) { log += text + ' '; });
    // Nothing is being edited yet, so this text goes nowhere.
    director.text("无");
    frame();
    tap({20, 20});
    // The line break is dropped and the limit counts characters, not bytes: three of the four fit,
    // though each takes three bytes in UTF-8.
    director.text("刘备\n关张");
    frame();
    director.key("Backspace");
    frame();
    edit.setInput(EditBox::Input::digits);
    // The new kind of input filters only what is typed from now on: the letter is refused, the
    // digit is added, and the two characters before it stay.
    director.text("a7");
    frame();
    EXPECT_EQ(log, "刘备关 刘备 刘备7 ");
    put(*scene, make<Button>(), {0, 100, 300, 50}).onTap([this] { log += "tap "; });
    tap({20, 120});
    director.text("8");
    frame();
    EXPECT_EQ(log, "刘备关 刘备 刘备7 tap ") << "a touch elsewhere ends the writing, and acts where it hits";
}

TEST_F(UiTest, TheFirstKeyTakesAwayWhatAnEditBoxOffers) {
    auto& edit = put(*scene, make<EditBox>(), {0, 0, 300, 50});
    edit.setMaxLength(4);
    edit.focus();
    // Offers the same text anew each time, so that every press meets an untouched offer.
    const auto after = [&](auto press) {
        edit.offerText("翼德");
        press();
        frame();
        return edit.text();
    };
    // Typing replaces the offer. Had it been added behind the two offered characters, only two of
    // these four would fit the limit.
    EXPECT_EQ(after([] { director.text("常山子龙"); }), "常山子龙") << "all that fits";
    // A line break alone accepts the offer, while Backspace takes away the whole of it and not
    // just its last character.
    EXPECT_EQ(after([] { director.text("\n"); }), "翼德");
    EXPECT_EQ(after([] { director.key("Backspace"); }), "");
}

TEST_F(UiTest, ASwipeAcrossCardsKeepsTheirTapsFromThem) {
    put(*scene, make<Button>(), {0, 0, 640, 400}).onTouch(writer("card "));
    Node& swipes = scene->add(make<Node>(), 1);
    swipes.listenTouch({.began = [](const Touch&) { return true; },
                        .ended =
                            [this](const Touch& touch) {
                                log += touch.cancelled ? "lost " : "swiped ";
                                // The listener lies above the card and hears the end first.
                                // Cancelling here turns the end that the card is about to hear
                                // into a cancel, so the card's tap doesn't happen. The listener
                                // itself must not hear a second end, which would write "lost ".
                                if ((touch.point - touch.start).length() > 10) director.touchCancelled();
                            },
                        .swallow = false});
    tap({50, 50});
    drag({50, 50}, {50, 90}, 1);
    director.touchEnded({50, 90});
    frame();
    // The tap doesn't move, so the card hears its end. The drag of 40 is longer than 10, and the
    // card hears c instead of e.
    EXPECT_EQ(log, "card b swiped card e card b card m swiped card c ");
}

// ---- scrolling ------------------------------------------------------------------------------------------------------

class ListTest : public UiTest {
protected:
    // The members below are initialised before this body runs, and after UiTest has set scene, so
    // list is ready for its rows. Ten rows of 100 in a window of 400 leave 600 to scroll.
    ListTest() {
        for (int i = 0; i < 10; ++i) addRow(i);
        list.onScroll([this](ScrollEvent event) {
            // Moves are left out, because their number depends on how many frames pass.
            if (event != ScrollEvent::moved) events.push_back(event);
        });
    }
    void addRow(int number) {
        auto row = make<Panel>();
        row->setSize({200, 100});
        row->tag = number;
        // The button covers its whole row, so a drag on the list begins on a button.
        put(*row, make<Button>(), {0, 0, 200, 100}).onTouch(writer(std::to_string(number)));
        list.append(row);
    }
    ListView& list = put(*scene, make<ListView>(), {0, 0, 200, 400});
    std::vector<ScrollEvent> events;
};

TEST_F(ListTest, ADragThatBeginsOnAButtonScrollsAndCancelsIt) {
    // A move of 5 still counts as a tap: row 0 hears its end and the list stays put.
    drag({100, 350}, {100, 355}, 1);
    director.touchEnded({100, 355});
    EXPECT_EQ(list.offset(), 0);
    swipe({100, 200}, {100, 300});
    // The first step of the swipe is 10, enough for the list to take the touch over: button 1 gets
    // its cancel without having heard of a move.
    EXPECT_EQ(log, "0b 0m 0e 1b 1c ");
    EXPECT_GT(list.offset(), 99);
    EXPECT_EQ(events, std::vector{ScrollEvent::rested});
}

TEST_F(ListTest, PullingBeyondAnEndIsToldOncePerPullAndSpringsBack) {
    drag({100, 200}, {100, 100});
    EXPECT_LT(list.offset(), 0);
    director.touchEnded({100, 100});
    frames(1);
    EXPECT_EQ(list.offset(), 0);
    // Several of the ten moves lie beyond the end, yet bouncedTop is told once.
    EXPECT_EQ(events, (std::vector{ScrollEvent::bouncedTop, ScrollEvent::rested}));
}

TEST_F(ListTest, AFlungListRunsAgainstItsEndAndStaysThere) {
    swipe({100, 50}, {100, 390});
    // The finger covers 340 of the 600; the list's own speed has to carry it the rest of the way.
    EXPECT_EQ(list.offset(), list.scrollRange());
    EXPECT_EQ(events, (std::vector{ScrollEvent::reachedBottom, ScrollEvent::bouncedBottom, ScrollEvent::rested}));
}

TEST_F(ListTest, RowsAddedAboveDuringADragDontMoveWhatIsSeen) {
    list.jumpToPercent(50);
    // Held as a reference, not by its index: the row inserted above turns row 4 into row 5.
    Widget& seen = list.row(4);
    drag({100, 200}, {100, 240});
    const double before = seen.worldBox().y;
    auto row = make<Panel>();
    row->setSize({200, 100});
    list.insert(0, row);
    // The new row pushes the others down by its height of 100, and the same amount added to the
    // offset keeps the view still.
    list.setOffset(list.offset() + 100);
    EXPECT_NEAR(seen.worldBox().y, before, 1e-6);
    director.touchMoved({100, 250});
    frame();
    // The drag has to go on from the changed offset. Counted from where it began, the next move of
    // 10 would also undo the 100.
    EXPECT_NEAR(seen.worldBox().y, before + 10, 1e-6);
}

TEST_F(ListTest, AListThatIsEmptiedUnderTheFingerRecovers) {
    // Takes the place of the fixture's function and empties the list from within its own event,
    // while the finger is still pulling at it.
    list.onScroll([this](ScrollEvent event) {
        if (event != ScrollEvent::bouncedTop) return;
        list.clear();
        for (int i = 0; i < 6; ++i) addRow(i);
    });
    drag({100, 200}, {100, 100});
    director.touchEnded({100, 100});
    frames(1);
    EXPECT_EQ(list.offset(), 0);
    // Six rows of 100 less the window of 400.
    EXPECT_EQ(list.scrollRange(), 200);
    swipe({100, 100}, {100, 390});
    EXPECT_EQ(list.percent(), 100);
}

TEST_F(ListTest, RowsLieBelowEachOtherWhateverTheirSizeBecomes) {
    list.setGap(10);
    list.row(0).setSize({200, 150});
    // One row of 150 and nine of 100 make 1050; nine gaps of 10 make 90.
    EXPECT_EQ(list.innerSize().height, 1050 + 90);
    // Row 0 takes 150 from the top and the gap 10 more, so row 1 reaches from 240 down to 140.
    EXPECT_EQ(list.row(1).worldBox(), (Rect{0, 140, 200, 100}));
    list.removeRow(0);
    EXPECT_EQ(list.row(0).worldBox(), (Rect{0, 300, 200, 100}));
    list.scrollToRow(8, 0);
    // Row 8 is now the last. The list can't scroll beyond its end, so the row stops at the bottom
    // of the window instead of rising to the top.
    EXPECT_EQ(list.row(8).worldBox().y, 0);
    EXPECT_EQ(list.indexOf(list.row(3)), 3);
    EXPECT_THROW(list.row(9), std::out_of_range);
}

TEST_F(ListTest, TheListHearsOfARowBeforeItsButton) {
    list.onRow(
        [this](int index, TouchPhase phase) { log += "row" + std::to_string(index) + "bmec"[int(phase)] + ' '; });
    tap({100, 250});
    // 250 lies in row 1, which covers 200 to 300. In each phase the list's function comes first
    // and the button's second.
    EXPECT_EQ(log, "row1b 1b row1e 1e ");
}

TEST_F(ListTest, TheDirectionDecidesBetweenAListAndOneInItsRow) {
    // The inner list fills row 0. Its four cells of 100 in a width of 200 leave 200 to scroll.
    auto& inner = put(list.row(0), make<ListView>(Axis::horizontal), {0, 0, 200, 100});
    for (int i = 0; i < 4; ++i) {
        auto cell = make<Panel>();
        cell->setSize({100, 100});
        inner.append(cell);
    }
    // 100 sideways against 2 upwards: the inner list takes the touch and the outer one doesn't
    // move. The second swipe goes 70 upwards and only 2 sideways, so it is the other way round.
    swipe({150, 350}, {50, 352});
    EXPECT_GT(inner.offset(), 99);
    EXPECT_EQ(list.offset(), 0);
    const double before = inner.offset();
    swipe({100, 320}, {102, 390});
    EXPECT_EQ(inner.offset(), before);
    EXPECT_GT(list.offset(), 69);
}

TEST_F(UiTest, APageViewTurnsByOneAndKeepsItsPageWhenOthersCome) {
    auto& view = put(*scene, make<PageView>(), {0, 0, 300, 300});
    const auto page = [](int tag) {
        auto one = make<Panel>();
        one->setSize({300, 300});
        one->tag = tag;
        return one;
    };
    for (int i = 0; i < 3; ++i) view.addPage(page(i));
    // On reaching index 2 the function adds a page behind and removes the first, from within the
    // event. The pages shift down by one, and the view must follow: the page with tag 2 stays in
    // sight, now at index 1.
    view.onTurned([&](int index) {
        log += std::to_string(view.page(index).tag) + ' ';
        if (index != 2) return;
        view.addPage(page(9)); // an endless ring
        view.removePage(0);
    });
    swipe({250, 100}, {150, 100});
    view.scrollToPage(2);
    frames(0.1);
    EXPECT_EQ(view.current(), 1);
    frames(0.5);
    EXPECT_EQ(view.current(), 1);
    EXPECT_EQ(view.page(1).worldBox().x, 0);
    view.jumpToPage(0);
    // The swipe turns to tag 1 and the scroll to tag 2. The jump is told as well, and finds tag 1
    // at index 0.
    EXPECT_EQ(log, "1 2 1 ");
}

// ---- laying out -----------------------------------------------------------------------------------------------------

TEST_F(UiTest, WidgetsKeepToTheirPlaceWhenTheParentChanges) {
    // A panel that is given neither size nor place fills its parent, here the whole screen.
    Widget& root = build(R"({"panel": "root", "children": [ // a comment
        {"panel": "all", "children": [{"list": "below", "top": 100}]},
        {"panel": "top", "tag": -7, "left": 10, "right": 20, "top": 5, "height": 50},
        {"panel": "half", "width": "50%", "height": "25%"},
        {"panel": "fixed", "x": 100, "y": 200, "width": 40, "height": 40}]})");
    EXPECT_EQ(root.size(), (Size{640, 960}));
    // The width is 640 - 10 - 20 = 610, and y is 960 - 5 - 50 = 905, because "top" is measured
    // down from the upper edge.
    EXPECT_EQ(root.get<Widget>(-7).worldBox(), (Rect{10, 905, 610, 50}));
    EXPECT_EQ(root.get<Widget>("below").worldBox(), (Rect{0, 0, 640, 860}));
    Widget& half = root.get<Widget>("half");
    // Half of 640 and a quarter of 960 give 320 x 240; without a place, the panel stands in the
    // middle.
    EXPECT_EQ(half.worldBox(), (Rect{160, 360, 320, 240}));
    half.setX(half.position().x + 30);
    root.setSize({400, 400});
    EXPECT_EQ(root.get<Widget>("top").worldBox(), (Rect{10, 345, 370, 50}));
    // In a parent of 400 the panel is 200 x 100 and its centred x would be 100; the 30 added by
    // code stay on top of that.
    EXPECT_EQ(half.worldBox(), (Rect{130, 150, 200, 100})) << "what code has moved stays moved";
    half.setAnchor({0, 0}); // as a dialog does to grow about another point
    // Moving the position by half the size makes up for the new anchor, so the box stays the same.
    // Adding a child must not put the panel back in its old place.
    half.setPosition({half.position().x - 100, half.position().y - 50});
    half.add(make<Node>());
    EXPECT_EQ(half.worldBox(), (Rect{130, 150, 200, 100}));
    half.setSize({200, 30});
    root.setSize({600, 400});
    // Code has set the height to 30, so it no longer follows the parent, while the width is still
    // half of 600.
    EXPECT_EQ(half.size(), (Size{300, 30})) << "the width still follows";
    half.place().left = 0;
    // A change to place() shows as soon as the box is asked for, with no frame in between.
    EXPECT_EQ(half.worldBox().x, 0);
    // "x" and "y" give the middle: 100 - 20 is 80, and 200 - 20 is 180. The changed parent doesn't
    // move it.
    EXPECT_EQ(root.get<Widget>("fixed").worldBox(), (Rect{80, 180, 40, 40}));
}

TEST_F(UiTest, PanelsLineTheirWidgetsUp) {
    const std::string three = R"("children": [{"panel": "a", "width": 100, "height": 20},
        {"panel": "b", "width": 60, "height": 40}, {"panel": "c", "width": 60, "height": 40}]})";
    const struct {
        std::string panel;
        Rect a, b, c;
    } cases[] = {{R"("flow": "row", "gap": 10, "padding": 5)", {5, 90, 100, 20}, {115, 80, 60, 40}, {185, 80, 60, 40}},
                 {R"("flow": "column", "gap": 10)", {0, 180, 100, 20}, {0, 130, 60, 40}, {0, 80, 60, 40}},
                 {R"("flow": "column", "centred": true)", {100, 130, 100, 20}, {120, 90, 60, 40}, {120, 50, 60, 40}},
                 {R"("flow": "grid", "columns": 2)", {0, 170, 100, 20}, {100, 160, 60, 40}, {0, 120, 60, 40}}};
    for (const auto& one : cases) {
        SCOPED_TRACE(one.panel);
        Widget& root = build(R"({"panel": "p", "width": 300, "height": 200, )" + one.panel + ", " + three);
        EXPECT_EQ(root.get<Widget>("a").worldBox(), one.a);
        EXPECT_EQ(root.get<Widget>("b").worldBox(), one.b);
        EXPECT_EQ(root.get<Widget>("c").worldBox(), one.c);
    }
}

TEST_F(UiTest, ASharedPieceTakesChangesAndStyles) {
    logs::reset();
    // The style called "text" applies to texts that name none, such as "more"; "title" names
    // "loud" and gets 60.
    write("res/gui/styles.json", R"({"text": {"size": 30}, "loud": {"size": 60, "outline": 2}})");
    write("res/gui/pieces/frame.json", R"({"panel": "frame", "width": 500, "height": 300, "children": [
        {"panel": "head", "children": [{"text": "title", "says": "?", "style": "loud"}]}]})");
    // Keys beside "use" replace those of the piece: the height becomes 400 and the width stays
    // 500. "with" reaches entries inside the piece by name, and "children" adds to those it has.
    Widget& root = build(R"({"use": "frame", "name": "mail", "height": 400, "with": {"title": {"says": "邮件"}},
        "children": [{"text": "more", "says": "x"}]})");
    EXPECT_EQ(root.name, "mail");
    EXPECT_EQ(root.size(), (Size{500, 400}));
    EXPECT_EQ(root.get<Text>("title").text(), "邮件");
    EXPECT_EQ(root.get<Text>("title").label().style().size, 60);
    EXPECT_EQ(root.get<Text>("more").label().style().size, 30);
    EXPECT_EQ(logs::warningCount(), 0) << logs::lastWarning();
}

TEST_F(UiTest, ATwinLooksTheSameAndHearsNothing) {
    Widget& root = build(R"({"panel": "row", "tag": 5, "width": 300, "height": 100, "children": [
        {"button": "go", "says": "去", "width": 80, "height": 40, "right": 10, "bright": false},
        {"list": "items", "width": 100, "height": 50, "children": [
            {"panel": "model", "width": 30, "height": 30}, {"panel": "first", "width": 20, "height": 20}]}]})");
    root.get<Button>("go").onTap([this] { log += "tap "; });
    // The first child of a list in a layout is its model and not a row. So the list has two rows
    // here, "first" and this copy.
    root.get<ListView>("items").appendModel();
    root.get<Button>("go").setOpacity(90);
    Label& mark = root.get<Button>("go").add(make<Label>("", 20));
    mark.setRuns({{"新", colors::black}, {"!"}});
    const Ref<Widget> twin = root.clone();
    // The original leaves first, so the tap below can only hit the twin.
    root.removeFromParent();
    scene->add(twin);
    EXPECT_EQ(twin->tag, 5);
    Button& go = twin->get<Button>("go");
    // 300 - 10 - 80 gives x 210, and 40 centred in 100 gives y 30.
    EXPECT_EQ(go.worldBox(), (Rect{210, 30, 80, 40}));
    EXPECT_EQ(go.title().text(), "去");
    EXPECT_EQ(go.opacity(), 90);
    EXPECT_FALSE(go.isBright());
    ASSERT_EQ(go.children().size(), 2u) << "its own title, once, and what code has put on it";
    EXPECT_EQ(dynamic_cast<Label&>(*go.children()[1]).text(), "新!");
    tap({250, 50});
    // Looks, opacity and added children are copied, but the function set by onTap is not.
    EXPECT_EQ(log, "");
    ListView& items = twin->get<ListView>("items");
    EXPECT_EQ(items.count(), 2);
    // The twin's list has a model of its own from which it can make rows.
    EXPECT_EQ(items.appendModel().size(), (Size{30, 30}));
}

// ---- bad files ------------------------------------------------------------------------------------------------------

TEST_F(UiTest, ABadEntryIsLoggedAndSkipped) {
    // A piece called by a bare name is looked for in res/gui/pieces with .json added, which is why
    // "test.json" ends up as test.json.json. A name with a slash is taken as the path itself, so
    // "./test.json" means the file being built, and the loop is noticed.
    const struct {
        std::string entry, warning;
    } cases[] = {
        {R"({"panel": "bad", "width": "wide"})", "\"bad\" needs a number or a share like \"50%\" as \"width\""},
        {R"({"panel": "bad", "lfet": 3})", "\"bad\" has \"lfet\", which means nothing to a panel"},
        {R"({"panel": "bad", "flow": "round"})", "\"bad\" needs one of row, column, grid as \"flow\""},
        {R"({"panel": "bad", "background": "red"})", "\"bad\" needs a colour like \"#C8102E\" as \"background\""},
        {R"({"panel": "bad", "columns": 1e300})", "\"bad\" needs a whole number as \"columns\""},
        {R"({"panel": "bad", "children": 3})", "\"bad\" needs a list as \"children\", at most 40 deep"},
        {R"({"image": "bad", "picture": "res/none.png"})", "\"bad\" shows \"res/none.png\", which doesn't exist"},
        {R"({"panle": "bad"})", "left out what is no widget: {\"panle\":\"bad\"}"},
        {R"(17)", "left out what is no widget: 17"},
        {R"({"use": "test.json"})", "res/gui/pieces/test.json.json: there is no such layout"},
        {R"({"use": "../test.json"})", "../test.json: there is no such layout"},
        {R"({"use": "./test.json"})", "./test.json uses itself"}};
    for (const auto& one : cases) {
        SCOPED_TRACE(one.entry);
        logs::reset();
        Widget& root = build(R"({"panel": "root", "children": [)" + one.entry + R"(, {"panel": "good"}]})");
        // The good panel comes after the bad entry, so finding it shows that building went on.
        EXPECT_TRUE(root.find("good"));
        EXPECT_GE(logs::warningCount(), 1);
        EXPECT_NE(logs::lastWarning().find(one.warning), std::string::npos) << logs::lastWarning();
    }
}

TEST_F(UiTest, AMissingOrBrokenFileShowsItsName) {
    EXPECT_FALSE(layoutExists("res/gui/none.json"));
    // A layout that can't be read still gives a widget, whose first child is a text with the
    // file's name.
    EXPECT_EQ(dynamic_cast<Text&>(*buildLayout("res/gui/none.json")->children().at(0)).text(), "res/gui/none.json");
    Widget& broken = build("{\"panel\": \"a\",\n oops}");
    EXPECT_EQ(dynamic_cast<Text&>(*broken.children().at(0)).text(), "test.json");
    EXPECT_NE(logs::lastWarning().find("line 2"), std::string::npos) << logs::lastWarning();
    std::string deep;
    // 5000 levels are far beyond the 40 allowed. There is nothing to compare here: build has to
    // return instead of using up the stack.
    for (int i = 0; i < 5000; ++i) deep += R"({"panel": "", "children": [)";
    for (int i = 0; i < 5000; ++i) deep += "]}";
    build(deep);
}

} // namespace
