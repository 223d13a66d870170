#pragma once

#include "model/messages/arena.h"
#include "model/params/formations.h"
#include "widgets/FormationGrid.h"
#include "widgets/Screen.h"

// The line-up with which the player enrols for the national arena. It can be changed until then, and goes to the server
// with the enrolment.
class LineUpEditor {
public:
    explicit LineUpEditor(Screen& page);
    void show(const ArenaInfo::Answer& state);
    void refresh() { grid_.refresh(); } // the picker has changed who is there

private:
    void allow(const ArenaInfo::Answer& state);
    void setOpen(bool on);
    void enrol();

    Screen& page_;
    EditedLineUp lineUp_;
    bool isOpen_ = false;
    FormationGrid grid_;
};
