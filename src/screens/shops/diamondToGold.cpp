#include "core/pages.h"
#include "model/levels.h"
#include "screens/shops/DiamondExchangePopUp.h"

// The mine: gold for diamonds.
class diamondToGold : public DiamondExchangePopUp {
public:
    diamondToGold()
        : DiamondExchangePopUp({.layout = "res/gui/daochu/caikuang.json",
                                .uiExType = 1,
                                .today = &PlayerRecord::m_uiExGoldDayNum,
                                .limit = &VipExpRow::ChargedMineCount,
                                .prices = EChangeToType::CHANGERTO_GOLD,
                                .amount = amount,
                                .icon = "res/gui/main/jinbi.png",
                                .verb = "采矿",
                                .burst = "res/animation/ue051/ue051.ExportJson"}) {}

private:
    static int amount(const ExchangeXRow& price) { return int((getPlayerLv() * price.LevelParam + 1) * price.Fold); }
};

PAGE(diamondToGold)
