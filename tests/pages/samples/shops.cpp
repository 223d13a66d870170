/*
 * Opens the count picker with one item for the hero contest's shop.
 */
#include "model/params/shops.h"

#include "tests/pages/sample.h"

SAMPLE(SelectBuyNumLayout) {
    return CountPicker{.goods = {"A001"_id, EGoodsStyle::GSY_ITEM, "I120"_id, 0, 5, 12, 2500},
                       .shop = CountPicker::heroContest};
}
