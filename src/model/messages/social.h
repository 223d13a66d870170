#pragma once

#include "core/session.h"
#include "model/PlayerRecord.h"
#include "model/rewards.h"

#include <deque>

// The messages of friends, sharing, chat and mail.

// Another player in a list.
struct FriendInfo {
    std::uint32_t m_uiCID{};
    std::string m_acPlayerName{};
    CharId m_uiLeaderID{};
    std::int64_t m_uiEXP{}, m_uiShenbing{};
    int m_uiIsCanBeSend{}, m_uiTowerPro{};
    FIELDS(m_uiCID, m_acPlayerName, m_uiLeaderID, m_uiEXP, m_uiShenbing, m_uiIsCanBeSend, m_uiTowerPro)
};

struct OtherPlayerInfo {
    std::uint32_t uiTargetCID{};
    std::optional<int> uiType{};
    FIELDS(uiTargetCID, uiType)
    MESSAGE(OtherPlayerInfo)

    struct Answer {
        int result{}, SendGiftLeftTimes{};
        FIELDS(result, SendGiftLeftTimes)
    };
};
inline Reply<OtherPlayerInfo> OtherPlayerInfoData;

// Its friendList is the player's list of friends.
struct QueryFriend {
    FIELDS()
    MESSAGE(QueryFriend)

    struct Answer {
        int result{};
        std::vector<FriendInfo> friendList{};
        int uiSendLeftNum{};
        FIELDS(result, friendList, uiSendLeftNum)
    };
};
inline Reply<QueryFriend> queryFriendData;

struct FindGroom {
    FIELDS()
    MESSAGE(FindGroom)

    struct Answer {
        int result{};
        std::vector<FriendInfo> friendList{};
        FIELDS(result, friendList)
    };
};
inline Reply<FindGroom> findGroomData;

struct FollowFriend {
    std::vector<std::uint32_t> uiTargetID{};
    int iSize{};
    FIELDS(uiTargetID, iSize)
    MESSAGE(FollowFriend)

    struct Answer {
        int result{};
        std::vector<std::uint32_t> uiTargetID{};
        std::vector<int> uiTowerPro{};
        FIELDS(result, uiTargetID, uiTowerPro)
    };
};
inline Reply<FollowFriend> followFriendData;

struct FollowFriendName {
    std::string cTargetName{};
    FIELDS(cTargetName)
    MESSAGE(FollowFriendName)

    struct Answer {
        int result{};
        FriendInfo kSimPlayer{};
        FIELDS(result, kSimPlayer)
    };
};
inline Reply<FollowFriendName> FollowFriendNameData;

struct UnfollowFriend {
    std::uint32_t uiTargetID{};
    FIELDS(uiTargetID)
    MESSAGE(UnfollowFriend)

    struct Answer {
        int result{};
        std::uint32_t uiTargetCID{};
        FIELDS(result, uiTargetCID)
    };
};
inline Reply<UnfollowFriend> UnfollowFriendData;

struct SendStamina {
    std::uint32_t uiTarget{};
    FIELDS(uiTarget)
    MESSAGE(SendStamina)

    struct Answer {
        int result{};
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
    MESSAGE(SendFriendFllower)

    struct Answer {
        int result{};
        std::optional<int> uiFriendPoint{};
        std::optional<std::int64_t> uiMoney{};
        int uiSendGiftLeftTimes{};
        FIELDS(result, uiFriendPoint, uiMoney, uiSendGiftLeftTimes)
    };
};
inline Reply<SendFriendFllower> SendFriendFllowerData;

struct EnterShareFriend {
    FIELDS()
    MESSAGE(EnterShareFriend)

    struct Answer {
        int result{};
        std::string code{}, invitedCode{};
        std::vector<std::uint32_t> charIds{};
        FIELDS(result, code, invitedCode, charIds)
    };
};
inline Reply<EnterShareFriend> EnterShareFriendData;

struct GetInvitedPlayerInfo {
    std::vector<std::uint32_t> charIds{};
    FIELDS(charIds)
    MESSAGE(GetInvitedPlayerInfo)
    using Answer = ResultOnly;
};
inline Reply<GetInvitedPlayerInfo> GetInvitedPlayerInfoData;

struct GetInvitedGift {
    FIELDS()
    MESSAGE(GetInvitedGift)
    using Answer = ResultOnly;
};
inline Reply<GetInvitedGift> GetInvitedGiftData;

struct SharePicture {
    int uiTimes{};
    FIELDS(uiTimes)
    MESSAGE(SharePicture)

    struct Answer {
        int result{};
        std::optional<int> uiTodayShareTimes{};
        FIELDS(result, uiTodayShareTimes)
    };
};
inline Reply<SharePicture> SharePictureData;

struct Message {
    int eMessageType{};
    std::uint32_t uiTargetCID{};
    std::string acTargetName{}, acChat{};
    FIELDS(eMessageType, uiTargetCID, acTargetName, acChat)
    MESSAGE(Message)
    using Answer = ResultOnly;
};
inline Reply<Message> MessageData;

// A line of chat (0 private, 1 public; the text is Base64) or an announcement (2).
struct ChatPush {
    FIELDS()
    MESSAGE(ChatPush)

    struct Answer {
        int result{}, eMessageType{};
        std::uint32_t uiCID{};
        std::string acSrcName{};
        std::int64_t uiVipExp{}, iCreateTime{};
        std::string acChat{};
        FIELDS(result, eMessageType, uiCID, acSrcName, uiVipExp, iCreateTime, acChat)
    };
};
inline Reply<ChatPush> ChatPushData;

// A letter in the mailbox.
struct Mail {
    std::uint32_t uiMailID{};
    int eMailType{};
    std::uint32_t uiSrcCID{};
    std::string acSrcName{}, acContent{};
    std::int64_t createTime{};
    int eStatus{};
    FIELDS(uiMailID, eMailType, uiSrcCID, acSrcName, acContent, createTime, eStatus)
};

struct GetMail {
    FIELDS()
    MESSAGE(GetMail)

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
    MESSAGE(MailMessage)

    struct Answer {
        int result{}, eMessageType{};
        Mail mail{};
        FIELDS(result, eMessageType, mail)
    };
};
inline Reply<MailMessage> MailMessageData;

struct UseMail {
    std::uint32_t uiMailID{};
    int eOptType{};
    FIELDS(uiMailID, eOptType)
    MESSAGE(UseMail)

    struct Answer {
        int result{};
        std::uint32_t uiMailID{};
        int eOptType{}, eStatus{};
        std::optional<std::vector<Attachment>> eAttachMents{};
        FIELDS(result, uiMailID, eOptType, eStatus, eAttachMents)
    };
};
inline Reply<UseMail> UseMailData;

// What was said lately, for the chat screen and the ticker of the main scene.
struct Chat {
    std::deque<ChatPush::Answer> myChatGGTab; // the oldest first
    std::vector<std::uint32_t> pinbiTab;      // whom the player doesn't want to hear
};
inline Chat chat;
