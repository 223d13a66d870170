#pragma once

#include <string>
#include <vector>

namespace tables {

// What is wrong with the rows of all tables: an ID that two rows share, a reference to a row that doesn't exist. Each
// fault is a line with the table, the row and the column.
std::vector<std::string> faults();

} // namespace tables
