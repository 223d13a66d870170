#pragma once

#include "model/PlayerRecord.h"

#include <cstdint>
#include <functional>
#include <vector>

struct Workshop { // evolveLayout
    enum Tab { compose = 1, evolve = 2 };
    Tab tag = compose;
    CharId card{}; // to compose
    int slot = -1; // of the card to evolve; 0 is the leader's
};

struct WorkshopCardPicker { // selectCompose
    Workshop::Tab tag = Workshop::compose;
    std::function<void(std::int64_t)> chosen = [](std::int64_t) {}; // hears the card to compose, or the slot to evolve
};

struct Composed { // composePoint: a hero, or an artifact of the smithy
    CardInfo card{};
    std::vector<ItemInfo> fragments{}; // come back for those who were used up
    CharId artifact{};
};

struct Evolved { // evolvePoint
    CardInfo card{};
    CharId skill{};      // that the level has opened, if any
    ItemInfo fragment{}; // comes back for the material
    int rank = 1;        // among all cards of the player, by combat power
};

struct BondHeroes { // LuckInfoComplete: whom a bond of LuckySkill needs
    CharId id{};
};
