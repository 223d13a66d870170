/*
 * Shows the details of one item or boss fragment, and for an item that draws from a pool also the
 * prizes in it. The constructor fills in icon, name and text, then poolOf() decides whether
 * showContents() runs. That sorts the prizes into groups, lists each under its title in lines of
 * icons, and finally lets the board grow to fit.
 */
#include "core/hardCoded.h"
#include "core/util.h"
#include "model/draws.h"
#include "model/inventory.h"
#include "model/levels.h"
#include "model/params/items.h"
#include "tables/BaoXiang.h"
#include "widgets/Screen.h"
#include "widgets/icons.h"

#include <algorithm>
#include <array>

namespace {

// The pool that an item draws from: its own, or that of the chest which it opens.
CharId poolOf(const ItemRow& item) {
    // These three related items lead to fixed pools, which win over the item's own TreasureID.
    // Where that is empty too, no contents are shown.
    if (item.relatedID == "I028"_id) return "RK08"_id;
    if (item.relatedID == "I030"_id) return "RK09"_id;
    if (item.relatedID == "I140"_id) return "ET01"_id;
    return item.TreasureID;
}

// The title is a key for hardCoded(), not the text itself. The prizes are pointers to rows that
// the group doesn't own.
struct Group {
    const char* title;
    std::vector<const BaoXiangRow*> prizes{};
};

// What the pool can give at the player's camp level: cards, equipment, and all else.
std::array<Group, 3> contentsOf(CharId pool) {
    // The order here is the order on the screen, and the indexes 0, 1 and 2 below depend on it.
    std::array<Group, 3> groups{{{"title_Card"}, {"title_Equip"}, {"title_Item"}}};
    for (const BaoXiangRow* prize : prizesShownAt(getCampLv(0), pool)) {
        const bool isCard = prize->BaoXiangType == EBaoXiangType::BX_KAIPAI,
                   isEquip = prize->BaoXiangType == EBaoXiangType::BX_ZHUANGBEI;
        groups[isCard ? 0 : isEquip ? 1 : 2].prizes.push_back(prize);
    }
    // Each group is sorted by itself: the highest quality first, then the highest value.
    for (Group& group : groups)
        util::powerSort(group.prizes, util::falling(&BaoXiangRow::Quality), util::falling(&BaoXiangRow::Value));
    return groups;
}

} // namespace

// What an item or a boss fragment is, and what a chest can hold.
class itemInfo : public Screen {
public:
    using Param = ItemDetails;

    explicit itemInfo(const Param& param) : Screen("res/gui/daochu/daojuxiangqing.json") {
        button("btn_close", [this] { popOut(); });
        // The id is looked up in another table for a fragment, which shows neither an effect nor
        // contents.
        if (param.isFragment) {
            const BossFragmentRow& fragment = tb::BossFragment[param.id];
            describe(getBossItemNodeJianDan(fragment, 1, false), fragment.Name, fragment.Dec);
        } else {
            const ItemRow& item = getItem(param.id);
            describe(getItemNode(item), item.Name, item.Dec);
            // An effect without a name of its own is shown under a general word, and an AddEffect
            // of 0 leaves the label alone.
            if (item.AddEffect != 0)
                says("lbl_effect", "%s +%d", (item.EffectName.empty() ? "效果" : item.EffectName), item.AddEffect);
            if (const CharId pool = poolOf(item)) showContents(pool);
        }
    }

private:
    void describe(Ref<Widget> icon, const std::string& name, const std::string& text) {
        get<Widget>("pl_icon").add(icon);
        says("lbl_name", name);
        says("lbl_dec", text);
    }

    void showContents(CharId pool) {
        get<Widget>("pl_contents").setVisible(true);
        ListView& list = get<ListView>("lvw_contents");
        for (const Group& group : contentsOf(pool)) {
            // A group without prizes gets no title either.
            if (group.prizes.empty()) continue;
            list.append(make<Text>(hardCoded(group.title), TextStyle{.size = 24, .color = {140, 47, 42}}));
            addIcons(list, group);
        }
        const double room = director.visibleSize().height - 540; // beside the rest of the board
        // The list must be filled by now, as its inner height is what the board grows by. On a
        // screen 1136 high the room is 596: a list of 300 adds 300, one of 700 adds only 596 and
        // scrolls for the rest.
        get<Widget>("pl_di").place().height =
            get<Widget>("pl_di").size().height + std::min(list.innerSize().height, room);
    }

    static void addIcons(ListView& list, const Group& group) {
        constexpr std::size_t columns = 4;
        Ref<Panel> line;
        for (const BaoXiangRow* prize : group.prizes) {
            const std::optional<Reward> reward = rewardOf(*prize);
            // A prize without a reward takes up no place in the line.
            if (!reward) continue;
            // Nine rewards make lines of 4, 4 and 1. A line is made only when there is an icon to
            // put in it, so none stays empty.
            if (!line || line->children().size() == columns) {
                line = make<Panel>();
                line->setSize({480, 100});
                line->setArrangement({.flow = Flow::row, .gap = 28});
                list.append(line);
            }
            line->add(getRewardNode(*reward, false));
        }
    }
};

PAGE(itemInfo)
