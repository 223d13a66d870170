/*
 * Places spirits in camps and raises their level by feeding them. A camp place holds a copy of the
 * spirit's slot, id and level, so the feeding answer must carry a new level over to the camps.
 * Both answers renew the power last, once the camps are up to date.
 */
#include "model/spirits.h"

#include "model/messages/cards.h"
#include "server/dealings.h"

// Spirits stand in camps, and eat equipment and each other.

ANSWER(XianLingShangZheng) {
    PlayerRecord& role = player(account);
    CampMeachine& place = campIn(role, request.uiCampIndex).m_akMeachines.at(std::size_t(request.uiMechineIndex));
    // Cleared first, so emptySlot simply takes the spirit out.
    place = {};
    if (request.uiMechineSlot != emptySlot) {
        const MeachineInfo& spirit = spiritIn(role, request.uiMechineSlot);
        place = {spirit.m_iSlotId, spirit.m_uiMeachineId, spirit.m_uiMeachineLv};
    }
    answer.uiCampIndex = request.uiCampIndex;
    answer.uiMeachineIndex = request.uiMechineIndex;
    answer.uiMeachineSlot = request.uiMechineSlot;
    answer.uiShengBing = renewPower(account).uiShenbing;
}

// A spirit eats equipment and other spirits.
ANSWER(XianLingShengJi) {
    constexpr int equipment = 1;
    PlayerRecord& role = player(account);
    int eaten = 0;
    for (std::size_t i = 0; i < request.iValue.size(); ++i) {
        const int slot = request.iValue[i];
        if (request.iType.at(i) == equipment) {
            // The experience is read before the removal, since afterwards the slot no longer holds
            // the item.
            eaten += tb::Equip[equipIn(role, slot).m_uiEquipId].EatExp;
            removeEquip(role, slot);
        } else {
            eaten += expOf(spiritIn(role, slot));
            removeFrom(role.m_kMechines, slot);
        }
    }
    // Looked up only after the feeding, because removing spirits from the same container can
    // invalidate a reference into it.
    MeachineInfo& spirit = spiritIn(role, request.uiLvUpSolt);
    spirit.m_uiMeachineExp += eaten;
    while (const xianlingRow* next = tb::xianlingAt.find(spirit.m_uiMeachineId, spirit.m_uiMeachineLv + 1)) {
        // Experience is a running total and is not spent on a level. If the next two rows asked
        // for 100 and 300, a total of 350 would pass both. The loop also ends when no higher level
        // has a row.
        if (next->MeachineExp > spirit.m_uiMeachineExp) break;
        ++spirit.m_uiMeachineLv;
    }
    for (CampInfo& camp : role.m_kCamp)
        for (CampMeachine& place : camp.m_akMeachines)
            if (place.m_uiMeachineIndex == spirit.m_iSlotId) place.m_uiMeachineLv = spirit.m_uiMeachineLv;
    answer.uiMeachineSlot = spirit.m_iSlotId;
    answer.uiMeachineLV = spirit.m_uiMeachineLv;
    answer.uiMeachineExp = spirit.m_uiMeachineExp;
    answer.uiShengBing = renewPower(account).uiShenbing;
}
