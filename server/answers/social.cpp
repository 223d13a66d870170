/*
 * Keeps an account's friends, invitation code and mailbox, and plays the other side of its chat.
 * The other players come from people(); the friend answers copy them into the account's Circle and
 * then bring m_iFriendNum in line with the list. Friend points from stamina, flowers and mail all
 * pass through addFriendPoints, which holds their limits. Chat and mail meet in the Message
 * answer, which puts a reply into the same Mailbox that GetMail lists and UseMail empties.
 */
#include "engine/base/bytes.h"
#include "model/messages/login.h"
#include "server/dealings.h"
#include "server/people.h"
#include "tables/ExchangeX.h"

#include <algorithm>

// Friends, invitations, chat and mail.

namespace {

enum Refusal { nobody = 8256, alreadyFriends = 8257, mailTaken = 8339, mailGone = 8340 };

struct Circle {
    // A new circle starts with the people at index 4 to 7, so people() must hold at least eight.
    std::vector<FriendInfo> friends{people().begin() + 4, people().begin() + 8};
    int staminaLeft = 10, flowersLeft = 20, flowersSent = 0;
};

// Gives null if the id is no friend. The pointer leads into the friends vector, so don't keep it
// across adding or removing a friend.
FriendInfo* friendOf(LocalServer::Account& account, std::uint32_t id) {
    return rowWith(account.of<Circle>().friends, &FriendInfo::m_uiCID, id);
}

void addFriendPoints(LocalServer::Account& account, int points) {
    constexpr int limit = 5000;
    int& today = account.role->uiFriendPointDailyValue;
    // With 4980 points gained today, a gift of 50 shrinks to 20. The balance is capped at the same
    // 5000 separately, so a full balance still uses up the day's allowance.
    points = std::min(points, limit - today);
    today += points;
    player(account).m_uiFriend = std::min(player(account).m_uiFriend + points, limit);
}

} // namespace

// ---- friends ------------------------------------------------------------------------------------------------------

ANSWER(QueryFriend) {
    const Circle& circle = account.of<Circle>();
    answer.friendList = circle.friends;
    answer.uiSendLeftNum = circle.staminaLeft;
    player(account).m_iFriendNum = int(circle.friends.size());
}

ANSWER(FindGroom) {
    for (const OtherPlayer& one : people())
        if (!friendOf(account, one.m_uiCID)) answer.friendList.push_back(one);
}

ANSWER(FollowFriend) {
    for (const std::uint32_t id : request.uiTargetID) {
        const OtherPlayer* other = person(id);
        // Unknown ids and present friends are passed over without failing the rest. An id listed
        // twice is a friend by its second turn, so it is added once.
        if (!other || friendOf(account, id)) continue;
        account.of<Circle>().friends.push_back(*other);
        // The two answer lists run in parallel: the same index means the same person.
        answer.uiTargetID.push_back(id);
        answer.uiTowerPro.push_back(other->m_uiTowerPro);
    }
    if (answer.uiTargetID.empty()) answer.result = alreadyFriends;
    player(account).m_iFriendNum = int(account.of<Circle>().friends.size());
}

ANSWER(FollowFriendName) {
    const auto found = std::ranges::find(people(), request.cTargetName, &OtherPlayer::m_acPlayerName);
    // The end test comes first, as found may be dereferenced only when a name matched.
    if (found == people().end() || friendOf(account, found->m_uiCID))
        throw Refused{found == people().end() ? nobody : alreadyFriends};
    account.of<Circle>().friends.push_back(answer.kSimPlayer = *found);
    player(account).m_iFriendNum = int(account.of<Circle>().friends.size());
}

ANSWER(UnfollowFriend) {
    std::vector<FriendInfo>& friends = account.of<Circle>().friends;
    answer.uiTargetCID = request.uiTargetID;
    if (std::erase_if(friends, [&](const FriendInfo& one) { return one.m_uiCID == request.uiTargetID; }) == 0)
        answer.result = nobody;
    player(account).m_iFriendNum = int(friends.size());
}

ANSWER(OtherPlayerInfo) {
    const OtherPlayer* other = person(request.uiTargetCID);
    // An id that belongs to nobody in people() shows the player's own record.
    answer.kSimplayer = other ? *other : seenByOthers(player(account));
    answer.kSimplayer.m_uiIsFriend = friendOf(account, request.uiTargetCID) != nullptr;
    answer.SendGiftLeftTimes = account.of<Circle>().flowersLeft;
}

ANSWER(SendStamina) {
    int& left = account.of<Circle>().staminaLeft;
    FriendInfo& one = need(friendOf(account, request.uiTarget), nobody);
    // Two allowances are used up: one kept on the friend's entry, one shared by the whole circle.
    spend(one.m_uiIsCanBeSend, 1, noFreeTimes);
    spend(left, 1, noFreeTimes);
    answer.uiTargetCID = one.m_uiCID;
    answer.uiSendLeftNum = left;
    addFriendPoints(account, 50);
    countAct(account, "V013"_id);
}

