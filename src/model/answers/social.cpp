/*
 * Books friends, chat and mail into the player's record and into the lists kept for the screens,
 * which may be absent and are then skipped. Friend points from gifts and mail go through take,
 * which holds them to the limits of day and purse and sets off the notices. The number of friends
 * is kept apart from the list: befriend and UnfollowFriend move it, and QueryFriend sets it again
 * from the list's length.
 */
#include "model/messages/social.h"

#include "core/game.h"
#include "core/notices.h"
#include "model/announcements.h"
#include "model/answers/totals.h"
#include "model/inventory.h"
#include "model/mail.h"
#include "model/messages/login.h"
#include "model/rewards.h"

#include <algorithm>

using namespace answers;

namespace {

// The timer keeps just the pointer, so key must be a literal or outlive the delay.
void noticeLater(double seconds, const char* key) {
    if (Scene* scene = director.running()) scene->after(seconds, [key] { notice(key); });
}

struct FriendPoints {
    int gain;
    std::optional<int> total{};  // as the server counts it, whatever today still allows
    bool fullPurseFirst = false; // the player hears of it before the day's limit
};

// Friend points have a limit for each day and one for the purse.
void take(const FriendPoints& points) {
    constexpr int limit = 5000;
    constexpr double betweenNotices = 0.9;
    int& today = roleDate->uiFriendPointDailyValue;
    int& purse = player().m_uiFriend;
    // With 4980 earned today and a gain of 50, allowed is 20 and the day closes at 5000. The inner
    // max keeps clamp's upper bound from falling below its lower one, which clamp forbids.
    const int allowed = std::clamp(points.gain, 0, std::max(limit - today, 0));
    const bool isDayFull = today + points.gain >= limit;
    today = isDayFull ? limit : today + allowed;
    // A total from the server goes before our own sum, and neither may pass the limit.
    purse = std::min(points.total.value_or(purse + allowed), limit);
    if (isDayFull) noticeLater(betweenNotices, "HARDMSG_0124");
    // The delays keep two notices apart: the day's comes at 0.9 seconds and the purse's at 1.8, or
    // without delay if fullPurseFirst is set. With no day notice, the purse's comes at 0.9 unless
    // that flag is set.
    if (purse == limit)
        noticeLater(points.fullPurseFirst ? 0 : isDayFull ? 2 * betweenNotices : betweenNotices, "HARDMSG_0125");
}

// The list may not have come yet, as for who makes friends in the chat: the number counts by itself.
void befriend(const FriendInfo* other) {
    if (QueryFriendData && other) QueryFriendData->friendList.push_back(*other);
    ++player().m_iFriendNum;
}

void keepUse(std::vector<Mail>& mails, const UseMail::Answer& answer) {
    constexpr int redraw = 1, clearAll = 3; // no request says so, but answers may
    const int use = int(answer.eOptType);
    if (use == redraw) return;
    if (use == clearAll) return mails.clear();
    // Uses in this range clear a whole tab, so mails go by the tab of their type. Another use
    // changes the status of the one mail named.
    if (use >= int(MailUse::clearFriends) && use <= int(MailUse::clearArena))
        std::erase_if(mails, [&](const Mail& mail) { return tabOf(mail.eType) == answer.eOptType; });
    else if (Mail* mail = rowWith(mails, &Mail::mailId, answer.uiMailID))
        mail->eStatus = answer.eStatus;
}

} // namespace

// ---- friends ------------------------------------------------------------------------------------------------------

HANDLER(QueryFriend) {
    if (QueryFriendData) player().m_iFriendNum = int(QueryFriendData->friendList.size());
}

HANDLER(FollowFriend) {
    for (std::size_t i = 0; i < answer.uiTargetID.size(); ++i) {
        FriendInfo* found =
            FindGroomData ? rowWith(FindGroomData->friendList, &FriendInfo::m_uiCID, answer.uiTargetID[i]) : nullptr;
        if (found && i < answer.uiTowerPro.size()) found->m_uiTowerPro = answer.uiTowerPro[i];
        befriend(found);
    }
}

HANDLER(FollowFriendName) { befriend(&answer.kSimPlayer); }

HANDLER(UnfollowFriend) {
    if (!QueryFriendData) return;
    // erase_if returns how many rows went, so the number doesn't change if the friend wasn't in
    // the list.
    player().m_iFriendNum -= int(std::erase_if(
        QueryFriendData->friendList, [&](const FriendInfo& one) { return one.m_uiCID == answer.uiTargetCID; }));
}

HANDLER(SendStamina) {
    take({.gain = 50});
    addVitality("V013"_id);
    if (!QueryFriendData) return;
    QueryFriendData->uiSendLeftNum = answer.uiSendLeftNum;
    if (FriendInfo* friendly = rowWith(QueryFriendData->friendList, &FriendInfo::m_uiCID, answer.uiTargetCID))
        friendly->m_uiIsCanBeSend = 0;
}

HANDLER(SendFriendFllower) {
    if (OtherPlayerInfoData) OtherPlayerInfoData->SendGiftLeftTimes = answer.uiSendGiftLeftTimes;
    total(player().m_uiMoney, answer.uiMoney);
    // The answer gives the new total, so the gain is the difference: 300 held and 350 answered put
    // 50 on the day's count.
    if (answer.uiFriendPoint)
        take({.gain = *answer.uiFriendPoint - player().m_uiFriend, .total = answer.uiFriendPoint});
}

HANDLER(BindingCode) {
    if (EnterShareFriendData) EnterShareFriendData->invitedCode = answer.invitedCode;
}

HANDLER(SharePicture) { total(player().uiTodayShareTimes, answer.uiTodayShareTimes); }

// ---- chat ---------------------------------------------------------------------------------------------------------

HANDLER(ChatPush) {
    constexpr std::size_t kept = 20;
    if (answer.eMessageType == MessageType::announcement) return addAnnouncementToList(answer.acChat);
    if (!chat.hears(answer)) return;
    chat.myChatGGTab.push_back(answer);
    // One message comes in at a time, so dropping the oldest one is enough to stay at 20.
    if (chat.myChatGGTab.size() > kept) chat.myChatGGTab.pop_front();
}

// ---- mail ---------------------------------------------------------------------------------------------------------

HANDLER(GetMail) { player().m_uiNewMailNum = 0; }

HANDLER(MailMessage) {
    if (answer.eMessageType != MessageType::mail) return;
    ++player().m_uiNewMailNum;
    if (GetMailData) GetMailData->mails.push_back(answer.mail);
}

HANDLER(UseMail) {
    player().m_uiNewMailNum = 0;
    if (GetMailData) keepUse(GetMailData->mails, answer);
    if (!answer.eAttachMents) return;
    Rewards received;
    bool invited = false;
    for (const Attachment& attachment : *answer.eAttachMents) {
        if (attachment.type == DF::MAILATTACHTYPE::SAT_FRIEND_INV) invited = true;
        const std::optional<Reward> reward = rewardOf(attachment);
        if (!reward) continue;
        received.push_back(*reward);
        // Friendship points must go through take, which counts them towards the day and holds them
        // to the limits.
        if (reward->kind == RewardKind::friendship)
            take({.gain = int(reward->num), .fullPurseFirst = true});
        else
            applyRewards({*reward});
    }
    if (invited) say("这封邮件里有好友邀请哦~");
    if (!received.empty()) showRewards(received);
}
