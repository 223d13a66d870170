/*
 * Lets the player compose an artifact and follow its parts down through their own recipes. chain_
 * holds the path from the chosen artifact to the piece on show, and refresh() rebuilds the whole
 * tab from it. Taps change the path through enter(), the picker replaces it through choose(). The
 * last id decides what the button does: with a recipe it sends equipHecheng, without one it visits
 * a beauty who gives the piece. An empty chain shows suggestions instead.
 */
#include "core/Layers.h"
#include "core/pages.h"
#include "model/equipment.h"
#include "model/inventory.h"
#include "model/messages/cards.h"
#include "model/params/equipment.h"
#include "model/params/harem.h"
#include "model/params/workshop.h"
#include "screens/equipment/SmithTab.h"
#include "tables/ComposeArtifact.h"
#include "widgets/ask.h"
#include "widgets/icons.h"
#include "widgets/popIn.h"

#include <algorithm>

// Makes an artifact of other equipment, which may have to be made first: a tap on a part shows what that takes, and the
// row above leads back.
class ArtifactTab : public SmithTab {
public:
    ArtifactTab(Screen& page, Widget& panel) : SmithTab(panel, "合成") {
        page.onReply<equipHecheng>([this](const equipHecheng::Answer& answer) {
            // A failed attempt leaves the chain as it is, so the player still sees the same
            // recipe.
            if (answer.result != 0) return;
            chain_.clear(); // at once: another tap would make another one
            celebrate([this, made = answer.uiEquipID] {
                pages::show("composePoint", Composed{.artifact = made}, Layers::page);
                refresh();
            });
        });
    }

    // Of the picker: a new chain begins.
    void choose(std::int64_t artifact) override {
        // An id above 2147483647 that has passed through an int arrives negative; the unsigned
        // cast restores it. For example, -1294967296 becomes 3000000000 again.
        chain_ = {CharId(std::uint32_t(artifact))};
        refresh();
    }
    void pick() override { pages::push("EquipStrengSelect", EquipPicker{EquipPicker::compose, composable()}); }

    void refresh() override {
        clear();
        // Disabled first, so that the early return for an empty chain leaves the button off;
        // showRecipe() and showSource() enable it when there is something to do.
        enable(false);
        panel().says("lbl_held", "强化材料 %d", haveQHCaiLiaoNum());
        // Set on each refresh because showSource() may have changed the title for the piece shown
        // before.
        panel().get<Button>("btn_work").setTitle("合成");
        if (chain_.empty()) return suggest();
        showChain();
        const EquipRow& shown = getEquipForID(chain_.back());
        layOut(iconOf({.equip = shown, .lv = shown.EquipLevel, .glows = true}, true));
        if (const auto cost = equipHCCost(shown.ID))
            showRecipe(*cost);
        else
            showSource(shown);
    }

private:
    static std::vector<CharId> composable() {
        std::vector<CharId> artifacts;
        for (const ComposeArtifactRow& recipe : tb::ComposeArtifact)
            if (recipe.Activated != 0 && canHecheng(recipe.ID)) artifacts.push_back(recipe.ID);
        // Highest ids first, both for the suggestions and for the list handed to the picker.
        std::ranges::sort(artifacts, std::greater{});
        return artifacts;
    }

    // The first leads to the next, the last down to its parts.
    void showChain() {
        constexpr int fromLeft = 1, down = 2;
        for (const CharId id : chain_) {
            const EquipRow& equip = getEquipForID(id);
            // Two bits are combined: in a chain of three the first piece gets 0, the second 1 and
            // the last 1 | 2 = 3. A single piece is first and last at once and gets 2.
            const int arrows = (id == chain_.front() ? 0 : fromLeft) | (id == chain_.back() ? down : 0);
            offer({.equip = equip, .lv = equip.EquipLevel, .arrows = arrows});
        }
        // The last piece is the one laid out below, so a long row is scrolled to its end.
        panel().get<ListView>("lvw_pieces").jumpToPercent(100);
    }

    void suggest() {
        panel().says("lbl_facts", "请选择要合成的神器");
        for (const CharId id : composable()) offer({getEquipForID(id), getEquipForID(id).EquipLevel});
    }

