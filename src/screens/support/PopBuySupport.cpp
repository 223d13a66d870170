#include "core/notices.h"
#include "core/pages.h"
#include "model/levels.h"
#include "model/messages/harem.h"
#include "model/messages/shops.h"
#include "screens/support/votes.h"
#include "tables/Mall.h"
#include "widgets/Screen.h"
#include "widgets/canPay.h"

#include <algorithm>
#include <charconv>

using namespace gameUtil;

// How many lanterns the player buys for a contestant, each of them a vote.
class PopBuySupport : public Screen {
public:
    using Param = Contestant;

    explicit PopBuySupport(const Param& contestant)
        : Screen("res/gui/daochu/guanjunliansai_danwei01.json"), goods_(tb::Mall[contestant.goods]),
          most_(std::max(votes::leftToday(), 1)), number_(get<EditBox>("edit_shuliang")) {
        says("lbl_tishi", "请选择支持 %s 的数量", goods_.GoodsName);
        number_.setInput(EditBox::Input::digits);
        number_.onChange([this](const std::string& text) { typed(text); });
        for (const auto& [name, step] : {std::pair{"btn_jianshi", -10}, std::pair{"btn_jian", -1},
                                         std::pair{"btn_jia", 1}, std::pair{"btn_jiashi", 10}})
            button(name, [this, step = step] { choose(count_ + step); });
        button("btn_queding", [this] { buy(); });
        button("btn_quxiao", [this] { popOut(); });
        choose(1);
    }

private:
    void choose(int count) {
        count_ = std::clamp(count, 1, most_);
        number_.setText(std::to_string(count_));
        says("lbl_zongjia", "%d", price());
    }
    // An empty box counts as one and stays empty, so that another number can be written.
    void typed(const std::string& text) {
        int count = 0;
        const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), count);
        choose(error == std::errc::result_out_of_range ? most_ : count);
        if (text.empty()) number_.setText("");
    }
    std::int64_t price() const { return std::int64_t{goods_.Price} * count_; }

    void buy() {
        if (!canPay(Coin::diamond, price())) return close();
        if (goods_.GoodsStyle == EGoodsStyle::GSY_ITEM && itemBagIsFull(goods_.TargetID, count_))
            return say("Lirra说道具数量超过上限啦！");
        if (goods_.GoodsStyle == EGoodsStyle::GSY_CARD && cardBagIsFull()) return say("Lirra说卡牌数量超过上限啦！");
        if (count_ > votes::leftToday()) return say("Lirra说超过今日购买次数上限啦！");
        send(MallBuy{goods_.ID, count_}, [this](const MallBuy::Answer&) {
            for (PurchasesLeft& one : SupportInfo->mallPayInfos)
                if (one.GoodsId == goods_.ID) one.LeftPayDayNum -= count_;
            close();
        });
    }

    const MallRow& goods_;
    const int most_;
    int count_ = 1;
    EditBox& number_;
};

PAGE(PopBuySupport)
