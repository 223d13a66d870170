#include "core/DF/levels.h"
#include "core/Layers.h"
#include "core/game.h"
#include "core/lr.h"
#include "core/notices.h"
#include "core/pages.h"
#include "model/gates.h"
#include "model/inventory.h"
#include "model/levels.h"
#include "model/messages/cards.h"
#include "model/messages/shops.h"
#include "model/params/dialogs.h"
#include "screens/main/mainScene.h"
#include "tables/ExchangeX.h"
#include "tables/Mall.h"
#include "widgets/Screen.h"

#include <algorithm>

using namespace gameUtil;

namespace {
constexpr CharId pill = "I033"_id, staminaGoods = "A003"_id;
} // namespace

// The player runs short of stamina: a pill from the bag, a purchase, or a banquet in the harem.
class popTiliBuzuLayout : public Screen {
public:
    using Param = StaminaShortage;

    explicit popTiliBuzuLayout(const Param& = {}) : Screen("res/gui/daochu/tishi010_tilibuzu.json") {
        for (const char* way : {"btn_close", "btn_back"}) button(way, [this] { popOut(); });
        onAnswer<dianjiangEnter>([this](const dianjiangEnter::Answer& answer) { offer(answer); });
        onAnswer<BagItemUse>([this](const BagItemUse::Answer& answer) {
            say(answer.uiItemId == pill ? "体力增加50" : "使用成功");
            showStocks();
        });
        onAnswer<MallBuy>(
            [this](const MallBuy::Answer&) {
                if (std::exchange(isBuying_, false)) showPrice(purchase_ + 1);
            },
            [this](int result) { refused(result); });
        showStocks();
        lr.req(dianjiangEnter{1});
    }

private:
    void offer(const dianjiangEnter::Answer& answer) {
        const auto stamina = std::ranges::find(answer.mallPayInfos, staminaGoods, &PurchasesLeft::GoodsId);
        const int left = stamina == answer.mallPayInfos.end() ? 0 : stamina->LeftPayDayNum;
        showPrice(tb::Mall[staminaGoods].PurchaseLimit[getVipRank()] - left + 1);
        showStocks();
        button("btn_pill", [this] { takePill(); });
        button("btn_buy", [this] { buy(); });
        button("btn_harem", [this] { visitHarem(); });
    }

    void showPrice(int purchase) {
        purchase_ = purchase;
        const ExchangeXRow* price = getDiamondWithTimes(purchase, EChangeToType::CHANGERTO_STAMINA);
        price_ = price ? price->ConsumeDiamond : 0;
        says("lbl_price", "%d", price_);
    }

    void showStocks() {
        const auto show = [this](const char* label, std::int64_t count) {
            says(label, "%d", count);
            get<Text>(label).setTextColor(count > 0 ? Color{47, 122, 58} : Color{192, 32, 21});
        };
        show("lbl_pills", getItemNum(pill));
        show("lbl_banquets", std::max(player().m_uiRemainPapapaNums, 0));
    }

    void takePill() {
        if (getItemNum(pill) > 0)
            lr.req(BagItemUse{pill, 1});
        else
            say("体力丹不足");
    }

    void buy() {
        if (getPlayerLv() < DF::LEVEL_LIMIT_EVOLVE) return notice("HARDMSG_0058");
        if (player().m_uiMoney < price_) {
            pages::show("popNotEnoughLayout", Shortage{}, Layers::dialog + 10);
            return;
        }
        isBuying_ = lr.req(MallBuy{staminaGoods, 1});
    }

    void refused(int result) {
        constexpr int noPurchasesLeft = 31;
        isBuying_ = false;
        if (result != noPurchasesLeft) return showResult(result);
        pages::show("popNotEnoughLayout", Shortage{"体力购买次数不足"}, Layers::dialog);
        close();
    }

    void visitHarem() {
        const bool isInMain = game.isIn({"mainScene"});
        if (!getMoudleSwitch("HaremEnter") || !(isInMain || game.isIn({"fightMainScene"}))) return;
        if (getPlayerLv() < DF::LEVEL_LIMIT_HAREM) return notice("HARDMSG_0002", DF::LEVEL_LIMIT_HAREM);
        if (player().m_uiRemainPapapaNums <= 0) return say("宴饮次数不足");
        const Ref<Node> self(this);
        close();
        if (!isInMain) game.popScene();
        if (auto* scene = dynamic_cast<mainScene*>(game.mainScene.get())) scene->jumpToNextView("btn_toHarem");
    }

    int purchase_ = 1, price_ = 0; // the next of today
    bool isBuying_ = false;
};

PAGE(popTiliBuzuLayout)
