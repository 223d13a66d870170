/*
 * Builds the page where leaves are traded for goods. The constructor adds a row for each offer and
 * then lets show fill in the numbers; a tap on a row leads to exchange, which checks the limit and
 * the leaves and only sends a request. The answer replaces the stored offers and runs show again,
 * so the leaves and the remaining exchanges on screen follow the server's figures and are not
 * counted down here.
 */
#include "core/notices.h"
#include "engine/scene/Action.h"
#include "engine/ui/Scroll.h"
#include "model/inventory.h"
#include "model/messages/festivals.h"
#include "model/stages.h"
#include "screens/activities/ActivityPage.h"
#include "tables/CommodityinformationTB.h"
#include "tables/Mall.h"
#include "widgets/Countdown.h"
#include "widgets/ExchangeRow.h"

#include <algorithm>

// Leaves of the dragon-boat festival against goods. The boss stages are where the leaves grow.
class DuanWuDuiHuanLayout : public ActivityPage {
public:
    using Param = DuanWuExchangeEnter::Answer;

    explicit DuanWuDuiHuanLayout(const Param& shop)
        : ActivityPage("res/gui/daochu/ZongYeDuiHuan.json"), goods_(shop.kExchangeInfos),
          list_(get<ListView>("lvw_goods")) {
        Countdown(get<Text>("lbl_end"), shop.iActivityRemainTime, {.before = "活动剩余："});
        for (const ExchangeInfo& offer : goods_) addRow(offer.uiExchangeID);
        show(shop.uiZongYeCount);
        get<Widget>("btn_leaves").onTap([this] {
            closeCentre();
            jumpToBossFight("B000"_id, 1);
        });
        // The offers are replaced before show runs, because left reads them. An answer without a
        // leaf count keeps the last known one.
        onAnswer<DuanWuExchange>([this](const DuanWuExchange::Answer& answer) {
            goods_ = answer.kExchangeInfos;
            show(answer.uiZongYeCount.value_or(leaves_));
        });
    }

private:
    // An offer without a row in Mall is left out, and one without a text gets an empty text. The
    // id kept in data is how show finds the goods again, so it only looks up ids that were found
    // here.
    void addRow(CharId id) {
        const MallRow* goods = tb::Mall.find(id);
        if (!goods) return;
        const CommodityinformationTBRow* words = tb::CommodityinformationTB.find(id);
        list_
            .append(getExchangeRow({.gives = rewardsOf(kindOf(goods->GoodsStyle), goods->TargetID, 1),
                                    .costs = {costOf(*goods)},
                                    .text = words ? words->Info[1] : ""},
                                   [this, goods] { exchange(*goods); }))
            .data = id;
    }

    // An offer that the server does not list counts as not yet exchanged: with a limit of 5, a
    // count of 2 leaves 3, and no entry leaves 5.
    int left(const MallRow& goods) const {
        const auto done = std::ranges::find(goods_, goods.ID, &ExchangeInfo::uiExchangeID);
        return exchangeLimit(goods) - (done == goods_.end() ? 0 : done->uiExchangeCount);
    }

    void show(int leaves) {
        leaves_ = leaves;
        says("lbl_leaves", "%d", leaves);
        for (int i = 0; i < list_.count(); ++i) {
            const MallRow& goods = tb::Mall[std::any_cast<CharId>(list_.row(i).data)];
            setExchangesLeft(list_.row(i), left(goods), exchangeLimit(goods));
            showCosts(list_.row(i), {costOf(goods)});
        }
    }

    void exchange(const MallRow& goods) {
        if (left(goods) <= 0) return say("兑换次数不足");
        if (leaves_ >= goods.NeededItemCounts) {
            lr.req(DuanWuExchange{goods.ID});
            return;
        }
        // Too few leaves: the leaf button swells and shrinks to point at where they come from.
        // Stopping its actions first keeps quick taps from piling up.
        Widget& source = get<Widget>("btn_leaves");
        source.stopActions();
        source.run(sequence({scaleTo(1, 1.1), scaleTo(1, 1)}));
        say("粽叶不足");
    }

    std::vector<ExchangeInfo> goods_;
    ListView& list_;
    int leaves_ = 0;
};

ACTIVITY_PAGE(DuanWuDuiHuanLayout, DuanWuExchangeEnter, ACTIVITY_TYPE_ZONGYE)
