#pragma once

// Chat that flies across whatever scene shows. Switched off, it forgets the lines that were under way.
namespace barrage {

void turn(bool on);
bool isOpen(); // from a level on
bool isNew();  // until the player has switched it off once

} // namespace barrage
