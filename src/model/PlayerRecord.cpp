#include "model/PlayerRecord.h"

void read(const Json& json, BackupCamp& camp) {
    std::vector<int> numbers;
    read(json, numbers);
    numbers.resize(std::max<std::size_t>(numbers.size(), 3));
    camp = {numbers[0], numbers[1], numbers[2] != 0};
}

bool write(Json& json, const BackupCamp& camp) {
    return write(json, std::vector<int>{camp.index, camp.cardSlot, camp.unlocked});
}
