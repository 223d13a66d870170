/*
 * Turns what the channel's kit reports into a login request, and tells the kit about the player's
 * role as JSON. refresh() fills the shared login, whose value the caller checks and passes to
 * request(). Channel names and the extra parameter vary with the configured channel.
 */
#include "screens/login/channelKit.h"

#include "core/config.h"
#include "engine/native/bridge.h"
#include "model/levels.h"

namespace channelKit {
namespace {

// Designated initialisers must follow this order of fields. reportRole() leaves partyName and
// submitType at their defaults.
struct RoleReport {
    std::string roleId{}, roleName{}, roleLevel{};
    int roleVipLevel{}, zoneId{};
    std::string zoneName{};
    std::int64_t balance{};
    std::string partyName{"魏"}, acAccount{}, submitType{"Account"};
    FIELDS(roleId, roleName, roleLevel, roleVipLevel, zoneId, zoneName, balance, partyName, acAccount, submitType)
};

struct CreationReport {
    int zoneId{};
    std::string submitType{"CreateChar"};
    FIELDS(zoneId, submitType)
};

// One channel splits by the kind of login: on qelt, from_ombra gives qeltom and another
// login_type, even an empty one, gives qelttv.
std::string wireChannel(const KitLogin& login) {
    if (config.isChannel({"qelt"})) return login.login_type == "from_ombra" ? "qeltom" : "qelttv";
    return listChannel();
}

// An empty optional means that the channel has no such parameter, unlike an empty string that came
// from the kit.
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
    // An empty name leaves the field as AccountLogin sets it.
    if (!login.acAccount.empty()) request.acAccount = login.acAccount;
    request.acSession = login.token;
    request.param = extraParam(login);
    return request;
}

void reportRole(const GetGameSeverList::Row& server) {
    const PlayerRecord& role = player();
    bridge().sdk->submitExtendData(toJson(RoleReport{.roleId = std::to_string(role.m_uiCID),
                                                     .roleName = role.m_acPlayerName,
                                                     .roleLevel = std::to_string(getCampLv(0)),
                                                     .roleVipLevel = getVipRank(),
                                                     .zoneId = server.iSid,
                                                     .zoneName = server.acName,
                                                     .balance = role.m_uiMoney,
                                                     .acAccount = role.m_acAccount}));
}

void reportCreation(const GetGameSeverList::Row& server) {
    // Other channels get no report of a new role.
    if (config.isChannel({"nuvo"})) bridge().sdk->submitExtendData(toJson(CreationReport{.zoneId = server.iSid}));
}

} // namespace channelKit
