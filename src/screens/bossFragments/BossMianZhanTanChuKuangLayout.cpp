/*
 * Shows two items with their effect in hours and the number held, and on a touch either uses one
 * through the server or leads to the mall. The numbers are read once, when the page is built.
 */
#include "model/inventory.h"
#include "model/messages/cards.h"
#include "screens/main/mainScene.h"
#include "widgets/Screen.h"
#include "widgets/icons.h"
#include "widgets/popIn.h"

// The two things that bring a truce. A touch uses one; the mall has more.
class BossMianZhanTanChuKuangLayout : public Screen {
public:
    BossMianZhanTanChuKuangLayout() : Screen("res/gui/daochu/BossMianZhanTanChuKuang.json") {
        button("btn_guanbi", [this] { popOut(); });
        offer("pl_truce1", "IB01"_id);
        offer("pl_truce2", "IB02"_id);
    }

private:
    void offer(std::string_view place, CharId id) {
        const ItemRow& item = getItem(id);
        Widget& panel = get<Widget>(place);
        panel.get<Widget>("pl_icon").add(getItemNode(item));
        panel.says("lbl_name", item.Name);
        panel.says("lbl_effect", "免战%d小时", item.AddEffect);
        panel.says("lbl_held", "拥有 %d", getItemNum(id));
        onRowPress(panel, [this, id] { use(id); });
    }

    void use(CharId item) {
        // Counted anew at the touch, not taken from the label.
        if (getItemNum(item) > 0) {
            // If the request fails the page stays open, so the player can try again.
            if (lr.req(BagItemUse{item, 1})) popOut();
            return;
        }
        close();
        // Without a main scene the page merely closes.
        if (mainScene* main = currentMainScene()) main->jumpToNextView("btn_toMall");
    }
};

PAGE(BossMianZhanTanChuKuangLayout)
