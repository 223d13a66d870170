/*
 * Flips side_ on each call; three in ten return its opposite.
 */
#include "battle/skills/missiles/Homing.h"

#include "engine/base/random.h"

int Homing::otherSide() {
    side_ = -side_;
    return chance::between(1, 100) > 70 ? -side_ : side_;
}
