/*
 * Shows a title, one or two lines and perhaps an icon, leaving out the parts that the tip does not
 * fill.
 */
#include "model/params/dialogs.h"
#include "widgets/Screen.h"
#include "widgets/icons.h"

// One line of words, with the thing that it speaks of.
class popTishiLayout : public Screen {
public:
    using Param = Tip;

    explicit popTishiLayout(const Param& tip = {}) : Screen("res/gui/daochu/tishi02_0.json") {
        says("lbl_Title", tip.title);
        says("lbl_Content", tip.content);
        says("lbl_Content2", tip.content2).setVisible(!tip.content2.empty());
        Panel& icon = get<Panel>("pl_Icon");
        icon.setVisible(tip.thing.has_value());
        if (tip.thing) icon.add(getRewardNode(*tip.thing, false));
        // Comes after the second line and the icon have been shown or hidden, so that the new
        // line-up reflects what is visible.
        get<Panel>("pl_line").lineUpAgain();
        // A held tip gets no tap handler, so closing it is left to whoever opened it.
        if (!tip.isHeld) get<Widget>("pl_Touch").onTap([this] { popOut(); });
    }
};

PAGE(popTishiLayout)
