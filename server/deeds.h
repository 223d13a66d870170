#pragma once

#include "tables/CharId.h"

// What the server lets a skill do; the client's tables only know how it looks.
enum class Whom { one, all, own, self, wounded };
struct Deed {
    Whom whom = Whom::one;
    int hits = 1;
    double power = 1.5; // of a plain attack, in all
};
Deed deedOf(CharId skill);
