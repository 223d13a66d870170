/*
 * Ties five camp tabs to a ChoiceGroup, turning its indexes from 0 into camps from 1, and writes
 * each tab's lock and level, which stay as they are until refresh() is called again.
 */
#include "widgets/CampTabs.h"

#include "core/notices.h"
#include "model/levels.h"

#include <string>

namespace {
constexpr int camps = 5;
}

CampTabs::CampTabs(Widget& piece, std::function<void(int camp)> chosen, Locked locked)
    : piece_(piece), group_(
                         piece, {"btn_camp1", "btn_camp2", "btn_camp3", "btn_camp4", "btn_camp5"},
                         [chosen = std::move(chosen)](int index) { chosen(index + 1); },
                         [locked](int index) {
                             // With getUpCardNum() at 3, indexes 0 to 2 pass, which are camps 1 to
                             // 3; refresh() draws the locks by the same limit.
                             const bool isOpen = locked == Locked::shown || index < getUpCardNum();
                             if (!isOpen) notice("CampUpgradeError2");
                             return isOpen;
                         }) {
    refresh();
}

void CampTabs::refresh() {
    for (int camp = 1; camp <= camps; ++camp) {
        Widget& tab = piece_.get<Widget>("btn_camp" + std::to_string(camp));
        const bool isOpen = camp <= getUpCardNum();
        tab.get<Widget>("img_lock").setVisible(!isOpen);
        tab.says("lbl_level", isOpen ? "Lv" + std::to_string(getCampLv(camp - 1)) : "");
    }
}
