/*
 * Sells diamonds and cards, and keeps the purse, the rank and the product list up to date. A tap
 * runs through buy(), order() and pay(): the products are fetched again and checked, the server
 * gives an order, and the order goes to the store's SDK. The result comes separately, as a
 * Recharge reply that paid() handles. One channel may find in pay() that the order is paid
 * already, and can repeat its request later through game.lastRechargeInfo, even when the page is
 * gone.
 */
#include "core/Layers.h"
#include "core/ZuGameRet.h"
#include "core/config.h"
#include "core/events/player.h"
#include "core/notices.h"
#include "core/pages.h"
#include "core/util.h"
#include "engine/native/bridge.h"
#include "engine/scene/Action.h"
#include "engine/ui/Layout.h"
#include "model/levels.h"
#include "model/params/activities.h"
#include "model/params/dialogs.h"
#include "model/params/entrance.h"
#include "screens/recharge/payment.h"
#include "tables/VipExp.h"
#include "widgets/Screen.h"

namespace {

// The values are compared with ReChargeTpye and index the words below, so both lists have to keep
// the same order.
enum Kind { plain, month, week, life };
struct Words {
    const char *title, *gift;
    int daily; // diamonds, when the server names none
};
constexpr Words words[] = {{"充值", "本次充值额外赠送", 0},
                           {"月卡", "30天每天登陆领取", 100},
                           {"周卡", "7天每天登陆领取", 100},
                           {"终身卡", "游戏运营期间每天登陆领取", 200}};

// Starts from the label's present style, so that only the size changes.
void write(Text& line, double size) {
    TextStyle style = line.label().style();
    style.size = size;
    line.setStyle(style);
}

// With DoubleTimes 3 and Count 1, two doubled purchases are left. The result may be zero or
// negative, so callers test for more than 0.
int doublesLeft(const RechargeProduct& product) { return product.DoubleTimes - product.Count; }

} // namespace

// Where money becomes diamonds. A tap asks for the products once more, then for an order, and hands that to the
// channel's store; the server tells when the payment has come.
class recharge : public Screen {
public:
    using Param = PageEntrance;

    explicit recharge(const Param& from)
        : Screen("res/gui/daochu/chongzhi.json"), from_(from.tag), list_(get<ListView>("lvw_products")) {
        button("btn_back", [this] { goBack(); });
        button("btn_vip", [] { pages::push("vipLayout"); });
        // The handlers are in place before the first request goes out. A payment may be reported
        // long after the tap that began it, so its reply is awaited by the page as a whole and not
        // by one request.
        onReply<Recharge>([this](const Recharge::Answer& answer) { paid(answer); });
        on<PlayerChanged>([this](const PlayerChanged&) { showPurse(); });
        onReply<updateData>([this](const updateData::Answer&) { showRank(); });
        showPurse();
        showRank();
        askProducts();
    }

private:
    void goBack() { // to the activity that has led here
        if (from_ != 0) pages::show("ActivityLayout", ActivityTab{EOpenningActivityType(from_)}, Layers::page);
        leave();
    }

    void showPurse() { says("lbl_diamonds", "%d", player().m_uiMoney); }

    // ---- the player's rank ----------------------------------------------------------------------------------------

    void showRank() {
        const std::int64_t exp = player().m_uiVipEXP;
        const int rank = getVipRank(), last = tb::VipExp[int(tb::VipExp.count())].Level;
        const bool isTop = rank >= last;
        // Progress is measured against the next rank's row. The top rank has none after it and
        // uses its own, with a full bar and nothing missing.
        const VipExpRow& level = tb::VipExp[isTop ? rank : rank + 1];
        says("lbl_rank", "VIP %d", rank);
        says("lbl_progress", "%d/%d", exp, level.TotalExp);
        // With 300 of 1000 points the bar stands at 30 and 700 are missing. The lower limit of 1
        // keeps a total of 0 from being a divisor.
        get<LoadingBar>("bar_vip").setPercent(isTop ? 100 : 100.0 * double(exp) / std::max(level.TotalExp, 1));
        says("lbl_missing", "再充%d钻石升至%s", isTop ? 0 : level.TotalExp - exp,
             isTop ? "VIP" + std::to_string(rank) : "VIP " + std::to_string(rank + 1));
    }

