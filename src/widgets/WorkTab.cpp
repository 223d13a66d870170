/*
 * Holds what the tabs of a workshop share: the button, the picker's place and the areas for
 * pieces, the chosen thing and its needs. A derived tab implements refresh(), choose(), pick() and
 * work(), and fills the areas through the helpers here. These only add, so a refill begins with
 * clear().
 */
#include "widgets/WorkTab.h"

#include "widgets/altar.h"
#include "widgets/popIn.h"

#include <utility>

WorkTab::WorkTab(Widget& panel, const std::string& work) : panel_(panel) {
    panel.get<Button>("btn_work").setTitle(work);
    // The parameter hides the method of the same name, hence this->. Both actions reach the
    // derived class because they run on a touch, after construction; a direct call here would meet
    // a pure virtual method.
    Screen::bind(panel.get<Widget>("btn_work"), [this] { this->work(); });
    Screen::bind(panel.get<Widget>("btn_choose"), [this] { pick(); });
    fitScene(panel.get<Widget>("pl_scene"));
    turnRings(panel.get<Widget>("pl_altar"));
}

void WorkTab::open(bool on) {
    panel_.setVisible(on);
    // A tab is brought up to date as it opens, so changes made while it was hidden show then.
    if (on) refresh();
}

void WorkTab::clear() {
    panel_.get<ListView>("lvw_pieces").clear();
    panel_.get<Widget>("pl_centre").removeChildren();
    panel_.get<Widget>("pl_needs").removeChildren();
    panel_.get<Widget>("img_add").setVisible(true);
    // Dims the button alone; whether it answers stays as enable() last left it.
    allow(false);
    panel_.says("lbl_facts", "");
    panel_.says("lbl_gold", "0");
    panel_.says("lbl_held", "");
    // Not each panel has this picture, so it is looked up with find and may be null.
    if (Widget* held = panel_.find<Widget>("img_held")) held->setVisible(false);
}

void WorkTab::stamp(Widget& icon, const char* picture) {
    Image& mark = icon.add(make<Image>(picture), 20);
    mark.setScale(0.8);
    mark.place() = {.centreX = 0, .centreY = 0};
    // One blink takes 2.5 seconds and repeats for as long as the mark exists.
    mark.run(forever(sequence({fadeOut(1.5), fadeIn(1)})));
}

void WorkTab::offer(const Ref<Widget>& icon, std::function<void()> tapped) {
    panel_.get<ListView>("lvw_pieces").append(icon);
    if (tapped) onRowPress(*icon, std::move(tapped));
}

void WorkTab::layOut(const Ref<Widget>& icon) {
    // The plus gives way to the thing; clear() brings it back.
    panel_.get<Widget>("img_add").setVisible(false);
    panel_.get<Widget>("pl_centre").add(icon);
}

void WorkTab::allow(bool on) const { panel_.get<Widget>("btn_work").setBright(on); }

void WorkTab::enable(bool on) const {
    // What enable(false) has switched off needs enable(true) again, as allow(true) would only
    // brighten it.
    allow(on);
    panel_.get<Widget>("btn_work").setEnabled(on);
}

void WorkTab::need(const Ref<Widget>& icon) { panel_.get<Panel>("pl_needs").add(icon); }

void WorkTab::celebrate(std::function<void()> ended) const {
    flashGrowth(panel_.get<Widget>("btn_choose"), std::move(ended));
}
