/*
 * Takes over the player at login and books the small updates that follow: the bound account, new
 * totals, the change of day and the module switches.
 */
#include "model/messages/login.h"

#include "core/lr.h"
#include "model/answers/totals.h"
#include "model/messages/activities.h"
#include "model/messages/arena.h"
#include "model/messages/festivals.h"
#include "model/messages/social.h"
#include "model/newDay.h"
#include "model/stages.h"
#include "model/userActions.h"

using namespace answers;

HANDLER_OF_ALL(GetRoleInfo) {
    // Cleared first, so an answer without a player leaves no ID behind. The word that orderTui
    // owes the server waits until this ID is the payer's again.
    lr.uiCID.reset();
    if (!answer.player) return;
    lr.uiCID = answer.player->m_uiCID;
    findFurthest();
    noteLogin();
    if (!answer.player->m_acAccount.empty()) isUpdateUserBind = false;
}

HANDLER(Binding) {
    if (const auto request = lr.sent<Binding>()) player().m_acAccount = request->acAccount;
}

HANDLER(updateData) {
    PlayerRecord& role = player();
    total(role.m_uiGold, answer.uiGold);
    total(role.m_uiMoney, answer.uiDiamond);
    total(role.m_uiStamina, answer.uiStamina);
    total(role.m_uiVipEXP, answer.uiVipExp);
    total(role.m_dwGetFR, answer.dwGetFR);
    total(role.uiTodayShareTimes, answer.uiTodayShareTimes);
}

HANDLER(msgUpdata) {
    constexpr int newDay = 1;
    if (answer.bIsUpdate && answer.eUpdateType == newDay) beginDay();
}

HANDLER(ModuleSwitch) { roleDate->acCloseInfo = answer.acData; }
