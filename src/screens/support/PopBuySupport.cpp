#include "core/pages.h"
#include "model/messages/harem.h"
#include "screens/shops/MallDialog.h"
#include "screens/support/votes.h"

// How many lanterns the player buys for a contestant, each of them a vote.
class PopBuySupport : public MallDialog {
public:
    using Param = Contestant;

    explicit PopBuySupport(const Param& contestant)
        : MallDialog(tb::Mall[contestant.goods], tb::Mall[contestant.goods].Price, votes::leftToday()) {
        says("title", "支持美女");
        says("lbl_owned", "请选择支持 %s 的数量", goods().GoodsName);
    }

private:
    int left() const override { return votes::leftToday(); }
    void bought() override { // until the server tells anew
        if (!GetSupportInfoData) return;
        for (PurchasesLeft& one : GetSupportInfoData->mallPayInfos)
            if (one.GoodsId == goods().ID) one.LeftPayDayNum -= count();
    }
};

PAGE(PopBuySupport)
