/*
 * Gives the reward pages a single card, a pair of cards or a long list of items.
 */
#include "model/reveals.h"
#include "tables/Item.h"
#include "tests/pages/sample.h"

// One reward for each row of the item table, so the list grows along with the table.
static Rewards everyItem() {
    Rewards rewards;
    for (const ItemRow& item : tb::Item) rewards.push_back({.kind = RewardKind::item, .id = item.ID, .num = 88});
    return rewards;
}

SAMPLE(commEffect) { return Reveal{.reward = {.kind = RewardKind::card, .id = "W003"_id, .lv = 8}}; }
SAMPLE(HaveTwoCardCommEffect) {
    return Rewards{{.kind = RewardKind::card, .id = "H002"_id}, {.kind = RewardKind::card, .id = "H003"_id}};
}
SAMPLE(GetItemReward) { return RewardReveal{everyItem(), "恭喜获得"}; }
SAMPLE(rewardPreview) { return everyItem(); }
