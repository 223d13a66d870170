#pragma once

#include "model/params/shops.h"

// The picture of what a shop is paid in whose goods change: diamonds, or a coin of its own.
inline const char* coinOf(CountPicker::Shop shop) {
    static constexpr const char* own[] = {"res/gui/daochu/d2/pc_jinbi.png", "res/gui/daochu/d2/pc_yingxiongbi.png",
                                          "res/gui/daochu/d2/pc_qunxiongbi.png"};
    return own[shop];
}

inline const char* coinFor(const ShopGoods& goods, CountPicker::Shop shop) {
    return goods.Money1Cost == 0 ? "res/gui/daochu/d2/pc_zuanshi.png" : coinOf(shop);
}
