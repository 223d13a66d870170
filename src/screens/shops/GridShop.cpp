/*
 * Runs one shop inside a piece of a larger page: renewing its goods, buying them and opening
 * closed places. The state shared by all this is stock_: show replaces it and rebuilds the rows,
 * while bought and sendUnlock change one place and redraw that row through fill. Rows, grid infos
 * and goods share one index, the place, whatever the order on screen. A purchase passes through
 * buy, the count page, order and bought; a paid opening passes through unlock, a question and
 * sendUnlock.
 */
#include "screens/shops/GridShop.h"

#include "core/DF/colors.h"
#include "core/Layers.h"
#include "core/events/player.h"
#include "core/notices.h"
#include "core/pages.h"
#include "engine/ui/Layout.h"
#include "model/inventory.h"
#include "model/levels.h"
#include "model/mall.h"
#include "screens/shops/shopCoins.h"
#include "tables/dianmian.h"
#include "widgets/ask.h"
#include "widgets/canPay.h"
#include "widgets/icons.h"
#include "widgets/popIn.h"

#include <algorithm>
#include <array>
#include <tuple>

namespace {

struct Kind {
    CharId id;
    const char* shortage; // none: what helps opens
};
// The shop's number is the index, so the entries must keep the order of CountPicker::Shop; at
// throws for a number past the end.
const Kind& kindOf(CountPicker::Shop shop) {
    static const std::array<Kind, 3> kinds{
        {{"A001"_id, nullptr}, {"A002"_id, "英雄币不足"}, {"A003"_id, "群雄币不足"}}};
    return kinds.at(std::size_t(shop));
}

// What a closed place asks for.
struct Condition {
    ESHOPOPENCON code;
    const char* picture; // of what is paid; none: a level must be reached
    const char* text;    // the level's, or the name of what is paid
    const char* shortage;
};
// Null for a code that is not listed; fillLock then shows 暂无 and unlock does nothing.
const Condition* conditionOf(ESHOPOPENCON code) {
    using enum ESHOPOPENCON;
    static const std::array<Condition, 6> all{
        {{SHOPOPENCON_GOLD, "res/gui/daochu/d2/pc_jinbi.png", "金币", ""},
         {SHOPOPENCON_DIAMOND, "res/gui/daochu/d2/pc_zuanshi.png", "钻石", ""},
         {SHOPOPENCON_ARENARAP, "res/gui/daochu/d2/pc_tongyong_jingjichang_pvphuizhang.png", "声望", "声望不足！"},
         {SHOPOPENCON_FRIENDSHIP, "res/gui/daochu/d2/pc_youqingdian.png", "友情点", "友情点不足！"},
         {SHOPOPENCON_LEVEL, nullptr, "主角等级达到", "主角等级不足！"},
         {SHOPOPENCON_VIPLEVEL, nullptr, "Vip等级达到", "Vip等级不足！"}}};
    const auto found = std::ranges::find(all, code, &Condition::code);
    return found == all.end() ? nullptr : &*found;
}

// Owning exactly the value is enough. Gold and diamonds are left to canPay, so their empty
// shortage texts are not read here. The default branch stands for the VIP level, which holds as
// long as the condition comes from conditionOf; a code added there needs its own case.
bool fulfils(const Condition& condition, int value) {
    const auto reaches = [&](std::int64_t owned) {
        if (owned < value) say(condition.shortage);
        return owned >= value;
    };
    switch (condition.code) {
    case ESHOPOPENCON::SHOPOPENCON_GOLD: return canPay(Coin::gold, value);
    case ESHOPOPENCON::SHOPOPENCON_DIAMOND: return canPay(Coin::diamond, value);
    case ESHOPOPENCON::SHOPOPENCON_ARENARAP: return reaches(player().m_uiArenaReputation);
    case ESHOPOPENCON::SHOPOPENCON_FRIENDSHIP: return reaches(player().m_uiFriend);
    case ESHOPOPENCON::SHOPOPENCON_LEVEL: return reaches(getPlayerLv());
    default: return reaches(getVipRank());
    }
}

} // namespace

