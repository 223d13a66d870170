#include "core/events/shops.h"
#include "core/pages.h"
#include "model/gates.h"
#include "model/inventory.h"
#include "model/params/shops.h"
#include "widgets/Screen.h"

#include <algorithm>

using namespace gameUtil;

// How many units of a shop's goods the player wants, and what they cost. The shop itself checks the purse and buys.
class SelectBuyNumLayout : public Screen {
public:
    using Param = CountPicker;

    explicit SelectBuyNumLayout(const Param& param)
        : Screen("res/gui/daochu/daoju_tishi02.json"), param_(param), num_(param.goods.PerCount) {
        constexpr int manySteps = 10;
        change("btn_minusTen", -manySteps);
        change("btn_minusOne", -1);
        change("btn_plusOne", 1);
        change("btn_plusTen", manySteps);
        button("btn_buy", [this] { finish(); });
        button("btn_close", [this] { close(); });
        get<Image>("img_coin").setPicture(coin().picture);
        showGoods();
        showNum();
    }

private:
    struct Coin {
        int costType;
        const char* picture;
    };
    Coin coin() const {
        if (param_.goods.Money1Cost == 0) return {2, "res/gui/daochu/d2/pc_zuanshi.png"};
        switch (param_.shop) {
        case CountPicker::heroContest: return {5, "res/gui/daochu/d2/pc_yingxiongbi.png"};
        case CountPicker::teamContest: return {6, "res/gui/daochu/d2/pc_qunxiongbi.png"};
        default: return {1, "res/gui/daochu/d2/pc_jinbi.png"};
        }
    }
    int cost() const {
        const ShopGoods& goods = param_.goods;
        return num_ * (goods.Money1Cost != 0 ? goods.Money1Cost : goods.Money2Cost);
    }

    void showGoods() {
        const CharId id = param_.goods.GoodsID;
        switch (param_.goods.GoodsStyle) {
        case EGoodsStyle::GSY_CARD: return showOwned(overString(getCardForID(id).Name), getCardNum(id));
        case EGoodsStyle::GSY_ITEM: return showOwned(getItem(id).Name, getItemNum(id));
        case EGoodsStyle::GSY_EQUIP: return showOwned(getEquipForID(id).Name, getEquipNum(id));
        default: get<Widget>("pl_owned").setVisible(false);
        }
    }
    void showOwned(const std::string& name, std::int64_t count) {
        says("lbl_name", name);
        says("lbl_owned", "%d", count);
    }

    void change(std::string_view name, int steps) {
        button(name, [this, steps] {
            num_ = std::clamp(num_ + steps * param_.goods.PerCount, 0, std::max(param_.goods.TotalCount, 0));
            showNum();
        });
    }
    void showNum() {
        says("lbl_num", "%d", num_);
        says("lbl_cost", "%d", cost());
    }

    void finish() {
        game.dispatch(SelectBuyPoint{param_.goods.ID.number(), num_, cost(), coin().costType});
        if (param_.buy) param_.buy(num_, cost());
        close();
    }

    const CountPicker param_;
    int num_;
};

PAGE(SelectBuyNumLayout)
