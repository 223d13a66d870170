/*
 * Fills a popup once, in its constructor, from the table row of a piece and the level and slot it
 * is given. From there the player can close it or go on to the smithy, which receives the slot.
 */
#include "core/pages.h"
#include "model/art.h"
#include "model/equipment.h"
#include "model/inventory.h"
#include "model/params/equipment.h"
#include "widgets/Screen.h"
#include "widgets/StatLines.h"
#include "widgets/icons.h"
#include "widgets/rarity.h"

// A piece of equipment: what it adds at its level. The player's own can be strengthened from here.
class equipLayout : public Screen {
public:
    using Param = EquipDetails;

    explicit equipLayout(const Param& param) : Screen("res/gui/daochu/zhuangbeixinxi.json") {
        const EquipRow& equip = getEquipForID(param.Id);
        button("btn_close", [this] { popOut(); });
        button("btn_strengthen", [this, slot = param.Slot] {
            strengthen(slot);
        }).setVisible(param.canStrengthen && equip.Activated != 0 && equip.EquipType != EEquipType::ET_ShenQi);
        get<Widget>("pl_icon").add(getEquipNode(equip, 0));
        showRarity(says("lbl_name", equip.Name), equip.Quality);
        // An ET_ShenQi piece shows the level in its table row, the others the level passed in.
        says("lbl_level", "%d", equip.EquipType == EEquipType::ET_ShenQi ? equip.EquipLevel : param.Lv);
        const Text& intro = says("lbl_intro", equip.Discribe.empty() ? "暂无说明" : "  " + equip.Discribe);
        ScrollView& view = get<ScrollView>("sv_intro");
        // The inner height follows the text, so that a long description can be scrolled to its
        // end.
        view.setInnerSize({view.size().width, intro.size().height});
        showStats(equip, param.Lv);
    }

private:
    // Three at most, those that the piece has by itself, and its qualification.
    void showStats(const EquipRow& equip, int equipLv) {
        StatLines lines = statsOf(equip, equipLv, 3);
        // Added after the limit of three, so the panel gets up to four lines.
        lines.push_back({"资质", getShuXingIcon("Qualification"), double(equip.EquipQualification)});
        ::showStats(get<Panel>("pl_stats"), lines);
    }

    void strengthen(int slot) {
        // The popup closes even if smithyIsOpen() then says no.
        popOut();
        if (smithyIsOpen()) pages::push("EquipStrengthen", EquipWorkshop{slot});
    }
};

PAGE(equipLayout)
