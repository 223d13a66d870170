#pragma once

#include "engine/ui/Widget.h"
#include "model/power.h"
#include "tables/Equip.h"
#include "tables/xianling.h"

#include <functional>
#include <string>
#include <vector>

// What something adds to a fighter, as screens write it: the first attributes above 0, shares in ten-thousandths.
//
//   showStats(row->get<Panel>("pl_stats"), statsOf(equip, equipLv, 3));

struct StatLine {
    std::string word, icon; // "攻击", and the attribute's picture
    double value = 0;
};
using StatLines = std::vector<StatLine>;

// Equipment says "血量" and names armour before chance, spirits say "生命" and do it the other way round.
enum class StatWords { equipment, spirits };
StatLines statLines(StatWords words, const std::function<double(Attribute)>& valueOf, std::size_t most = 7);

StatLines statsOf(const EquipRow& equip, int equipLv, std::size_t most = 1);
StatLines statsOf(const xianlingRow& spirit, std::size_t most = 2);

enum class StatLook { icons, words };
void showStats(Panel& panel, const StatLines& lines, StatLook look = StatLook::icons); // in place of what it held
