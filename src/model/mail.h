#pragma once

#include "model/messages/social.h"

// The tab of the mailbox that a letter lies in, named by what clears it.
inline MailUse tabOf(DF::MAILTYPE kind) {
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
