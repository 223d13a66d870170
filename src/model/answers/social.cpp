#include "model/messages/social.h"

#include "core/game.h"
#include "core/notices.h"
#include "model/announcements.h"
#include "model/answers/totals.h"
#include "model/rewards.h"

#include <algorithm>

using namespace answers;

namespace {

constexpr int friendPointLimit = 5000; // of the purse and of a day alike
constexpr double betweenNotices = 0.9;

void noticeLater(double seconds, const char* key) {
    if (Scene* scene = director.running()) scene->after(seconds, [key] { notice(key); });
}

// How much of a gain today still allows. Tells the player when that was the last of it.
int allowedToday(int points, double& noticeAt) {
    int& today = roleDate->uiFriendPointDailyValue;
    if (today + points < friendPointLimit) {
        today += points;
        return points;
    }
    const int allowed = std::max(friendPointLimit - today, 0);
    today = friendPointLimit;
    noticeLater(noticeAt += betweenNotices, "HARDMSG_0124");
    return allowed;
}

void setFriendPoints(int points, double noticeAt) {
    player().m_uiFriend = std::min(points, friendPointLimit);
    if (points >= friendPointLimit) noticeLater(noticeAt, "HARDMSG_0125");
}

void countFriends() {
    if (queryFriendData) player().m_iFriendNum = int(queryFriendData->friendList.size());
}

void befriend(const FriendInfo& other) {
    if (queryFriendData) queryFriendData->friendList.push_back(other);
}

} // namespace

// ---- friends ------------------------------------------------------------------------------------------------------

HANDLER(QueryFriend) { countFriends(); }

HANDLER(FollowFriend) {
    if (!findGroomData) return;
    for (std::size_t i = 0; answer.result == 0 && i < answer.uiTargetID.size(); ++i) {
        FriendInfo* found = rowWith(findGroomData->friendList, &FriendInfo::m_uiCID, answer.uiTargetID[i]);
        if (!found) continue;
        if (i < answer.uiTowerPro.size()) found->m_uiTowerPro = answer.uiTowerPro[i];
        befriend(*found);
    }
    countFriends();
}

HANDLER(FollowFriendName) {
    if (answer.result == 0) befriend(answer.kSimPlayer);
}

HANDLER(UnfollowFriend) {
    if (answer.result != 0 || !queryFriendData) return;
    std::erase_if(queryFriendData->friendList,
                  [&](const FriendInfo& one) { return one.m_uiCID == answer.uiTargetCID; });
    countFriends();
}

HANDLER(SendStamina) {
    if (answer.result != 0) return;
    constexpr int thanks = 50;
    double noticeAt = 0;
    const int gained = allowedToday(thanks, noticeAt);
    setFriendPoints(player().m_uiFriend + gained, noticeAt + betweenNotices);
    if (!queryFriendData) return;
    queryFriendData->uiSendLeftNum = answer.uiSendLeftNum;
    if (FriendInfo* friendly = rowWith(queryFriendData->friendList, &FriendInfo::m_uiCID, answer.uiTargetCID))
        friendly->m_uiIsCanBeSend = 0;
}

HANDLER(SendFriendFllower) {
    if (answer.result != 0) return;
    if (OtherPlayerInfoData) OtherPlayerInfoData->SendGiftLeftTimes = answer.uiSendGiftLeftTimes;
    total(player().m_uiMoney, answer.uiMoney);
    if (!answer.uiFriendPoint) return;
    double noticeAt = 0;
    allowedToday(*answer.uiFriendPoint - player().m_uiFriend, noticeAt);
    setFriendPoints(*answer.uiFriendPoint,
                    noticeAt + betweenNotices); // the server's total holds, whatever today allows
}

HANDLER(SharePicture) {
    if (answer.result == 0) total(player().uiTodayShareTimes, answer.uiTodayShareTimes);
}

// ---- chat ---------------------------------------------------------------------------------------------------------

HANDLER(ChatPush) {
    constexpr int privateLine = 0, publicLine = 1, announcement = 2;
    constexpr std::size_t kept = 20;
    if (answer.eMessageType == announcement) return gameUtil::addAnnouncementToList(answer.acChat);
    if (answer.eMessageType != privateLine && answer.eMessageType != publicLine) return;
    if (std::ranges::find(chat.pinbiTab, answer.uiCID) != chat.pinbiTab.end()) return;
    chat.myChatGGTab.push_back(answer);
    if (chat.myChatGGTab.size() > kept) chat.myChatGGTab.pop_front();
}

// ---- mail ---------------------------------------------------------------------------------------------------------

HANDLER(GetMail) {
    if (answer.result == 0) player().m_uiNewMailNum = 0;
}

HANDLER(MailMessage) {
    constexpr int letter = 4;
    if (answer.result != 0 || answer.eMessageType != letter) return;
    ++player().m_uiNewMailNum;
    if (GetMailData) GetMailData->mails.push_back(answer.mail);
}

HANDLER(UseMail) {
    if (answer.result != 0 || !answer.eAttachMents) return;
    Rewards received;
    bool invited = false;
    for (const Attachment& attachment : *answer.eAttachMents) {
        if (attachment.type == DF::MAILATTACHTYPE::SAT_FRIEND_INV) invited = true;
        const std::optional<Reward> reward = rewardOf(attachment);
        if (!reward) continue;
        received.push_back(*reward);
        if (reward->kind != DF::DROPTYPE::ESTAGEDROPTYPE_FRIEND) {
            gameUtil::applyRewards({*reward});
            continue;
        }
        double noticeAt = 0;
        const int gained = allowedToday(int(reward->num), noticeAt);
        setFriendPoints(player().m_uiFriend + gained, 0);
    }
    if (invited) notice("HARDMSG_0091");
    if (!invited || !received.empty()) gameUtil::showRewards(received);
}
