#pragma once

#include "core/session.h"

#include <algorithm>

// What the login screens share.

inline int severIndex = 0;           // the id of the server to enter, never its place in the list
inline bool hasSeenBulletin = false; // since the last login; the settings mark their notice button until then
inline bool entersFromLogin = false; // the main scene begins as after a login

// The chosen server as the list has it. One that has gone gives way to the first.
inline GetGameSeverList::Row chosenServer() {
    const auto& servers = GetGameSeverListDate->data;
    const auto found = std::ranges::find(servers, severIndex, &GetGameSeverList::Row::iSid);
    const GetGameSeverList::Row& row = found == servers.end() ? servers.front() : *found;
    severIndex = row.iSid;
    return row;
}
