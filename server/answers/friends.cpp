/*
 * Keeps the player's friends and the gifts sent to them. The list lives in Circle and is reached
 * through friendsOf, which fills it at the first call; handlers that change it then write its size
 * back to the role. GiftsToday notes who got stamina or flowers, which limits the sending during
 * the day and tells returnGifts at midnight who may write back. Friend points for both kinds of
 * gift pass through addFriendPoints, which keeps their limits.
 */
#include "server/answers/friends.h"

#include "engine/base/random.h"
#include "model/messages/social.h"
#include "server/answers/Mailbox.h"
#include "server/dealings.h"
#include "server/people.h"
#include "tables/ExchangeX.h"

#include <algorithm>
#include <utility>

// Friends, and what goes to and fro between them: stamina, flowers and their points.

namespace {

// Used twice over: for what may be earned in a day and for what the purse holds.
constexpr int friendPointLimit = 5000; // a day, and in the purse

struct Circle {
    bool isDrawn = false;
    std::vector<FriendInfo> friends{};
    int looks = 0; // at strangers
    FIELDS(isDrawn, friends, looks)
};
struct GiftsToday {
    int staminaLeft = 10, flowersSent = 0;
    Once<std::uint32_t> heartened{}, flattered{}; // friends who got stamina, and flowers
    FIELDS(staminaLeft, flowersSent, heartened, flattered)
};

// The number a day depends on the VIP rank, so a rise in rank during the day brings more at once.
int flowersLeft(LocalServer::Account& account) {
    return vipOf(account).SendFriendGiftCount - account.today<GiftsToday>().flowersSent;
}

// Null for a stranger. The pointer leads into the list itself and must not be used after friends
// are added or removed.
FriendInfo* friendOf(LocalServer::Account& account, std::uint32_t id) {
    return rowWith(friendsOf(account), &FriendInfo::m_uiCID, id);
}

} // namespace

// A sample role has friends from the start, of whom only the number is known; somebody new has none.
std::vector<FriendInfo>& friendsOf(LocalServer::Account& account) {
    Circle& circle = account.of<Circle>();
    // exchange() sets the mark and returns the old one, so the list is filled just once. It takes
    // as many people as m_iFriendNum says, leaving out the first four; that number must therefore
    // be read here before a handler overwrites it.
    if (!std::exchange(circle.isDrawn, true))
        circle.friends.assign(people().begin() + 4, people().begin() + 4 + player(account).m_iFriendNum);
    return circle.friends;
}

void addFriendPoints(LocalServer::Account& account, int points) {
    int& today = account.role->uiFriendPointDailyValue;
    // First cut to what the day still allows, then to what fits the purse. With 4,980 earned
    // today, 50 points become 20. Points that the purse can't hold still count for the day, unless
    // the caller cuts them beforehand.
    points = std::min(points, friendPointLimit - today);
    today += points;
    player(account).m_uiFriend = std::min(player(account).m_uiFriend + points, friendPointLimit);
}

ANSWER(QueryFriend) {
    const GiftsToday& gifts = account.today<GiftsToday>();
    answer.friendList = friendsOf(account);
    // The flags are set on the copy in the answer, not on the stored friends.
    for (FriendInfo& one : answer.friendList) one.m_uiIsCanBeSend = !gifts.heartened.has(one.m_uiCID);
    answer.uiSendLeftNum = gifts.staminaLeft;
    player(account).m_iFriendNum = int(answer.friendList.size());
}

// Overnight friends return what they got, many of them.
AT_MIDNIGHT(returnGifts) {
    using Type = DF::MAILATTACHTYPE;
    constexpr int stamina = 5, friendPoints = 100;
    const GiftsToday& gifts = account.today<GiftsToday>();
    const auto write = [&](std::uint32_t from, DF::MAILTYPE kind, const Attachment& gift) {
        const OtherPlayer* sender = person(from);
        // Two of three draws pass, so about two thirds of the friends who got something write
        // back. Whoever is no longer found is skipped.
        if (sender && chance::between(1, 3) > 1)
            announce(server, account, account.of<Mailbox>().add(kind, "", {gift}, sender));
    };
    for (const std::uint32_t one : gifts.heartened.all)
        write(one, DF::MAILTYPE::SMT_STAMINA_MESSAGE, {Type::SAT_STAMINA_GIFT, 0, stamina});
    for (const std::uint32_t one : gifts.flattered.all)
        write(one, DF::MAILTYPE::SMT_FRIENDPOINT_MESSAGE, {Type::SAT_FLOWER_GIFT, 0, friendPoints});
}

