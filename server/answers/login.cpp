/*
 * Leads a player from the address of the login server to a loaded role. Accounts and guests both
 * end in welcome(), which opens the session and hands it over together with the account's id. A
 * guest can later take over the name and password of an account through Binding, as long as that
 * account has no role. GetRoleInfo brings the record up to date before it sends it whole, and
 * updateData afterwards repeats just the purse and a few counters.
 */
#include "model/messages/login.h"

#include "engine/base/bytes.h"
#include "model/loginResult.h"
#include "model/stages.h"
#include "server/answers/arena.h"
#include "server/answers/invitations.h"
#include "server/answers/sideRoads.h"
#include "server/calendar.h"
#include "server/firstDay.h"

// The way in: where the login server is, the list of servers, accounts and guests, the game server, the role.

namespace {

AccountLogin::Answer welcome(LocalServer& server, LocalServer::Account& account) {
    // The session must begin before the answer is built, since the answer copies it from the
    // account.
    server.beginSession(account);
    return {
        .acSession = account.session, .dwAccId = account.id, .acAccount = account.name, .serverTime = secondOfDay()};
}

const Answering loginAddress("/vdq/ioshf_loginip.txt", [](LocalServer& server, const HttpRequest&) {
    return HttpReply{.status = 200,
                     .body = "{\"ip\":\"127.0.0.1\",\"port\":" + std::to_string(server.ports().login) + "}"};
});

} // namespace

ANSWER_STRANGER(GetGameSeverList) {
    answer.data = {{1, "桃园结义", 1}, {2, "官渡之战", 2}, {3, "赤壁烽火", 3}, {4, "五丈秋风", 3}};
}

ANSWER_STRANGER(AccountLogin) {
    LocalServer::Account* account = server.findAccount(request.acAccount.value_or(""));
    if (!request.acPassword && request.acSession) { // the channel's kit has already asked for a password
        // Whoever comes this way for the first time gets an account on the spot. Without a name it
        // is called kit_ and the session.
        if (!account) account = &server.addAccount(request.acAccount.value_or("kit_" + *request.acSession), "");
        answer = welcome(server, *account);
    } else if (!account || account->digest.empty() || account->digest != request.acPassword)
        answer.result = loginResult::wrongPassword;
    else
        answer = welcome(server, *account);
}

// The session of a guest comes as an account's answer.
ANSWER_STRANGER(YoukeLogin) { server.push<AccountLogin>(welcome(server, server.guest(request.acUID))); }

// The guest's role goes on under the account's name and password.
ANSWER(Binding) {
    LocalServer::Account* named = server.findAccount(request.acAccount);
    // The first reason that applies is answered: a wrong password hides whether the account has a
    // role. An empty digest counts as a wrong password too, so an account without one can't be
    // bound to.
    answer.result = !named || named->digest.empty() || named->digest != request.acPassword ? loginResult::wrongPassword
                    : named->role                                                          ? loginResult::accountHasRole
                    : !account.digest.empty()                                              ? loginResult::roleHasAccount
                                                                                           : 0;
    if (answer.result != 0) return;
    // Names and digests are swapped, not copied, so no two accounts end up with the same name. The
    // role stays where it is, in the guest's account with its id, and the other account is left
    // with the guest's old name.
    std::swap(account.name, named->name);
    std::swap(account.digest, named->digest);
    // The role holds its own copy of the name, which would otherwise still be the guest's.
    if (account.role) player(account).m_acAccount = account.name;
}

ANSWER_STRANGER(GetGameSever) {
    answer.acIP = "127.0.0.1";
    answer.iPort = server.ports().game;
}

ANSWER(GetRoleInfo) {
    if (!account.role) {
        answer.result = loginResult::noRole;
        return;
    }
    // This and the steps below work on the stored role, so they must come before it is copied into
    // the answer.
    placeOnLadder(account);
    player(account).m_kNationStageRedFlag = hasNationFights(account);
    firstDayOf(account); // noted now at the latest
    {
        // findFurthest takes no account and works for the one set here. The block ends that as
        // soon as it is done.
        const ActingFor theirs(account);
        findFurthest();
    }
    answer = *account.role;
    // The tasks are told of after the answer is filled, at every loading of the role, so a reward
    // still unclaimed is announced again.
    tellOfInvitations(server, account);
}

ANSWER(updateData) {
    // Before a role exists the answer keeps its default values, and nothing is refused.
    if (!account.role) return;
    const PlayerRecord& role = player(account);
    answer.uiGold = role.m_uiGold;
    answer.uiDiamond = role.m_uiMoney;
    answer.uiStamina = role.m_uiStamina;
    answer.uiVipExp = role.m_uiVipEXP;
    answer.dwGetFR = role.m_dwGetFR;
    answer.uiTodayShareTimes = role.uiTodayShareTimes;
}