    // ---- products -------------------------------------------------------------------------------------------------

    void askProducts() {
        insist(RechargeEnter{}, [this](const RechargeEnter::Answer& answer) { showProducts(answer); });
    }

    void showProducts(const RechargeEnter::Answer& answer) {
        // A copy is sorted, since the answer is const and buy() goes on searching it. The highest
        // RechargePro comes first, and among equals the largest amount.
        auto products = answer.rechargeInfo;
        util::powerSort(products, util::falling(&RechargeProduct::RechargePro),
                        util::falling(&RechargeProduct::Amount));
        const double place = list_.offset(); // each tap brings the list anew
        list_.clear();
        for (const RechargeProduct& product : products)
            if (product.Activated == 1) addProduct(product, answer.uiLifeLongCard != 0);
        list_.setOffset(place);
    }

    void addProduct(const RechargeProduct& product, bool hasLifeCard) {
        Widget& row = list_.append(buildLayout("res/gui/daochu/chongzhi_danwei.json"));
        // A picture that can't be set is replaced by a common one.
        if (!row.get<Image>("img_icon").setPicture(product.Icon))
            row.get<Image>("img_icon").setPicture("res/icons/item/CZA005.png");
        row.says("lbl_amount", "%d钻石", product.Amount);
        // This check protects the index into words. A product of an unknown kind is still listed
        // and sold, with its amount and price but without a title or gift from here.
        if (product.ReChargeTpye >= plain && product.ReChargeTpye <= life) showKind(row, product);
        row.get<Button>("btn_buy").setTitle("￥" + shortNumber(product.RMB));
        for (const char* part : {"btn_buy", "img_icon"}) {
            Widget& touched = row.get<Widget>(part);
            // A life card is sold once, so its row stays visible to an owner but can't be tapped.
            touched.setEnabled(product.ReChargeTpye != life || !hasLifeCard);
            // The id is copied because the product belongs to a list that is gone when
            // showProducts() returns, while the row can be tapped long after.
            bind(touched, [this, id = product.ID] { buy(id); });
        }
    }

    static void showKind(Widget& row, const RechargeProduct& product) { // one that this version knows
        const Words& kind = words[product.ReChargeTpye];
        const bool isPlain = product.ReChargeTpye == plain, doubles = doublesLeft(product) > 0;
        // A doubling adds the amount once more to the fixed gift: 600 diamonds with a gift of 60
        // bring 660 extra, or 60 when no doubling is left. Only plain purchases show this sum.
        // Cards show what they give each day, from the server or else from words.
        const std::int64_t bonus = product.Diamonds + (doubles ? product.Amount : 0);
        row.get<Widget>("img_double").setVisible(doubles);
        row.get<Widget>("img_card").setVisible(!doubles && !isPlain);
        row.says("lbl_title", kind.title);
        row.says("lbl_gift", "%s%d", kind.gift, isPlain ? bonus : product.LoginReceive.value_or(kind.daily));
        if (product.ReChargeTpye != life) return;
        write(row.get<Text>("lbl_title"), 26); // its words are longer
        write(row.get<Text>("lbl_gift"), 17);
    }

    // ---- a purchase -----------------------------------------------------------------------------------------------

    void buy(const std::string& id) {
        // The list on screen may be old, so product, purchase count and life card are checked
        // against a new answer before anything is ordered. The list is redrawn from it too, and
        // shows the reason when the purchase stops here.
        send(RechargeEnter{}, [this, id](const RechargeEnter::Answer& answer) {
            showProducts(answer);
            const auto product = std::ranges::find(answer.rechargeInfo, id, &RechargeProduct::ID);
            if (product == answer.rechargeInfo.end()) return say("商品已下架");
            const bool isOwned = product->ReChargeTpye == life && answer.uiLifeLongCard != 0;
            if (product->Count > product->MaxCount || isOwned) return say("商品购买次数超过上限");
            order(*product);
        });
    }

