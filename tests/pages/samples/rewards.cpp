#include "model/reveals.h"
#include "tables/Item.h"
#include "tests/pages/sample.h"

static Rewards everyItem() {
    Rewards rewards;
    for (const ItemRow& item : tb::Item)
        rewards.push_back({.kind = DF::DROPTYPE::ESTAGEDROPTYPE_ITEM, .id = item.ID, .num = 88});
    return rewards;
}

SAMPLE(commEffect) { return Reveal{.reward = {.kind = DF::DROPTYPE::ESTAGEDROPTYPE_CARD, .id = "W003"_id, .lv = 8}}; }
SAMPLE(HaveTwoCardCommEffect) {
    return Rewards{{.kind = DF::DROPTYPE::ESTAGEDROPTYPE_CARD, .id = "H002"_id},
                   {.kind = DF::DROPTYPE::ESTAGEDROPTYPE_CARD, .id = "H003"_id}};
}
SAMPLE(GetItemReward) { return RewardReveal{everyItem(), "恭喜获得"}; }
SAMPLE(rewardPreview) { return everyItem(); }
