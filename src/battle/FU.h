#pragma once

#include "engine/base/geometry.h"
#include "tables/Buffer.h"

#include <array>
#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <vector>

// The numbers that all of a battle shares. Lists count from 1, as the server's records do; positions are units of the
// battle map, frames the 12 a second in which shows are timed.
namespace FU {

inline constexpr double _frameTimeDef = 0.0833;
inline constexpr double inFrames(double seconds) { return seconds / _frameTimeDef; }
inline constexpr int _waitFrames = 2;        // after the last hit of a show
inline constexpr double _skillStackTime = 9; // real seconds that a show may stand still
inline constexpr int _skillMaxTimes = 100;   // rounds of a skill that goes on by itself
inline constexpr int msPerStep = 200;        // of the server's clock

enum Camp { friends = 1, enemy = 2 };

namespace Layer {
enum {
    L_Bottom = 10,
    L_DeadBody = 11,
    L_CardBase = 14,
    L_AssistBg = 19,
    L_StillUnit = 20,
    L_AttackedEffect = 30,
    L_ActionSpelled = 48,
    L_ActionSpeller = 49,
    L_ActionUnit = 50,
    L_ActionEffect1 = 59,
    L_ActionEffect = 60,
    L_Top = 70,
    L_Top3 = 100,
    L_Blood = 200
};
}

namespace _speedStyle { // units a second
inline constexpr double baseSpeedStrokeMove = 800;
}

// Where the five stand, from the middle of their side; the enemies' are the same seen from above. The sixth is the
// middle itself.
inline constexpr std::array<Vec2, 6> _bottomCardPos{
    {{-110, 120}, {110, 120}, {-210, -76}, {210, -76}, {0, -115}, {0, 5}}};
Vec2 offsetOf(Camp camp, int position);
bool isTablet();                                                // a low screen: everybody stands closer and is smaller
inline constexpr std::array<int, 6> _rightOf{2, 2, 5, 4, 4, 4}; // the place to the right of each
enum class _cardPosStyle { Normal, ExposedAll, ExposedBac };    // at its place; drawn to the middle; behind the others

inline constexpr double _cardScaleFactor = 0.6, _normalCardScaleFactor = 1.05, _roleCardScaleFactor = 1.4;
double pictureScale(); // of a card's art
inline constexpr Size _cardSize{160 * _cardScaleFactor, 250 * _cardScaleFactor};

// A pose of the cards: its movement, whose side sees it turned round, and after how many frames a show goes on.
struct CardActionName {
    std::string_view key, rName;
    enum Mirrored { never, forEnemies, forFriends } isFlip = never;
    int endFrame = 1;
};
const CardActionName* _cardActionNames(std::string_view key); // none of that name
int getCardActionEndFrame(std::string_view key);

// What is seen on a card as long as it has a buff: light over it, under it, or above its edge, and a pose.
struct BufferEffect {
    EBufBit buff;
    std::string_view art; // none: the pose alone
    double scale;
    enum Place { BPS_NORMAL, BPS_TOP, BPS_MID } place;
    std::string_view pose;
};
std::span<const BufferEffect> _bufferSrc();

// How a card falls, by the element of the skill that fells it: mirrored on the player's side, and how long it still
// stands there.
struct CardDeadEffect {
    std::string_view art;
    int scaleX, scaleY;
    double holdFrames;
};
const CardDeadEffect* _cardDeadEffects(int skillProp);

// Where the camera looks from when the last ones at these positions fall: an offset from their middle, and how near.
struct AstkMove {
    double x, y, depth;
};
AstkMove _astkMoveOffset(std::vector<int> positions, std::string_view special = {});

// Seconds that a boss needs for what it does.
double _bossCardModelActionTime(std::string_view bossName, std::string_view action);

// Who stands on the stairs of the tower, and is swept away by a rush up.
inline constexpr int _soldiers = 19;
CharId soldier(int number); // from 1

} // namespace FU