    void order(const RechargeProduct& product) {
        // Returns whether the request could be sent. It holds the page weakly and the product by
        // value, because it may be kept in game and run after the page has closed; then settle()
        // takes over.
        const auto ask = [here = Weak<recharge>(this), product] {
            if (!here) return settle(product.ID);
            return here->send(
                getOrderID{product.ID},
                [here, product](const getOrderID::Answer& answer) { here->pay(product, answer); },
                [here](int result) { here->refused(result); });
        };
        if (config.isChannel({"qelt"})) {
            // pay() reads this flag, so it has to be set before the first request: while it is up,
            // order 0 goes on to the store, and once it is down the same 0 counts as paid.
            game.needCallSDKPay = true;
            // A request under way only puts it off, and so does a new login.
            game.lastRechargeInfo = [ask, payer = lr.uiCID] {
                director.when([ask, payer] { return lr.uiCID == payer && ask(); }, [] {});
            };
            showPaying();
        }
        // If nothing was sent, no answer will come to take the veil away.
        if (!ask()) hidePaying();
    }

    // The store has taken the money, and the player has left the page: the server must still hear of it.
    static bool settle(const std::string& product) {
        // Goes through lr and not the page's own send(), and captures nothing of the page, which
        // no longer exists at this point.
        return lr.req(getOrderID{product}, {}, [](int result) {
            hidePaying();
            if (result != 0) return showResult(result);
            say("充值成功");
        });
    }

    void pay(const RechargeProduct& product, const getOrderID::Answer& order) {
        if (order.orderId.empty()) return refused(1); // "失败"
        // On this channel an order number other than 0 means that the payment is done, and the
        // store is not opened again. All other channels go to the store with whatever number they
        // get.
        const bool isPaid = config.isChannel({"qelt"}) && (order.orderId != "0" || !game.needCallSDKPay);
        if (!isPaid) return bridge().sdk->payment(toJson(paymentFor(product, order)));
        say("充值成功");
        hidePaying();
    }

    void refused(int result) {
        hidePaying();
        showResult(result);
    }

    static void showPaying() {
        const Ref<Widget> veil = buildLayout("res/gui/daochu/jiazaizhong.json");
        veil->get<Widget>("Image_3").run(forever(rotateBy(4, 360)));
        // The veil is added to the running scene and not to this page, so it can outlast the page.
        // That is why game keeps hold of it, and why hidePaying() can be static and work from
        // settle().
        game.payLoadingLayout = &director.running()->add(veil, Layers::popup);
    }
    static void hidePaying() {
        if (game.payLoadingLayout) game.payLoadingLayout->removeFromParent();
    }

    // ---- the payment has come -------------------------------------------------------------------------------------

    void paid(const Recharge::Answer& answer) {
        lr.removeLoadLayout();
        if (answer.result != 0) return showResult(answer.result);
        showRank();
        askProducts();                                   // one doubling fewer, or a card that is sold once
        if (std::exchange(rank_, getVipRank()) != rank_) // a gift waits: the main scene marks the way to it
            insist(GetVipGiftsInfo{}, [](const GetVipGiftsInfo::Answer&) {});
        // The reply may come without an amount, which counts as 0 in the messages below.
        const std::int64_t bought = answer.uiAddVipExp.value_or(0);
        pages::show("popTishiLayout",
                    Tip{.title = "充值成功",
                        .content = "获得",
                        .content2 = "当前VIP" + std::to_string(getVipRank()),
                        .thing = Reward{.kind = RewardKind::diamond, .num = bought}},
                    Layers::dialog);
        constexpr int dumplings = 103; // the activity that gives one for each hundred
        // The division drops the rest: 650 bought diamonds are announced as 6. The notice waits a
        // moment, so that it follows the dialog opened above.
        if (from_ == dumplings) after(1, [bought] { say("获得神秘粽子 x" + std::to_string(bought / 100)); });
    }

    const int from_;
    int rank_ = getVipRank();
    ListView& list_;
};

PAGE(recharge)
