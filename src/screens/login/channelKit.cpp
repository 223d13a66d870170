#include "screens/login/channelKit.h"

#include "core/config.h"
#include "engine/native/bridge.h"

namespace channelKit {
namespace {

std::string wireChannel(const KitLogin& login) {
    if (config.isChannel({"qelt"})) return login.login_type == "from_ombra" ? "qeltom" : "qelttv";
    return listChannel();
}

std::optional<std::string> extraParam(const KitLogin& login) {
    if (config.isChannel({"yarbo"})) return login.time;
    if (config.isChannel({"qelt", "krobex", "caspi", "tolm", "semb"})) return login.param;
    return std::nullopt;
}

} // namespace

void refresh() { login = fromJson<KitLogin>(bridge().sdk->getLoginInfo()); }

std::string listChannel() {
    return config.isChannel({"parn"}) && config.PLATFORMVER == "02" ? "wurn" : config.PLATFORM;
}

AccountLogin request(const KitLogin& login) {
    AccountLogin request{.eDeviceType = config.targetPlatform, .acUID = config.mac, .acChannel = wireChannel(login)};
    if (!login.acAccount.empty()) request.acAccount = login.acAccount;
    request.acSession = login.token;
    request.param = extraParam(login);
    return request;
}

} // namespace channelKit
