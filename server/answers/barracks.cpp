/*
 * Raises one camp by a level for camp experience and gold, then tells the new balances and power.
 */
#include "model/messages/cards.h"
#include "server/dealings.h"
#include "tables/Barrack.h"

// Camps rise by experience and gold.

ANSWER(CampUp) {
    PlayerRecord& role = player(account);
    CampInfo& camp = campIn(role, request.iCampIndex);
    CampPro& stats = role.kCampPro.at(std::size_t(request.iCampIndex));
    // Read before the level rises: the row of level 4 prices the step to 5.
    const BarrackRow& price = tb::Barrack[stats.uiLv];
    spend(role.m_uiCampExp, price.NeedExp, noLevel);
    spend(role.m_uiGold, price.NeedGold, noGold);
    ++stats.uiLv;
    camp.m_uiExp += price.NeedExp;
    answer.uiCampSlot = request.iCampIndex;
    answer.iExp = camp.m_uiExp;
    answer.iCampExp = role.m_uiCampExp;
    answer.uiGold = role.m_uiGold;
    tellPower(account, answer);
}
