/*
 * Looks spirits up in the xianling table and the camps, and from that foodFor() gathers what one
 * spirit may eat and how much experience each piece brings.
 */
#include "model/spirits.h"

#include "core/util.h"
#include "model/equipment.h"
#include "model/inventory.h"

#include <algorithm>

const xianlingRow* spiritRow(const MeachineInfo& spirit) {
    return tb::xianlingAt.find(spirit.m_uiMeachineId, spirit.m_uiMeachineLv);
}

EQuality spiritQuality(const xianlingRow& spirit) {
    return EQuality(std::min(int(spirit.MEACHINEQUALITY) + 2, int(EQuality::GoldQuality)));
}

int campOfSpirit(int slot) {
    const auto& camps = player().m_kCamp;
    const auto camp = std::ranges::find_if(camps, [slot](const CampInfo& one) {
        return std::ranges::count(one.m_akMeachines, slot, &CampMeachine::m_uiMeachineIndex) > 0;
    });
    // Camps count from 1, so a spirit in the third gives 3.
    return camp == camps.end() ? 0 : int(camp - camps.begin()) + 1;
}

int expOf(const MeachineInfo& eaten) {
    constexpr double share = 0.75;
    const xianlingRow* row = spiritRow(eaten);
    // Adding 0.5 rounds instead of cutting off: 101 experience and a SelfExp of 50 make 126.25, so
    // 126.
    return int(eaten.m_uiMeachineExp * share + (row ? row->SelfExp : 0) + 0.5);
}

std::vector<SpiritFood> foodFor(int slot) {
    std::vector<SpiritFood> food;
    for (const EquipInfo& one : player().m_kEquips) {
        const EquipRow& equip = getEquipForID(one.m_uiEquipId);
        if (equip.MEATED == 1 && one.m_uiEquipLv <= 0 && !equipIsCamp(one.m_iSlotId))
            food.push_back({SpiritFood::equipment, one.m_iSlotId, equip.ID, 0, equip.EatExp, equip.Quality});
    }
    for (const MeachineInfo& one : player().m_kMechines) {
        const xianlingRow* row = spiritRow(one);
        // The spirit to be fed is left out, and so is one whose level has no row.
        if (row && one.m_iSlotId != slot && campOfSpirit(one.m_iSlotId) == 0)
            food.push_back(
                {SpiritFood::spirit, one.m_iSlotId, row->ID, one.m_uiMeachineLv, expOf(one), row->MEACHINEQUALITY});
    }
    // Equipment (1) comes before spirits (2), even where a spirit brings less.
    util::powerSort(food, util::rising(&SpiritFood::kind), util::rising(&SpiritFood::exp),
                    util::falling(&SpiritFood::quality));
    return food;
}
