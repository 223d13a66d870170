#pragma once

// What a new level of the player opens, told by the mascot after a battle or a sweep. A tap on its balloon leads there.
namespace levelNews {

struct News {
    int lv;
    const char* key;  // of a text ("guild011") or of a line of dialogue ("F107")
    bool afterSweeps; // those that don't begin a lesson of the tutorial
};
const News* at(int lv); // none for most levels

void celebrate(int lv); // where no lesson may begin: after sweeps, boars and dragons

} // namespace levelNews
