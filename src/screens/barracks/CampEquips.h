#pragma once

#include "engine/ui/Widget.h"

class Screen;

// The five pieces that a camp wears: weapon, clothes, wings, mount and artifact. A mark says that the bag holds a
// better one.
class CampEquips {
public:
    CampEquips(Screen& page, Widget& piece);
    void show(int camp);

private:
    Widget& widget(int place) const;
    void tapped(int place) const;
    bool isOpen(int place) const; // what is worn already stays so below the level
    bool hasBetter(int place, int worn) const;

    Screen& page_;
    Widget& piece_;
    int camp_ = 1;
};
