// Prints what is wrong with the rows in src/res, a fault a line, and fails if there is anything.
#include "tables/Table.h"
#include "tables/check.h"

#include <iostream>

int main() {
    gLBL.useBooks(false);
    const std::vector<std::string> faults = tables::faults();
    for (const std::string& fault : faults) std::cout << fault << "\n";
    return faults.empty() ? 0 : 1;
}
