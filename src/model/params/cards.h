#pragma once

#include "tables/CharId.h"

struct LeaderPage {           // leaderMsg
    bool isFromHarem = false; // which shows again when it closes
};

struct AlbumPage {     // cardBoxLayout
    CharId princess{}; // whose nation shows first
};

struct CardDetails { // cardInfoLayout
    CharId cardId{};
    int Lv = 0;
    int cardSlot = 0; // of the player's own
    bool isFromAlbum = false;
};