GridShop::GridShop(Screen& page, Widget& piece, CountPicker::Shop shop)
    : page_(page), piece_(piece), list_(piece.get<ListView>("lvw_goods")), shop_(shop) {
    piece_.get<Image>("img_coin").setPicture(coinOf(shop_));
    Screen::bind(piece_.get<Widget>("btn_renew"), [this] { renewNow(); });
    // This handler and the next sit on the page but capture the shop, so the shop must live as
    // long as they can be called.
    page_.on<PlayerChanged>([this](const PlayerChanged&) { showPurse(); });
    page_.on<NewDay>([this](const NewDay&) { resume(); }); // renewals are cheap again
    showPurse();
}

// ---- what it has --------------------------------------------------------------------------------------------------

void GridShop::ask(Renewal renewal) {
    page_.insist(ShenMiShangDianEnter{kindOf(shop_).id, int(renewal)}, [this](const Stock& stock) { show(stock); });
}

void GridShop::resume() {
    // Without rows, a countdown at 0 is not taken for a due renewal. A hidden piece whose time is
    // not up does nothing.
    if (!rows_.empty() && untilRenewal_.left() == 0)
        ask(Renewal::due);
    else if (piece_.isShown())
        enter(); // another shop may have been open
}

void GridShop::renewNow() {
    // The rows are tested first because renewalPrice_ is set in show, so before that there is no
    // price to check.
    if (rows_.empty() || !canPay(Coin::diamond, renewalPrice_)) return;
    page_.send(ShenMiShangDianEnter{kindOf(shop_).id, int(Renewal::paid)}, [this](const Stock& stock) {
        show(stock);
        restForALook(piece_.get<Widget>("btn_renew"));
    });
}

void GridShop::show(const Stock& stock) {
    constexpr int dearest = 200;
    constexpr CharId price = "A033"_id;
    stock_ = stock;
    // Places without goods get an empty entry and surplus goods are dropped, so that one index
    // fits both lists.
    stock_.GoodsInfos.resize(stock_.GridInfos.size());
    coins_ = stock.MoneyInfos.empty() ? 0 : stock.MoneyInfos.front().MoneyValue;
    // Each renewal raises the price by the base amount until it reaches the cap: with a base of
    // 20, a RefreshCount of 0 gives 20, 2 gives 60, and 9 or more gives 200.
    renewalPrice_ = std::min(getSundryNum(price) * (stock.RefreshCount + 1), dearest);
    piece_.says("lbl_renewal", "%d", renewalPrice_);
    Text& time = piece_.get<Text>("lbl_time");
    // A countdown that runs out while the page is hidden asks for nothing; resume finds it at 0
    // later and asks then.
    untilRenewal_ = Countdown(time, stock.RefreshTime, {}, [this] {
        if (page_.isShown()) ask(Renewal::due);
    });
    if (stock.RefreshTime <= 0) Countdown::stop(time); // or a shop that never renews would be asked for ever

    list_.clear();
    // The cleared list no longer holds the old rows, so their pointers are dropped too. Each is
    // set again before fill, which reads it.
    rows_.assign(stock_.GridInfos.size(), nullptr);
    // Two passes put the open places before the closed ones. With places 0 and 2 of four open, the
    // list reads 0, 2, 1, 3, while rows_ is still indexed by place.
    for (const bool open : {true, false})
        for (std::size_t place = 0; place < rows_.size(); ++place) {
            if (isOpen(place) != open) continue;
            rows_[place] = &list_.append(buildLayout("res/gui/pieces/gridShopRow.json"));
            fill(place);
        }
}

