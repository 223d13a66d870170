/*
 * Lays rewards out from left to right, each an icon with its amount behind it if it is counted,
 * and makes the strip exactly as wide as they need.
 */
#include "widgets/RewardStrip.h"

#include "widgets/icons.h"

#include <algorithm>
#include <string>

namespace {

bool isCounted(const Reward& reward) { return reward.kind != RewardKind::card && reward.kind != RewardKind::equip; }

// Shortens whole multiples of 10,000 alone, so that no digits get lost: 50,000 becomes "5W",
// 55,000 stays "55000".
std::string amount(const Reward& reward, bool shortens) {
    constexpr std::int64_t tenThousand = 10'000;
    if (!shortens || reward.num < tenThousand || reward.num % tenThousand != 0) return std::to_string(reward.num);
    return std::to_string(reward.num / tenThousand) + "W";
}

} // namespace

RewardStrip::RewardStrip(const Rewards& rewards, const Look& look) {
    constexpr double gap = 6, betweenRewards = 14, finger = 56;
    double width = 0;
    // Sets a widget by its centre and moves the running width on. With icons of 40 and a text 30
    // wide, the icon stands at 20, the text at 61, and the next reward begins at 90.
    const auto put = [&](Widget& widget, double wide, double after) {
        widget.setPosition({width + wide / 2, look.icon / 2});
        width += wide + after;
    };
    for (const Reward& reward : rewards) {
        Widget& icon = add(getBareRewardNode(reward, look.icon >= finger));
        icon.setAnchor({0.5, 0.5});
        icon.setScale(look.icon / iconSide);
        put(icon, look.icon, isCounted(reward) ? gap : betweenRewards);
        if (!isCounted(reward)) continue;
        Text& text =
            add(make<Text>(look.times + amount(reward, look.shortens), TextStyle{.size = 20, .color = look.color}));
        put(text, text.size().width, betweenRewards);
    }
    // Takes off the space behind the last reward; without rewards that would give -14, hence the
    // lower limit of 0.
    setSize({std::max(width - betweenRewards, 0.0), look.icon});
}
