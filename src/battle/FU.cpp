/*
 * Holds the fixed tables behind a battle's look and looks things up in them: poses, light on
 * buffed cards, falls, camera offsets and times of bosses. The tables are constant and private to
 * this unit; callers reach them through the functions below, by name or by index. A name that
 * isn't listed raises no error but gives null, a zero offset or a default of 1. Places and the
 * size of art depend on the present screen height instead.
 */
#include "battle/FU.h"

#include "engine/scene/Director.h"

#include <algorithm>

namespace FU {
namespace {

using enum CardActionName::Mirrored;
// Keys must stay unique, since the search stops at the first match. A row that leaves out its last
// values is not turned round and has end frame 1, as "makeClones" does.
constexpr CardActionName poses[] = {
    {"idle", "ani_ty001"},
    {"start", "ani_ty_start01", forEnemies},
    {"start2", "ani_ty_start02", forEnemies},
    {"startRoll", "ani_ty_kill006", forEnemies},
    {"back", "ani_ty_back001", forEnemies, 3},
    {"back2", "ani_ty_back002", forEnemies, 3},
    {"back3", "ani_ty_back003", forEnemies, 3},
    {"knife1", "ani_ty_att001", forEnemies},
    {"knife2", "ani_ty_att007", forEnemies},
    {"knifes", "ani_ty_kill013", forEnemies},
    {"axe", "ani_ty_att005", forEnemies},
    {"shoot", "ani_ty_att002", forEnemies},
    {"shoots", "ani_ty_kill007", forEnemies},
    {"spellBig", "ani_ty_kill004", never, 10},
    {"spell", "ani_ty_att003", never, 3},
    {"throw", "ani_ty_kill005", forEnemies, 10},
    {"lance", "ani_ty_att006", forEnemies},
    {"hammer", "ani_ty_att008", forEnemies},
    {"throwAxe", "ani_ty_att004", forEnemies, 7},
    {"throwLance", "ani_ty_kill010", forEnemies},
    {"knifeBig", "ani_ty_att001", forEnemies},
    {"forks", "ani_ty_att009", forEnemies},
    {"arrow", "ani_ty_att010", forEnemies, 4},
    {"shoot2", "ani_ty_kill002", forEnemies, 8},
    {"makeClones", "ani_ty_kill009"},
    {"hook", "ani_ty_kill011", forEnemies},
    {"jumpHit", "ani_ty_kill001", never, 4},
    {"exposeQi", "ani_ty_kill003", never, 10},
    {"knifeHook", "ani_ty_kill008", forEnemies, 5},
    {"sheep", "ani_ty_suf003"},
    {"attacked1", "ani_ty_suf001"},
    {"attacked2", "ani_ty_suf002", forFriends},
    {"attacked3", "ani_ty_suf004"},
    {"attacked5", "ani_ty_suf005"},
    {"buffer1", "ani_ty_buf001"},
    {"buffer2", "ani_ty_buf002"},
    {"buffer3", "ani_ty_buf003"},
    {"buffer4", "ani_ty_buf004"},
    {"buffer5", "ani_ty_buf005"},
    {"buffer6", "ani_ty_buf006"},
    {"buffer7", "ani_ty_buf007"},
};

// The last value of each row is a key of poses, so a pose renamed there must be renamed here too.
constexpr BufferEffect bufferEffects[] = {
    {EBufBit::silenced, "ty011", 2, BufferEffect::BPS_NORMAL, "buffer2"},
    {EBufBit::dizzy, "ty012", 1.45, BufferEffect::BPS_TOP, "buffer1"},
    {EBufBit::poisoned, "ty027", 1.5, BufferEffect::BPS_NORMAL, "buffer6"},
    {EBufBit::burning, "ty026", 1.5, BufferEffect::BPS_NORMAL, "buffer5"},
    {EBufBit::attackUp, "ty028", 1.5, BufferEffect::BPS_MID, "idle"},
    {EBufBit::speedUp, "ty024", 1.5, BufferEffect::BPS_NORMAL, "buffer3"},
    {EBufBit::speedDown, "ty025", 1.35, BufferEffect::BPS_TOP, "buffer4"},
    {EBufBit::asleep, "ty036", 1.5, BufferEffect::BPS_NORMAL, "buffer7"},
    {EBufBit::enraged, "ty039", 1, BufferEffect::BPS_TOP, "idle"},
};

// Found by row number, so the order matters: elements 0 and 8 share sw008 but hold for 2 frames
// and for 1. A row put in between would shift all that follow.
constexpr CardDeadEffect falls[] = {
    {"sw008", 1, 1, 2},  {"sw001", 1, 1, 3},  {"sw002", 1, 1, 3}, {"sw003", 1, 1, 2},
    {"sw004", -1, 1, 0}, {"sw005", 1, -1, 1}, {"sw006", 1, 1, 2}, {"sw007", 1, 1, 1},
    {"sw008", 1, 1, 1},  {"sw009", 1, 1, 1},  {"sw010", 1, 1, 4}, {"sw011", 1, 1, 3},
};

struct NamedMove {
    std::string_view key;
    AstkMove move;
};
// A key is the distinct positions in rising order, written as digits; all 31 combinations of the
// five places are listed. The s480_ rows serve a single place when the caller passes that word.
constexpr NamedMove zooms[] = {
    {"1", {0, 0, 400}},      {"2", {0, 0, 400}},          {"3", {0, 60, 500}},          {"4", {0, 60, 500}},
    {"5", {0, 70, 400}},     {"12", {0, 0, 320}},         {"13", {0, 80, 450}},         {"14", {0, 120, 210}},
    {"15", {0, 70, 350}},    {"23", {0, 120, 210}},       {"24", {0, 80, 450}},         {"25", {0, 70, 350}},
    {"34", {0, 270, 110}},   {"35", {0, 140, 350}},       {"45", {0, 140, 350}},        {"123", {0, 100, 220}},
    {"124", {0, 100, 220}},  {"125", {0, 100, 220}},      {"134", {30, 200, 110}},      {"135", {0, 130, 260}},
    {"145", {0, 220, 120}},  {"234", {-30, 200, 110}},    {"235", {0, 220, 120}},       {"245", {0, 130, 260}},
    {"345", {0, 280, 120}},  {"1234", {0, 190, 80}},      {"1235", {0, 180, 120}},      {"1245", {0, 180, 120}},
    {"1345", {0, 240, 80}},  {"2345", {0, 240, 80}},      {"12345", {0, 240, 80}},      {"s480_1", {0, 0, 200}},
    {"s480_2", {0, 0, 200}}, {"s480_3", {100, 180, 300}}, {"s480_4", {-100, 180, 300}}, {"s480_5", {0, 230, 210}},
};

struct BossTime {
    std::string_view action;
    double first, second, others; // of B001, B002 and the rest
};
constexpr BossTime bossTimes[] = {
    {"Appear", 2.53333, 2.1, 2.5},     {"attack", 1.33333, 1.5, 0.5}, {"boss_sw", 3.33333, 1.5, 2.3},
    {"hurt", 0.66666, 0.66666, 0.45},  {"skill1", 4, 3.17, 1},        {"skill2", 1.33333, 3.17, 1},
    {"skill3", 2.33333, 2.3333, 0.98}, {"skill4", 1, 1, 1.96},        {"skill5", 1, 1, 0.98},
    {"wait", 1.33333, 1, 1.9},
};

} // namespace

bool isTablet() { return director.visibleSize().height < 900; }
double pictureScale() { return isTablet() ? 0.56 : _cardScaleFactor; }

// Positions run from 1 to 6; at() throws for others. Only the height is mirrored: place 3 is
// {-210, -76} for friends and {-210, 76} for enemies, or {-176.4, 63.84} on a low screen.
Vec2 offsetOf(Camp camp, int position) {
    const Vec2 place = _bottomCardPos.at(std::size_t(position - 1)) * (isTablet() ? 0.84 : 1);
    return {place.x, camp == friends ? place.y : -place.y};
}

// The pointer leads into the constant table, so it stays valid and must not be freed.
const CardActionName* _cardActionNames(std::string_view key) {
    const auto found = std::ranges::find(poses, key, &CardActionName::key);
    return found == std::end(poses) ? nullptr : found;
}

int getCardActionEndFrame(std::string_view key) {
    const CardActionName* pose = _cardActionNames(key);
    return pose ? pose->endFrame : 1;
}

std::span<const BufferEffect> _bufferSrc() { return bufferEffects; }

const CardDeadEffect* _cardDeadEffects(int skillProp) {
    return skillProp >= 0 && skillProp < int(std::size(falls)) ? &falls[skillProp] : nullptr;
}

// Sorting comes first because unique() drops only equal neighbours: {3, 1, 3} becomes the key "13"
// and gives {0, 80, 450}. The special word counts only if one distinct place is left: "s480" with
// {4, 4} finds "s480_4", with {1, 4} plain "14". No positions, or an unlisted key, give a zero
// offset.
AstkMove _astkMoveOffset(std::vector<int> positions, std::string_view special) {
    std::ranges::sort(positions);
    const auto [first, last] = std::ranges::unique(positions); // clones share their owner's
    positions.erase(first, last);
    std::string key = special.empty() || positions.size() != 1 ? "" : std::string(special) + "_";
    for (const int position : positions) key += std::to_string(position);
    const auto found = std::ranges::find(zooms, key, &NamedMove::key);
    return found == std::end(zooms) ? AstkMove{} : found->move;
}

// An unlisted action takes 1 second. Bosses other than B001 and B002 share the third column: their
// "attack" lasts 0.5.
double _bossCardModelActionTime(std::string_view bossName, std::string_view action) {
    const auto found = std::ranges::find(bossTimes, action, &BossTime::action);
    if (found == std::end(bossTimes)) return 1;
    return bossName == "B001" ? found->first : bossName == "B002" ? found->second : found->others;
}

// Four characters and the closing zero fill the buffer, so the number must lie from 0 to 999: 7
// gives H007.
CharId soldier(int number) {
    char code[5];
    std::snprintf(code, sizeof code, "H%03d", number);
    return CharId(code);
}

} // namespace FU
