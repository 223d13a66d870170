#include "server/answers/heartbeat.h"

#include "model/messages/social.h"

ANSWER(Beat) {
    if (!account.role) return;
    letOthersTalk(server);
    letOthersFight(server, account);
}
