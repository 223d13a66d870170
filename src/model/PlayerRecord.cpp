/*
 * Packs a BackupCamp as three numbers and unpacks it; numbers missing at the end count as 0, so
 * [2, 7] gives {2, 7, false}.
 */
#include "model/PlayerRecord.h"

bool read(const Json& json, BackupCamp& camp) {
    std::vector<int> numbers;
    if (!read(json, numbers)) return false;
    numbers.resize(std::max<std::size_t>(numbers.size(), 3));
    camp = {numbers[0], numbers[1], numbers[2] != 0};
    return true;
}

bool write(Json& json, const BackupCamp& camp) {
    return write(json, std::vector<int>{camp.index, camp.cardSlot, camp.unlocked});
}
