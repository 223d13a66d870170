#pragma once

#include "model/messages/shops.h"

#include <functional>

struct CountPicker { // SelectBuyNumLayout: how many of a shop's goods
    enum Shop { mystery, heroContest, teamContest };
    ShopGoods goods{};
    Shop shop = mystery;
    std::function<void(int num, int cost)> buy{};
};

struct MallPurchase { // popBuyLayout
    CharId goodsID{};
};
