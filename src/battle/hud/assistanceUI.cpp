/*
 * Lays a grey copy over a helper's portrait and cuts it shorter as rage grows, so that colour
 * climbs from below. Each update turns rage into the share that stays grey, and share_ keeps what
 * is on screen for the next one to start from.
 */
#include "battle/hud/assistanceUI.h"

#include "engine/anim/Armature.h"
#include "engine/base/missing.h"
#include "engine/scene/Action.h"
#include "engine/scene/Director.h"
#include "tables/AssistorHead.h"

namespace {

constexpr int fullRage = 100;
constexpr double calm = 0.6; // of its rage shows until it is full

std::string portraitOf(CharId card, const char* ending) {
    const AssistorHeadRow* row = tb::AssistorHead.find(card);
    const auto file = [&](const std::string& name) { return "res/fight/ui/assistance/" + name + ending; };
    return row && resourceExists(file(row->Res)) ? file(row->Res) : file("pc_yuanzhutouxiang_moren");
}

} // namespace

assistanceUI::assistanceUI(CharId card) {
    Armature& fire = add(makeArmature("res/fight/ui/assistance/ue003/ue003.ExportJson"));
    fire.play("ue013_01", Armature::Loop::forever);
    Sprite& portrait = add(make<Sprite>(portraitOf(card, ".png")), 1);
    grey_ = make<Sprite>(portraitOf(card, "_c.png"));
    add(grey_, 2);
    const Size size = portrait.size();
    fire.setPosition({-7, -6});
    // Hung by its top edge, so that a smaller height uncovers the portrait from the bottom.
    grey_->setAnchor({0.5, 1});
    grey_->setPosition({0, size.height / 2});
    setPosition({size.width / 2, director.visibleSize().height / 2}); // hugs the left edge
}

void assistanceUI::updateAssistanceUI(int rage) {
    // Rage 50 counts as 30 and leaves 0.7 grey; 99 still leaves about 0.41, and 100 drops it to 0.
    const double shown = rage < fullRage ? rage * calm : fullRage;
    const double from = share_, to = 1 - shown / fullRage;
    // A slide still running would go on writing share_ against the new one.
    if (slide_) grey_->stop(*slide_);
    if (to >= from) return cutGrey(to); // he has been here
    slide_ = &grey_->run(progress(1, [this, from, to](double part) { cutGrey(from + (to - from) * part); }));
}

void assistanceUI::cutGrey(double share) {
    share_ = share;
    const Size whole = grey_->frame().size();
    grey_->setSource({0, 0, whole.width, whole.height * share});
}
