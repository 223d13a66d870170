/*
 * Shows one piece, its facts and the price of its next level, and asks the server to raise it.
 * slot_ drives the tab: choose() sets it, refresh() redraws from it and work() sends it. When the
 * slot holds no piece, refresh() turns to suggest(), and a tap on a suggestion leads back through
 * choose(). The answer comes to the handler set in the constructor, which redraws, celebrates and
 * tells the levels gained.
 */
#include "core/Layers.h"
#include "core/notices.h"
#include "core/pages.h"
#include "core/util.h"
#include "engine/base/format.h"
#include "engine/base/missing.h"
#include "engine/scene/Director.h"
#include "model/art.h"
#include "model/equipment.h"
#include "model/hints.h"
#include "model/inventory.h"
#include "model/levels.h"
#include "model/messages/cards.h"
#include "model/params/equipment.h"
#include "screens/equipment/SmithTab.h"
#include "tables/VipExp.h"
#include "widgets/StatLines.h"
#include "widgets/canPay.h"
#include "widgets/effects.h"
#include "widgets/icons.h"

#include <algorithm>

// Raises the level of a piece, for gold and materials; with luck by several at once.
class StrengthenTab : public SmithTab {
public:
    StrengthenTab(Screen& page, Widget& panel) : SmithTab(panel, "强化") {
        if (hints::isOn(Hint::strengthenItem)) pointer_ = &getPointAnime(panel.get<Widget>("btn_choose"));
        page.onReply<equipQianghua>([this](const equipQianghua::Answer& answer) {
            // Any result but 0 leaves the tab as it stands, with neither a redraw nor a
            // celebration.
            if (answer.result != 0) return;
            refresh();
            celebrate();
            tellGain(answer.uiNewLv - answer.uiOldLv);
        });
    }

    void choose(std::int64_t slot) override {
        slot_ = int(slot);
        refresh();
    }
    void pick() override {
        hints::set(Hint::strengthenItem, false);
        if (pointer_) pointer_->removeFromParent();
        pages::push("EquipStrengSelect", EquipPicker{EquipPicker::strengthen});
    }

    void refresh() override {
        // Clearing comes before the early returns, so that nothing of the previous piece stays
        // behind when they are taken.
        clear();
        const EquipInfo* chosen = getEquipInfo(slot_);
        if (!chosen) return suggest();
        const EquipRow& equip = getEquipForID(chosen->m_uiEquipId);
        offer(iconOf(pieceOf(*chosen)));
        layOut(iconOf(pieceOf(*chosen), true));
        showFacts(equip, chosen->m_uiEquipLv);
        const costRow* price = equipQHCost(equip.ID, chosen->m_uiEquipLv);
        // Without a cost row for this level the tab stops at the piece and its facts: no price, no
        // materials, and allow() is not reached.
        if (!price) return;
        panel().says("lbl_gold", "%d", price->GoldCost);
        // Ids and counts are read side by side up to the end of the shorter list: three ids with
        // two counts show two materials.
        for (std::size_t i = 0; i < price->MaterialIDs.size() && i < price->MaterialCounts.size(); ++i)
            need(getItemNode(getItem(price->MaterialIDs[i]),
                             {.count = price->MaterialCounts[i], .showsName = true, .isTouchable = true}));
        if (!price->MaterialIDs.empty()) showHeld(price->MaterialIDs.back());
        // The limit set by the player's level is not part of this test; work() checks it on the
        // press and says so.
        allow(isEquipCanQH(slot_) && price->GoldCost <= player().m_uiGold);
    }

private:
    static Piece pieceOf(const EquipInfo& one) {
        return {.equip = getEquipForID(one.m_uiEquipId),
                .lv = one.m_uiEquipLv,
                .isWorn = equipIsCamp(one.m_iSlotId),
                .mark = isEquipCanQH(one.m_iSlotId) ? nullptr : lacks};
    }

