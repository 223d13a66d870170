#include "server/answers/friends.h"

#include "model/messages/social.h"
#include "server/dealings.h"
#include "server/people.h"
#include "tables/ExchangeX.h"

#include <algorithm>
#include <utility>

// Friends.

namespace {

constexpr int friendPointLimit = 5000; // a day, and in the purse

enum Refusal { nobody = 8256, alreadyFriends = 8257 };

struct Circle {
    bool isDrawn = false;
    std::vector<FriendInfo> friends{};
    FIELDS(isDrawn, friends)
};
struct GiftsToday {
    int staminaLeft = 10, flowersSent = 0;
    Once<std::uint32_t> heartened{}; // friends who got stamina
    FIELDS(staminaLeft, flowersSent, heartened)
};

int flowersLeft(LocalServer::Account& account) {
    return vipOf(account).SendFriendGiftCount - account.today<GiftsToday>().flowersSent;
}

FriendInfo* friendOf(LocalServer::Account& account, std::uint32_t id) {
    return rowWith(friendsOf(account), &FriendInfo::m_uiCID, id);
}

} // namespace

// A sample role has friends from the start, of whom only the number is known; somebody new has none.
std::vector<FriendInfo>& friendsOf(LocalServer::Account& account) {
    Circle& circle = account.of<Circle>();
    if (!std::exchange(circle.isDrawn, true))
        circle.friends.assign(people().begin() + 4, people().begin() + 4 + player(account).m_iFriendNum);
    return circle.friends;
}

void addFriendPoints(LocalServer::Account& account, int points) {
    int& today = account.role->uiFriendPointDailyValue;
    points = std::min(points, friendPointLimit - today);
    today += points;
    player(account).m_uiFriend = std::min(player(account).m_uiFriend + points, friendPointLimit);
}

ANSWER(QueryFriend) {
    const GiftsToday& gifts = account.today<GiftsToday>();
    answer.friendList = friendsOf(account);
    for (FriendInfo& one : answer.friendList) one.m_uiIsCanBeSend = !gifts.heartened.has(one.m_uiCID);
    answer.uiSendLeftNum = gifts.staminaLeft;
    player(account).m_iFriendNum = int(answer.friendList.size());
}

ANSWER(FindGroom) {
    for (const OtherPlayer& one : people())
        if (!friendOf(account, one.m_uiCID)) answer.friendList.push_back(one);
}

ANSWER(FollowFriend) {
    for (const std::uint32_t id : request.uiTargetID) {
        const OtherPlayer* other = person(id);
        if (!other || friendOf(account, id)) continue;
        friendsOf(account).push_back(*other);
        answer.uiTargetID.push_back(id);
        answer.uiTowerPro.push_back(other->m_uiTowerPro);
    }
    if (answer.uiTargetID.empty()) answer.result = alreadyFriends;
    player(account).m_iFriendNum = int(friendsOf(account).size());
}

ANSWER(FollowFriendName) {
    const auto found = std::ranges::find(people(), request.cTargetName, &OtherPlayer::m_acPlayerName);
    if (found == people().end() || friendOf(account, found->m_uiCID))
        throw Refused{found == people().end() ? nobody : alreadyFriends};
    friendsOf(account).push_back(answer.kSimPlayer = *found);
    player(account).m_iFriendNum = int(friendsOf(account).size());
}

ANSWER(UnfollowFriend) {
    std::vector<FriendInfo>& friends = friendsOf(account);
    answer.uiTargetCID = request.uiTargetID;
    if (std::erase_if(friends, [&](const FriendInfo& one) { return one.m_uiCID == request.uiTargetID; }) == 0)
        answer.result = nobody;
    player(account).m_iFriendNum = int(friends.size());
}

ANSWER(OtherPlayerInfo) {
    const OtherPlayer* other = person(request.uiTargetCID);
    answer.kSimplayer = other ? *other : seenByOthers(player(account));
    answer.kSimplayer.m_uiIsFriend = friendOf(account, request.uiTargetCID) != nullptr;
    answer.SendGiftLeftTimes = flowersLeft(account);
}

ANSWER(SendStamina) {
    GiftsToday& gifts = account.today<GiftsToday>();
    const FriendInfo& one = need(friendOf(account, request.uiTarget), nobody);
    demand(gifts.heartened.add(one.m_uiCID), noFreeTimes);
    spend(gifts.staminaLeft, 1, noFreeTimes);
    answer.uiTargetCID = one.m_uiCID;
    answer.uiSendLeftNum = gifts.staminaLeft;
    addFriendPoints(account, 50);
    countAct(account, "V013"_id);
}

ANSWER(SendFriendFllower) {
    GiftsToday& gifts = account.today<GiftsToday>();
    std::int64_t price = 0;
    for (int i = 1; i <= request.uiCNumber; ++i)
        if (const ExchangeXRow* row = tb::ExchangeXOf.find(EChangeToType::CHANGERTO_FLOWER, gifts.flowersSent + i))
            price += row->ConsumeDiamond;
    demand(flowersLeft(account) >= request.uiCNumber, noFreeTimes);
    demand(player(account).m_uiMoney >= price, noDiamonds);
    gifts.flowersSent += request.uiCNumber;
    const int room = friendPointLimit - player(account).m_uiFriend; // only what the purse takes counts for the day
    addFriendPoints(account, std::min(100 * request.uiCNumber, room));
    answer.uiFriendPoint = player(account).m_uiFriend;
    answer.uiMoney = player(account).m_uiMoney -= price;
    answer.uiSendGiftLeftTimes = flowersLeft(account);
}
