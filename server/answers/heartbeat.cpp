#include "server/answers/heartbeat.h"

#include "model/messages/social.h"

// The game's heartbeat, with which the world goes on.
ANSWER(Beat) {
    if (!account.role) return;
    letOthersTalk(server);
    letOthersFight(server, account);
}
