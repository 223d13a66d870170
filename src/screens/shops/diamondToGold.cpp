/*
 * Sets up DiamondExchangePopUp for gold, with an exchange type, daily count, limit and price list
 * of its own. Unlike the settings for camp experience, these also name a burst animation; the base
 * does the rest.
 */
#include "core/pages.h"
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
                                .icon = "res/gui/main/jinbi.png",
                                .verb = "采矿",
                                .burst = "res/animation/ue051/ue051.ExportJson"}) {}
};

PAGE(diamondToGold)
