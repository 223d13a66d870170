/*
 * Shows what a piece of equipment gives back when it is taken apart, and sends the request to do
 * so. slot_ is the whole state: choose() sets it and refresh() redraws from it, with the refund if
 * the slot holds a piece and with suggestions if not. work() asks first when the piece is in use,
 * then takeApart() sends equipFenJie. A successful answer resets the slot, which brings the
 * suggestions back.
 */
#include "core/notices.h"
#include "core/pages.h"
#include "core/util.h"
#include "model/equipment.h"
#include "model/inventory.h"
#include "model/messages/cards.h"
#include "model/params/equipment.h"
#include "screens/equipment/SmithTab.h"
#include "widgets/ask.h"
#include "widgets/icons.h"

#include <algorithm>

// Takes a piece apart: most of what its levels have cost comes back.
class DecomposeTab : public SmithTab {
public:
    DecomposeTab(Screen& page, Widget& panel) : SmithTab(panel, "分解") {
        for (const char* part : {"img_price", "lbl_gold"})
            panel.get<Widget>(part).setVisible(false); // it costs nothing
        page.onReply<equipFenJie>([this](const equipFenJie::Answer& answer) {
            if (answer.result != 0) return;
            choose(emptySlot);
            say("分解成功！");
        });
    }

    void choose(std::int64_t slot) override {
        slot_ = int(slot);
        refresh();
    }
    void pick() override { pages::push("EquipStrengSelect", EquipPicker{EquipPicker::decompose}); }

    void refresh() override {
        clear();
        // Looked up by slot on each refresh instead of being kept, so a piece that has gone since
        // leads to the suggestions and not to a stale pointer.
        const EquipInfo* chosen = getEquipInfo(slot_);
        if (!chosen) return suggest();
        offer(iconOf(pieceOf(*chosen)));
        layOut(iconOf(pieceOf(*chosen), true));
        panel().says("lbl_facts", "分解后获得");
        const Refund refund = equipFJGet(chosen->m_uiEquipId, chosen->m_uiEquipLv);
        // Amounts of 0 get no icon, neither for gold nor for the items below.
        if (refund.price > 0) need(getGoldCoin(Coin::gold, refund.price));
        for (const ItemInfo& item : refund.item)
            if (item.m_uiNum > 0)
                need(getItemNode(getItem(item.m_uiItemID),
                                 {.count = item.m_uiNum, .showsName = true, .isTouchable = true}));
        allow(true);
    }

private:
    static Piece pieceOf(const EquipInfo& one) {
        return {.equip = getEquipForID(one.m_uiEquipId), .lv = one.m_uiEquipLv, .isWorn = equipIsCamp(one.m_iSlotId)};
    }

    // The six that the player misses least.
    void suggest() {
        panel().says("lbl_facts", "请选择要分解的装备");
        // Filled with copies, so sorting and cutting the list leaves the player's own equipment in
        // its order. Pieces at level 0 are left out.
        std::vector<EquipInfo> equips;
        for (const EquipInfo& one : player().m_kEquips)
            if (one.m_uiEquipLv > 0 &&
                getEquipForID(one.m_uiEquipId).DECOMPOSITIONENABLE == EDECOMPOSITIONENABLE::DECOMPENABLE_YES)
                equips.push_back(one);
        // The keys count in this order: pieces not in use come first, then low quality, low level
        // and low id. A worn piece is suggested after all the others, however poor it is.
        util::powerSort(equips, util::rising([](const EquipInfo& one) { return equipIsCamp(one.m_iSlotId); }),
                        util::rising([](const EquipInfo& one) { return getEquipForID(one.m_uiEquipId).Quality; }),
                        util::rising(&EquipInfo::m_uiEquipLv), util::rising(&EquipInfo::m_uiEquipId));
        // The minimum keeps resize() from adding blank pieces: nine are cut to six, four stay
        // four.
        equips.resize(std::min<std::size_t>(equips.size(), 6));
        for (const EquipInfo& one : equips) offer(iconOf(pieceOf(one)), [this, slot = one.m_iSlotId] { choose(slot); });
    }

    void work() override {
        if (!getEquipInfo(slot_)) return say("请选择要分解的装备~");
        if (!equipIsCamp(slot_)) return takeApart();
        ask("这件装备正在使用中，确定要分解吗？", [this] { takeApart(); });
    }
    // The slot alone names the piece. slot_ is kept until a successful answer, so after a refusal
    // the piece is still chosen.
    void takeApart() const { lr.req(equipFenJie{slot_}); }

    int slot_ = emptySlot;
};

std::unique_ptr<SmithTab> makeDecomposeTab(Screen& page, Widget& panel) {
    return std::make_unique<DecomposeTab>(page, panel);
}
