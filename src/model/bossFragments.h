#pragma once

#include "model/PlayerRecord.h"

// Boss cards are composed of fragments, which lie apart from the bag, and then raised: ten levels in each quality.

std::int64_t getBossSuiPianNum(CharId fragment);
void addBossItem(CharId fragment, std::int64_t count);
void deleteBossItem(CharId fragment, std::int64_t count);

// Truces are items that keep robbers away for some hours.
bool isTruce(CharId item);
void prolongTruce(CharId item); // other items do nothing

struct BossStep {
    CharId next{};          // the BossCompose row to pay for
    bool isHighest = false; // there is none any more
};
BossStep getNextBossSuiPianID(CharId boss, bool owned);
