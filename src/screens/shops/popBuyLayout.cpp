#include "core/events/dialogs.h"
#include "core/game.h"
#include "core/notices.h"
#include "core/pages.h"
#include "model/inventory.h"
#include "model/levels.h"
#include "model/mall.h"
#include "model/params/shops.h"
#include "screens/shops/CountDialog.h"
#include "widgets/canPay.h"

using namespace gameUtil;

// How many of the mall's goods the player buys.
class popBuyLayout : public CountDialog {
public:
    using Param = MallPurchase;

    explicit popBuyLayout(const Param& purchase) : popBuyLayout(tb::Mall[purchase.goodsID]) {}

private:
    explicit popBuyLayout(const MallRow& goods)
        : CountDialog({.name = goods.GoodsName,
                       .owned = owned(goods),
                       .price = nextPrice(goods),
                       .most = purchasesLeft(goods.ID),
                       .isTyped = true}),
          goods_(goods) {
        button("btn_confirm", [this] { confirm(); });
    }

    static std::int64_t owned(const MallRow& goods) {
        if (goods.GoodsStyle == EGoodsStyle::GSY_CARD) return getCardNum(goods.TargetID);
        return goods.GoodsStyle == EGoodsStyle::GSY_ITEM ? getItemNum(goods.TargetID) : 0;
    }

    void confirm() {
        if (!canPay(Coin::diamond, cost())) return close();
        if (goods_.GoodsStyle == EGoodsStyle::GSY_ITEM && itemBagIsFull(goods_.TargetID, count()))
            return say("Lirra说道具数量超过上限啦！");
        if (goods_.GoodsStyle == EGoodsStyle::GSY_CARD && cardBagIsFull()) return say("Lirra说卡牌数量超过上限啦！");
        if (count() > purchasesLeft(goods_.ID)) return say("Lirra说超过今日购买次数上限啦！");
        send(MallBuy{goods_.ID, count()}, [this](const MallBuy::Answer&) {
            close();
            game.dispatch(PointMsg{1, "BuyDaoju", this});
        });
    }

    const MallRow& goods_;
};

PAGE(popBuyLayout)
