/*
 * Changes the equipment a player owns and wears. Pieces are known by their slot id, which the
 * camps refer to, and not by their position in the list. Answers that alter pieces or what is worn
 * mostly end by working out the combat power again, so that has to come after the change. Costs
 * are taken before a new piece or level is given.
 */
#include "model/equipment.h"

#include "model/levels.h"
#include "model/messages/cards.h"
#include "server/dealings.h"
#include "tables/ComposeArtifact.h"

#include <algorithm>

// Equipment is worn, sold, composed, strengthened and taken apart.

namespace {

// The camps keep the slot id of what they wear in m_uiEquipIndex, so all of them have to be
// searched.
bool isWorn(const PlayerRecord& role, int slot) {
    return std::ranges::any_of(role.m_kCamp, [slot](const CampInfo& camp) {
        return std::ranges::count(camp.m_akEquips, slot, &CampEquip::m_uiEquipIndex) > 0;
    });
}

// The slot of such a piece, if possible of one that nobody wears.
int freeFirst(PlayerRecord& role, CharId piece) {
    for (const EquipInfo& equip : role.m_kEquips)
        if (equip.m_uiEquipId == piece && !isWorn(role, equip.m_iSlotId)) return equip.m_iSlotId;
    // Only when each such piece is worn does a worn one go; with none at all the request is
    // refused with noEquip.
    return need(rowWith(role.m_kEquips, &EquipInfo::m_uiEquipId, piece), noEquip).m_iSlotId;
}

} // namespace

ANSWER(changeEuqip) {
    PlayerRecord& role = player(account);
    // The at() throws for an equipment type outside the camp's places.
    campIn(role, request.uiCampIndex).m_akEquips.at(std::size_t(request.uiEquipType)).m_uiEquipIndex =
        request.uiEquipIndex;
    answer.uiCampIndex = request.uiCampIndex;
    answer.uiEquipType = request.uiEquipType;
    answer.uiEquipIndex = request.uiEquipIndex;
    const CombatPower now = renewPower(account);
    answer.uiShengBing = now.uiShenbing;
    answer.uiCampShenbing = now.uiCampShenbing;
}

ANSWER(EquipSell) {
    PlayerRecord& role = player(account);
    // The sum has to be set first, as it is dereferenced and added to in the loop.
    answer.uiGold = 0;
    for (const int slot : request.auiEquipSoltId) {
        // The row belongs to the table and not to the role, so its price may still be used once
        // the piece is gone.
        const EquipRow& piece = tb::Equip[equipIn(role, slot).m_uiEquipId];
        demand(piece.ForSale != 0, noEquip);
        *answer.uiGold += piece.Price;
        removeEquip(role, slot);
    }
    // The gold is credited in one sum, after the last piece has been removed.
    role.m_uiGold += *answer.uiGold;
    answer.uiEquipSlot = request.auiEquipSoltId;
}

ANSWER(equipHecheng) {
    PlayerRecord& role = player(account);
    const auto price = equipHCCost(request.uiArtifactID);
    demand(price.has_value() && tb::ComposeArtifact[request.uiArtifactID].Activated != 0, noEquip);
    spend(role.m_uiGold, price->CostGold, noGold);
    for (const CharId part : price->CostEquips) {
        // The search starts afresh for each part, after the one before has been removed. A recipe
        // that names the same part twice thus takes two different pieces.
        const int slot = freeFirst(role, part);
        removeEquip(role, slot);
        answer.uiDeleteEquipSoltIDs.push_back(slot);
    }
    // Looked for after the parts are gone, so that one of their slots can be used again.
    answer.uiSlotId = freeSlot(role.m_kEquips).value();
    answer.uiEquipID = request.uiArtifactID;
    role.m_kEquips.push_back({answer.uiSlotId, answer.uiEquipID});
    answer.uiGold = role.m_uiGold;
    tellPower(account, answer);
}

ANSWER(equipQianghua) {
    PlayerRecord& role = player(account);
    EquipInfo& equip = equipIn(role, request.uiSlotId);
    const int playerLv = getRoleLvByExp(role.m_uiEXP);
    demand(equip.m_uiEquipLv < playerLv, noLevel);
    // The price is that of the present level and is paid once, even if the draw below gives
    // several levels.
    const costRow& price = need(equipQHCost(equip.m_uiEquipId, equip.m_uiEquipLv), noEquip);
    spend(role.m_uiGold, price.GoldCost, noGold);
    for (std::size_t i = 0; i < price.MaterialIDs.size(); ++i)
        takeItem(role, price.MaterialIDs[i], price.MaterialCounts.at(i));
    answer.uiSlotId = request.uiSlotId;
    // Has to be noted before the level is changed below.
    answer.uiOldLv = equip.m_uiEquipLv;
    const auto weights = vipOf(account).strengthWeights();
    // The index drawn starts at 0, which means one level. A piece of level 18 that draws three
    // steps for a player of level 20 ends at 20, not 21.
    const int steps = 1 + int(drawnByWeight({weights.begin(), weights.end()}));
    answer.uiNewLv = equip.m_uiEquipLv = std::min(equip.m_uiEquipLv + steps, playerLv);
    tellPower(account, answer);
}

ANSWER(equipFenJie) {
    PlayerRecord& role = player(account);
    // A copy and not a reference: the entry leaves the list before its id and level are used for
    // the refund.
    const EquipInfo equip = equipIn(role, request.uiSlotId);
    demand(tb::Equip[equip.m_uiEquipId].DECOMPOSITIONENABLE == EDECOMPOSITIONENABLE::DECOMPENABLE_YES, noEquip);
    removeEquip(role, equip.m_iSlotId);
    const Refund refund = equipFJGet(equip.m_uiEquipId, equip.m_uiEquipLv);
    Rewards back{{.kind = RewardKind::gold, .num = refund.price}};
    // Materials of which nothing comes back are left out.
    for (const ItemInfo& item : refund.item)
        if (item.m_uiNum > 0) back.push_back({.kind = RewardKind::item, .id = item.m_uiItemID, .num = item.m_uiNum});
    pay(account, back);
    answer.uiSlotId = request.uiSlotId;
    tellPower(account, answer);
}
