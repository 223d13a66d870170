#pragma once

#include "model/PlayerRecord.h"
#include "tables/Card.h"

#include <array>
#include <vector>

// The album has a part for each nation. Whoever has collected enough of its heroes wins the nation's princess.

struct AlbumNation {
    ECardNation nation;
    CharId princess;
    int wanted; // heroes for the princess; all of them, where there are fewer
    const char *word, *banner;

    using Cards = std::vector<const CardRow*>;
    Cards cards() const; // the noblest first; the princess has a place of her own
    bool holds(CharId card) const;
    bool holdsNew(const VolumeCard& card) const; // which the player hasn't seen there yet
    int target() const;
    bool isWon() const; // enough heroes, and the princess hasn't come yet
};
extern const std::array<AlbumNation, 7> albumNations;

bool hasNewCards(); // heroes of no nation's album are none
