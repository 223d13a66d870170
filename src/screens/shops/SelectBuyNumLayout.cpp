#include "core/events/shops.h"
#include "core/game.h"
#include "core/pages.h"
#include "model/gates.h"
#include "model/mall.h"
#include "model/params/shops.h"
#include "screens/shops/CountDialog.h"

using namespace gameUtil;

namespace {

struct Coins {
    int costType;
    const char* picture;
};
Coins coinsFor(const CountPicker& picker) {
    if (picker.goods.Money1Cost == 0) return {2, "res/gui/daochu/d2/pc_zuanshi.png"};
    switch (picker.shop) {
    case CountPicker::heroContest: return {5, "res/gui/daochu/d2/pc_yingxiongbi.png"};
    case CountPicker::teamContest: return {6, "res/gui/daochu/d2/pc_qunxiongbi.png"};
    default: return {1, "res/gui/daochu/d2/pc_jinbi.png"};
    }
}

} // namespace

// How many of a shop's goods the player wants, in the steps in which they are sold. The shop that has asked pays.
class SelectBuyNumLayout : public CountDialog {
public:
    using Param = CountPicker;

    explicit SelectBuyNumLayout(const Param& picker) : CountDialog(offerOf(picker)), picker_(picker) {
        button("btn_confirm", [this] { confirm(); });
    }

private:
    static Offer offerOf(const CountPicker& picker) {
        const ShopGoods& goods = picker.goods;
        const Ware ware = wareOf(goods.GoodsStyle, goods.GoodsID);
        return {.name = goods.GoodsStyle == EGoodsStyle::GSY_CARD ? overString(ware.name) : ware.name,
                .owned = ware.owned,
                .price = goods.Money1Cost != 0 ? goods.Money1Cost : goods.Money2Cost,
                .step = goods.PerCount,
                .least = 0,
                .most = goods.TotalCount,
                .coin = coinsFor(picker).picture};
    }

    void confirm() {
        close();
        game.dispatch(SelectBuyPoint{picker_.goods.ID.number(), count(), int(cost()), coinsFor(picker_).costType});
        if (picker_.buy) picker_.buy(count(), int(cost()));
    }

    const CountPicker picker_;
};

PAGE(SelectBuyNumLayout)
