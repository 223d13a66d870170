/*
 * Lays out what a spirit can be fed and keeps track of what the player has picked. lay must come
 * first, as it sets the eater and empties the picks; taps then change them and report through
 * changed_, and exp and request read the result.
 */
#include "screens/spirits/SpiritMeal.h"

#include "core/notices.h"
#include "model/inventory.h"
#include "widgets/Screen.h"
#include "widgets/growingList.h"
#include "widgets/icons.h"

#include <algorithm>
#include <numeric>

namespace {

constexpr Color left{125, 125, 125}, taken{255, 255, 255};

} // namespace

bool SpiritMeal::lay(const MeachineInfo& eater) {
    constexpr std::size_t atOnce = 16;
    eater_ = eater;
    picked_.clear();
    const std::vector<SpiritFood> food = foodFor(eater.m_iSlotId);
    // The food is copied into the function, because cells beyond the first sixteen may be made
    // after lay has returned.
    fillList(
        list_, food.size(), [this, food](std::size_t i) { return cell(food[i]); }, atOnce);
    return !food.empty();
}

int SpiritMeal::exp() const {
    // The sum starts from the eater's own experience: 300 with foods worth 50 and 20 gives 370.
    return std::accumulate(picked_.begin(), picked_.end(), eater_.m_uiMeachineExp,
                           [](int sum, const SpiritFood& food) { return sum + food.exp; });
}

XianLingShengJi SpiritMeal::request() const {
    XianLingShengJi request{.uiLvUpSolt = eater_.m_iSlotId};
    for (const SpiritFood& food : picked_) {
        // The two lists run in step: the kind and the slot at one index describe the same food.
        request.iType.push_back(food.kind);
        request.iValue.push_back(food.slot);
    }
    return request;
}

Ref<Widget> SpiritMeal::cell(const SpiritFood& food) {
    Ref<Panel> cell = make<Panel>();
    cell->setSize({iconSide, 122});
    Widget& icon = cell->add(food.kind == SpiritFood::equipment
                                 ? getEquipNode(getEquipForID(food.id), food.lv, {.showsName = true, .shines = false})
                                 : getXianLingNode(food.id));
    icon.place() = {.top = 0};
    icon.setColor(left);
    Text& worth =
        cell->add(make<Text>("+" + std::to_string(food.exp), TextStyle{.size = 20, .color = Color::hex(0x6B3A1E)}));
    worth.place() = {.bottom = 0, .centreX = 0};
    Screen::bind(*cell, [this, food, icon = &icon] { tapped(food, *icon); });
    return cell;
}

void SpiritMeal::tapped(const SpiritFood& food, Widget& icon) {
    constexpr std::size_t most = 10;
    // A slot number alone is not enough, as equipment and spirits are told apart by their kind.
    const auto isIt = [&food](const SpiritFood& one) { return one.kind == food.kind && one.slot == food.slot; };
    const bool isPicked = std::ranges::any_of(picked_, isIt);
    if (isPicked) {
        std::erase_if(picked_, isIt);
    } else {
        const xianlingRow* highest = tb::xianlingAt.find(eater_.m_uiMeachineId, highestSpiritLv);
        if (picked_.size() >= most) return say("最多只能选择%d个材料~", int(most));
        // The test looks at the experience before this food is added, so the last pick may
        // overshoot: with 1000 needed and 990 reached, a food worth 50 is still taken, and the
        // next refused. Without a row for the highest level only the limit of ten holds. Taking
        // food back skips both tests.
        if (highest && exp() >= highest->MeachineExp) return say("经验已经足够升到最高级啦~");
        picked_.push_back(food);
    }
    // A refusal has returned by now, so colour and callback follow only a real change.
    icon.setColor(isPicked ? left : taken);
    changed_();
}
