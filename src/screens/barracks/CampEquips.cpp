/*
 * Shows what one camp wears in its five places, marks those for which the bag has something
 * better, and opens the selection on a tap. show() stores the camp, and later taps and comparisons
 * refer to it. Camps and places count from 1 here, while the player's list of camps, the equipment
 * types and opensAt count from 0, hence the many subtractions of 1.
 */
#include "screens/barracks/CampEquips.h"

#include "core/events/guide.h"
#include "core/notices.h"
#include "core/pages.h"
#include "model/equipment.h"
#include "model/formations.h"
#include "model/inventory.h"
#include "model/levels.h"
#include "model/params/equipment.h"
#include "model/power.h"
#include "widgets/Screen.h"
#include "widgets/icons.h"
#include "widgets/popIn.h"

#include <algorithm>

namespace {

constexpr int places = 5, weapon = 1, artifact = 5;
// Indexed by place - 1: the second place opens at level 10, the fourth at 30, the first and the
// fifth from the start.
constexpr int opensAt[] = {0, 10, 20, 30, 0}; // the player's level

// Shares count as they stand, not in ten-thousandths: the order of pieces is all that matters.
double strengthOf(const EquipInfo& piece) {
    // Each piece counts at its own level, so a well strengthened piece can beat a finer one that
    // was never strengthened.
    double sum = 0;
    for (const Attribute attribute : {Attribute::HP, Attribute::Speed, Attribute::Attack, Attribute::Dodge,
                                      Attribute::Crit, Attribute::WuFang, Attribute::MoFang})
        sum += equipQHAdd(piece.m_uiEquipId, piece.m_uiEquipLv, attribute);
    return sum;
}

} // namespace

CampEquips::CampEquips(Screen& page, Widget& piece) : page_(page), piece_(piece) {
    constexpr double usualHeight = 312; // of three in a column
    // A piece 156 high gives a share of 0.5, which scales both the places and their distances. The
    // limit of 1 keeps them from growing beyond their usual size.
    const double share = std::min(1.0, piece_.size().height / usualHeight);
    for (int place = 1; place <= places; ++place) {
        Widget& here = widget(place);
        here.place().centreY = share * here.place().centreY.value_or(0);
        here.setScale(share);
        Screen::bind(here, [this, place] { tapped(place); });
        // The holder lies over its place and is touchable while something is worn, so it needs the
        // same handler.
        onRowPress(here.get<Widget>("pl_worn"), [this, place] { tapped(place); });
    }
}

Widget& CampEquips::widget(int place) const { return piece_.get<Widget>("pl_equip" + std::to_string(place)); }

void CampEquips::show(int camp) {
    camp_ = camp;
    const CampInfo& shown = getCamp(camp);
    for (int place = 1; place <= places; ++place) {
        Widget& here = widget(place);
        Widget& holder = here.get<Widget>("pl_worn");
        // show() runs again for each camp, and without this the icons would pile up.
        holder.removeChildren();
        const int slot = wornAt(shown, place);
        const EquipInfo* worn = getEquipInfo(slot);
        holder.setTouchable(worn != nullptr);
        if (worn)
            holder.add(getEquipNode(getEquipForID(worn->m_uiEquipId), worn->m_uiEquipLv,
                                    {.shines = place != artifact})); // which has a glow of its own
        here.get<Widget>("lbl_kind").setVisible(!worn);
        // A worn piece can get the mark even below the opening level; an empty place must be open
        // first.
        here.get<Widget>("img_better").setVisible((worn || isOpen(place)) && hasBetter(place, slot));
    }
}

bool CampEquips::isOpen(int place) const { return camp_ <= getUpCardNum() && getPlayerLv() >= opensAt[place - 1]; }

bool CampEquips::hasBetter(int place, int worn) const {
    // An artifact that is worn never gets the mark, whatever the bag holds.
    if (place == artifact && worn != emptySlot) return false;
    const EquipInfo* current = getEquipInfo(worn);
    const auto isTaken = [&](const EquipInfo& piece) { // by another camp
        const auto& camps = player().m_kCamp;
        for (std::size_t i = 0; i < camps.size(); ++i)
            if (int(i) != camp_ - 1 && wornAt(camps[i], place) == piece.m_iSlotId) return true;
        return false;
    };
    return std::ranges::any_of(player().m_kEquips, [&](const EquipInfo& piece) {
        if (int(getEquipForID(piece.m_uiEquipId).EquipType) != place - 1 || isTaken(piece)) return false;
        // An empty place is bettered by any free piece of its type. Otherwise the strength must be
        // greater, so an equal piece, or the worn one itself, gives no mark.
        return worn == emptySlot || (current && strengthOf(piece) > strengthOf(*current));
    });
}

void CampEquips::tapped(int place) const {
    // The limits hold for an empty place only; a worn piece can be changed at any level. Of two
    // limits that apply, the closed camp is named first.
    if (wornAt(getCamp(camp_), place) == emptySlot) {
        if (camp_ > getUpCardNum()) return notice("CampUpgradeError2");
        const int opens = opensAt[place - 1];
        if (getPlayerLv() < opens) return notice("HARDMSG_0033", opens);
        if (place == weapon) game.dispatch(GuideBtnMsg{&widget(place), &page_});
    }
    pages::push("equipSelect", EquipPlace{.index = camp_, .typeTag = place});
}
