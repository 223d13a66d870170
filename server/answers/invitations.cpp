/*
 * Gives each player an invitation code, lets guests arrive by it and measures the tasks about
 * inviting and being invited. The guests are not stored but reckoned anew from the login calendar,
 * both for the page and for the tasks. The code a player has bound is kept as the BindingCode
 * message itself, and an empty one means not invited. Binding ends in tellOfInvitations, which
 * tells the client of rewards now within reach. Sharing pictures stands apart and pays by letter.
 */
#include "server/answers/invitations.h"

#include "core/DF/limits.h"
#include "model/levels.h"
#include "model/messages/activities.h"
#include "model/messages/login.h"
#include "server/answers/Mailbox.h"
#include "server/people.h"
#include "tables/Task.h"

#include <algorithm>

// Invitations by a code.

namespace {

const std::string& codeOf(LocalServer::Account& account) { return account.of<BindingCode>().invitedCode; }

// A code is never taken apart. The code of each known player and account is made and compared, so
// it must match to the letter.
bool isSomebodys(const std::string& code, LocalServer& server) {
    const auto isIt = [&code](std::uint32_t player) { return invitationCode(player) == code; };
    return std::ranges::any_of(everybody(), isIt, &OtherPlayer::m_uiCID) ||
           std::ranges::any_of(server.accounts(), isIt, &LocalServer::Account::id);
}

// With each day of the login calendar somebody comes by the player's code.
std::vector<const OtherPlayer*> guestsOf(LocalServer::Account& account) {
    // Guests are taken from the end of the list, one for each day counted: on day 3 of a list of
    // 100 they are numbers 99, 98 and 97. Earlier guests stay as the days go on, and the list's
    // size is the limit.
    const std::vector<LandReward>& days = player(account).m_kLandRewards;
    const std::size_t count = days.empty() ? 0 : std::min(std::size_t(days.front().uiDayNum), everybody().size());
    std::vector<const OtherPlayer*> guests;
    for (std::size_t i = 0; i < count; ++i) guests.push_back(&everybody()[everybody().size() - 1 - i]);
    return guests;
}

} // namespace

// Player 42 gets TY100042. The code is derived from the id alone, so it needs no storage and stays
// the same.
std::string invitationCode(std::uint32_t player) { return "TY" + std::to_string(100'000 + player); }

// The result is meant for comparison with TaskConditionValue, so its unit depends on the task: a
// number of guests, 0 or 1 for a bound code, or the player's own level.
std::int64_t invitationProgress(LocalServer::Account& account, const TaskRow& task) {
    using enum ETaskType;
    const std::vector<const OtherPlayer*> guests = guestsOf(account);
    const auto grownTo = [&guests](int level) {
        return std::ranges::count_if(
            guests, [level](const OtherPlayer* guest) { return getRoleLvByExp(guest->m_uiEXP) >= level; });
    };
    const bool wasInvited = !codeOf(account).empty();
    switch (task.TaskType) {
    case TT_YaoQingHaoYou: return std::int64_t(guests.size());
    case TT_YaoQingHaoYou20Ji: return grownTo(20);
    case TT_YaoQingHaoYou30Ji: return grownTo(30);
    case TT_YaoQingHaoYou40Ji: return grownTo(40);
    case TT_YaoQingHaoYou50Ji: return grownTo(50);
    case TT_YaoQingHaoYou60Ji: return grownTo(60);
    case TT_BangDingYaoQingMa: return wasInvited;
    // Without a bound code the level counts as 0, however high it is.
    case TT_BeiYaoQing: return wasInvited ? getRoleLvByExp(player(account).m_uiEXP) : 0;
    default: return 0;
    }
}

void tellOfInvitations(LocalServer& server, LocalServer::Account& account) {
    const std::vector<CharId>& claimed = player(account).m_kReward;
    const auto isClaimed = [&claimed](CharId task) { return std::ranges::count(claimed, task) > 0; };
    for (const auto kind : {ETaskClassify::TC_JiangLiRenWu, ETaskClassify::TC_BeiJiangLiRenWu})
        for (const TaskRow* task : tb::TaskOfClass.all(kind)) {
            // A task is open while its reward is unclaimed and the task before it, if there is
            // one, has been claimed.
            const bool isOpen = !isClaimed(task->ID) && (!task->QianZhiID || isClaimed(task->QianZhiID));
            if (!isOpen || invitationProgress(account, *task) < task->TaskConditionValue) continue;
            server.pushAfter<PushTaskMsg>({.taskId = task->ID});
            // Each of the two classes reports one task at a time, the first that is open and
            // fulfilled.
            break;
        }
}

ANSWER(EnterShareFriend) {
    answer.code = invitationCode(player(account).m_uiCID);
    answer.invitedCode = codeOf(account);
    for (const OtherPlayer* guest : guestsOf(account)) answer.charIds.push_back(guest->m_uiCID);
}

ANSWER(BindingCode) {
    enum Refusal { isUnknown = 8261, isBound = 8262, isOwn = 8263 };
    // A code is bound once and can't be changed afterwards. The player's own code is tested before
    // the search, since the search goes through the accounts as well and could find it there.
    if (!codeOf(account).empty()) throw Refused{isBound};
    if (request.invitedCode == invitationCode(player(account).m_uiCID)) throw Refused{isOwn};
    if (!isSomebodys(request.invitedCode, server)) throw Refused{isUnknown};
    account.of<BindingCode>() = request;
    answer.invitedCode = request.invitedCode;
    // Comes after the code is stored, because the progress of these tasks is read from it.
    tellOfInvitations(server, account);
}

ANSWER(GetInvitedPlayerInfo) {
    // Ids that belong to nobody known are left out without a refusal, so the answer can be shorter
    // than the request.
    for (const std::uint32_t id : request.charIds)
        if (const OtherPlayer* other = person(id)) answer.simpleInfo.push_back(*other);
}

// The day's first share brings diamonds, the next nine gold: by letter, for the answer has no room for them.
ANSWER(SharePicture) {
    using Type = DF::MAILATTACHTYPE;
    constexpr int rewarded = 10;
    // The share is counted before the limit is looked at, so the answer goes on counting past the
    // tenth while the letters stop.
    const int shares = answer.uiTodayShareTimes.emplace(++player(account).uiTodayShareTimes);
    if (shares > rewarded) return;
    const Attachment thanks = shares == 1 ? Attachment{Type::SAT_DIAMOND_GIFT, 0, DF::VALUE_SHARE_GET_ZUANSHI}
                                          : Attachment{Type::SAT_GOLD_GIFT, 0, DF::VALUE_SHARE_GET_JINBI};
    announce(server, account,
             account.of<Mailbox>().add(DF::MAILTYPE::SMT_GIFT_MESSAGE, "多谢主公分享，小小心意请收下。", {thanks}));
}
