#pragma once

#include "widgets/ChoiceGroup.h"

#include <functional>

// The five camps as tabs: each shows its level, and a lock while the player's level hasn't opened it. The layout piece
// "campTabs" is their look. Camps count from 1, the leader's.
//
//   CampTabs camps_{get<Widget>("pl_camps"), [this](int camp) { show(camp); }};
//   camps_.choose(param.index);
class CampTabs {
public:
    enum class Locked { refused, shown }; // when the player chooses a camp that isn't open
    CampTabs(Widget& piece, std::function<void(int camp)> chosen, Locked locked = Locked::refused);
    void choose(int camp) { group_.choose(camp - 1); }
    void mark(int camp) { group_.mark(camp - 1); } // when a page has been turned to it
    int chosen() const { return group_.chosen() + 1; }
    void refresh(); // the levels

private:
    Widget& piece_;
    ChoiceGroup group_;
};
