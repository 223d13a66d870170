#include "model/role.h"

#include "core/ZuGameRet.h"
#include "core/config.h"
#include "core/events/answers.h"
#include "core/events/links.h"
#include "core/game.h"
#include "core/perLogin.h"
#include "model/PlayerRecord.h"

bool askForRole(RequestCore::Options options, RequestCore::Ending ending) {
    return lr.req(GetRoleInfo{config.config_acDeviceModel, config.config_acResolution, config.config_acISP,
                              config.config_eNetworkType, config.config_eVersion, config.targetPlatform,
                              config.versionStr()},
                  options, std::move(ending));
}

// ---- after a lost answer ------------------------------------------------------------------------------------------

namespace {

struct Doubt {
    bool isThere = false; // the player may have more than the client knows
};
PerLogin<Doubt> doubt;

void clearUp() {
    if (!doubt.isThere || !hasPlayer()) return;
    doubt.isThere = !askForRole({.isVisible = false}, [](int result) { doubt.isThere = result == noAnswer; });
}

} // namespace

AT_STARTUP(askAfterLosses) {
    game.on<AnswerLost>(game, [](const AnswerLost&) { doubt.isThere = true; });
    game.on<ServerMsg>(game, [](const ServerMsg&) { clearUp(); }); // the road is free just then
}
