#pragma once

#include "engine/ui/Scroll.h"
#include "model/params/bossFragments.h"
#include "model/rewards.h"
#include "tables/BossCompose.h"

#include <string>
#include <string_view>

// The boss cards: great beasts, composed of fragments and raised with more of them, who strengthen the player's heroes.
//
//   BossSuiPian                    their page: one boss in view, the others beside it
//   BossSuiPianHeChengLayout       what the next step of that boss takes
//   BossSuiPianInfoLayout          a fragment, and where it can be had
//   BossQiangDuoLieBiaoLayout      who else has it, and may lose it to the player
//   BossFanPaiLayout               three cards, of which the player turns one after such a fight
//   BossDuoBaoZhanBaoLayout        the report of five fights at once
//   BossMianZhanTanChuKuangLayout  truces, in which nobody may take the player's own fragments
//
// The report stands on the list and goes with it; everything else stands above the scene.
namespace bossCards {

std::string levelText(const BossComposeRow& boss);                         // "蓝+3"
std::string qualityName(EQuality quality);                                 // "蓝色"
std::string whoGains(const BossComposeRow& boss);                          // "力量型武将"
Ref<Widget> lootNode(const std::vector<BoxItem>& loot, std::size_t place); // none when there is less
// A row that says where something can be had, and leads there, if it can.
void addWay(ListView& list, std::string_view icon, const std::string& words, std::function<void()> go);

// What a step adds to those heroes, in the order in which it is told.
struct Gain {
    std::string name;
    double value;
};
std::vector<Gain> gainsOf(const BossComposeRow& boss);

} // namespace bossCards
