/*
 * Keeps the campaign line-up in the player's record and the special troops in Troops, one for each
 * type. CardBattle changes the line-up place by place, while setBattleInfo replaces a whole troop
 * and sends away heroes whose nation may not fight today. Battles ask troopFor, which falls back
 * to the line-up as long as a troop has not been set up. An empty kCamp is the sign for that
 * throughout.
 */
#include "model/haremTroop.h"
#include "model/messages/battle.h"
#include "server/answers/sideRoads.h"
#include "server/dealings.h"
#include "server/nationsOfToday.h"

#include <algorithm>

// Who stands where: in the campaign, and in the troops for stages of their own.

namespace {

struct Troops {
    Ledger<TroopType, TroopFormation> all{};
    FIELDS(all)
};

// Whoever's nation may not fight there today leaves the troop.
void dismissOthers(const PlayerRecord& role, TroopFormation& troop) {
    // Other troops take heroes of any nation. The maze and the nation stages share one list of
    // nations for the day.
    if (troop.eTroopType != TroopType::maze && troop.eTroopType != TroopType::nation) return;
    const std::vector<ECardNation> nations = nationsOfToday(EACTIVITYTYPE::MiGongXunBao);
    for (auto* places : {&troop.kCamp, &troop.kBackup})
        for (CardSlot& place : *places) {
            const CardInfo* card = rowWith(role.m_kCards, &CardInfo::m_iSlotId, place.uiCardSlot);
            const CardRow* hero = card ? tb::Card.find(card->m_uiCardId) : nullptr;
            // Slot 0 is the leader, who stays whatever the nation. Places without a known hero are
            // left as they are.
            if (hero && place.uiCardSlot != 0 && std::ranges::count(nations, hero->CardNation) == 0) place = {};
        }
}

} // namespace

// Who fights there: most stages see the line-up, some a troop of their own.
TroopFormation troopFor(LocalServer::Account& account, EStageType stage) {
    const TroopType type = stage == EStageType::StageGirl     ? TroopType::harem
                           : stage == EStageType::StageMiGong ? TroopType::maze
                           : stage == EStageType::StageGuoJia ? TroopType::nation
                                                              : TroopType::common;
    // This is a copy, so the line-up filled in below is not stored as the player's own troop, and
    // later changes to the line-up still show.
    TroopFormation troop = account.of<Troops>().all[type];
    if (!troop.kCamp.empty()) return troop;
    for (const CampInfo& camp : player(account).m_kCamp) troop.kCamp.push_back({camp.m_uiCardIndex});
    for (const BackupCamp& place : player(account).m_kBackupCamp) troop.kBackup.push_back({place.cardSlot});
    return troop;
}

ANSWER(CardBattle) {
    PlayerRecord& role = player(account);
    for (const std::vector<int>& change : request.akCardSetOutInfo) {
        // A change comes as place, slot and kind, but goes back as kind, place and slot. A list
        // with fewer than three numbers throws at at().
        const int place = change.at(0), slot = change.at(1), kind = change.at(2);
        if (kind == 0) {
            CampInfo& camp = role.m_kCamp.at(std::size_t(place));
            const CardInfo* card = rowWith(role.m_kCards, &CardInfo::m_iSlotId, slot);
            camp.m_uiCardIndex = slot;
            // The card's id is kept beside its slot and must change with it. A slot without a card
            // clears the id.
            camp.m_uiCardId = card ? card->m_uiCardId : CharId{};
        } else {
            // Backup places are found by their own index, not by their position in the list as the
            // camp is.
            need(rowWith(role.m_kBackupCamp, &BackupCamp::index, place), noCamp).cardSlot = slot;
        }
        answer.akCardSetoutInfo.push_back({kind, place, slot});
    }
    tellPower(account, answer);
}

ANSWER(cardFomation) { player(account).m_uiBattleForm = request.iOrder; }

ANSWER(GetBattleInfo) {
    // This is a reference, so the first look stores the default troop. From then on troopFor finds
    // a camp here and no longer falls back to the line-up.
    TroopFormation& troop = account.of<Troops>().all[request.eTroopType];
    if (troop.kCamp.empty())
        troop = {request.eTroopType,
                 {{0}, {}, {}, {}, {}}, // the leader alone
                 std::vector<CardSlot>(DF::CAMP_TIBU_NUM),
                 player(account).m_uiBattleForm};
    answer.eTroopType = request.eTroopType;
    answer.kCamp = troop.kCamp;
    answer.kBackup = troop.kBackup;
    answer.aiBattleForm = troop.aiBattleForm;
    // The role carries its own copy of the harem troop, which is brought up to date here.
    if (request.eTroopType == TroopType::harem) player(account).haremBattle = troop;
}

ANSWER(setBattleInfo) {
    TroopFormation& troop = account.of<Troops>().all[request.eTroopType];
    troop = {request.eTroopType, request.kCamp, request.kBackup, request.aiBattleForm};
    // Must come before the answer is filled, so that the client sees the places that were emptied.
    dismissOthers(player(account), troop);
    answer.eTroopType = troop.eTroopType;
    answer.kCamp = troop.kCamp;
    answer.kBackup = troop.kBackup;
    answer.aiBattleForm = troop.aiBattleForm;
    if (request.eTroopType != TroopType::harem) return;
    // takeHaremTroop is handed no account, so the acting one is set for the rest of this answer.
    const ActingFor theirs(account);
    takeHaremTroop(troop);
}
