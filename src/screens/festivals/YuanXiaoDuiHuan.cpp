/*
 * Lists the card goods of one mall state and exchanges dumplings for them. On entry the server
 * tells how many dumplings the player has and how often each offer was used, and `show` joins
 * those counts to the table's rows. After an exchange the answer updates the dumplings and the
 * matching row, without building the list again.
 */
#include "core/notices.h"
#include "engine/ui/Layout.h"
#include "model/gates.h"
#include "model/inventory.h"
#include "model/params/stages.h"
#include "screens/festivals/FestivalScreen.h"
#include "screens/main/uiNavi.h"
#include "tables/Mall.h"
#include "widgets/ExchangeRow.h"
#include "widgets/icons.h"

#include <algorithm>

// Heroes for sweet dumplings, which riddles and the lion dance bring. (The message has the page's name.)
class YuanXiaoDuiHuanPage : public FestivalScreen {
public:
    explicit YuanXiaoDuiHuanPage(const Param& part) : FestivalScreen("res/gui/daochu/yuanxiaoduihuan.json", part) {
        leaves("btn_back");
        countDown(part.time);
        button("btn_battle", [this] {
            // Checked before leaving, so that the player stays here when the switch is off.
            if (!getModuleSwitch("BattleEnter")) return;
            leave();
            pages::push("fightLayout", StageMapTarget{});
            uiNavi.lightTabs();
        });
    }

private:
    void ask() override {
        insist(YuanXiaoDuiHuanEnter{handle}, [this](const YuanXiaoDuiHuanEnter::Answer& answer) { show(answer); });
    }

    void show(const YuanXiaoDuiHuanEnter::Answer& answer) {
        ListView& list = get<ListView>("lvw_goods");
        list.clear();
        for (const MallRow* goods : tb::MallOfState.all(EGoodsState::GS_YUANXIAODUIHUAN)) {
            // `addGoods` takes TargetID for a card's id, so goods of other styles must not get
            // there.
            if (goods->GoodsStyle != EGoodsStyle::GSY_CARD) continue;
            // Goods that the answer doesn't mention have been exchanged 0 times.
            const auto done = std::ranges::find(answer.ExchangeInfos, goods->ID, &ExchangeInfo::uiExchangeID);
            addGoods(list, *goods, done == answer.ExchangeInfos.end() ? 0 : done->uiExchangeCount);
        }
        says("lbl_dumplings", "%d", answer.uiYuanXiaoCount);
    }

    void addGoods(ListView& list, const MallRow& goods, int done) {
        const CardRow& card = getCardForID(goods.TargetID);
        Widget& row = list.append(buildLayout("res/gui/daochu/yuanxiao_danwei01.json"));
        // `exchange` finds the row by this and reads it as a CharId; any_cast throws if another
        // type is stored.
        row.data = goods.ID;
        row.get<Panel>("pl_gives").add(getMinCardNode(card, 0, {.isTouchable = true, .shines = false}));
        row.says("lbl_name", card.Name);
        row.says("lbl_intro", card.Intro);
        row.says("lbl_price", "元宵%d", goods.NeededItemCounts);
        showLeft(row, goods, done);
        // Captured by reference, and passed on so to the answer's handler: `goods` has to be the
        // table's own row, not a local copy.
        bind(row.get<Widget>("btn_exchange"), [this, &goods] { exchange(goods); });
    }

    static void showLeft(Widget& row, const MallRow& goods, int done) {
        // Held at 0 from below: with a limit of 5 and 7 done it shows 0, not -2.
        const int left = std::max(exchangeLimit(goods) - done, 0);
        setExchangesLeft(row, left, exchangeLimit(goods));
        row.says("lbl_left", "剩余可兑换次数 %d", left);
    }

    void exchange(const MallRow& goods) {
        send(YuanXiaoDuiHuan{handle, goods.ID}, [this, &goods](const YuanXiaoDuiHuan::Answer& answer) {
            // The count is optional; without one the label keeps its number.
            if (answer.uiYuanXiaoCount) says("lbl_dumplings", "%d", *answer.uiYuanXiaoCount);
            ListView& list = get<ListView>("lvw_goods");
            for (int i = 0; i < list.count(); ++i)
                if (std::any_cast<CharId>(list.row(i).data) == goods.ID)
                    showLeft(list.row(i), goods, answer.uiExchangeCount);
            notice("HARDMSG_0064");
        });
    }
};

// Registered by hand, because the page's name differs from that of its class.
static const pages::Registration page("YuanXiaoDuiHuan", pages::maker<YuanXiaoDuiHuanPage>());
