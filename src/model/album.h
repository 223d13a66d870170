#pragma once

#include "model/PlayerRecord.h"
#include "tables/Card.h"

#include <array>

// The album remembers every hero that the player ever had, with the highest level. It shows each family once: its best
// collected card, or its lowest while none is.

// A card brings its whole family, as far as its quality reaches.
void enterNewCard(const CardRow& card, int cardLv);
void addVolume(CharId card, int cardLv = 0);
bool findVolumeForCardID(CharId card);

bool cardBoxIsShow(CharId card);
int getVolumeNum();
struct AlbumProgress {
    std::array<int, 12> cardNumS{}, cardBoxProgress{}; // by nation, from 1: cards there are, and collected ones
};
AlbumProgress getCardBoxProgress();
