#include "model/maze.h"

Rewards rewardsOf(const storysTBRow& event) {
    using enum DF::DROPTYPE;
    Rewards rewards;
    const auto add = [&rewards](DF::DROPTYPE kind, CharId id, int count, int lv = 0) {
        for (const Reward& reward : rewardsOf(kind, id, count, lv)) rewards.push_back(reward);
    };
    if (event.ItemID) add(ESTAGEDROPTYPE_ITEM, event.ItemID, event.ItemCount);
    if (event.EuqipID) add(ESTAGEDROPTYPE_EQUIP, event.EuqipID, event.EquipCount, event.EquipLV);
    if (event.CardID) add(ESTAGEDROPTYPE_CARD, event.CardID, event.CardCount, event.CardLV);
    add(ESTAGEDROPTYPE_GOLD, {}, event.Gold);
    add(ESTAGEDROPTYPE_DIAMOND, {}, event.Diamonds);
    return rewards;
}
