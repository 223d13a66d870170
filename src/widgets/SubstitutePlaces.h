#pragma once

#include "model/substitutes.h"
#include "widgets/Screen.h"

#include <functional>

// The ten places for the substitutes of a line-up: a locked one is offered for diamonds, an open one leads to the
// picker. The layout piece "substitutes" is its look, as large as the panel allows that it stands in:
//
//   {"panel": "", "top": 120, "bottom": 200, "children": [{"use": "substitutes", "name": "pl_substitutes"}]}
//
//   SubstitutePlaces places_{*this, get<Panel>("pl_substitutes"),
//                            {.slotOf = [this](int place) { return troop_->kBackup[std::size_t(place - 1)].uiCardSlot;
//                            },
//                             .pick = [this](int place) { choose(place); }}};
//   void uncovered() override { places_.refresh(); }
class SubstitutePlaces {
public:
    struct Options {
        std::function<int(int place)> slotOf{}; // the bag slot of its card, or emptySlot
        std::function<void(int place)> pick{};  // none: they can only be seen and opened
        SubstitutesOf whose = SubstitutesOf::otherLineUps;
    };

    SubstitutePlaces(Screen& page, Panel& piece, Options options);
    SubstitutePlaces(const SubstitutePlaces&) = delete;
    SubstitutePlaces& operator=(const SubstitutePlaces&) = delete;
    void refresh();

private:
    void show(int place);
    void tapped(int place);
    void buy(int place);
    Widget& widget(int place) const;

    Screen& page_;
    Widget& piece_;
    Options options_;
};
