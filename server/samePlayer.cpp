#include "server/samePlayer.h"

#include <nlohmann/json.hpp>
#include <set>

namespace {

// Countdowns and marks that the client keeps by itself, and progress that it works out from the stages won.
const std::set<std::string> clientsOwn{"beautyIndex",
                                       "HaremGuaItem",
                                       "isXianLinOn",
                                       "m_uiStageID",
                                       "uiProgress", // of the tower: its scene asks for both at each look
                                       "m_uiTowerPro",
                                       "m_uiArenaRanking", // as last shown
                                       "m_uiStageExID",
                                       "m_uiHaremLv",
                                       "uiRestTime",
                                       "uiCheckInIsGet",
                                       "m_kNationStageRedFlag",
                                       "iBossRemainTime",
                                       "iCommonActivityBeginLeftSec",
                                       "iCommonActivityEndLeftSec",
                                       "uiTimelyExtractRemainTime"};

std::string rowText(Json row) {
    if (!row.is_object()) return row.dump();
    for (const std::string& name : clientsOwn) row.erase(name);
    for (Json& value : row)
        if (value.is_number() && value > 0x30000000) value = CharId(value.get<std::uint32_t>()).text();
    return row.dump();
}

std::multiset<std::string> rowsOf(const Json& list) {
    std::multiset<std::string> rows;
    for (const Json& row : list)
        if (!row.is_object() || row.value("m_uiNum", 1) != 0) rows.insert(rowText(row)); // none left is none
    return rows;
}

std::string onlyIn(const std::multiset<std::string>& these, const std::multiset<std::string>& others) {
    constexpr int shown = 5;
    std::string text;
    int count = 0;
    for (const std::string& row : std::set(these.begin(), these.end()))
        if (these.count(row) > others.count(row) && ++count <= shown) text += " " + row;
    return count > shown ? text + " and " + std::to_string(count - shown) + " more" : text;
}

std::string compare(const Json& client, const Json& server) {
    std::string found;
    Json names = client;
    names.update(server);
    for (const auto& [name, unused] : names.items()) {
        const Json mine = client.value(name, Json{}), theirs = server.value(name, Json{});
        if (clientsOwn.contains(name) || mine == theirs) continue;
        if (mine.is_object() && theirs.is_object())
            found += compare(mine, theirs);
        else if (!mine.is_structured() || !theirs.is_structured())
            found += name + ": client " + mine.dump() + ", server " + theirs.dump() + "\n";
        else if (const auto here = rowsOf(mine), there = rowsOf(theirs); here != there)
            found += name + ": only client" + onlyIn(here, there) + ", only server" + onlyIn(there, here) + "\n";
    }
    return found;
}

} // namespace

std::string differences(const LocalServer::Account& account) {
    Json client, server;
    write(client, *roleDate);
    write(server, *account.role);
    return compare(client, server);
}
