/*
 * Lists the pieces for one place of the chosen camp, with the worn one on top, and asks the server
 * to put one on or take it off. A camp tab runs showEquips(), which refills the list and slides
 * the rows in, while uncovered() goes to refresh() alone. Rows pass the slot of their piece to
 * choose(), which compares it with the slot worn now to tell the two actions apart.
 */
#include "core/events/guide.h"
#include "core/util.h"
#include "model/equipment.h"
#include "model/formations.h"
#include "model/inventory.h"
#include "model/messages/cards.h"
#include "model/params/equipment.h"
#include "screens/equipment/wearRow.h"
#include "widgets/CampTabs.h"
#include "widgets/Screen.h"
#include "widgets/growingList.h"
#include "widgets/icons.h"
#include "widgets/popIn.h"

// What a camp wears in one of its five places. The page closes once something has been put on; what was taken off may
// go back at once.
class equipSelect : public Screen {
public:
    using Param = EquipPlace;

    explicit equipSelect(const Param& place = {})
        : Screen("res/gui/daochu/xuanzezhuangbei.json"), place_(place.typeTag), list_(get<ListView>("lvw_equips")) {
        leaves("btn_back");
        camps_.choose(place.index);
    }
    void uncovered() override { refresh(); } // the smithy may have used some up

private:
    CampInfo& camp() const { return getCamp(camps_.chosen()); }
    void showEquips() { // from the noblest on
        list_.clear();
        refresh();
        slideRowsIn(list_);
    }

    void refresh() {
        std::vector<EquipInfo> equips = freeEquips();
        // freeEquips() leaves out worn pieces, so the one worn here is put in front without
        // appearing twice.
        if (const EquipInfo* worn = getEquipInfo(wornAt(camp(), place_))) equips.insert(equips.begin(), *worn);
        get<Widget>("lbl_empty").setVisible(equips.empty());
        // The row maker keeps its own copy of equips, so it can still be called after refresh()
        // has returned.
        refillList(list_, equips.size(), [this, equips](std::size_t i) { return row(equips[i]); });
    }

    std::vector<EquipInfo> freeEquips() const {
        std::vector<EquipInfo> equips;
        // Places count from 1 and EquipType from 0: place 3 lists the pieces of type 2.
        for (const EquipInfo& equip : player().m_kEquips)
            if (int(getEquipForID(equip.m_uiEquipId).EquipType) == place_ - 1 && !equipIsCamp(equip.m_iSlotId))
                equips.push_back(equip);
        util::powerSort(equips,
                        util::falling([](const EquipInfo& one) { return getEquipForID(one.m_uiEquipId).Quality; }),
                        util::falling(&EquipInfo::m_uiEquipId));
        return equips;
    }

    Ref<Widget> row(const EquipInfo& equip) {
        const EquipRow& kind = getEquipForID(equip.m_uiEquipId);
        Ref<Widget> row =
            wearRow(getEquipNode(kind, equip.m_uiEquipLv), kind.Name, kind.Quality, statsOf(kind, equip.m_uiEquipLv));
        markWorn(*row, equip.m_iSlotId == wornAt(camp(), place_));
        // The button is part of the row, so a plain pointer lasts long enough. A Ref held here
        // would let the row keep itself alive.
        bind(row->get<Widget>("btn_choose"), [this, slot = equip.m_iSlotId, row = row.get()] { choose(slot, *row); });
        onRowPress(row->get<Widget>("pl_icon"), [this, equip] {
            popUp("equipLayout", EquipDetails{.Id = equip.m_uiEquipId,
                                              .Lv = equip.m_uiEquipLv,
                                              .Index = camps_.chosen(),
                                              .Slot = equip.m_iSlotId,
                                              .canStrengthen = true});
        });
        return row;
    }

    void choose(int slot, Widget& row) {
        game.dispatch(GuideBtnMsg{&row.get<Widget>("btn_choose"), this});
        // Settled before sending and carried along, because what the camp wears may have changed
        // when the answer arrives.
        const bool takesOff = slot == wornAt(camp(), place_);
        // The message counts camps and places from 0, the page from 1: camp 2 and place 3 go out
        // as 1 and 2. emptySlot stands for taking off.
        send(changeEuqip{camps_.chosen() - 1, place_ - 1, takesOff ? emptySlot : slot},
             [this, takesOff, row = Weak<Widget>(&row)](const changeEuqip::Answer&) {
                 // The list may have been refilled while the request was under way, so the row is
                 // held weakly and checked.
                 if (row) markWorn(*row, !takesOff);
                 if (!takesOff) return leave();
                 if (row) restForALook(row->get<Widget>("btn_choose"));
             });
    }

    const int place_;
    ListView& list_;
    // Stays the last member: its callback uses list_ and place_, and members are set up in the
    // order they are declared.
    CampTabs camps_{get<Widget>("pl_camps"), [this](int) { showEquips(); }};
};

PAGE(equipSelect)
