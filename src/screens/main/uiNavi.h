#pragma once

#include "widgets/Screen.h"

#include <any>
#include <initializer_list>
#include <string_view>
#include <vector>

// The pages of the main scene, each above the one it was opened from: the bag, the mail, the stage map ... What lies
// below sleeps: it is hidden, and its listeners rest. At the bottom is always the main screen itself.
//
// Whoever opens one calls pages::push("mailLayout"), and the page names the button that leaves it.
//
// Dialogs are no pages: they stand on the running scene, above everything, and close as a page comes.
class UiNavi {
public:
    void begin(Widget& mainLayout, Widget& base); // a new main scene

    Widget* push(std::string_view page, const std::any& param = {}); // none when it wasn't opened
    Widget* open(const Ref<Node>& page);                             // one that is made already
    void popLayout();
    void clearLayout();                                      // back to the main screen at once
    void lightTabs();                                        // the tabs by the page on top
    void showStageHint();                                    // on the stage button, unless the player is there
    void trim(std::initializer_list<std::string_view> kept); // closes all other pages

    std::string_view top() const; // the name of the page on top; the main screen is called "beijing"
    bool isOnTop(std::initializer_list<std::string_view> names) const;

private:
    static void show(Widget& page, bool on);
    void leave(Widget& page);
    void uncoverTop();
    void closeDialogs() const;

    Weak<Widget> mainLayout_;
    std::vector<Weak<Widget>> pages_; // the main screen first
};
inline UiNavi uiNavi;
