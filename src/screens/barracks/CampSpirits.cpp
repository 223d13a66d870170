/*
 * Fills the eight places for one camp and sums what its spirits add. show() settles for each place
 * whether the camp's level opens it, draws the spirit found there and collects its table row;
 * showTotals() then works from those rows alone. A tap uses the camp kept by the last show(), so
 * it opens the picker for the camp on view.
 */
#include "screens/barracks/CampSpirits.h"

#include "core/hardCoded.h"
#include "core/pages.h"
#include "engine/base/format.h"
#include "model/formations.h"
#include "model/levels.h"
#include "model/params/equipment.h"
#include "widgets/Screen.h"
#include "widgets/ask.h"
#include "widgets/icons.h"

#include <algorithm>

namespace {

constexpr int places = 8;
// Place 1 opens at level 40, place 8 at level 110.
int opensAt(int place) { return 30 + 10 * place; } // the camp's level

// Places count from 1, the vector from 0. A vector shorter than the place and a slot marked
// emptySlot both give null; otherwise id and level together pick the row.
const xianlingRow* spiritAt(int camp, int place) {
    const auto& spirits = getCamp(camp).m_akMeachines;
    const std::size_t index = std::size_t(place - 1);
    if (index >= spirits.size() || spirits[index].m_uiMeachineIndex == emptySlot) return nullptr;
    return tb::xianlingAt.find(spirits[index].m_uiMeachineId, spirits[index].m_uiMeachineLv);
}

} // namespace

CampSpirits::CampSpirits(Widget& piece) : piece_(piece) {
    for (int place = 1; place <= places; ++place) Screen::bind(widget(place), [this, place] { tapped(place); });
}

Widget& CampSpirits::widget(int place) const { return piece_.get<Widget>("pl_spirit" + std::to_string(place)); }

void CampSpirits::show(int camp) {
    camp_ = camp;
    std::vector<const xianlingRow*> spirits;
    for (int place = 1; place <= places; ++place) {
        Widget& here = widget(place);
        // getCampLv counts camps from 0, while camp counts from 1.
        const bool isOpen = getCampLv(camp - 1) >= opensAt(place);
        here.get<Widget>("pl_lock").setVisible(!isOpen);
        here.says("lbl_lock", "%d级", opensAt(place));
        Widget& holder = here.get<Widget>("pl_spirit");
        // The node from the last show() must go first, or spirits would pile up in the holder.
        holder.removeChildren();
        // A closed place isn't even looked up, so whatever lies there is neither drawn nor added
        // to the totals.
        const xianlingRow* spirit = isOpen ? spiritAt(camp, place) : nullptr;
        here.get<Widget>("img_add").setVisible(isOpen && !spirit);
        if (!spirit) continue;
        holder.add(getXianLingNode(spirit->ID));
        spirits.push_back(spirit);
    }
    showTotals(spirits);
}

void CampSpirits::showTotals(const std::vector<const xianlingRow*>& spirits) const {
    struct Total {
        const char *label, *words;
        double xianlingRow::*column;
        int scale = 1;
    };
    constexpr int shares = 10'000;
    static constexpr Total totals[] = {{"lbl_spiritAttack", "攻击 +%s", &xianlingRow::Attack},
                                       {"lbl_spiritHP", "生命 +%s", &xianlingRow::HP},
                                       {"lbl_spiritSpeed", "速度 +%s", &xianlingRow::Speed},
                                       {"lbl_spiritWuFang", "护甲 +%s", &xianlingRow::WuFang},
                                       {"lbl_spiritMoFang", "魔抗 +%s", &xianlingRow::MoFang},
                                       {"lbl_spiritCrit", "暴击 +%s", &xianlingRow::Crit, shares},
                                       {"lbl_spiritDodge", "闪避 +%s", &xianlingRow::Dodge, shares}};
    for (const Total& total : totals) {
        double sum = 0;
        // A negative column counts as nothing: -1 and 30 make 30, not 29.
        for (const xianlingRow* spirit : spirits) sum += std::max(spirit->*total.column, 0.0);
        // Crit and dodge carry a scale of 10,000, so a sum of 0.05 goes to shortNumber as 500.
        piece_.says(total.label, total.words, shortNumber(sum * total.scale));
    }
}

void CampSpirits::tapped(int place) const {
    // The taps are bound once, in the constructor, so the level has to be checked at each tap.
    if (getCampLv(camp_ - 1) < opensAt(place)) return ask(format(hardCoded("HARDMSG_0033"), {opensAt(place)}));
    pages::push("xianlingSelect", SpiritPlace{.index = place, .curCampIndex = camp_});
}
