#pragma once

// Lessons never ask for what the player can't pay. The step to go on with in place of this one; 0: this one.
int detourFrom(int step);
