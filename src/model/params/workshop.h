#pragma once

#include "tables/CharId.h"

struct Workshop { // evolveLayout
    enum Tab { compose = 1, evolve = 2 };
    Tab tag = compose;
    CharId card{}; // to compose
    int slot = -1; // of the card to evolve; 0 is the leader's
};

struct WorkshopCardPicker { // selectCompose: says whom the player chose by SelectCompose
    Workshop::Tab tag = Workshop::compose;
};

struct ComposedArtifact { // composePoint, after the equipment page has made one
    CharId EquipId{};
};

struct BondHeroes { // LuckInfoComplete: whom a bond of LuckySkill needs
    CharId id{};
};
