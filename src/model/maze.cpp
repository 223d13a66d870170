/*
 * Collects the rewards of one maze square into a single list: goods only where an id is set, gold
 * and diamonds without such a test.
 */
#include "model/maze.h"

Rewards rewardsOf(const storysTBRow& event) {
    Rewards rewards;
    const auto add = [&rewards](RewardKind kind, CharId id, int count, int lv = 0) {
        // One kind of reward comes back as a list too, so its entries are appended one by one.
        for (const Reward& reward : rewardsOf(kind, id, count, lv)) rewards.push_back(reward);
    };
    if (event.ItemID) add(RewardKind::item, event.ItemID, event.ItemCount);
    if (event.EuqipID) add(RewardKind::equip, event.EuqipID, event.EquipCount, event.EquipLV);
    if (event.CardID) add(RewardKind::card, event.CardID, event.CardCount, event.CardLV);
    add(RewardKind::gold, {}, event.Gold);
    add(RewardKind::diamond, {}, event.Diamonds);
    return rewards;
}
