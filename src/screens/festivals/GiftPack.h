#pragma once

#include "core/notices.h"
#include "model/inventory.h"
#include "screens/festivals/FestivalScreen.h"
#include "tables/Mall.h"
#include "widgets/icons.h"
#include "widgets/popIn.h"

#include <utility>

// A festival's pack of gifts, one at a time or ten for the price of nine.
class GiftPack : public FestivalScreen {
protected:
    GiftPack(std::string_view layoutFile, EGoodsState goods, const FestivalPart& part)
        : FestivalScreen(layoutFile, part) {
        button("btn_close", [this] { popOut(); });
        for (const auto& [name, count] : {std::pair{"btn_one", 1}, {"btn_ten", 10}})
            button(name, [this, name, count] { buy(get<Widget>(name), count); });
        const MallRow* pack = tb::MallOfState.find(goods);
        if (!pack || pack->GoodsStyle != EGoodsStyle::GSY_ITEM) return;
        get<Panel>("pl_goods").add(getItemNode(getItem(pack->TargetID), {.showsName = true, .isTouchable = true}));
        says("lbl_one", "%d", pack->Price);
        says("lbl_ten", "%d", pack->Price * 9);
    }

private:
    void ask() override {
        insist(
            ChunJieGiftEnter{handle}, [this](const ChunJieGiftEnter::Answer& answer) { pack_ = answer.uiActivityID; },
            silently);
    }
    void buy(Widget& pressed, int count) {
        send(ChunJieGiftBuy{pack_, count}, [&pressed](const ChunJieGiftBuy::Answer&) {
            notice("HARDMSG_0090");
            restForALook(pressed);
        });
    }

    CharId pack_{}; // as the server calls it, which tells why one without a name can't be had
};
