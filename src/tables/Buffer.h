#pragma once

#include "tables/Table.h"

#include <cstdint>

// What a fighter can be under. Masks have a bit for each, from the lowest; FU.cpp and hitWords.cpp have what is seen of
// them, server/fight/deeds.cpp what they do.
enum class EBufBit {
    exposed,
    spelled,
    silenced,
    dizzy,
    poisoned,
    burning,
    attackUp,
    attackDown,
    speedUp,
    speedDown,
    lifeUp,
    lifeDown,
    critUp,
    dodgeUp,
    channels,
    bound,
    transformed,
    sheep,
    taunts,
    armourUp,
    armourDown,
    asleep,
    confused,
    vanished,
    beheads,
    hidden,
    icy,
    undying,
    invincible,
    enraged,
    drains,
    shielded,
    strikesBack,
    immune,
    bleeding,
    unhealable,
    cleansed,
    Count
};
inline constexpr bool hasBuff(std::uint64_t mask, EBufBit buff) { return (mask >> int(buff) & 1) != 0; }

// A state that a skill leaves on its target.
struct BufferRow {
    CharId ID;
    int BufBit{};       // its mask: bit n stands for the n-th EBufBit
    std::string Desc{}; // unread: for whoever edits the rows
    FIELDS(ID, BufBit, Desc)
};

namespace tb {
inline Table<BufferRow> Buffer{"BufferRes"};
}
