/*
 * Sets up DiamondExchangePopUp for camp experience; all behaviour lies in that base. Today's count
 * and its limit go in as pointers to members, so the base can read them from whichever record and
 * rank row it holds.
 */
#include "core/pages.h"
#include "screens/shops/DiamondExchangePopUp.h"

// The drill ground: camp experience for diamonds.
class diamondToCampExp : public DiamondExchangePopUp {
public:
    diamondToCampExp()
        : DiamondExchangePopUp({.layout = "res/gui/daochu/lianbing.json",
                                .uiExType = 2,
                                .today = &PlayerRecord::m_uiExCmapExpDayNum,
                                .limit = &VipExpRow::ChargedTrainingCount,
                                .prices = EChangeToType::CHANGERTO_CAMPEXP,
                                .icon = "res/icons/item/icon_junyingjingyan.png",
                                .verb = "练兵"}) {}
};

PAGE(diamondToCampExp)