void GridShop::showPurse() {
    // The mystery shop is paid from the player's gold; the others show coins_, which comes with
    // the stock and with later answers.
    piece_.says("lbl_coins", "%d", shop_ == CountPicker::mystery ? player().m_uiGold : coins_);
    piece_.says("lbl_diamonds", "%d", player().m_uiMoney);
}

// Sets both halves of the row, so the same widget can turn from a lock into goods when sendUnlock
// calls this again.
void GridShop::fill(std::size_t place) {
    Widget& row = *rows_[place];
    row.get<Widget>("pl_goods").setVisible(isOpen(place));
    row.get<Widget>("pl_lock").setVisible(!isOpen(place));
    if (!isOpen(place)) return fillLock(row, place);
    fillGoods(row, stock_.GoodsInfos[place]);
    Screen::bind(row.get<Widget>("btn_buy"), [this, place] { buy(place); });
}

void GridShop::fillGoods(Widget& row, const ShopGoods& goods) {
    constexpr Color some{58, 36, 24};
    const Ware ware = wareOf(goods.GoodsStyle, goods.GoodsID);
    Widget& icon = row.get<Widget>("pl_icon");
    // The row is filled again after a purchase; without this the icons would pile up.
    icon.removeChildren();
    if (const auto kind = ::kindOf(goods.GoodsStyle))
        icon.add(getBareRewardNode({.kind = *kind, .id = goods.GoodsID, .lv = goods.Level}));
    const bool isSoldOut = goods.TotalCount <= 0;
    row.says("lbl_name", ware.name);
    row.says("lbl_text", ware.text);
    row.says("lbl_left", "剩余%d", goods.TotalCount).setTextColor(isSoldOut ? DF::FONT_COLOR_RED : some);
    row.get<Widget>("img_soldOut").setVisible(isSoldOut);
    // Dimmed but not disabled here, so that a tap can still reach buy, which tells the player why
    // nothing opens.
    row.get<Widget>("btn_buy").setBright(!isSoldOut);
    row.get<Image>("img_price").setPicture(coinFor(goods, shop_));
    // The price is for a whole PerCount, taken from Money2Cost when Money1Cost is 0: 10 pieces at
    // 5 each show 50.
    row.says("lbl_price", "%d", goods.PerCount * (goods.Money1Cost != 0 ? goods.Money1Cost : goods.Money2Cost));
}

// ---- buying -------------------------------------------------------------------------------------------------------

void GridShop::buy(std::size_t place) {
    const ShopGoods& goods = stock_.GoodsInfos[place];
    if (goods.TotalCount <= 0) return say("购买次数已用完");
    // The callback keeps its own copy of the goods, because stock_ may be replaced while the
    // player counts. The weak reference makes it do nothing once the piece is gone.
    pages::show("SelectBuyNumLayout",
                CountPicker{goods, shop_,
                            [this, here = Weak<Widget>(&piece_), goods](int num, int cost) {
                                if (here) order(goods, num, cost);
                            }},
                Layers::dialog);
}

void GridShop::order(const ShopGoods& seen, int num, int cost) {
    const ShopGoods* goods = rowWith(stock_.GoodsInfos, &ShopGoods::ID, seen.ID);
    // The same ID may carry another ware, level or price after a renewal, so these are compared
    // with what the player saw. TotalCount is left out: a changed remainder does not make it
    // another offer.
    const auto worth = [](const ShopGoods& one) {
        return std::tuple(one.GoodsStyle, one.GoodsID, one.Level, one.Money1Cost, one.Money2Cost);
    };
    if (!goods || worth(*goods) != worth(seen)) return say("商品已刷新，请重新选购"); // while the player was counting
    // Goods with a Money1Cost of 0 are paid in diamonds in every shop. Otherwise the mystery shop
    // takes gold, and the others are checked against coins_.
    if (goods->Money1Cost == 0 || shop_ == CountPicker::mystery) {
        if (!canPay(goods->Money1Cost == 0 ? Coin::diamond : Coin::gold, cost)) return;
    } else if (coins_ < cost) {
        return say(kindOf(shop_).shortage);
    }
    if (num > 0)
        page_.send(ShenMiShangDianBuy{seen.ID, num},
                   [this](const ShenMiShangDianBuy::Answer& answer) { bought(answer); });
}

