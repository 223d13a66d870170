/*
 * Turns the count a player has chosen into a purchase: the constructor describes the goods to
 * CountDialog, and confirm tests purse, room and daily limit before it sends MallBuy. Too few
 * diamonds close the dialog, while the other refusals leave it open.
 */
#include "screens/shops/MallDialog.h"

#include "core/notices.h"
#include "model/levels.h"
#include "model/mall.h"
#include "widgets/canPay.h"

MallDialog::MallDialog(const MallRow& goods, std::int64_t price, int most)
    : CountDialog({.name = goods.GoodsName,
                   .owned = wareOf(goods.GoodsStyle, goods.TargetID).owned,
                   .price = price,
                   .most = most,
                   .isTyped = true}),
      goods_(goods) {
    button("btn_confirm", [this] { confirm(); });
}

void MallDialog::confirm() {
    if (!canPay(Coin::diamond, cost())) return close();
    if (goods_.GoodsStyle == EGoodsStyle::GSY_ITEM && itemBagIsFull(goods_.TargetID, count()))
        return say("Lirra说道具数量超过上限啦！");
    if (goods_.GoodsStyle == EGoodsStyle::GSY_CARD && cardBagIsFull()) return say("Lirra说卡牌数量超过上限啦！");
    // The upper bound was fixed when the dialog opened, so what is left today is asked again here.
    if (count() > left()) return say("Lirra说超过今日购买次数上限啦！");
    send(MallBuy{goods_.ID, count()}, [this](const MallBuy::Answer&) {
        close();
        bought();
    });
}
