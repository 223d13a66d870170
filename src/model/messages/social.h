/*
 * Plain data for the traffic of friends, invitations, chat and mail, with requests, answers and
 * Reply variables paired by MESSAGE. FriendInfo is the common form of another player in the lists,
 * and Mail that of a letter, whether it was asked for with GetMail or pushed by MailMessage. The
 * friend list lives in the answer of QueryFriend, and the answers about single friends bring the
 * ids or entries needed to keep it current. Chat stands apart from the messages: it keeps recent
 * ChatPush answers and decides whose lines the player hears.
 */
#pragma once

#include "core/DF/mail.h"
#include "core/DF/rewards.h"
#include "core/perLogin.h"
#include "core/session.h"
#include "model/PlayerRecord.h"
#include "model/rewards.h"

#include <algorithm>
#include <deque>

// The messages of friends, sharing, chat and mail.

// ---- friends ------------------------------------------------------------------------------------------------------

// Another player in a list.
struct FriendInfo {
    std::uint32_t m_uiCID{};
    std::string m_acPlayerName{};
    CharId m_uiLeaderID{};
    std::int64_t m_uiEXP{}, m_uiShenbing{};
    // The default is 0 as well, so an entry made in code counts as already served until this is
    // set.
    int m_uiIsCanBeSend{}; // 0: stamina was sent today
    int m_uiTowerPro{};
    FIELDS(m_uiCID, m_acPlayerName, m_uiLeaderID, m_uiEXP, m_uiShenbing, m_uiIsCanBeSend, m_uiTowerPro)
};

// Another player with the line-up.
struct OtherPlayer : FriendInfo {
    std::int64_t m_uiVipExp{};
    // Places are kept even when nobody stands there: five entries of which two have slot 999 are
    // three heroes. Skip those before counting or drawing cards.
    std::vector<CardInfo> m_kOnBattleCard{}; // the leader first; slot 999 is an empty place
    std::vector<int> m_uiBattleForm{}, m_uiCampLv{};
    int m_uiIsFriend{};
    using Extends = FriendInfo;
    // Lists only what is added. Extends names the base, whose own FIELDS has the other seven
    // members.
    FIELDS(m_uiVipExp, m_kOnBattleCard, m_uiBattleForm, m_uiCampLv, m_uiIsFriend)
};

struct OtherPlayerInfo {
    std::uint32_t uiTargetCID{};
    // Left empty, it says nothing of where the question comes from, which differs from sending 0.
    std::optional<int> uiType{}; // 2 from the arena
    FIELDS(uiTargetCID, uiType)
    MESSAGE(OtherPlayerInfo, 0x2229, 0x6229)

    struct Answer {
        int result{};
        OtherPlayer kSimplayer{};
        int SendGiftLeftTimes{}; // flowers that may still be sent today
        FIELDS(result, kSimplayer, SendGiftLeftTimes)
    };
};
inline Reply<OtherPlayerInfo> OtherPlayerInfoData;

// Has neither FIELDS nor MESSAGE, as it is handed to a page and not sent. Its isFriend is separate
// from info.m_uiIsFriend, and setting one doesn't change the other.
struct PlayerDetails { // the page friendInfoLayout
    OtherPlayer info{};
    bool isFriend = false;
};

// Its friendList is the player's list of friends.
struct QueryFriend {
    FIELDS()
    MESSAGE(QueryFriend, 0x2234, 0x6234)

    struct Answer {
        int result{};
        std::vector<FriendInfo> friendList{};
        int uiSendLeftNum{};
        FIELDS(result, friendList, uiSendLeftNum)
    };
};
inline Reply<QueryFriend> QueryFriendData;

struct FindGroom {
    FIELDS()
    MESSAGE(FindGroom, 0x2041, 0x6041)

    struct Answer {
        int result{};
        // Shares its name with the list in QueryFriend but isn't the player's own list of friends.
        std::vector<FriendInfo> friendList{};
        FIELDS(result, friendList)
    };
};
inline Reply<FindGroom> FindGroomData;

struct FollowFriend {
    std::vector<std::uint32_t> uiTargetID{};
    // Nothing ties this to uiTargetID. It stays 0 when ids are added, so the sender sets both.
    int iSize{};
    FIELDS(uiTargetID, iSize)
    MESSAGE(FollowFriend, 0x2042, 0x6042)

