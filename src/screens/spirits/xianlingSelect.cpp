/*
 * Lets the player put a spirit into one place of a camp, or take it out. The list offers the
 * spirit already there and those in no camp; a tap leads to choose(), which tells from the present
 * content of the place whether it means taking out or putting in. The camp is read afresh each
 * time instead of being copied, and the page changes when the answer arrives.
 */
#include "core/notices.h"
#include "model/formations.h"
#include "model/messages/cards.h"
#include "model/params/equipment.h"
#include "screens/equipment/wearRow.h"
#include "screens/spirits/SpiritList.h"
#include "widgets/Screen.h"
#include "widgets/popIn.h"

// Which spirit a camp has in one of its eight places; of each type it may have one. The page closes once a spirit has
// been put in; whoever was taken out may go back at once.
class xianlingSelect : public Screen {
public:
    using Param = SpiritPlace;

    explicit xianlingSelect(const Param& place = {}) : Screen("res/gui/daochu/XuanZeXianLing.json"), place_(place) {
        leaves("btn_back");
        list_.showAll();
    }

private:
    std::vector<CampMeachine>& places() const { return getCamp(place_.curCampIndex).m_akMeachines; }
    // Places count from 1 and the vector from 0, so place 3 is element 2. A vector too short for
    // the place gives a default CampMeachine.
    CampMeachine here() const {
        const auto index = std::size_t(place_.index - 1);
        return index < places().size() ? places()[index] : CampMeachine{};
    }
    bool isHere(const MeachineInfo& spirit) const { return spirit.m_iSlotId == here().m_uiMeachineIndex; }

    SpiritList::Spirits available() const {
        SpiritList::Spirits spirits = player().m_kMechines;
        std::erase_if(spirits, [this](const MeachineInfo& one) { return !isHere(one) && campOfSpirit(one.m_iSlotId); });
        return spirits;
    }

    Ref<Widget> row(const MeachineInfo& spirit) {
        Ref<Widget> row = SpiritList::row(spirit);
        markWorn(*row, isHere(spirit));
        // The row goes in as a bare pointer: its own button holds this handler, and a Ref there
        // would keep the row alive in a circle.
        bind(row->get<Widget>("btn_choose"), [this, spirit, row = row.get()] { choose(spirit, *row); });
        return row;
    }

    void choose(const MeachineInfo& spirit, Widget& row) {
        // Settled before the request, because the camp may have changed by the time of the answer,
        // and isHere() would then say the opposite.
        const bool takesOut = isHere(spirit);
        if (!takesOut && hasItsLike(*spiritRow(spirit))) return notice("HARDMSG_0016");
        send(XianLingShangZheng{place_.curCampIndex - 1, place_.index - 1, takesOut ? emptySlot : spirit.m_iSlotId},
             [this, takesOut, row = Weak<Widget>(&row)](const XianLingShangZheng::Answer&) {
                 if (row) markWorn(*row, !takesOut);
                 if (!takesOut) return leave();
                 if (row) restForALook(row->get<Widget>("btn_choose"));
             });
    }

    // Another place of this camp has a spirit of the same type.
    bool hasItsLike(const xianlingRow& spirit) const {
        for (std::size_t i = 0; i < places().size(); ++i) {
            const CampMeachine& other = places()[i];
            // The place being filled is passed over, since its spirit makes way for the new one:
            // for place 3, i == 2 does not count.
            if (int(i) == place_.index - 1 || other.m_uiMeachineIndex == emptySlot) continue;
            const xianlingRow* row = tb::xianlingAt.find(other.m_uiMeachineId, other.m_uiMeachineLv);
            if (row && row->MeachineType == spirit.MeachineType) return true;
        }
        return false;
    }

    const SpiritPlace place_;
    SpiritList list_{get<Widget>("pl_spirits"),
                     {[this] { return available(); }, [this](const MeachineInfo& one) { return isHere(one); },
                      [this](const MeachineInfo& one) { return row(one); }}};
};

PAGE(xianlingSelect)
