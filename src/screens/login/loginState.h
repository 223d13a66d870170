#pragma once

#include "core/config.h"
#include "core/lr.h"
#include "core/session.h"
#include "model/PlayerRecord.h"

#include <algorithm>

// What the login screens share.

inline int serverIndex = 0;          // the id of the server to enter, never its place in the list
inline bool hasSeenBulletin = false; // since the last login; the settings mark their notice button until then
inline bool entersFromLogin = false; // the main scene begins as after a login

// The chosen server as the list has it. One that has gone gives way to the first.
inline GetGameSeverList::Row chosenServer() {
    const auto& servers = GetGameSeverListData->data;
    if (servers.empty()) return {}; // the list that came last was none
    const auto found = std::ranges::find(servers, serverIndex, &GetGameSeverList::Row::iSid);
    const GetGameSeverList::Row& row = found == servers.end() ? servers.front() : *found;
    serverIndex = row.iSid;
    return row;
}
