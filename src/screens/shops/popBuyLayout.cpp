/*
 * Gives MallDialog the price and daily limit of one row of the mall table. Both are worked out as
 * the dialog opens, while left asks for the remaining purchases afresh at each call.
 */
#include "core/events/dialogs.h"
#include "core/game.h"
#include "core/pages.h"
#include "model/mall.h"
#include "model/params/shops.h"
#include "screens/shops/MallDialog.h"

// Goods of the mall's own list.
class popBuyLayout : public MallDialog {
public:
    using Param = MallPurchase;

    explicit popBuyLayout(const Param& purchase)
        : MallDialog(tb::Mall[purchase.goodsID], nextPrice(tb::Mall[purchase.goodsID]),
                     purchasesLeft(purchase.goodsID)) {}

private:
    int left() const override { return purchasesLeft(goods().ID); }
    void bought() override { game.dispatch(PointMsg{1, "BuyDaoju", this}); }
};

PAGE(popBuyLayout)
