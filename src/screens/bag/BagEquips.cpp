/*
 * Lists the pieces of equipment that the player owns and sells the ticked ones. entries() copies
 * slot, id, level and price of a piece into an Entry, and the other methods look up the rest in
 * the equipment table by that id. The base class decides when the list is built and when row(),
 * refusal() and sell() are called. Qualities chosen in a dialog arrive as an event at the bag
 * screen and go through pick() to the ticks.
 */
#include "core/events/equipment.h"
#include "core/notices.h"
#include "core/util.h"
#include "engine/ui/Layout.h"
#include "model/art.h"
#include "model/equipment.h"
#include "model/inventory.h"
#include "model/levels.h"
#include "model/messages/cards.h"
#include "model/params/equipment.h"
#include "screens/bag/BagTab.h"
#include "widgets/StatLines.h"
#include "widgets/icons.h"
#include "widgets/popIn.h"
#include "widgets/rarity.h"

#include <cmath>

// Equipment by its type.
class BagEquips : public BagTab {
public:
    BagEquips(Screen& bag, Widget& panel)
        : BagTab(bag, panel, {{"btn_all", everything}, {"btn_weapon", 0}, {"btn_armour", 1}, {"btn_artifact", 4}}) {
        Screen::bind(panel.get<Widget>("btn_pick"), [] { popUp("XuanZhePinZhi"); });
        // The event does nothing outside a sale, nor when no number in it is above zero; the ticks
        // and the order then stay as they were.
        bag.on<SelectQuality>([this](const SelectQuality& msg) {
            const bool hasChosen = std::ranges::any_of(msg.qualities, [](int quality) { return quality > 0; });
            if (isSale() && hasChosen) pick(msg.qualities);
        });
    }

private:
    static EQuality quality(const Entry& entry) { return getEquipForID(entry.id).Quality; }

    std::vector<Entry> entries(int filter, bool isSale) const override {
        std::vector<Entry> found;
        for (const EquipInfo& equip : player().m_kEquips) {
            const EquipRow& row = getEquipForID(equip.m_uiEquipId);
            // A filter is an EquipType as a number. The value for everything is -1, so it has to
            // be tested before the types are compared.
            if (filter != everything && int(row.EquipType) != filter) continue;
            // num keeps its default of 1, so the total of a sale counts the price of a piece once.
            found.push_back(
                {.slot = equip.m_iSlotId, .id = equip.m_uiEquipId, .lv = equip.m_uiEquipLv, .price = row.Price});
        }
        const auto grade = [](const Entry& e) { return getEquipForID(e.id).EquipQualification; };
        // A sale puts the lowest grade on top, and quality only parts pieces of equal grade.
        // Otherwise the best comes first, and quality leads before grade.
        if (isSale)
            util::powerSort(found, util::rising(grade), util::rising(quality), util::rising(&Entry::lv),
                            util::rising(&Entry::id));
        else
            util::powerSort(found, util::falling(quality), util::falling(grade), util::falling(&Entry::lv),
                            util::falling(&Entry::id));
        return found;
    }

    Ref<Widget> row(const Entry& entry) override {
        const EquipRow& equip = getEquipForID(entry.id);
        Ref<Widget> row = buildLayout("res/gui/daochu/zhuangbei_danwei_0.json");
        row->get<Widget>("pl_icon").add(getEquipNode(equip, entry.lv));
        showRarity(row->says("lbl_name", equip.Name), equip.Quality);
        row->says("lbl_price", "售价 %d", entry.price);
        row->get<Widget>("img_mark").setVisible(equipIsCamp(entry.slot));
        const StatLines stats = statsOf(equip, entry.lv); // the first that the piece has
        // A piece without stats keeps the picture of the layout and shows "+0".
        if (!stats.empty()) row->get<Image>("img_attribute").setPicture(stats.front().icon);
        row->says("lbl_attribute", "+%d", stats.empty() ? 0 : std::llround(stats.front().value));
        return row;
    }

    void touched(const Entry& entry) override { showDetails(entry, false); }
    void iconTouched(const Entry& entry) override { showDetails(entry, true); }
    static void showDetails(const Entry& entry, bool canStrengthen) {
        popUp("equipLayout",
              EquipDetails{.Id = entry.id, .Lv = entry.lv, .Slot = entry.slot, .canStrengthen = canStrengthen});
    }

    // Being worn is tested first, so a worn piece that is not for sale either gives the message
    // about wearing. A null pointer means that it can be sold.
    const char* refusal(const Entry& entry) const override {
        if (equipIsCamp(entry.slot)) return "HARDMSG_0079";
        return getEquipForID(entry.id).ForSale == 0 ? "HARDMSG_0107" : nullptr;
    }

    // Adds to the ticks: choosing quality 2 and later 3 leaves both ticked. Pieces that refusal()
    // names a reason for are left out here as well, since tick() itself doesn't ask.
    void pick(const std::vector<int>& qualities) {
        tick(
            [&](const Entry& entry) {
                return std::ranges::count(qualities, int(getEquipForID(entry.id).Quality)) > 0 && !refusal(entry);
            },
            Ticks::kept,
            [](std::vector<Entry>& all) {
                // Ticked pieces move to the top, so that the player sees what was chosen.
                util::powerSort(all, util::falling(&Entry::isTicked), util::rising(quality), util::rising(&Entry::lv),
                                util::rising(&Entry::id));
            });
    }

    void sell(const std::vector<Entry>& chosen) override {
        EquipSell request{.uiSize = int(chosen.size())};
        // The slot tells apart two pieces with the same id and level. uiSize has to match the
        // number of slots.
        for (const Entry& entry : chosen) request.auiEquipSoltId.push_back(entry.slot);
        bag().send(request, [this](const EquipSell::Answer& answer) {
            // An answer without gold is shown as 0. The sale ends only here, so the list stays
            // ticked until the answer comes.
            say("出售获得" + std::to_string(answer.uiGold.value_or(0)) + "金币");
            endSale();
        });
    }

    int limit() const override { return getEquipBagLimit(); }
};

std::unique_ptr<BagTab> makeBagEquips(Screen& bag, Widget& panel) { return std::make_unique<BagEquips>(bag, panel); }
