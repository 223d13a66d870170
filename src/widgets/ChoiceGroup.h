#pragma once

#include "engine/ui/Widget.h"

#include <functional>
#include <string_view>
#include <vector>

// Several buttons or boxes of which one is chosen: tabs, filters, difficulties. The chosen one looks dimmed and doesn't
// answer the finger, or is ticked.
//
//   ChoiceGroup tabs_{*this, {"btn_cards", "btn_items"}, [this](int tab) { open(tab); }}; // a member of the screen
//   tabs_.choose(0);
class ChoiceGroup {
public:
    // Called once the choice has changed.
    using Chosen = std::function<void(int index)>;
    // Asked at a tap: may the player choose this one now? Who says no tells the player why.
    using Allowed = std::function<bool(int index)>;

    ChoiceGroup(const Widget& parent, const std::vector<std::string_view>& names, Chosen chosen, Allowed allowed = {});
    ChoiceGroup(const ChoiceGroup&) = delete;
    ChoiceGroup& operator=(const ChoiceGroup&) = delete;

    int chosen() const { return chosen_; } // from 0; -1: none
    void choose(int index);                // as a tap does, but without asking, and also when it is chosen already
    void mark(int index);                  // the look alone
    void clear() { mark(-1); }
    void lock(bool on) { locked_ = on; } // taps rest
    void hush();                         // taps make no sound
    void callAgain();                    // also at a tap on the chosen one: what it shows changes by itself

private:
    void tapped(int index);

    std::vector<Widget*> widgets_;
    Chosen call_;
    Allowed allowed_;
    int chosen_ = -1;
    bool locked_ = false, again_ = false;
};
