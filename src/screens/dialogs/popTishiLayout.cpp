#include "core/pages.h"
#include "model/params/dialogs.h"
#include "widgets/Screen.h"
#include "widgets/icons.h"

// One line of words, with the thing that it speaks of.
class popTishiLayout : public Screen {
public:
    using Param = Tip;

    explicit popTishiLayout(const Param& tip = {}) : Screen("res/gui/daochu/tishi02_0.json") {
        get<Text>("lbl_Title").setText(tip.title);
        get<Text>("lbl_Content").setText(tip.content);
        get<Text>("lbl_Content2").setText(tip.content2);
        Panel& icon = get<Panel>("pl_Icon");
        icon.setVisible(tip.thing.has_value());
        if (tip.thing) icon.add(gameUtil::getRewardNode(*tip.thing, false));
        get<Panel>("pl_line").lineUpAgain();
        if (!tip.isHeld) get<Widget>("pl_Touch").onTap([this] { popOut(); });
    }
};

PAGE(popTishiLayout)