    // The six that are worth it most.
    void suggest() {
        panel().says("lbl_facts", "请选择要强化的装备");
        std::vector<EquipInfo> equips;
        for (const EquipInfo& one : player().m_kEquips)
            if (getEquipForID(one.m_uiEquipId).Activated != 0) equips.push_back(one);
        // The keys are worn, quality, level and id, each from the highest down.
        util::powerSort(equips, util::falling([](const EquipInfo& one) { return equipIsCamp(one.m_iSlotId); }),
                        util::falling([](const EquipInfo& one) { return getEquipForID(one.m_uiEquipId).Quality; }),
                        util::falling(&EquipInfo::m_uiEquipLv), util::falling(&EquipInfo::m_uiEquipId));
        // The minimum keeps resize() from growing a short list with blank pieces: four pieces stay
        // four, nine become six.
        equips.resize(std::min<std::size_t>(equips.size(), 6));
        // The slot is copied because equips is gone by the time an icon is tapped.
        for (const EquipInfo& one : equips) offer(iconOf(pieceOf(one)), [this, slot = one.m_iSlotId] { choose(slot); });
    }

    void showHeld(CharId material) const {
        panel().says("lbl_held", "拥有 %d", getItemNum(material));
        panel().get<Widget>("img_held").setVisible(true);
        panel().get<Image>("img_held").setPicture(getItemIcon(material));
    }

    void showFacts(const EquipRow& equip, int lv) {
        std::string facts = format("等级 %d", {lv});
        // The gain is the first stat at the next level less the same stat now: 120 now and 135
        // next give 15 per level. If either level has no stats, the line is left out.
        const StatLines now = statsOf(equip, lv), next = statsOf(equip, lv + 1);
        if (!now.empty() && !next.empty())
            facts += format("\n精炼%s %s  每级+%s",
                            {now[0].word, shortNumber(now[0].value), shortNumber(next[0].value - now[0].value)});
        // Entry i is the weight of a gain of i + 1 levels, and zero weights at both ends are
        // skipped. With weights 0, 3, 5, 0 the first likely entry has index 1, giving +2, and the
        // last has index 2, giving +3. If no weight is above zero, the line is left out.
        const auto weights = getVipPrivileges().strengthWeights();
        const auto isLikely = [](int weight) { return weight > 0; };
        const auto least = std::ranges::find_if(weights, isLikely);
        const auto most = std::find_if(weights.rbegin(), weights.rend(), isLikely);
        if (least != weights.end())
            facts += format("\n精炼暴击 +%d ~ +%d", {int(least - weights.begin()) + 1, int(weights.rend() - most)});
        panel().says("lbl_facts", facts);
    }

    // The order of the checks decides which message the player gets when several things are wrong.
    // A piece must be below the player's level: at player level 30 a piece of level 29 may grow
    // and one of level 30 may not.
    void work() override {
        const EquipInfo* chosen = getEquipInfo(slot_);
        if (!chosen) return say("请选择要强化的装备~");
        const costRow* price = equipQHCost(chosen->m_uiEquipId, chosen->m_uiEquipLv);
        if (price && !canPay(Coin::gold, price->GoldCost)) return;
        if (!isEquipCanQH(slot_)) return say("材料不够，或已强化到顶~");
        if (chosen->m_uiEquipLv >= getPlayerLv()) return say("装备等级不能超过主公等级~");
        lr.req(equipQianghua{slot_});
    }

    // Words of an earlier gain are removed first, one per turn until none is found, so that quick
    // successes don't pile up. A gain of 3 levels also shows the picture numbered 3, which shrinks
    // from scale 5 to 1.5.
    static void tellGain(int levels) {
        while (Node* last = director.running()->findNode(gainWords)) last->removeFromParent();
        shout("res/icons/word/fonts_qianghuachenggong.png", 560, 2, 1);
        if (levels > 1)
            shout("res/icons/word/fonts_baojijia" + std::to_string(levels) + ".png", 440, levels + 2, levels / 2.0);
    }
    static void shout(const std::string& picture, double y, double from, double to) {
        // A gain without a numbered picture goes without the second line.
        if (!resourceExists(picture)) return;
        Image& words = director.running()->add(make<Image>(picture), Layers::toast);
        // tellGain() finds the words by this name, so each picture must carry it.
        words.name = gainWords;
        words.setPosition({320, y});
        words.setScale(from);
        words.setOpacity(0);
        words.run(sequence({spawn({scaleTo(0.2, to), fadeIn(0.2)}), delay(1), fadeOut(0.3), removeSelf()}));
    }

    static constexpr const char* gainWords = "gainWords";
    int slot_ = emptySlot;
    Weak<Node> pointer_; // of the lesson
};

std::unique_ptr<SmithTab> makeStrengthenTab(Screen& page, Widget& panel) {
    return std::make_unique<StrengthenTab>(page, panel);
}
