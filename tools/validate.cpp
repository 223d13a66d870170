// Prints what is wrong with the rows in src/res, and which of their columns nobody heeds, a fault a line, and fails if
// there is anything.
#include "model/sources.h"
#include "tables/Table.h"
#include "tables/check.h"
#include "tools/readers.h"

#include <algorithm>
#include <iostream>

int main() {
    gLBL.useBooks(false);
    std::vector<std::string> faults = tables::faults();
    std::ranges::move(sourceFaults(), std::back_inserter(faults));
    std::ranges::move(ColumnReaders().faults(), std::back_inserter(faults));
    for (const std::string& fault : faults) std::cout << fault << "\n";
    return faults.empty() ? 0 : 1;
}
