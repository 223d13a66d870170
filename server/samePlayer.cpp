/*
 * Compares the client's player with the server's and describes what isn't equal; an empty text
 * means that nothing was found. differences turns both records into Json, compare walks them field
 * by field and goes down into objects, and lists are held against each other as bags of row texts,
 * so order doesn't count but number does. contradictions then looks at the server's record alone.
 */
#include "server/samePlayer.h"

#include "tables/Card.h"

#include <algorithm>
#include <cstdlib>
#include <map>
#include <nlohmann/json.hpp>
#include <set>
#include <string_view>

namespace {

// What need not be equal, and why.
const std::map<std::string, const char*, std::less<>> clientsOwn{
    {"beautyIndex", "a mark of the client's own"},
    {"HaremGuaItem", "a mark of the client's own"},
    {"isXianLinOn", "a mark of the client's own"},
    {"m_uiArenaRanking", "as last shown: others fight too"},
    {"uiRestTime", "nobody reads it"},
    {"iCommonActivityBeginLeftSec", "the list of activities tells of the next one"},
    {"iCommonActivityEndLeftSec", "the list of activities tells of the next one"}};

// Answers tell how many seconds are left, and may be on their way for as long as the client waits for them.
constexpr std::string_view moments[]{"iBossRemainTime", "uiTimelyExtractRemainTime"};

bool isSameMoment(std::string_view name, const Json& mine, const Json& theirs) {
    constexpr int longestWay = 17;
    // The type tests stand before get, since a field that one side lacks is null here. The limit
    // is inclusive: 7200 and 7183 count as the same, 7200 and 7182 don't.
    return std::ranges::count(moments, name) > 0 && mine.is_number() && theirs.is_number() &&
           std::abs(mine.get<int>() - theirs.get<int>()) <= longestWay;
}

std::string rowText(Json row) {
    if (!row.is_object()) return row.dump();
    for (const auto& [name, reason] : clientsOwn) row.erase(name);
    for (Json& value : row)
        if (value.is_number() && value > 0x30000000) value = CharId(value.get<std::uint32_t>()).text();
    return row.dump();
}

std::multiset<std::string> rowsOf(const Json& list) {
    std::multiset<std::string> rows;
    // A row without m_uiNum counts as 1 and stays.
    for (const Json& row : list)
        if (!row.is_object() || row.value("m_uiNum", 1) != 0) rows.insert(rowText(row)); // none left is none
    return rows;
}

std::string onlyIn(const std::multiset<std::string>& these, const std::multiset<std::string>& others) {
    constexpr int shown = 5;
    std::string text;
    int count = 0;
    // The set visits each text once, so a row that is here three times and there once is named
    // once. Seven such rows print five and then "and 2 more".
    for (const std::string& row : std::set(these.begin(), these.end()))
        if (these.count(row) > others.count(row) && ++count <= shown) text += " " + row;
    return count > shown ? text + " and " + std::to_string(count - shown) + " more" : text;
}

std::string compare(const Json& client, const Json& server) {
    std::string found;
    // The names of both sides together, so that a field which only one side has is compared with
    // null instead of being passed over.
    Json names = client;
    names.update(server);
    for (const auto& [name, unused] : names.items()) {
        const Json mine = client.value(name, Json{}), theirs = server.value(name, Json{});
        if (clientsOwn.contains(name) || mine == theirs || isSameMoment(name, mine, theirs)) continue;
        if (mine.is_object() && theirs.is_object())
            found += compare(mine, theirs);
        else if (!mine.is_structured() || !theirs.is_structured())
            found += name + ": client " + mine.dump() + ", server " + theirs.dump() + "\n";
        else if (const auto here = rowsOf(mine), there = rowsOf(theirs); here != there)
            found += name + ": only client" + onlyIn(here, there) + ", only server" + onlyIn(there, here) + "\n";
    }
    return found;
}

// What both sides have forgotten to change is equal too, but doesn't follow from the rest of the record any more.
std::string contradictions(const PlayerRecord& role) {
    std::string found;
    for (const CardInfo& card : role.m_kCards) {
        // Slot 0 is the leader, whom newRole enters in no album.
        if (card.m_iSlotId == 0 || tb::Card[card.m_uiCardId].Visible != 1) continue;
        const VolumeCard* known = rowWith(role.m_kVolume, &VolumeCard::uiCardId, card.m_uiCardId);
        // The album may know more than the card but not less: a card at 5 with 3 in the album is
        // reported, a card at 3 with 5 isn't.
        if (!known || known->uiCardLv < card.m_uiCardLv)
            found += "the album doesn't know " + card.m_uiCardId.text() + " +" + std::to_string(card.m_uiCardLv) + "\n";
    }
    return found;
}

} // namespace

std::string differences(const LocalServer::Account& account) {
    Json client, server;
    write(client, *roleDate);
    write(server, *account.role);
    return compare(client, server) + contradictions(*account.role->player);
}
