#pragma once

#include "tables/Table.h"

// A step of the tutorial: what is said, and which widget the player is led to press. Steps form chains; a chain ends at
// a step that has no row.
struct GuideDataRow {
    // shown: by the tutorial alone
    int ID{};
    int nextId{};
    std::string scene{};        // the screen that shows the lines when it is entered; empty: only by a jump
    std::vector<CharId> talk{}; // lines of the dialogue table, one a tap
    CharId btnId;               // the tag of the widget to press; a stage's is its ID
    int isPlace{};              // 1: not the thing itself, but where it lies, whose tag is minus that
    int direction{};            // 1 or 3: a hand points at it
    int lrimg{};                // 1: the mascot stands beside it
    int touming{-1};            // how dark the screen behind is, to 255; 0: any touch goes on; -1: as usual
    CharId say;                 // what the mascot says beside the widget
    int juli{};                 // how high its bubble stands
    FIELDS(ID, nextId, scene, talk, btnId, isPlace, direction, lrimg, touming, say, juli)
    static constexpr const char* refersTo = "talk say: Dialogue";
};

namespace tb {
inline ListTable<GuideDataRow> GuideData{"GuideDataRes"};
}
