#include "widgets/Screen.h"

#include "core/gameAudio.h"
#include "engine/ui/Layout.h"
#include "widgets/popIn.h"

Screen::Screen(std::string_view layoutFile)
    : MLayoutProt(static_cast<Object&>(*this)), layout_(buildLayout(layoutFile)) {
    setAnchor({0, 0});
    setSize(layout_->size());
    add(layout_);
}

void Screen::close() { removeFromParent(); }
void Screen::popOut() { gameUtil::curSceneRemoveChild(*this); }

Widget& Screen::button(std::string_view name, std::function<void()> act) {
    Widget& widget = get<Widget>(name);
    bind(widget, std::move(act));
    return widget;
}

void Screen::bind(Widget& widget, std::function<void()> act) {
    widget.setTouchable(true);
    widget.onTouch([act = std::move(act)](Widget&, TouchPhase phase) {
        if (phase == TouchPhase::began) gameAudio.playBtnSound();
        if (phase == TouchPhase::ended) act();
    });
}
