/*
 * Carries what the works of the smithy share: opening a tab, emptying and filling its panel, and
 * the burst of light after a work. open() refreshes a tab as it is shown, so a hidden one may be
 * out of date until then. clear() brings the panel back to nothing chosen, and offer(), layOut()
 * and need() then add to it.
 */
#include "screens/equipment/SmithTab.h"

#include "core/gameAudio.h"
#include "widgets/effects.h"
#include "widgets/icons.h"

using namespace gameUtil;

SmithTab::SmithTab(Screen& page, Widget& panel, const std::string& work) : page_(page), panel_(panel) {
    panel.get<Button>("btn_work").setTitle(work);
    Screen::bind(panel.get<Widget>("btn_work"), [this] { this->work(); });
    Screen::bind(panel.get<Widget>("btn_choose"), [this] { pick(); });
}

void SmithTab::open(bool on) {
    panel_.setVisible(on);
    if (on) refresh();
}

void SmithTab::clear() {
    panel_.get<ListView>("lvw_pieces").clear();
    panel_.get<Widget>("pl_centre").removeChildren();
    panel_.get<Widget>("pl_needs").removeChildren();
    panel_.get<Widget>("img_add").setVisible(true);
    panel_.get<Widget>("btn_work").setBright(false);
    panel_.says("lbl_facts", "");
    panel_.says("lbl_gold", "0");
}

Ref<Widget> SmithTab::iconOf(const Piece& piece, bool showsName) {
    Ref<Widget> icon =
        getEquipNode(piece.equip, piece.lv, {.showsName = showsName}, {.isInCamp = piece.isWorn, .glows = false});
    // Without a stamp the plain icon is the result. A stamp sits at the icon's centre and fades
    // out over 1.5 seconds and in over 1, without end.
    if (!piece.stamp) return icon;
    Image& stamp = icon->add(make<Image>(piece.stamp), 20);
    stamp.setScale(0.8);
    stamp.place() = {.centreX = 0, .centreY = 0};
    stamp.run(forever(sequence({fadeOut(1.5), fadeIn(1)})));
    return icon;
}

void SmithTab::offer(const Piece& piece, std::function<void()> tapped) {
    Widget& icon = panel_.get<ListView>("lvw_pieces").append(iconOf(piece));
    if (tapped) Screen::bind(icon, std::move(tapped));
}

void SmithTab::layOut(const Piece& piece) {
    panel_.get<Widget>("img_add").setVisible(false);
    panel_.get<Widget>("pl_centre").add(iconOf(piece, true));
}

void SmithTab::need(const Ref<Widget>& icon) { panel_.get<Panel>("pl_needs").add(icon); }

// The light removes itself 0.1 seconds after its animation completes. ended runs just before that,
// while the light still exists, and may be empty.
void SmithTab::celebrate(std::function<void()> ended) const {
    Armature& light = addEffect(panel_.get<Widget>("btn_choose"), "res/animation/campUp/ue018.ExportJson", 0.5, 100);
    light.onComplete([&light, ended = std::move(ended)] {
        light.run(sequence({delay(0.1), call([ended] {
                                if (ended) ended();
                            }),
                            removeSelf()}));
    });
    gameAudio.stopSound();
    gameAudio.playSoundKey("UE016");
}
