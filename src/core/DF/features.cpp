/*
 * Turns a feature's name into the place of its switch by searching a constant list, in which the
 * order alone carries the meaning. The list is private to this translation unit, so ModuleName()
 * is the only way to it. A new name belongs at the end, and an abandoned place keeps an empty
 * string, since a shift by one would connect every later feature with its neighbour's switch.
 */
#include "core/DF/features.h"

#include <algorithm>

namespace {

// In the order that the server keeps.
constexpr std::string_view features[] = {"MailEnter",
                                         "ChartEnter",
                                         "TaskEnter",
                                         "ContinueLoginIn",
                                         "VitalityEnter",
                                         "CampEnter",
                                         "CampFormate",
                                         "ChatEnter",
                                         "PrivateChat",
                                         "WordChat",
                                         "BagEnter",
                                         "BagCard",
                                         "BagItem",
                                         "BagEquip",
                                         "VolumeEnter",
                                         "CardComposeEnter",
                                         "CardCompose",
                                         "CardLevelUp",
                                         "CardExchange",
                                         "CardGrowUp",
                                         "CardDecompose",
                                         "HaremEnter",
                                         "HaremPaPaPa",
                                         "HaremAddFavor",
                                         "HaremShakeEnter",
                                         "HaremItemUse",
                                         "Setting",
                                         "GiftReward",
                                         "BattleEnter",
                                         "CommonBattle",
                                         "EliteBattle",
                                         "GiftBattle",
                                         "ActiveBattle",
                                         "ArenaEnter",
                                         "Arena",
                                         "Lottery",
                                         "EmpowermentEnter",
                                         "QLZDQ",
                                         "ZJLYX",
                                         "FriendEnter",
                                         "FriendStamina",
                                         "AddFriend",
                                         "MallBuyEnter",
                                         "DrawCardEnter",
                                         "WeiGuoDrawCardEnter",
                                         "SuGuoDrawCardEnter",
                                         "WuGuoDrawCardEnter",
                                         "CommonDrawCardEnter",
                                         "FriendDrawCardEnter",
                                         "MallItemEnter",
                                         "RechargeEnter",
                                         "TuHaoDrawCardEnter",
                                         "WordBossEnter",
                                         "",
                                         "",
                                         "",
                                         "",
                                         "InviteFriend",
                                         "BossSuiPian",
                                         "GuoJiaGuanQia",
                                         "YingXiongHui",
                                         "YingXiongHuiDuiHuan",
                                         "QunXiongZhengBa",
                                         "QunXiongDuiHuan",
                                         "XianLing"};

} // namespace

// Depends on nothing but the constant list, so a name gives the same place on each call. Names
// must match exactly: "mailEnter" gives 0, while "MailEnter" gives 1.
int DF::ModuleName(std::string_view feature) {
    // The list is a plain array, so the search returns a pointer to the entry, or one past the
    // last when the name is unknown.
    const auto found = std::ranges::find(features, feature);
    // The test for an empty name comes first because the four placeholders would match it, and the
    // result would be 54. Otherwise the distance from the start plus 1 is the place: "BossSuiPian"
    // lies at index 58 and gives 59, and the last name, "XianLing", gives 65.
    return feature.empty() || found == std::end(features) ? 0 : int(found - features) + 1;
}
