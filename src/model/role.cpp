#include "model/role.h"

#include "core/ZuGameRet.h"
#include "core/config.h"
#include "core/events/links.h"
#include "core/game.h"
#include "core/perLogin.h"
#include "engine/base/clock.h"
#include "model/PlayerRecord.h"

#include <optional>

bool askForRole(RequestCore::Options options, RequestCore::Ending ending) {
    return lr.req(GetRoleInfo{config.config_acDeviceModel, config.config_acResolution, config.config_acISP,
                              config.config_eNetworkType, config.config_eVersion, config.targetPlatform,
                              config.versionStr()},
                  options, std::move(ending));
}

// ---- after a lost answer ------------------------------------------------------------------------------------------

namespace {

// The player may have more than the client knows.
struct Doubt {
    std::optional<double> from; // on the steady clock
};
PerLogin<Doubt> doubt;

// Whoever asks again for what was lost comes first: the whole role, last of all, holds that as well.
void beInDoubt() {
    constexpr double forThoseWhoAskAgain = 2;
    doubt.from = theClock().steadySeconds() + forThoseWhoAskAgain;
}

void clearUp() {
    if (!doubt.from || theClock().steadySeconds() < *doubt.from || !hasPlayer()) return;
    const bool isSent = askForRole({.isVisible = false}, [](int result) {
        if (result == noAnswer) beInDoubt();
    });
    if (isSent) doubt.from.reset();
}

} // namespace

AT_STARTUP(askAfterLosses) {
    game.on<AnswerLost>(game, [](const AnswerLost&) { beInDoubt(); });
    game.timer.forever([](int) { clearUp(); });
}
