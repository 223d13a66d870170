#pragma once

#include "battle/cards/cardModel.h"

// A boar of the boar stages. One that comes back after its death may look stronger; the server says how.
class pigModel : public cardModel {
public:
    pigModel(FU::Camp camp, double scale, CharId cardID);
    void changePigShow(int look); // 1 to 3; any other changes nothing
};

// The gold dragon that drops coins, whoever the table says stands there.
class dragonModel : public cardModel {
public:
    dragonModel(FU::Camp camp, CharId cardID);
};
