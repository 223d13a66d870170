#pragma once

#include "model/params/shops.h"

// What a shop is paid in whose goods change: diamonds, or a coin of its own.
struct ShopCoin {
    int type; // as the count picker tells it
    const char* picture;
};

inline const ShopCoin& coinOf(CountPicker::Shop shop) {
    static constexpr ShopCoin own[] = {{1, "res/gui/daochu/d2/pc_jinbi.png"},
                                       {5, "res/gui/daochu/d2/pc_yingxiongbi.png"},
                                       {6, "res/gui/daochu/d2/pc_qunxiongbi.png"}};
    return own[shop];
}

inline const ShopCoin& coinFor(const ShopGoods& goods, CountPicker::Shop shop) {
    static constexpr ShopCoin diamond{2, "res/gui/daochu/d2/pc_zuanshi.png"};
    return goods.Money1Cost == 0 ? diamond : coinOf(shop);
}
