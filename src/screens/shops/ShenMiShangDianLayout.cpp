/*
 * Shows one GridShop in the frame of an activity page. The stock arrives with the page's own
 * request, so the constructor hands it straight to show and has no need of enter.
 */
#include "model/art.h"
#include "screens/activities/ActivityPage.h"
#include "screens/shops/GridShop.h"

// The mysterious shop: rare things by turns, for gold and diamonds.
class ShenMiShangDianLayout : public ActivityPage {
public:
    using Param = ShenMiShangDianEnter::Answer;
    static ShenMiShangDianEnter request() { return {"A001"_id, 0}; }

    explicit ShenMiShangDianLayout(const Param& stock) : ActivityPage("res/gui/daochu/ShenMiShangDian.json") {
        get<Image>("img_background").setPicture(getActivityIcon("hdbj105.png"));
        get<Image>("img_title").setPicture(getActivityIcon("hdbt105.png"));
        shop_.show(stock);
    }

private:
    // Built after the base class, whose layout holds pl_shop, and before the constructor's body
    // uses it.
    GridShop shop_{*this, get<Widget>("pl_shop"), CountPicker::mystery};
};

ACTIVITY_PAGE(ShenMiShangDianLayout, ShenMiShangDianEnter, ACTIVITY_TYPE_SHENMISHANGDIAN)
