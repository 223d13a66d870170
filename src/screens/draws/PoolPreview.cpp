/*
 * Builds a tab for each pool and lists the prizes of the chosen one as icons. The tabs call show,
 * which empties the list, scrolls it back and fills it again; iconOf also serves other pages that
 * show prizes.
 */
#include "screens/draws/PoolPreview.h"

#include "engine/ui/Layout.h"
#include "model/draws.h"
#include "model/inventory.h"
#include "tables/BaoXiang.h"
#include "tables/RuKou.h"
#include "widgets/iconRows.h"
#include "widgets/icons.h"

PoolPreview::PoolPreview(const std::vector<CharId>& pools) : Screen("res/gui/daochu/dianjiangyulan.json") {
    constexpr int columns = 3, line = 64;
    button("btn_close", [this] { popOut(); });
    Widget& strip = get<Widget>("pl_tabs");
    std::vector<std::string> names;
    for (const CharId pool : pools) {
        const Ref<Widget> tab = buildLayout("res/gui/daochu/dianjiangyulan_danwei.json");
        dynamic_cast<Button&>(*tab).setTitle(tb::RuKou[pool].Name);
        names.push_back(tab->name = "btn_" + pool.text());
        strip.add(tab);
    }
    ListView& list = get<ListView>("lvw_yulan");
    // The list moves down to make room for the lines of tabs, three to a line: 4 pools need (4 +
    // 2) / 3 = 2 lines, or 128 units. The layout must give the list a top.
    list.place().top = *list.place().top + line * ((int(pools.size()) + columns - 1) / columns);
    tabs_.emplace(strip, std::vector<std::string_view>(names.begin(), names.end()),
                  [this, pools](int tab) { show(pools[std::size_t(tab)]); });
    // Shows the first pool at once, so pools must hold at least one.
    tabs_->choose(0);
}

void PoolPreview::show(CharId pool) {
    ListView& list = get<ListView>("lvw_yulan");
    list.clear();
    list.setOffset(0);
    const std::vector<const BaoXiangRow*> prizes = prizesIn(pool);
    // The function keeps its own copy of the prize pointers and does not lean on this method's
    // local list.
    fillIconRows(list, prizes.size(), [prizes](std::size_t i) { return iconOf(*prizes[i]); });
}

// Kinds other than these three give an empty reference, which callers have to check before they
// add it.
Ref<Widget> PoolPreview::iconOf(const BaoXiangRow& prize) {
    const IconLook look{.showsName = true, .isTouchable = true};
    switch (prize.BaoXiangType) {
    case EBaoXiangType::BX_KAIPAI:
        return getMinCardNode(getCardForID(prize.ItemID), 0, {.showsName = true, .isTouchable = true, .shines = false});
    case EBaoXiangType::BX_ZHUANGBEI: return getEquipNode(getEquipForID(prize.ItemID), 0, look);
    case EBaoXiangType::BX_DAOJU: return getItemNode(getItem(prize.ItemID), look);
    default: return {};
    }
}