ANSWER(SendFriendFllower) {
    Circle& circle = account.of<Circle>();
    std::int64_t price = 0;
    // Flowers are priced one by one by their running number. With 3 sent before and 2 asked for,
    // rows 4 and 5 are added up; a number without a row adds nothing.
    for (int i = 1; i <= request.uiCNumber; ++i)
        if (const ExchangeXRow* row = tb::ExchangeXOf.find(EChangeToType::CHANGERTO_FLOWER, circle.flowersSent + i))
            price += row->ConsumeDiamond;
    // Both limits are checked before any counter moves, so a refusal leaves flowers, points and
    // diamonds as they were.
    if (circle.flowersLeft < request.uiCNumber || player(account).m_uiMoney < price)
        throw Refused{circle.flowersLeft < request.uiCNumber ? noFreeTimes : noDiamonds};
    circle.flowersSent += request.uiCNumber;
    addFriendPoints(account, 100 * request.uiCNumber);
    answer.uiFriendPoint = player(account).m_uiFriend;
    answer.uiMoney = player(account).m_uiMoney -= price;
    answer.uiSendGiftLeftTimes = circle.flowersLeft -= request.uiCNumber;
}

// ---- invitations --------------------------------------------------------------------------------------------------

ANSWER(EnterShareFriend) {
    // Adding 100000 keeps the number at six digits or more: a CID of 42 gives TY100042.
    answer.code = "TY" + std::to_string(100'000 + player(account).m_uiCID);
    answer.invitedCode = account.of<BindingCode>().invitedCode;
    // Starts behind the people at index 4 to 7, who are friends from the beginning.
    for (std::size_t i = 8; i < people().size(); ++i) answer.charIds.push_back(people()[i].m_uiCID);
}

ANSWER(BindingCode) {
    // The request type itself serves as the stored record, which EnterShareFriend reads back. A
    // later code replaces the earlier one.
    account.of<BindingCode>() = request;
    answer.invitedCode = request.invitedCode;
}

ANSWER(GetInvitedPlayerInfo) {
    for (const std::uint32_t id : request.charIds)
        if (const OtherPlayer* other = person(id)) answer.simpleInfo.push_back(*other);
}

ANSWER(SharePicture) { answer.uiTodayShareTimes = ++player(account).uiTodayShareTimes; }

// ---- mail ---------------------------------------------------------------------------------------------------------

namespace {

using Type = DF::MAILATTACHTYPE;

// Attachments lie beside the mail, not in it: the list of mails shows only their types, and the
// contents go out when the letter is taken.
struct Mailbox {
    struct Letter {
        Mail mail;
        std::vector<Attachment> attachments;
    };
    std::vector<Letter> letters;
    std::uint32_t sent = 0;

    // The returned reference points into letters and holds only until the next letter is added or
    // any are erased.
    Mail& add(DF::MAILTYPE kind, const std::string& text, std::vector<Attachment> attachments,
              const OtherPlayer* from = nullptr) {
        // Ids start at 1 and come from a counter, not from the number of letters, so clearing a
        // tab does not cause an id to be given out again.
        Mail mail{.mailId = ++sent, .eType = kind, .createTime = 600, .Content = text};
        for (const Attachment& attachment : attachments) mail.eAttachTypes.push_back(attachment.type);
        // A letter without attachments still carries one type, SAT_NONE, so the list is never
        // empty.
        if (attachments.empty()) mail.eAttachTypes = {Type::SAT_NONE};
        if (from) {
            mail.srcId = from->m_uiCID;
            mail.srcName = from->m_acPlayerName;
            mail.srcLead = from->m_uiLeaderID;
        }
        return letters.emplace_back(Letter{mail, std::move(attachments)}).mail;
    }

    Mailbox() {
        add(DF::MAILTYPE::SMT_SYSTEM_MESSAGE, "欢迎来到三国！一点薄礼，助主公起兵。",
            {{Type::SAT_DIAMOND_GIFT, 0, 100},
             {Type::SAT_GOLD_GIFT, 0, 20'000},
             {Type::SAT_ITEM_GIFT, "I040"_id.number(), 5},
             {Type::SAT_CARD_GIFT, "H030"_id.number(), 0},
             {Type::SAT_EQUIP_GIFT, "F302"_id.number(), 0}});
        add(DF::MAILTYPE::SMT_GIFT_MESSAGE, "军营操练的犒赏已送到。", {{Type::SAT_CAMP_EXP_GIFT, 0, 2000}});
        // The senders at index 4, 5 and 6 are among the friends a new Circle starts with.
        add(DF::MAILTYPE::SMT_STAMINA_MESSAGE, "", {{Type::SAT_STAMINA_GIFT, 0, 5}}, &people()[4]);
        add(DF::MAILTYPE::SMT_FRIENDPOINT_MESSAGE, "", {{Type::SAT_FLOWER_GIFT, 0, 100}}, &people()[5]);
        add(DF::MAILTYPE::SMT_FRIEND_MESSAGE, "主公，改日擂台上切磋一番？", {}, &people()[6]);
        add(DF::MAILTYPE::SMT_ARENA_MESSAGE, "", {{Type::SAT_GOLD_GIFT, 0, 50'000}, {Type::SAT_PRESTIGE_GIFT, 0, 200}});
    }
};

// Gives the clearing option that removes a kind of mail. A kind not named here, such as
// SMT_GIFT_MESSAGE, falls to the system tab.
MailUse tabOf(DF::MAILTYPE kind) {
    using enum DF::MAILTYPE;
    switch (kind) {
    case SMT_FRIEND_MESSAGE:
    case SMT_QINGREN_MESSAGE:
    case SMT_FRIENDPOINT_MESSAGE:
    case SMT_STAMINA_MESSAGE: return MailUse::clearFriends;
    case SMT_ARENA_MESSAGE:
    case SMT_BOSSSUIPIANBAAHU:
    case SMT_BOSSSUIPIANQIANGDUO: return MailUse::clearArena;
    default: return MailUse::clearSystem;
    }
}

} // namespace

ANSWER(GetMail) {
    for (const Mailbox::Letter& letter : account.of<Mailbox>().letters) answer.mails.push_back(letter.mail);
    player(account).m_uiNewMailNum = 0;
}

ANSWER(UseMail) {
    constexpr int taken = 2;
    std::vector<Mailbox::Letter>& letters = account.of<Mailbox>().letters;
    answer.uiMailID = request.uiMailID;
    answer.eOptType = request.eOptType;
    answer.eStatus = taken;
    if (request.eOptType != MailUse::take) {
        // Clearing works on a whole tab, ignores the mail id and also drops letters whose
        // attachments were not taken.
        std::erase_if(letters, [&](const auto& letter) { return tabOf(letter.mail.eType) == request.eOptType; });
        return;
    }
    const auto letter =
        std::ranges::find_if(letters, [&](const auto& one) { return one.mail.mailId == request.uiMailID; });
    // A taken letter stays in the box until its tab is cleared, so its status is what stops a
    // second payment.
    if (letter == letters.end() || letter->mail.eStatus == taken)
        throw Refused{letter == letters.end() ? mailGone : mailTaken};
    letter->mail.eStatus = taken;
    answer.eAttachMents = letter->attachments;
    // Flower gifts become friend points and so fall under the daily limit. Of the other
    // attachments, those for which rewardOf gives nothing are skipped.
    for (const Attachment& attachment : letter->attachments)
        if (attachment.type == Type::SAT_FLOWER_GIFT)
            addFriendPoints(account, int(attachment.param2));
        else if (const auto gift = rewardOf(attachment))
            pay(account, {*gift});
}

// ---- chat ---------------------------------------------------------------------------------------------------------

// Everybody hears the public chat. Who gets a private line or a letter writes back.
ANSWER(Message) {
    const OtherPlayer* target = person(request.uiTargetCID);
    const auto named = std::ranges::find(people(), request.acTargetName, &OtherPlayer::m_acPlayerName);
    // The id wins; the name counts only if the id finds nobody.
    if (!target && named != people().end()) target = &*named;
    // Only a public line may go without a target. Past this check, the mail and private branches
    // can rely on target.
    if (request.eMessageType != MessageType::publicLine && !target) throw Refused{nobody};
    if (request.eMessageType == MessageType::mail) {
        // The player's letter is not stored; just the reply goes into the mailbox. The push reads
        // it by reference, so it must come before any further change to the letters.
        const Mail& reply =
            account.of<Mailbox>().add(DF::MAILTYPE::SMT_FRIEND_MESSAGE, "来信收到，多谢主公挂念。", {}, target);
        ++player(account).m_uiNewMailNum;
        return server.push<MailMessage>({.eMessageType = MessageType::mail, .mail = reply});
    }
    const auto say = [&](const OtherPlayer& speaker, const std::string& text) {
        server.push<ChatPush>({.eMessageType = request.eMessageType,
                               .uiCID = speaker.m_uiCID,
                               .acSrcName = speaker.m_acPlayerName,
                               .uiVipExp = speaker.m_uiVipExp,
                               .acChat = text});
    };
    // The player's own line comes back as a push too, with its text passed on as received, whereas
    // the fixed reply below is encoded as Base64 first.
    say(seenByOthers(player(account)), request.acChat);
    if (request.eMessageType == MessageType::privateLine) say(*target, bytes::toBase64("末将在此！"));
}
