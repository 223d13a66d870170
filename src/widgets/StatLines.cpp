/*
 * Turns the attributes of equipment and spirits into lines of text and shows them in a panel. Both
 * statsOf functions hand statLines a way to look up a value; it walks a fixed order of seven
 * attributes and keeps the first ones above 0. showStats then builds one row for each line. As the
 * lines are cut off at a limit, the order decides which attributes the player sees.
 */
#include "widgets/StatLines.h"

#include "engine/ui/Layout.h"
#include "model/art.h"

#include <array>

namespace {

struct Stat {
    Attribute attribute;
    const char *word, *icon;
};
using Order = std::array<Stat, 7>;

constexpr Stat attack{Attribute::Attack, "攻击", "Attack"}, speed{Attribute::Speed, "速度", "Speed"},
    armour{Attribute::WuFang, "护甲", "WuFang"}, resistance{Attribute::MoFang, "魔抗", "MoFang"},
    crit{Attribute::Crit, "暴击", "Crit"}, dodge{Attribute::Dodge, "闪避", "Dodge"};
// HP is written out in each order because its word differs; the other six share their constants.
constexpr Order ofEquipment{attack, {Attribute::HP, "血量", "HP"}, speed, armour, resistance, crit, dodge},
    ofSpirits{attack, {Attribute::HP, "生命", "HP"}, speed, crit, dodge, armour, resistance};

// The column of an attribute in the rows of equipment and spirits.
template <class Row> double column(const Row& row, Attribute attribute) {
    switch (attribute) {
    case Attribute::HP: return row.HP;
    case Attribute::Speed: return row.Speed;
    case Attribute::Attack: return row.Attack;
    case Attribute::Dodge: return row.Dodge;
    case Attribute::Crit: return row.Crit;
    case Attribute::WuFang: return row.WuFang;
    case Attribute::MoFang: return row.MoFang;
    }
    return 0;
}

} // namespace

StatLines statLines(StatWords words, const std::function<double(Attribute)>& valueOf, std::size_t most) {
    StatLines lines;
    for (const Stat& stat : words == StatWords::equipment ? ofEquipment : ofSpirits) {
        const bool isShare = stat.attribute == Attribute::Crit || stat.attribute == Attribute::Dodge;
        const double value = valueOf(stat.attribute);
        // Shares are scaled for display: a crit of 0.05 becomes 500, while an attack of 120 stays
        // 120. Zero and negative values don't use up a place under the limit.
        if (value > 0 && lines.size() < most)
            lines.push_back({stat.word, getShuXingIcon(stat.icon), value * (isShare ? 10'000 : 1)});
    }
    return lines;
}

StatLines statsOf(const EquipRow& equip, int equipLv, std::size_t most) {
    return statLines(
        StatWords::equipment,
        [&](Attribute stat) { return column(equip, stat) > 0 ? equipQHAdd(equip.ID, equipLv, stat) : 0; }, most);
}

StatLines statsOf(const xianlingRow& spirit, std::size_t most) {
    return statLines(
        StatWords::spirits, [&](Attribute stat) { return column(spirit, stat); }, most);
}

void showStats(Panel& panel, const StatLines& lines, StatLook look) {
    panel.removeChildren();
    for (const StatLine& line : lines) {
        Widget& row = panel.add(buildLayout("res/gui/daochu/zhuangbeixinxi_shuxing.json"));
        const bool hasIcon = look == StatLook::icons;
        row.get<Widget>("img_stat").setVisible(hasIcon);
        if (hasIcon) row.get<Image>("img_stat").setPicture(line.icon);
        // With icons the row reads "120" beside the picture, with words "攻击 +120".
        Text& text = row.says("lbl_stat", hasIcon ? "%s" : line.word + " +%s", shortNumber(line.value));
        // Moves the text to the edge, into the room that the hidden picture leaves.
        if (!hasIcon) text.place().left = 0;
    }
}
