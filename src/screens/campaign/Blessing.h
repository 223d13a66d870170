#pragma once

#include "widgets/Screen.h"

// The blessing above a list of stages: what strengthens the next battle, and the button that asks for another one.
class Blessing {
public:
    Blessing(Screen& page, Widget& panel);
    void show(); // the player's own, after a battle none
    void setEnabled(bool on);

private:
    void ask();
    void shine();

    Screen& page_;
    Widget& panel_;
    Widget& button_;
};
