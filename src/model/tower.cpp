#include "model/tower.h"

Rewards rewardsOf(const fanPaiRow& card) {
    return rewardsOf(kindOf(card.DrawType), card.RelateID, card.RelateID ? 1 : std::int64_t(card.Value));
}
