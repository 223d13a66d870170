/*
 * Offers three ways to more stamina, each with its own checks before anything is sent or opened.
 * The stocks are shown at once, but the price and the three buttons wait for the server's answer,
 * which offer() handles. Pills and purchases leave the page open for another go, while the banquet
 * leads away from it.
 */
#include "core/DF/levels.h"
#include "core/DF/results.h"
#include "core/Layers.h"
#include "core/game.h"
#include "core/lr.h"
#include "core/notices.h"
#include "core/pages.h"
#include "model/gates.h"
#include "model/inventory.h"
#include "model/levels.h"
#include "model/mall.h"
#include "model/messages/cards.h"
#include "model/messages/shops.h"
#include "model/params/dialogs.h"
#include "screens/main/mainScene.h"
#include "widgets/Screen.h"

#include <algorithm>

namespace {
constexpr CharId pill = "I033"_id;
} // namespace

// The player runs short of stamina: a pill from the bag, a purchase, or a banquet in the harem.
class popTiliBuzuLayout : public Screen {
public:
    popTiliBuzuLayout() : Screen("res/gui/daochu/tishi010_tilibuzu.json") {
        for (const char* way : {"btn_close", "btn_back"}) button(way, [this] { popOut(); });
        // Stocks come from data the client already holds; offer() draws them again after the
        // answer.
        showStocks();
        // Until this is answered the three ways have no handler here, so nobody can buy at a price
        // that is not yet known.
        insist(dianjiangEnter{1}, [this](const dianjiangEnter::Answer&) { offer(); }); // how many purchases are left
    }

private:
    void offer() {
        showPrice();
        showStocks();
        button("btn_pill", [this] { takePill(); });
        button("btn_buy", [this] { buy(); });
        button("btn_harem", [this] { visitHarem(); });
    }

    static int price() { return nextPrice(tb::Mall[staminaGoods]); }
    void showPrice() { says("lbl_price", "%d", price()); }

    void showStocks() {
        const auto show = [this](const char* label, std::int64_t count) {
            says(label, "%d", count);
            get<Text>(label).setTextColor(count > 0 ? Color{47, 122, 58} : Color{192, 32, 21});
        };
        show("lbl_pills", getItemNum(pill));
        // A count below zero is shown as 0, which also gives it the red colour.
        show("lbl_banquets", std::max(player().m_uiRemainPapapaNums, 0));
    }

    void takePill() {
        // The stock is checked before the stamina, so a player with neither pills nor room for
        // more hears about the pills.
        if (getItemNum(pill) <= 0) return say("体力丹不足");
        if (staminaIsFull()) return notice("HARDMSG_0039");
        // The words and the new count wait for the answer, so a refused pill is not reported as
        // taken.
        send(BagItemUse{pill, 1}, [this](const BagItemUse::Answer&) {
            say("体力增加50");
            showStocks();
        });
    }

    void buy() {
        if (getPlayerLv() < DF::LEVEL_LIMIT_EVOLVE) return notice("HARDMSG_0058");
        if (staminaIsFull()) return notice("HARDMSG_0039");
        // Compared with the price of the next purchase, which is worked out anew each time. The
        // empty Shortage leaves the other dialog its own title; it opens on a higher layer, and
        // this page stays open beneath.
        if (player().m_uiMoney < price()) {
            pages::show("popNotEnoughLayout", Shortage{}, Layers::dialog + 10);
            return;
        }
        // A purchase may raise the price of the next one, so only the price is drawn again; pills
        // and banquets are not touched by it.
        send(
            MallBuy{staminaGoods, 1}, [this](const MallBuy::Answer&) { showPrice(); },
            [this](int result) { refused(result); });
    }

    // Only a lack of purchases replaces this page with the VIP dialog, under a title that says so.
    // Any other refusal is told in the general way and leaves the page open.
    void refused(int result) {
        if (result != DF::noPurchases) return lr.tellRefusal(result);
        pages::show("popNotEnoughLayout", Shortage{"体力购买次数不足"}, Layers::dialog);
        close();
    }

    void visitHarem() {
        if (game.isIn({"haremScene"})) return popOut(); // the player is there
        // With the module switched off the button does nothing and the page stays; the two checks
        // after it tell the player why.
        if (!getModuleSwitch("HaremEnter")) return;
        if (getPlayerLv() < DF::LEVEL_LIMIT_HAREM) return notice("HARDMSG_0002", DF::LEVEL_LIMIT_HAREM);
        if (player().m_uiRemainPapapaNums <= 0) return say("宴饮次数不足");
        close();
        // The jump needs a main scene; without one, only the page closes.
        if (mainScene* scene = currentMainScene()) scene->jumpToNextView("btn_toHarem");
    }
};

PAGE(popTiliBuzuLayout)
