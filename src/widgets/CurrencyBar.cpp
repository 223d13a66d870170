/*
 * Fills the currency bar from the player's record and compares the two at each update, so whoever
 * changes the record needn't tell the bar.
 */
#include "widgets/CurrencyBar.h"

#include "core/DF/limits.h"
#include "core/pages.h"
#include "model/PlayerRecord.h"
#include "model/params/dialogs.h"
#include "widgets/Screen.h"
#include "widgets/popIn.h"

#include <algorithm>
#include <tuple>
#include <utility>

namespace {

std::tuple<int, std::int64_t, std::int64_t> purse(ThirdCoin third) {
    return {player().m_uiStamina, player().m_uiGold,
            third == ThirdCoin::friendship ? player().m_uiFriend : player().m_uiMoney};
}

void show(Widget& bar, ThirdCoin coin) {
    const auto [stamina, gold, third] = purse(coin);
    bar.says("lbl_tili", "%d/%d", stamina, DF::STAMINA_REGAINED);
    // Stamina may exceed DF::STAMINA_REGAINED: the label then shows the full number, while the bar
    // stops at 100 percent.
    bar.get<LoadingBar>("img_tili_01").setPercent(std::min(stamina * 100.0 / DF::STAMINA_REGAINED, 100.0));
    bar.says("lbl_jinqian", "%d", gold);
    bar.says("lbl_zuanshi", "%d", third);
}

} // namespace

void showCurrencies(Widget& bar, ThirdCoin third) {
    show(bar, third);
    bar.onUpdate([&bar, third, shown = purse(third)](double) mutable {
        // exchange() stores the new amounts and returns the old ones, so the labels are written
        // again only when one of the three differs.
        if (const auto now = purse(third); std::exchange(shown, now) != now) show(bar, third);
    });
    if (third == ThirdCoin::friendship) {
        bar.get<Image>("img_zuanshi").setPicture("res/gui/daochu/d2/pc_youqingdian.png");
        bar.get<Widget>("btn_jia_03").setVisible(false);
    }
    Screen::bind(bar.get<Widget>("btn_jia_01"), [] { pages::show("popTiliBuzuLayout", {}, Layers::popup); });
    Screen::bind(bar.get<Widget>("btn_jia_02"), [] { popUp("diamondToGold", {}, Layers::popup); });
}
