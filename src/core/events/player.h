#pragma once

// The player's record has changed.

struct PlayerChanged {};   // an answer was handled: whatever shows the record may draw it anew
struct UiTiliMsg {};       // stamina has come back with time
struct UpdateSmallData {}; // currencies and power have changed: the main scene draws its summary anew
struct NewDay {};          // the server's midnight: the record has forgotten what belongs to a day
struct CardsChanged {};    // cards have come, gone or been locked; nobody has taken the slots of who is gone yet