// Each look shows others, until all have been seen.
ANSWER(FindGroom) {
    constexpr std::size_t shown = 8;
    std::vector<OtherPlayer> strangers;
    for (const OtherPlayer& one : everybody())
        if (!friendOf(account, one.m_uiCID)) strangers.push_back(one);
    // With 20 strangers the first look shows 0 to 7, the second 8 to 15 and the third 16 to 19 and
    // then 0 to 3. If there are none, the loop doesn't run and the remainder is never taken by 0.
    const std::size_t first = shown * std::size_t(account.of<Circle>().looks++);
    for (std::size_t i = 0; i < std::min(shown, strangers.size()); ++i)
        answer.friendList.push_back(strangers[(first + i) % strangers.size()]);
}

ANSWER(FollowFriend) {
    for (const std::uint32_t id : request.uiTargetID) {
        const OtherPlayer* other = person(id);
        // Unknown and known ids are passed over without a refusal. An id that comes twice in the
        // request is added once, as it is a friend by the second time.
        if (!other || friendOf(account, id)) continue;
        friendsOf(account).push_back(*other);
        answer.uiTargetID.push_back(id);
        answer.uiTowerPro.push_back(other->m_uiTowerPro);
    }
    // The request fails as a whole only if nobody was added.
    if (answer.uiTargetID.empty()) answer.result = alreadyFriends;
    player(account).m_iFriendNum = int(friendsOf(account).size());
}

ANSWER(FollowFriendName) {
    const OtherPlayer& named = need(person(request.cTargetName), nobody);
    demand(!friendOf(account, named.m_uiCID), alreadyFriends);
    friendsOf(account).push_back(answer.kSimPlayer = named);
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
    // An id that belongs to nobody else is answered with the player's own data.
    answer.kSimplayer = other ? *other : seenByOthers(player(account));
    answer.kSimplayer.m_uiIsFriend = friendOf(account, request.uiTargetCID) != nullptr;
    answer.SendGiftLeftTimes = flowersLeft(account);
}

ANSWER(SendStamina) {
    GiftsToday& gifts = account.today<GiftsToday>();
    const FriendInfo& one = need(friendOf(account, request.uiTarget), nobody);
    // A second gift to the same friend on one day is refused in the same way as having no stamina
    // gifts left.
    demand(gifts.heartened.add(one.m_uiCID), noFreeTimes);
    spend(gifts.staminaLeft, 1, noFreeTimes);
    answer.uiTargetCID = one.m_uiCID;
    answer.uiSendLeftNum = gifts.staminaLeft;
    addFriendPoints(account, 50);
    countAct(account, "V013"_id);
}

ANSWER(SendFriendFllower) {
    GiftsToday& gifts = account.today<GiftsToday>();
    // The price depends on how many flowers were sent today, so it has to be worked out before
    // that count goes up.
    const std::int64_t price = priceOfNext(EChangeToType::CHANGERTO_FLOWER, gifts.flowersSent, request.uiCNumber);
    demand(flowersLeft(account) >= request.uiCNumber, noFreeTimes);
    demand(player(account).m_uiMoney >= price, noDiamonds);
    gifts.flowersSent += request.uiCNumber;
    gifts.flattered.add(request.uiTargetCID);
    // With 4,900 points in the purse, three flowers would bring 150, but only 100 are passed on
    // and counted for the day.
    const int room = friendPointLimit - player(account).m_uiFriend; // only what the purse takes counts for the day
    constexpr int pointsOfAFlower = 100;                            // half of them for whoever gives it
    addFriendPoints(account, std::min(pointsOfAFlower / 2 * request.uiCNumber, room));
    answer.uiFriendPoint = player(account).m_uiFriend;
    // Taken off directly, since the demand above has already made sure that the diamonds suffice.
    answer.uiMoney = player(account).m_uiMoney -= price;
    answer.uiSendGiftLeftTimes = flowersLeft(account);
}
