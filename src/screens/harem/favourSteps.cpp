/*
 * Turns one level of a beauty into the icon, name and text that a list can show. rewardOf()
 * decides the way: a present is looked up in the table of its kind, and a level without one is
 * taken for a skill of her card. A row that isn't found gives an empty step.
 */
#include "screens/harem/favourSteps.h"

#include "model/inventory.h"
#include "model/rewards.h"
#include "tables/Harem.h"
#include "tables/Skill.h"
#include "widgets/icons.h"

namespace {

const SkillRow* skillOf(const HaremRow& level) {
    const std::vector<CharId>& skills = getCardForID(level.CardID).Skills;
    // RelativeCount counts from 1. A 0 wraps to a huge number here, so the test against size()
    // turns it away as well.
    const auto number = std::size_t(level.RelativeCount - 1);
    return number < skills.size() ? tb::Skill.find(skills[number]) : nullptr;
}

template <class Row> FavourStep told(const Row* row, std::string Row::*about) {
    return row ? FavourStep{{}, row->Name, row->*about} : FavourStep{};
}

FavourStep told(const Reward& reward) {
    switch (reward.kind) {
    case RewardKind::equip: return told(tb::Equip.find(reward.id), &EquipRow::Discribe);
    case RewardKind::item: return told(tb::Item.find(reward.id), &ItemRow::Dec);
    case RewardKind::card: return told(tb::Card.find(reward.id), &CardRow::Intro);
    default: return {{}, reward.kind == RewardKind::gold ? "金币" : "钻石", std::to_string(reward.num)};
    }
}

} // namespace

FavourStep favourStep(const HaremRow& level) {
    if (const std::optional<Reward> reward = rewardOf(level)) {
        FavourStep step = told(*reward);
        step.icon = getRewardNode(*reward, false);
        return step;
    }
    const SkillRow* skill = skillOf(level);
    FavourStep step = told(skill, &SkillRow::Desc);
    if (skill) step.icon = getSkillNode(*skill);
    return step;
}