void GridShop::bought(const ShenMiShangDianBuy::Answer& answer) {
    // Taken over before the search, so that the coins are right even if the goods have left the
    // stock meanwhile.
    coins_ = answer.Money1Value.value_or(coins_);
    const auto goods = std::ranges::find(stock_.GoodsInfos, answer.GoodsId, &ShopGoods::ID);
    if (goods == stock_.GoodsInfos.end()) return;
    goods->TotalCount = std::max(goods->TotalCount - answer.GoodNum, 0);
    // The position among the goods is also the place of the row.
    fill(std::size_t(goods - stock_.GoodsInfos.begin()));
}

// ---- closed places ------------------------------------------------------------------------------------------------

std::optional<int> GridShop::priceOfPlace(std::size_t place) const {
    const dianmianRow* shop = tb::dianmian.find(kindOf(shop_).id);
    constexpr int columns = 10;
    std::vector<int> values;
    // The columns run from 1 to 10 and empty conditions are skipped, so a place counts only the
    // filled ones: if column 1 is None and column 2 is not, place 0 gets the value of column 2. A
    // missing shop or too few conditions give no value.
    for (int i = 1; shop && i <= columns; ++i)
        if (shop->Condition[i] != ESHOPOPENCON::None) values.push_back(shop->Value[i]);
    return place < values.size() ? std::optional(values[place]) : std::nullopt;
}

void GridShop::fillLock(Widget& row, std::size_t place) {
    const Condition* condition = conditionOf(stock_.GridInfos[place].OpenCondition);
    // A missing value is shown as 0, but unlock goes no further without one.
    const int value = priceOfPlace(place).value_or(0);
    const bool isPaid = condition && condition->picture;
    row.get<Widget>("pl_cost").setVisible(isPaid);
    row.get<Widget>("lbl_condition").setVisible(!isPaid);
    if (isPaid) {
        row.get<Image>("img_cost").setPicture(condition->picture);
        row.says("lbl_cost", "%d可开启", value);
    } else {
        row.says("lbl_condition", condition ? condition->text + std::to_string(value) + "可开启" : std::string("暂无"));
    }
    Screen::bind(row.get<Widget>("btn_unlock"), [this, place] { unlock(place); });
}

void GridShop::unlock(std::size_t place) {
    const Condition* condition = conditionOf(stock_.GridInfos[place].OpenCondition);
    const std::optional<int> value = priceOfPlace(place);
    // The first two tests guard the dereferences in the third, which may also speak to the player
    // and so comes last.
    if (!condition || !value || !fulfils(*condition, *value)) return;
    // A level is only reached, not spent, so there is nothing to confirm.
    if (!condition->picture) return sendUnlock(place);
    ::ask("是否消耗" + std::to_string(*value) + condition->text + "开启？",
          [this, here = Weak<Widget>(&piece_), place] {
              if (here) sendUnlock(place);
          });
}

void GridShop::sendUnlock(std::size_t place) {
    page_.send(ShenMiShangDianBuySuo{kindOf(shop_).id, int(place)},
               [this, place](const ShenMiShangDianBuySuo::Answer& answer) {
                   if (answer.OpenFlag != 1) return say("条件不满足！");
                   coins_ = answer.MoneyValue5.value_or(coins_);
                   // A new stock with fewer places may have arrived before this answer.
                   if (place >= rows_.size()) return;
                   // Changed before fill, which draws from stock_. The row keeps its position in
                   // the list until show next rebuilds it.
                   stock_.GridInfos[place].OpenFlag = 1;
                   fill(place);
               });
}
