#pragma once

// Lessons never ask for what the player has no means for. The step to go on with in place of this one; 0: this one.
int detourFrom(int step);
