/*
 * Gives each page of details one thing to show, from an item to another player. itemInfo is
 * registered in bag.cpp too, with the same value, so it doesn't matter which of the two comes
 * last.
 */
#include "model/messages/social.h"
#include "model/params/cards.h"
#include "model/params/equipment.h"
#include "model/params/items.h"
#include "model/params/mail.h"
#include "model/params/tasks.h"
#include "screens/leader/SkillChoice.h"
#include "tests/pages/sample.h"

SAMPLE(itemInfo) { return ItemDetails{"GA21"_id}; }
SAMPLE(equipLayout) { return EquipDetails{.Id = "E201"_id, .Lv = 12, .canStrengthen = true}; }
SAMPLE(cardInfoLayout) { return CardDetails{.cardId = "H002"_id, .Lv = 3}; }
// Both functions do nothing, whatever is chosen.
SAMPLE(selectSkillLayout) {
    return SkillChoice{0, [](std::size_t) {}, [] {}};
}
SAMPLE(shareInvite) { return std::string("TY100077"); }
SAMPLE(replyLayout) { return MessageTo{1002, "诸葛村夫"}; }
SAMPLE(vitalityReward) { return VitalityChest{"Q005"_id, true}; }
SAMPLE(friendInfoLayout) {
    OtherPlayer other;
    other.m_uiCID = 1002;
    other.m_acPlayerName = "诸葛村夫";
    other.m_uiLeaderID = "R015"_id;
    other.m_uiShenbing = 88'888;
    // Place 0 holds the same card as m_uiLeaderID; of the five only H001 is given a third value.
    other.m_kOnBattleCard = {{0, "R015"_id}, {1, "H001"_id, 7}, {2, "H030"_id}, {3, "W003"_id}, {4, "H007"_id}};
    return PlayerDetails{other, true};
}
