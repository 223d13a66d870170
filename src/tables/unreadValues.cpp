/*
 * Compares a table's JSON file with what the loaded rows give back as text, and lists the columns
 * and values that got lost on the way.
 */
#include "engine/base/files.h"
#include "tables/Table.h"
#include "tables/check.h"

#include <algorithm>
#include <cmath>
#include <nlohmann/json.hpp>

namespace tables {
namespace {

// Whether the game has taken what the file says. It keeps IDs as numbers.
bool isTaken(const Json& written, const Json& known) {
    if (written.is_array())
        return written.size() == known.size() && std::equal(written.begin(), written.end(), known.begin(), isTaken);
    if (written.is_number() && known.is_number()) {
        const double value = written, taken = known;
        // The tolerance grows with the value: 1000 may be off by 0.000001, but a written 0 must
        // come back as exactly 0.
        return std::abs(value - taken) <= 1e-9 * std::abs(value);
    }
    CharId id;
    return written == known || (written.is_string() && known.is_number() && read(written, id) && known == id.number());
}

} // namespace

std::vector<Unread> unreadValues(const TableBase& table) {
    // A missing file counts as an empty list and so yields no findings. The loop below stops at
    // the shorter of file and table, because rows are paired by position.
    const auto rows = Json::parse(files::read("src/res/" + table.name() + ".json").value_or("[]"), nullptr, false);
    std::vector<Unread> unread;
    for (std::size_t row = 0; row < rows.size() && row < table.count(); ++row) {
        const Json known = Json::parse(table.textOf(row));
        for (const auto& [column, value] : rows[row].items()) {
            if (!known.contains(column))
                unread.push_back({row, column, "there is no such column"});
            else if (!isTaken(value, known[column]))
                unread.push_back({row, column, value.dump() + " doesn't fit"});
        }
    }
    return unread;
}

} // namespace tables
