#pragma once

#include "tables/Buffer.h"
#include "tables/CharId.h"

#include <cstdint>

// What a skill does; the client's tables only know how it looks. A deed fits its show: whoever fell by more than the
// show displays would fall without a blow.
enum class Whom {
    one,     // whoever stands nearest
    weakest, // whoever has least life left
    line,    // one, and who stands behind
    row,     // the front row or the back row
    all,
    self,
    own, // everybody on the own side
};
struct Deed {
    Whom whom = Whom::one;
    int hits = 1;     // on each of them; none for a skill that only leaves its buff
    double power = 1; // on each, measured by a basic attack; below 0 it heals
    enum Gift { nothing, heals, healsAll } gift = nothing; // a part of the damage comes back as life
    bool mayMiss = false;                                  // the show plays each hit, so some may be dodged
};
Deed deedOf(CharId skill);

constexpr std::uint64_t bit(EBufBit buff) { return 1ull << int(buff); }

// Buffs, as masks.
namespace buffs {
using enum EBufBit;
constexpr std::uint64_t helpless = bit(dizzy) | bit(bound) | bit(sheep) | bit(asleep) | bit(channels) | bit(spelled);
constexpr std::uint64_t biting = bit(poisoned) | bit(burning);
constexpr std::uint64_t harmful = helpless | biting | bit(exposed) | bit(silenced) | bit(attackDown) | bit(speedDown) |
                                  bit(lifeDown) | bit(armourDown);
} // namespace buffs

// The buffs that a skill leaves, as masks.
struct Marks {
    std::uint64_t actor = 0, targets = 0;
};
Marks marksOf(CharId skill);

// What somebody's buffs do to him. Factors count what he deals, what he takes, and how often his turn comes.
struct Condition {
    double deals = 1, takes = 1, haste = 1, dodges = 0;
    bool drawsBlows = false, isSilenced = false, isHelpless = false, isBitten = false;
    bool operator==(const Condition&) const = default;
};
Condition conditionOf(std::uint64_t buffs);

bool leavesClone(CharId skill); // one who fights on beside the actor
