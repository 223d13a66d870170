#pragma once

// Tasks, daily acts and the strategy guide lead the player to where something can be done, by a number of their tables.
// False when the player stays: the feature is closed, or the player's level too low, which a notice says.
bool goTo(int code);
