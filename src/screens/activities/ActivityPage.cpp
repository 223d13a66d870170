/*
 * Keeps the table that leads from a kind of activity to the function that opens its page, and
 * gives pages and overlays their hold on the centre around them. Registrations fill the table, and
 * find() reads it when a tab is opened. A page reaches its centre by walking up its parents, so it
 * must be attached beneath one; without a centre, these calls leave it out.
 */
#include "screens/activities/ActivityPage.h"

#include "model/art.h"
#include "screens/main/uiNavi.h"
#include "widgets/Countdown.h"

#include <map>
#include <utility>

namespace {

// The table is local to the function so that it exists as soon as the first registration asks for
// it, whichever file that comes from.
std::map<EOpenningActivityType, activityPages::Open>& registry() {
    static std::map<EOpenningActivityType, activityPages::Open> pages; // filled before main() begins
    return pages;
}

ActivityCentre* centreOf(const Node& page) {
    for (Node* node = page.parent(); node; node = node->parent())
        if (auto* centre = dynamic_cast<ActivityCentre*>(node)) return centre;
    return nullptr;
}

void showFrameAround(const Node& page, bool on) {
    if (ActivityCentre* centre = centreOf(page)) centre->get<Widget>("pl_frame").setVisible(on);
}

} // namespace

activityPages::Registration::Registration(std::initializer_list<EOpenningActivityType> kinds, Open open) {
    // A kind that is registered twice keeps the later opener.
    for (const EOpenningActivityType kind : kinds) registry()[kind] = open;
}

const activityPages::Open* activityPages::find(EOpenningActivityType kind) {
    const auto found = registry().find(kind);
    return found == registry().end() ? nullptr : &found->second;
}

void ActivityPage::fill(const Widget& area) {
    setSize(area.size());
    layout().setSize(area.size());
}

void ActivityPage::closeCentre() {
    if (ActivityCentre* centre = centreOf(*this)) centre->close();
}

void ActivityOverlay::onEnter() {
    Screen::onEnter();
    // The parent covers only its own area, so the origin is converted into its coordinates to
    // place the overlay from there.
    setPosition(parent()->toLocal({}));
    showFrameAround(*this, false);
}

void ActivityOverlay::onExit() {
    // The centre is found through the parents, so the overlay must still be attached at this
    // point.
    showFrameAround(*this, true);
    Screen::onExit();
}

void ActivityPage::openAbove(std::string_view page, const std::any& param) {
    ActivityCentre* centre = centreOf(*this);
    // Read before the push, to tell later whether the player came back to the same place.
    const std::string below(uiNavi.top());
    if (centre) centre->setVisible(false); // or it would close
    const Weak<Node> opened = pages::push(page, param);
    if (!centre) return;
    // Each update checks whether the opened page is gone. A push that gave no page counts as gone
    // at once, so the centre comes back by itself.
    centre->onUpdate([centre, opened, below](double) {
        if (opened) return;
        centre->setVisible(true);
        if (uiNavi.top() != below) centre->close(); // the player has gone on to another page
        // This stays last, because replacing the callback may destroy the closure that holds
        // centre and below.
        centre->onUpdate({});
    });
}

void ActivityPage::showInfo(const ActivityTBRow& info) {
    get<Image>("img_background").setPicture(getActivityIcon(info.BackgroudIcon));
    get<Image>("img_title").setPicture(getActivityIcon(info.TitleIcon));
    says("lbl_desc", info.Desc);
}

void ActivityPage::showTimeLeft(int seconds, int last) {
    constexpr Color red{255, 96, 72};
    Text& time = get<Text>("lbl_time");
    if (seconds > 0) {
        Countdown(time, seconds, {.before = "活动剩余时间：", .last = last});
        return;
    }
    time.setText("活动结束");
    time.setTextColor(red);
}
