/*
 * Lists the spirits that may go into one place of a camp, and asks the server to put one in or
 * take it out. A quality tab runs showSpirits(), which filters, sorts and fills the list, and a
 * row's button leads to choose(). places() and here() read the player's data at each call, so what
 * counts as being here follows that data and is not stored by the page.
 */
#include "core/notices.h"
#include "core/pages.h"
#include "core/util.h"
#include "model/inventory.h"
#include "model/messages/cards.h"
#include "model/params/equipment.h"
#include "screens/equipment/wearRow.h"
#include "widgets/ChoiceGroup.h"
#include "widgets/Screen.h"
#include "widgets/growingList.h"
#include "widgets/icons.h"
#include "widgets/popIn.h"

#include <algorithm>

using namespace gameUtil;

// Which spirit a camp has in one of its eight places; of each type it may have one. The page closes once a spirit has
// been put in; whoever was taken out may go back at once.
class xianlingSelect : public Screen {
public:
    using Param = SpiritPlace;

    explicit xianlingSelect(const Param& place = {})
        : Screen("res/gui/daochu/XuanZeXianLing.json"), place_(place), list_(get<ListView>("lvw_spirits")) {
        leaves("btn_back");
        qualities_.choose(0);
    }

private:
    static constexpr int all = 0;

    // Camps count from 1, so camp 1 is element 0. An index outside the list makes at() throw.
    std::vector<CampMeachine>& places() const {
        return player().m_kCamp.at(std::size_t(place_.curCampIndex - 1)).m_akMeachines;
    }
    // A place beyond the end of the camp's list yields a default CampMeachine instead of a read
    // out of bounds. An index of 0 wraps to a huge number and ends the same way.
    CampMeachine here() const {
        const auto index = std::size_t(place_.index - 1);
        return index < places().size() ? places()[index] : CampMeachine{};
    }
    bool isHere(const MeachineInfo& spirit) const { return spirit.m_iSlotId == here().m_uiMeachineIndex; }

    // Looks through the places of every camp, this one included. The spirit already here is
    // therefore not free, and showSpirits() has to let it in through isHere().
    static bool isFree(const MeachineInfo& spirit) {
        return std::ranges::none_of(player().m_kCamp, [&spirit](const CampInfo& camp) {
            return std::ranges::count(camp.m_akMeachines, spirit.m_iSlotId, &CampMeachine::m_uiMeachineIndex) > 0;
        });
    }
    static const xianlingRow* rowOf(const MeachineInfo& spirit) {
        return tb::xianlingAt.find(spirit.m_uiMeachineId, spirit.m_uiMeachineLv);
    }

    void showSpirits(int quality) {
        std::vector<MeachineInfo> spirits;
        for (const MeachineInfo& spirit : player().m_kMechines) {
            // Spirits whose id and level have no table row are dropped here. The sorting below and
            // row() rely on that when they dereference rowOf() without a check.
            const xianlingRow* row = rowOf(spirit);
            if (row && (quality == all || int(row->MEACHINEQUALITY) == quality) && (isHere(spirit) || isFree(spirit)))
                spirits.push_back(spirit);
        }
        // The spirit in this place leads; the others follow by experience, quality and level, each
        // from the highest down.
        util::powerSort(spirits, util::falling([this](const MeachineInfo& one) { return isHere(one); }),
                        util::falling(&MeachineInfo::m_uiMeachineExp),
                        util::falling([](const MeachineInfo& one) { return rowOf(one)->MEACHINEQUALITY; }),
                        util::falling(&MeachineInfo::m_uiMeachineLv));
        get<Widget>("lbl_empty").setVisible(spirits.empty());
        fillList(list_, spirits.size(), [this, spirits](std::size_t i) { return row(spirits[i]); });
        btnActionThree(list_);
    }

    Ref<Widget> row(const MeachineInfo& spirit) {
        const xianlingRow& kind = *rowOf(spirit);
        // Moves the spirit's quality onto the scale that wearRow() expects: 1 becomes 3 and 4
        // becomes 6.
        constexpr int firstIsBlue = 2;
        Ref<Widget> row = wearRow(getXianLingNode(kind.ID), kind.Name,
                                  EQuality(int(kind.MEACHINEQUALITY) + firstIsBlue), statsOf(kind));
        markWorn(*row, isHere(spirit));
        bind(row->get<Widget>("btn_choose"), [this, spirit, row = row.get()] { choose(spirit, *row); });
        return row;
    }

    void choose(const MeachineInfo& spirit, Widget& row) {
        const bool takesOut = isHere(spirit);
        // Only putting in is checked, as taking a spirit out can't create a second one of its
        // type.
        if (!takesOut && hasItsLike(*rowOf(spirit))) return notice("HARDMSG_0016");
        // Camp and place are sent counted from 0, so camp 1 and place 8 go out as 0 and 7.
        // emptySlot empties the place.
        send(XianLingShangZheng{place_.curCampIndex - 1, place_.index - 1, takesOut ? emptySlot : spirit.m_iSlotId},
             [this, takesOut, row = Weak<Widget>(&row)](const XianLingShangZheng::Answer&) {
                 if (row) markWorn(*row, !takesOut);
                 if (!takesOut) leave();
             });
    }

    // Another place of this camp has a spirit of the same type.
    bool hasItsLike(const xianlingRow& spirit) const {
        for (std::size_t i = 0; i < places().size(); ++i) {
            const CampMeachine& other = places()[i];
            // The chosen place itself is skipped, because its spirit makes way for the new one; a
            // swap within one type is allowed.
            if (int(i) == place_.index - 1 || other.m_uiMeachineIndex == emptySlot) continue;
            const xianlingRow* row = tb::xianlingAt.find(other.m_uiMeachineId, other.m_uiMeachineLv);
            if (row && row->MeachineType == spirit.MeachineType) return true;
        }
        return false;
    }

    const SpiritPlace place_;
    ListView& list_;
    // Declared after place_ and list_, which its callback needs.
    ChoiceGroup qualities_{*this, {"btn_all", "btn_gold", "btn_orange", "btn_purple", "btn_blue"}, [this](int tab) {
                               // Tabs run from the highest quality down: tab 1 filters for 4, tab
                               // 4 for 1, and tab 0 lets all through.
                               constexpr int qualities[] = {all, 4, 3, 2, 1};
                               showSpirits(qualities[tab]);
                           }};
};

PAGE(xianlingSelect)
