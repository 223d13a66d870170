/*
 * Ends a session by keeping the reason, marking the game and opening the dialog. The kept reason
 * lets showSessionEnd open it again on a later scene, until forgetAll clears it.
 */
#include "core/sessionEnd.h"

#include "core/Layers.h"
#include "core/game.h"
#include "core/hardCoded.h"
#include "core/lr.h"
#include "core/pages.h"
#include "core/perLogin.h"
#include "engine/scene/Director.h"

namespace {

PerLogin<std::string> reason;
constexpr const char* dialog = "popReconnectionLayout";

void show() { pages::show(dialog, PopReconnection{hardCoded(reason)}, Layers::reconnection); }

} // namespace

void endSession(std::string_view why) {
    reason = why;
    game.isPopToLogin = true;
    lr.forgetRequest();
    lr.removeLoadLayout();
    show();
}

void showSessionEnd() {
    const Scene* scene = director.running();
    // Looking for the dialog first keeps a second one from being stacked on it.
    if (!reason.empty() && !game.isInLogin() && scene && !scene->find(dialog)) show();
}
