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

std::tuple<int, std::int64_t, std::int64_t> purse() {
    return {player().m_uiStamina, player().m_uiGold, player().m_uiMoney};
}

void show(Widget& bar) {
    const auto [stamina, gold, diamonds] = purse();
    bar.says("lbl_tili", "%d/%d", stamina, DF::STAMINA_REGAINED);
    bar.get<LoadingBar>("img_tili_01").setPercent(std::min(stamina * 100.0 / DF::STAMINA_REGAINED, 100.0));
    bar.says("lbl_jinqian", "%d", gold);
    bar.says("lbl_zuanshi", "%d", diamonds);
}

} // namespace

void gameUtil::showCurrencies(Widget& bar) {
    show(bar);
    bar.onUpdate([&bar, shown = purse()](double) mutable {
        if (const auto now = purse(); std::exchange(shown, now) != now) show(bar);
    });
    Screen::bind(bar.get<Widget>("btn_jia_01"), [] { pages::show("popTiliBuzuLayout", {}, Layers::popup); });
    Screen::bind(bar.get<Widget>("btn_jia_02"), [] { popUp("diamondToGold", {}, Layers::popup); });
}
