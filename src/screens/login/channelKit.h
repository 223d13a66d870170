#pragma once

#include "core/session.h"

#include <optional>
#include <string>

// What the distribution channel's kit knows of the player, and how a login with it looks on each channel.
struct KitLogin {
    std::string login{}; // "success" when logged in
    std::string acAccount{}, token{}, param{}, time{}, login_type{};
    FIELDS(login, acAccount, token, param, time, login_type)
};

namespace channelKit {

inline std::optional<KitLogin> login; // as last reported in this run

void refresh(); // asks the kit anew; what doesn't decode counts as none
AccountLogin request(const KitLogin& login);
std::string listChannel(); // the channel as the list of servers knows it

// What the kit wants to know of the player on this server.
void reportRole(const GetGameSeverList::Row& server);
void reportCreation(const GetGameSeverList::Row& server); // of a new role

} // namespace channelKit
