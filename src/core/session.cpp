#include "core/session.h"

#include "core/Layers.h"
#include "core/config.h"
#include "core/game.h"
#include "core/hardCoded.h"
#include "core/lr.h"
#include "core/pages.h"
#include "core/replies.h"

#include <algorithm>

// Handlers of the session's messages; those that only keep their answer need none.

namespace {

const char* reasonFor(int result) {
    switch (result) {
    case 2: return "backLogin002";
    case 4: return "backLogin001";
    case 6: return "backLogin005";
    default: return "backLogin";
    }
}

} // namespace

HANDLER(InfoMessage) {
    if (answer.result == 0 || game.isInLogin()) return;
    pages::show("popReconnectionLayout", PopReconnection{hardCoded(reasonFor(answer.result))}, Layers::reconnection);
    game.isPopToLogin = true;
}

HANDLER(Beat) {
    if (answer.result == 0 || game.isPopToLogin) return;
    pages::show("popReconnectionLayout", PopReconnection{hardCoded("backLogin")}, Layers::reconnection);
    game.isPopToLogin = true;
}
