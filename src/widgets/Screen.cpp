/*
 * Builds a page from its layout file, takes over the layout's size and connects named widgets with
 * actions. The button helpers all end in bind, which decides when a touch sounds and when it acts.
 * Being covered is a state kept here, which the answer listeners also read.
 */
#include "widgets/Screen.h"

#include "core/events/guide.h"
#include "core/gameAudio.h"
#include "engine/ui/Layout.h"
#include "widgets/popIn.h"

Screen::Screen(std::string_view layoutFile) : MLayoutProt(static_cast<Node&>(*this)), layout_(buildLayout(layoutFile)) {
    setAnchor({0, 0});
    setSize(layout_->size());
    add(layout_);
}

void Screen::close() { removeFromParent(); }
void Screen::popOut() { curSceneRemoveChild(*this); }

void Screen::setCovered(bool on) {
    // The hooks run on a real change alone: covering twice calls covered() once. The new state is
    // already stored when they run.
    if (std::exchange(isCovered_, on) != on) on ? covered() : uncovered();
}

Widget& Screen::button(std::string_view name, std::function<void()> act) {
    Widget& widget = get<Widget>(name);
    bind(widget, std::move(act));
    return widget;
}

Widget& Screen::taught(std::string_view name, std::function<void()> act) {
    Widget& pressed = get<Widget>(name);
    return button(name, [this, &pressed, act = std::move(act)] {
        // The message goes out before the action, because the action may close the screen that the
        // message points to.
        game.dispatch(GuideBtnMsg{&pressed, this});
        act();
    });
}

Widget& Screen::leaves(std::string_view name) {
    return button(name, [this] { leave(); });
}

void Screen::bind(Widget& widget, std::function<void()> act) {
    // Makes pictures and panels work as buttons too, not just widgets that take touches already.
    widget.setTouchable(true);
    widget.onTouch([act = std::move(act)](Widget&, TouchPhase phase) {
        if (phase == TouchPhase::began) gameAudio.playBtnSound();
        if (phase == TouchPhase::ended) act();
    });
    widget.setYielding(true);
}
