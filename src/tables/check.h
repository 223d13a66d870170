#pragma once

#include <string>
#include <vector>

namespace tables {

// What is wrong with the rows of all tables: an ID that two rows share, a reference to a row that doesn't exist, a code
// that its enumeration hasn't got. Each fault is a line with the table, the row and the column.
std::vector<std::string> faults();

// What else holds for cards alone: where their pictures lie, and who may stand on one.
std::vector<std::string> cardFaults();

std::string fault(const std::string& table, const std::string& row, const std::string& column, const std::string& what);

} // namespace tables
