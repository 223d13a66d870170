#pragma once

#include "engine/ui/Scroll.h"
#include "model/messages/shops.h"
#include "model/params/shops.h"
#include "widgets/Countdown.h"
#include "widgets/Screen.h"

#include <optional>

// A shop with goods that change: by the clock, or at once for diamonds. Some of its places must first be opened. The
// mysterious shop is one, and each contest has its own, with coins of its own. The layout piece "gridShop" is its look:
//
//   {"use": "gridShop", "name": "pl_shop", "top": 160, "bottom": 118}
//
//   GridShop shop_{*this, get<Widget>("pl_shop"), CountPicker::heroContest};
//   shop_.enter();                              // asks what it has
//   void uncovered() override { shop_.resume(); } // asks for what has run out meanwhile
//
// Beside it stand the other ways to buy:
//
//   MallList              the mall's goods, as a list for the page of the draws
//   CountDialog           how many the player wants: MallDialog for the mall, SelectBuyNumLayout for a GridShop
//   DiamondExchangePopUp  diamonds for gold and for camp experience
class GridShop {
public:
    using Stock = ShenMiShangDianEnter::Answer;

    GridShop(Screen& page, Widget& piece, CountPicker::Shop shop);
    GridShop(const GridShop&) = delete;
    GridShop& operator=(const GridShop&) = delete;

    void enter() { ask(Renewal::none); }
    void resume();
    void show(const Stock& stock);

private:
    enum class Renewal { none, paid, due };
    void ask(Renewal renewal);
    void renewNow();
    void showPurse();

    bool isOpen(std::size_t place) const { return stock_.GridInfos[place].OpenFlag == 1; }
    void fill(std::size_t place);
    void fillGoods(Widget& row, const ShopGoods& goods);
    void fillLock(Widget& row, std::size_t place);

    void buy(std::size_t place);
    void order(const ShopGoods& seen, int num, int cost);
    void bought(const ShenMiShangDianBuy::Answer& answer);

    std::optional<int> priceOfPlace(std::size_t place) const; // or the level that it asks for; none: it stays closed
    void unlock(std::size_t place);
    void sendUnlock(std::size_t place);

    Screen& page_;
    Widget& piece_;
    ListView& list_;
    const CountPicker::Shop shop_;
    Stock stock_{};
    std::vector<Widget*> rows_{}; // by place; open ones stand first in the list
    Countdown untilRenewal_{};
    std::int64_t coins_ = 0;
    int renewalPrice_ = 0;
};
