#pragma once

#include "engine/anim/Armature.h"
#include "widgets/Screen.h"

// The blessing above a list of stages: what strengthens the next battle, and the button that asks for another one.
class Blessing {
public:
    Blessing(Screen& page, Widget& panel);
    ~Blessing();
    void show(); // the player's own, after a battle none
    void setEnabled(bool on);

private:
    void ask();
    void shine();
    Armature& light(std::string_view name);

    Screen& page_;
    Widget& panel_;
    Widget& button_;
    Weak<Node> invitation_; // what sparkles on the button
};
