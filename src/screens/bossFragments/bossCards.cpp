/*
 * Turns a row of the boss table, or a list of loot, into what the boss pages show: words for its
 * quality, its level and the heroes it helps, the gains of a step, a picture of one reward, and a
 * list row that leads elsewhere. The functions keep no state of their own. Wording comes from the
 * hard-coded texts under keys put together from the row's numbers.
 */
#include "screens/bossFragments/bossCards.h"

#include "core/hardCoded.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Scroll.h"
#include "widgets/Screen.h"
#include "widgets/icons.h"

#include <algorithm>

namespace bossCards {

std::string qualityName(EQuality quality) {
    constexpr const char* names[] = {"蓝色", "紫色", "橙色", "金色"};
    // A quality under blue counts as blue, and one past the last name gets the last, 金色.
    return names[std::clamp(int(quality) - int(EQuality::BlueQuality), 0, int(std::size(names)) - 1)];
}

std::string levelText(const BossComposeRow& boss) {
    // A Chinese character of these names takes three bytes in UTF-8, so purple at level 5 gives
    // "紫+5".
    constexpr std::size_t character = 3;
    return qualityName(boss.Quality).substr(0, character) + "+" + std::to_string(boss.Lv);
}

std::string whoGains(const BossComposeRow& boss) {
    // These two values stand for no restriction, so nothing is said of them; the sex is told
    // regardless.
    constexpr int everyOccupation = 4, everyNation = 8;
    std::string who;
    if (boss.Occupation != everyOccupation) who += hardCoded("Occupation" + std::to_string(boss.Occupation));
    if (boss.CardNation != everyNation) who += hardCoded("Nation" + std::to_string(boss.CardNation));
    return who + hardCoded("Sex" + std::to_string(boss.Sex));
}

std::vector<Gain> gainsOf(const BossComposeRow& boss) {
    std::vector<Gain> gains{{"AffectAttack", boss.Attack}, {"AffectHP", boss.HP},         {"AffectSpeed", boss.Speed},
                            {"AffectWuFang", boss.WuFang}, {"AffectMoFang", boss.MoFang}, {"AffectDodge", boss.Dodge},
                            {"AffectCrit", boss.Crit}};
    std::erase_if(gains, [](const Gain& gain) { return gain.value == 0; });
    // Until here the names are keys; the zero gains are dropped first, so their texts aren't
    // looked up.
    for (Gain& gain : gains) gain.name = hardCoded(gain.name);
    return gains;
}

Ref<Widget> lootNode(const std::vector<BoxItem>& loot, std::size_t place) {
    if (place >= loot.size()) return {};
    const bool isCampExp = loot[place].eChestType == DF::BOXITEMTPYE::B_CAMPEXP;
    const Rewards rewards = rewardsOf({loot[place]}, isCampExp ? BoxLayout::loot : BoxLayout::chest);
    return rewards.empty() ? Ref<Widget>{} : getRewardNode(rewards.front());
}

void addWay(ListView& list, std::string_view icon, const std::string& words, std::function<void()> go) {
    Widget& row = list.append(buildLayout("res/gui/daochu/BossYouQingDianLieBiaoChangTiao.json"));
    row.get<Image>("img_touxiang").setPicture(icon);
    row.says("lab_tubiaomiaoshu", words);
    // Ask whether go is set before the next line moves it away.
    row.get<Widget>("btn_qianwang").setVisible(bool(go));
    Screen::bind(row.get<Widget>("btn_qianwang"), std::move(go));
}

} // namespace bossCards