    struct Answer {
        int result{};
        // Ids without names or leaders, so the rest of a new friend's entry has to come from a
        // list that was shown before, such as that of FindGroom.
        std::vector<std::uint32_t> uiTargetID{};
        std::vector<int> uiTowerPro{};
        FIELDS(result, uiTargetID, uiTowerPro)
    };
};
inline Reply<FollowFriend> FollowFriendData;

struct FollowFriendName {
    std::string cTargetName{};
    FIELDS(cTargetName)
    MESSAGE(FollowFriendName, 0x2043, 0x6043)

    struct Answer {
        int result{};
        // A whole entry, since a player sought by name need not be in any list that the client
        // has.
        FriendInfo kSimPlayer{};
        FIELDS(result, kSimPlayer)
    };
};
inline Reply<FollowFriendName> FollowFriendNameData;

struct UnfollowFriend {
    std::uint32_t uiTargetID{};
    FIELDS(uiTargetID)
    MESSAGE(UnfollowFriend, 0x224C, 0x624C)

    struct Answer {
        int result{};
        // Tells which entry leaves the friend list, so the request needn't be remembered.
        std::uint32_t uiTargetCID{};
        FIELDS(result, uiTargetCID)
    };
};
inline Reply<UnfollowFriend> UnfollowFriendData;

struct SendStamina {
    std::uint32_t uiTarget{};
    FIELDS(uiTarget)
    MESSAGE(SendStamina, 0x2242, 0x6242)

    struct Answer {
        int result{};
        // Points to the friend whose m_uiIsCanBeSend no longer holds, while uiSendLeftNum is the
        // limit over all friends.
        std::uint32_t uiTargetCID{};
        int uiSendLeftNum{};
        FIELDS(result, uiTargetCID, uiSendLeftNum)
    };
};
inline Reply<SendStamina> SendStaminaData;

struct SendFriendFllower {
    std::uint32_t uiTargetCID{};
    int uiCNumber{};
    FIELDS(uiTargetCID, uiCNumber)
    MESSAGE(SendFriendFllower, 0x2240, 0x6240, .refusal = Refusal::handler)

    struct Answer {
        // Doesn't name who got the flowers, unlike the answer of SendStamina, so the open page has
        // to know.
        int result{};
        std::optional<int> uiFriendPoint{};
        std::optional<std::int64_t> uiMoney{};
        int uiSendGiftLeftTimes{};
        FIELDS(result, uiFriendPoint, uiMoney, uiSendGiftLeftTimes)
    };
};
inline Reply<SendFriendFllower> SendFriendFllowerData;

// ---- invitations --------------------------------------------------------------------------------------------------

struct EnterShareFriend {
    FIELDS()
    MESSAGE(EnterShareFriend, 0x204B, 0x604B, .refusal = Refusal::handler)

    struct Answer {
        int result{};
        std::string code{}, invitedCode{};    // the player's own, and the one that they have bound
        std::vector<std::uint32_t> charIds{}; // whom they have invited
        FIELDS(result, code, invitedCode, charIds)
    };
};
inline Reply<EnterShareFriend> EnterShareFriendData;

struct GetInvitedPlayerInfo {
    // Takes the charIds from the answer of EnterShareFriend. That one gives ids alone, and this
    // second step turns them into entries with names and leaders.
    std::vector<std::uint32_t> charIds{};
    FIELDS(charIds)
    MESSAGE(GetInvitedPlayerInfo, 0x204C, 0x604C, .refusal = Refusal::handler)

    struct Answer {
        int result{};
        std::vector<FriendInfo> simpleInfo{};
        FIELDS(result, simpleInfo)
    };
};
inline Reply<GetInvitedPlayerInfo> GetInvitedPlayerInfoData;

struct GetInvitedGift {
    FIELDS()
    MESSAGE(GetInvitedGift, 0x0000, 0x6800, .refusal = Refusal::handler)
    using Answer = ResultOnly;
};
inline Reply<GetInvitedGift> GetInvitedGiftData;

struct SharePicture {
    int uiTimes{};
    // The options after the codes are designated initializers, which C++ takes only in the order
    // of their declaration, so .overlay stays before .refusal.
    FIELDS(uiTimes)
    MESSAGE(SharePicture, 0x2244, 0x6244, .overlay = Overlay::exempt, .refusal = Refusal::handler)

    struct Answer {
        int result{};
        std::optional<int> uiTodayShareTimes{};
        FIELDS(result, uiTodayShareTimes)
    };
};
inline Reply<SharePicture> SharePictureData;

