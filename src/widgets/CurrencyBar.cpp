#include "widgets/CurrencyBar.h"

#include "core/DF/limits.h"
#include "core/pages.h"
#include "model/PlayerRecord.h"
#include "model/params/dialogs.h"
#include "widgets/Screen.h"
#include "widgets/popIn.h"

#include <algorithm>

void gameUtil::showCurrencies(Widget& bar) {
    const auto show = [&bar] {
        bar.says("lbl_tili", "%d/%d", player().m_uiStamina, DF::STAMINA_REGAINED);
        bar.get<LoadingBar>("img_tili_01")
            .setPercent(std::min(player().m_uiStamina * 100.0 / DF::STAMINA_REGAINED, 100.0));
        bar.says("lbl_jinqian", "%d", player().m_uiGold);
        bar.says("lbl_zuanshi", "%d", player().m_uiMoney);
    };
    show();
    bar.onUpdate([show](double) { show(); });
    Screen::bind(bar.get<Widget>("btn_jia_01"),
                 [] { pages::show("popTiliBuzuLayout", StaminaShortage{true}, Layers::popup); });
    Screen::bind(bar.get<Widget>("btn_jia_02"), [] { popUp("diamondToGold", {}, Layers::popup); });
}
