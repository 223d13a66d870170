#pragma once

#include <cstddef>
#include <string>
#include <vector>

class TableBase;

namespace tables {

// What is wrong with the rows of all tables: an ID that two rows share, a reference to a row that doesn't exist, a code
// that its enumeration hasn't got. Each fault is a line with the table, the row and the column.
std::vector<std::string> faults();

// What else holds for cards alone: where their pictures lie, and who may stand on one.
std::vector<std::string> cardFaults();

// What stands in a table's text form and the game passes over: a column that the row doesn't have, a value that the
// column can't take.
struct Unread {
    std::size_t row;
    std::string column, why;
};
std::vector<Unread> unreadValues(const TableBase& table);

std::string fault(const std::string& table, const std::string& row, const std::string& column, const std::string& what);

} // namespace tables
