/*
 * Shows the player's spirits in a sorted list, filtered by the quality of the chosen tab. Each
 * choice fetches the spirits anew through the rules, drops and sorts them, and builds the rows
 * with the page's own function. The static helpers for sorting, icons and rows let pages reuse the
 * same look.
 */
#include "screens/spirits/SpiritList.h"

#include "core/util.h"
#include "engine/ui/Scroll.h"
#include "screens/equipment/wearRow.h"
#include "widgets/growingList.h"
#include "widgets/icons.h"
#include "widgets/popIn.h"

#include <utility>

namespace {

constexpr int everyQuality = 0;
// Indexed by tab, so its order must match the button names given to qualities_: the second tab
// shows quality 4, the last quality 1.
constexpr int qualityOfTab[] = {everyQuality, 4, 3, 2, 1};

int qualityOf(const MeachineInfo& spirit) { return int(spiritRow(spirit)->MEACHINEQUALITY); }

} // namespace

SpiritList::SpiritList(Widget& piece, Rules rules)
    : piece_(piece), rules_(std::move(rules)),
      qualities_(piece, {"btn_all", "btn_gold", "btn_orange", "btn_purple", "btn_blue"},
                 [this](int tab) { show(qualityOfTab[tab]); }) {}

void SpiritList::show(int quality) {
    Spirits spirits = rules_.spirits();
    std::erase_if(spirits, [quality](const MeachineInfo& one) {
        // Spirits without a table row must go first, since qualityOf reads through that row and so
        // does the sort below.
        return !spiritRow(one) || (quality != everyQuality && qualityOf(one) != quality);
    });
    sort(spirits, rules_.comesFirst);
    piece_.says("lbl_count", "%d/%d", spirits.size(), spiritRoom);
    piece_.get<Widget>("lbl_empty").setVisible(spirits.empty());
    ListView& list = piece_.get<ListView>("lvw_spirits");
    // The function holds its own copy of the spirits, so it doesn't depend on the local list when
    // rows are built later.
    fillList(list, spirits.size(), [this, spirits](std::size_t i) { return rules_.row(spirits[i]); });
    slideRowsIn(list);
}

void SpiritList::sort(Spirits& spirits, const Test& comesFirst) {
    // Earlier keys outweigh later ones: experience decides before quality, and the level only
    // breaks what ties remain.
    util::powerSort(spirits, util::falling(comesFirst), util::falling(&MeachineInfo::m_uiMeachineExp),
                    util::falling(qualityOf), util::falling(&MeachineInfo::m_uiMeachineLv));
}

Ref<Widget> SpiritList::icon(const MeachineInfo& spirit) {
    Ref<Widget> icon = getXianLingNode(spiritRow(spirit)->ID);
    if (campOfSpirit(spirit.m_iSlotId) == 0) return icon;
    Image& mark = icon->add(make<Image>("res/gui/look/zaizhen.png"), 20);
    mark.place() = {.left = 3, .top = 3, .width = 28, .height = 28};
    return icon;
}

Ref<Widget> SpiritList::row(const MeachineInfo& spirit) {
    const xianlingRow& kind = *spiritRow(spirit);
    Ref<Widget> row = wearRow(icon(spirit), kind.Name, spiritQuality(kind), statsOf(kind), StatLook::words);
    row->says("lbl_exp", "经验 %d", spirit.m_uiMeachineExp);
    return row;
}
