/*
 * Fills the weapon tab with price, fragment, prizes and the time until the next free draw, and
 * leads on to the scene with the cards. Price and prizes are set once, on construction, and only
 * if the draw has an entry; the time is worked out anew each second.
 */
#include "core/events/guide.h"
#include "core/pages.h"
#include "core/util.h"
#include "engine/scene/Action.h"
#include "model/draws.h"
#include "model/inventory.h"
#include "screens/draws/PoolPreview.h"
#include "tables/BaoXiang.h"
#include "widgets/Screen.h"
#include "widgets/icons.h"
#include "widgets/popIn.h"

// The way to the draw of weapons, a tab of the draw entrances: its price, and what can be won.
class DianJiangShenBingLayout : public Screen {
public:
    DianJiangShenBingLayout() : Screen("res/gui/daochu/DianJiangShenBing.json") {
        get<Widget>("btn_preview").onTap([] { pages::show("DianJiangShenBingRewardLayout", {}, Layers::popup); });
        if (const DrawEntry* entry = drawEntry(weaponDraw)) showDraw(*entry);
        showTime();
        run(interval(1, [this] { showTime(); }));
    }
    void onEnter() override {
        Screen::onEnter();
        offerLesson(*this);
    }

private:
    void showDraw(const DrawEntry& entry) {
        Widget& entrance = get<Widget>("img_entrance");
        entrance.onTap([this, &entrance] {
            // The lesson hears of the tap before the new scene covers this page.
            game.dispatch(GuideBtnMsg{&entrance, this});
            pages::pushScene("djShenBingScene");
        });
        says("lbl_price", "%d/张", drawPrice(weaponDraw));
        if (tb::Item.find(entry.uiSuiPianID))
            get<Widget>("pl_fragment").add(getItemNode(getItem(entry.uiSuiPianID), {.isTouchable = true}));
        Panel& noblest = get<Panel>("pl_prizes"); // as many lines of four as there is room for
        constexpr double line = 120, gap = 26;
        // The last line needs no gap below it, so one gap is added to the height: 334 + 26 = 360
        // gives 3 lines and 12 icons.
        const std::size_t shown = 4 * std::size_t((noblest.size().height + gap) / line);
        // Prizes without an icon take no place, because the icons in the panel are counted and not
        // the prizes.
        for (const BaoXiangRow* prize : prizesIn(weaponDraw))
            if (const Ref<Widget> icon = PoolPreview::iconOf(*prize); icon && noblest.children().size() < shown)
                noblest.add(icon);
    }

    void showTime() {
        // No known time is treated like 0 and reads as free.
        const int seconds = secondsToFreeDraw(weaponDraw).value_or(0);
        says("lbl_free", seconds > 0 ? util::timeFmt(seconds) + "后免费" : "免费一次");
    }
};

PAGE(DianJiangShenBingLayout)
