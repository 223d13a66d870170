#pragma once

#include "engine/ui/Widget.h"
#include "model/rewards.h"

#include <cstdint>

// Where icons stand: in the middle of the panel that a layout keeps for them, or in cells of their own, which lists and
// rows line up.
//
//   addCentred(get<Widget>("pl_prize"), getItemNode(item), 0.8);
//   row.get<Panel>("pl_costs").add(iconCell(getRewardNode(cost), 60));

Widget& addCentred(Node& place, const Ref<Widget>& icon, double scale = 1);
Ref<Widget> iconCell(const Ref<Widget>& icon, double side);
void addRewards(Panel& row, const Rewards& rewards, std::size_t most = SIZE_MAX); // side by side
