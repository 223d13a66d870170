#include "model/messages/login.h"
#include "server/people.h"

// Invitations by a code.

ANSWER(EnterShareFriend) {
    answer.code = "TY" + std::to_string(100'000 + player(account).m_uiCID);
    answer.invitedCode = account.of<BindingCode>().invitedCode;
    for (std::size_t i = 8; i < people().size(); ++i) answer.charIds.push_back(people()[i].m_uiCID);
}

ANSWER(BindingCode) {
    account.of<BindingCode>() = request;
    answer.invitedCode = request.invitedCode;
}

ANSWER(GetInvitedPlayerInfo) {
    for (const std::uint32_t id : request.charIds)
        if (const OtherPlayer* other = person(id)) answer.simpleInfo.push_back(*other);
}

ANSWER(SharePicture) { answer.uiTodayShareTimes = ++player(account).uiTodayShareTimes; }
