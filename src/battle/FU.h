#pragma once

#include "engine/base/geometry.h"

#include <array>
#include <string_view>

// The numbers that all of a battle shares. Lists count from 1, as the server's records do; positions are units of the
// battle map, frames the 12 a second in which shows are timed.
namespace FU {

inline constexpr double _frameTimeDef = 0.0833;
inline constexpr int _waitFrames = 2;        // after the last hit of a show
inline constexpr double _skillStackTime = 9; // real seconds that a show may stand still
inline constexpr int _MSPerStep = 200;       // of the server's clock

enum Camp { friends = 1, enemy = 2 };

namespace _Layers {
enum {
    L_Bottom = 10,
    L_DeadBody = 11,
    L_CardBase = 14,
    L_StillUnit = 20,
    L_AttackedEffect = 30,
    L_ActionSplled = 48,
    L_ActionSpller = 49,
    L_ActionUnit = 50,
    L_ActionEffect1 = 59,
    L_ActionEffect = 60,
    L_Top3 = 100,
    L_Blood = 200
};
}

namespace _speedStyle { // units a second
inline constexpr double baseSpeedMissle = 500, baseSpeedMissle2 = 1500, baseSpeedStrokeMove = 800;
}

// Where the five stand, from the middle of their side; the enemies' are the same seen from above.
inline constexpr std::array<Vec2, 6> _bottomCardPos{
    {{-110, 120}, {110, 120}, {-210, -76}, {210, -76}, {0, -115}, {0, 5}}};
inline Vec2 offsetOf(Camp camp, int position) {
    const Vec2 place = _bottomCardPos.at(std::size_t(position - 1));
    return {place.x, camp == friends ? place.y : -place.y};
}
inline constexpr double _cardScaleFactor = 0.6, _normalCardScaleFactor = 1.05, _roleCardScaleFactor = 1.4;

// A pose of the cards: its movement, whose side sees it turned round, and when it is over or lets go.
struct CardActionName {
    std::string_view key, rName;
    int isFlip = 1, endFrame = 1, triggerFrame = 1;
};
const CardActionName* _cardActionNames(std::string_view key); // none of that name
int getCardActionEndFrame(std::string_view key);

} // namespace FU
