/*
 * Builds one list row from a layout file; markWorn() is kept apart from that, so that a page can
 * flip the tick and button of a row already shown once the server has answered.
 */
#include "screens/equipment/wearRow.h"

#include "engine/ui/Layout.h"
#include "model/art.h"
#include "widgets/rarity.h"

Ref<Widget> wearRow(const Ref<Widget>& icon, const std::string& name, EQuality quality, const StatLines& stats,
                    StatLook look) {
    Ref<Widget> row = buildLayout("res/gui/daochu/XianLingDanWei.json");
    row->get<Widget>("pl_icon").add(icon);
    showRarity(row->says("lbl_name", name), quality);
    showStats(row->get<Panel>("pl_stats"), stats, look);
    return row;
}

void markWorn(Widget& row, bool isWorn) {
    row.get<Widget>("chk_gouxuan").setVisible(isWorn);
    row.get<Button>("btn_choose").setTitle(isWorn ? "卸下" : "装备");
}