// ---- chat and mail ------------------------------------------------------------------------------------------------

enum class MessageType { privateLine = 0, publicLine = 1, announcement = 2, mail = 4 };

struct Message {
    // Left unset it is 0, which is privateLine, so a public line has to say so.
    MessageType eMessageType{};
    std::uint32_t uiTargetCID{};
    std::string acTargetName{}, acChat{};
    FIELDS(eMessageType, uiTargetCID, acTargetName, acChat)
    MESSAGE(Message, 0x2224, 0x6224)
    using Answer = ResultOnly;
};
inline Reply<Message> MessageData;

// A push: a line of chat, its text in Base64, or an announcement.
struct ChatPush {
    FIELDS()
    MESSAGE(ChatPush, 0x20AC, 0x60AC, .road = Road::none)

    struct Answer {
        int result{};
        MessageType eMessageType{};
        std::uint32_t uiCID{};
        std::string acSrcName{};
        std::int64_t uiVipExp{}, iCreateTime{};
        // Look at eMessageType before decoding: Base64 belongs to the lines of chat, and an
        // announcement put through it would come out garbled.
        std::string acChat{};
        FIELDS(result, eMessageType, uiCID, acSrcName, uiVipExp, iCreateTime, acChat)
    };
};
inline Reply<ChatPush> ChatPushData;

// A letter in the mailbox.
struct Mail {
    std::uint32_t mailId{};
    DF::MAILTYPE eType{};
    int eStatus{};             // 2: its attachments were taken
    // The larger, the older: 7200 was written two hours before the answer came. Sort upwards for
    // the newest first, and add the time since the answer when showing it later.
    std::int64_t createTime{}; // its age in seconds
    std::string Content{};
    std::vector<DF::MAILATTACHTYPE> eAttachTypes{};
    std::uint32_t srcId{};
    std::string srcName{};
    CharId srcLead{}; // the sender's leader card
    FIELDS(mailId, eType, eStatus, createTime, Content, eAttachTypes, srcId, srcName, srcLead)
};

struct GetMail {
    FIELDS()
    MESSAGE(GetMail, 0x2208, 0x6208)

    struct Answer {
        int result{};
        std::vector<Mail> mails{};
        FIELDS(result, mails)
    };
};
inline Reply<GetMail> GetMailData;

// A push: a letter has come.
struct MailMessage {
    FIELDS()
    MESSAGE(MailMessage, catalogue::never, 0x6802, .road = Road::none)

    struct Answer {
        int result{};
        MessageType eMessageType{};
        Mail mail{};
        FIELDS(result, eMessageType, mail)
    };
};
inline Reply<MailMessage> MailMessageData;

enum class MailUse { take = 2, clearFriends = 4, clearSystem = 5, clearArena = 6 };

struct UseMail {
    std::uint32_t uiMailID{}; // 0 to clear a whole tab
    // Its default of 0 is none of the four uses, so it must be set. The clearing ones go with
    // uiMailID 0, and take with the id of one letter.
    MailUse eOptType{};
    FIELDS(uiMailID, eOptType)
    MESSAGE(UseMail, 0x224E, 0x624E)

    struct Answer {
        int result{};
        std::uint32_t uiMailID{};
        MailUse eOptType{};
        int eStatus{};
        // An empty optional means that no list came, which differs from a list with nothing in it.
        // Test the outer one before going through the inner.
        std::optional<std::vector<Attachment>> eAttachMents{};
        FIELDS(result, uiMailID, eOptType, eStatus, eAttachMents)
    };
};
inline Reply<UseMail> UseMailData;

// What was said lately, for the chat screen and the ticker of the main scene.
struct Chat {
    // A new line goes to the back, so the front is the one to drop when there are too many, which
    // a deque does without moving the rest.
    std::deque<ChatPush::Answer> myChatGGTab; // the oldest first
    std::vector<std::uint32_t> silenced;      // whom the player doesn't want to hear

    // Announcements and mail give false even when nobody is silenced, so a false doesn't mean that
    // the sender is unwanted. An id that stands twice in silenced does no harm, as any count above
    // 0 mutes it.
    bool hears(const ChatPush::Answer& line) const { // what players say, but for those
        const bool isTalk =
            line.eMessageType == MessageType::privateLine || line.eMessageType == MessageType::publicLine;
        return isTalk && std::ranges::count(silenced, line.uiCID) == 0;
    }
};
inline PerLogin<Chat> chat;
