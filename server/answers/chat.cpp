#include "core/DF/results.h"
#include "engine/base/bytes.h"
#include "model/messages/social.h"
#include "server/answers/Mailbox.h"
#include "server/calendar.h"
#include "server/people.h"

// What players say to all, and to each other.

// Everybody hears the public chat. Who gets a private line or a letter writes back.
ANSWER(Message) {
    // The number may still be that of somebody whom the player has touched before typing another name.
    const OtherPlayer* target =
        request.acTargetName.empty() ? person(request.uiTargetCID) : person(request.acTargetName);
    if (request.eMessageType != MessageType::publicLine && !target) throw Refused{DF::nobody};
    if (request.eMessageType == MessageType::mail) {
        const Mail& reply =
            account.of<Mailbox>().add(DF::MAILTYPE::SMT_FRIEND_MESSAGE, "来信收到，多谢主公挂念。", {}, target);
        return announce(server, account, reply);
    }
    const auto say = [&](const OtherPlayer& speaker, const std::string& text) {
        server.push<ChatPush>({.eMessageType = request.eMessageType,
                               .uiCID = speaker.m_uiCID,
                               .acSrcName = speaker.m_acPlayerName,
                               .uiVipExp = speaker.m_uiVipExp,
                               .iCreateTime = secondOfDay(),
                               .acChat = text});
    };
    say(seenByOthers(player(account)), request.acChat);
    if (request.eMessageType == MessageType::privateLine) say(*target, bytes::toBase64("末将在此！"));
}
