#include "core/session.h"

#include "core/game.h"
#include "core/replies.h"
#include "core/sessionEnd.h"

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

HANDLER_OF_ALL(InfoMessage) {
    if (answer.result == 0 || game.isInLogin()) return;
    endSession(reasonFor(answer.result));
}

HANDLER_OF_ALL(Beat) {
    if (answer.result != 0 && !game.isPopToLogin) endSession("backLogin");
}