    // Below the icon there is room for the arrow to its parts.
    void offer(const Piece& piece) {
        constexpr double height = 126; // of the row
        const Ref<Panel> place = make<Panel>();
        place->setSize({iconSide, height});
        place->add(iconOf(piece)).place() = {.top = 0};
        SmithTab::offer(place, [this, id = piece.equip.ID] { enter(id); });
    }

    void enter(CharId id) {
        // A known id cuts off what follows it: in A, B, C a tap on A leaves A alone. A new id is
        // added at the end. So no id stands in the chain twice, which showChain() needs to tell
        // first and last by id.
        const auto known = std::ranges::find(chain_, id);
        if (known == chain_.end())
            chain_.push_back(id);
        else
            chain_.erase(known + 1, chain_.end());
        refresh();
    }

    void showRecipe(const ArtifactCost& cost) {
        panel().says("lbl_facts", "合成所需材料");
        panel().says("lbl_gold", "%d", cost.CostGold);
        for (const CharId part : cost.CostEquips) {
            const bool isOwned = getEquipNum(part) > 0;
            const Ref<Widget> icon = iconOf({.equip = getEquipForID(part),
                                             .lv = getEquipForID(part).EquipLevel,
                                             .isWorn = isOnlyOneWorn(part),
                                             .mark = isOwned            ? nullptr
                                                     : canHecheng(part) ? canBeMade
                                                                        : lacks},
                                            true);
            onRowPress(*icon, [this, part] { enter(part); });
            need(icon);
        }
        // work() checks both conditions again, since gold and parts may have changed after this
        // was drawn.
        enable(canHecheng(chain_.back()) && cost.CostGold <= player().m_uiGold);
    }

    // What can't be made is given by beauties, or falls somewhere.
    void showSource(const EquipRow& shown) {
        std::string givers;
        for (const CharId girl : shown.HaremGirls) givers += (givers.empty() ? "" : "，") + getCardForID(girl).Name;
        panel().says("lbl_facts", givers.empty() ? "请前往特定位置获取" : "请前往后宫：" + givers + "处获得");
        panel().get<Button>("btn_work").setTitle("前往");
        // Without givers the button stays off; with some, work() leads to the first of them.
        enable(!givers.empty());
    }

    static bool isOnlyOneWorn(CharId id) {
        const EquipInfo* owned = rowWith(player().m_kEquips, &EquipInfo::m_uiEquipId, id);
        return getEquipNum(id) == 1 && owned && equipIsCamp(owned->m_iSlotId);
    }

    // No copy is free: somebody would have to give up theirs.
    static bool isAlwaysWorn(CharId id) {
        // The count is tested because all_of is true for an empty range: a part the player doesn't
        // own would pass as worn. Unlike isOnlyOneWorn(), this also holds for two copies that are
        // both in use.
        return getEquipNum(id) > 0 && std::ranges::all_of(getEquipSlot(id), equipIsCamp);
    }

    void work() override {
        // The chain is empty while suggestions are shown and from a successful answer until the
        // next choice, and back() must not be called on it then.
        if (chain_.empty()) return;
        const auto cost = equipHCCost(chain_.back());
        if (!cost) {
            const std::vector<CharId>& girls = getEquipForID(chain_.back()).HaremGirls;
            if (!girls.empty()) pages::pushScene("haremScene", HaremVisit{girls.front()});
            return;
        }
        if (!canHecheng(chain_.back()) || cost->CostGold > player().m_uiGold) return;
        if (std::ranges::none_of(cost->CostEquips, isAlwaysWorn)) return compose();
        ask("材料中唯一的一件正在使用，确定要合成吗？", [this] { compose(); });
    }
    void compose() const {
        // Checked again because a confirmation can come after the question was asked, when a reply
        // may already have emptied the chain.
        if (!chain_.empty()) lr.req(equipHecheng{chain_.back()});
    }

    std::vector<CharId> chain_; // from the artifact down to the part that is shown
};

std::unique_ptr<SmithTab> makeArtifactTab(Screen& page, Widget& panel) {
    return std::make_unique<ArtifactTab>(page, panel);
}
