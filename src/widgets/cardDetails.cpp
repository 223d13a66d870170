#include "widgets/cardDetails.h"

#include "model/PlayerRecord.h"
#include "model/levels.h"
#include "widgets/popIn.h"

bool showCardDetails(const CardDetails& card, int z) {
    constexpr int fromLevel = 8;
    if (getPlayerLv() < fromLevel) return false;
    popUp("cardInfoLayout", card, z);
    return true;
}

bool showCardDetails(const CardInfo& owned) {
    return showCardDetails(CardDetails{owned.m_uiCardId, owned.m_uiCardLv, owned.m_iSlotId});
}
