#include "core/pages.h"
#include "model/gates.h"
#include "model/mall.h"
#include "screens/shops/CountDialog.h"
#include "screens/shops/shopCoins.h"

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
                .coin = coinFor(goods, picker.shop)};
    }

    void confirm() {
        close();
        if (picker_.buy) picker_.buy(count(), int(cost()));
    }

    const CountPicker picker_;
};

PAGE(SelectBuyNumLayout)
