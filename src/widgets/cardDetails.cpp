/*
 * Opens the page about a card once the player is at level 8; at level 7 a message appears and the
 * result is false. The overload for an owned card passes on its id, level and slot, and takes the
 * default layer.
 */
#include "widgets/cardDetails.h"

#include "core/notices.h"
#include "model/PlayerRecord.h"
#include "model/levels.h"
#include "widgets/popIn.h"

bool showCardDetails(const CardDetails& card, int z) {
    constexpr int fromLevel = 8;
    if (getPlayerLv() < fromLevel) {
        say(std::to_string(fromLevel) + "级以后可以查看武将详情哦~");
        return false;
    }
    popUp("cardInfoLayout", card, z);
    return true;
}

bool showCardDetails(const CardInfo& owned) {
    return showCardDetails(CardDetails{owned.m_uiCardId, owned.m_uiCardLv, owned.m_iSlotId});
}
