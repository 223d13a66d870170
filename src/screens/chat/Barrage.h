#pragma once

// Chat that flies across whatever scene shows. Switched off, it forgets the lines that were under way.
namespace barrage {

void turn(bool on);

} // namespace barrage
