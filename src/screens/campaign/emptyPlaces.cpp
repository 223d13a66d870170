/*
 * Adds or removes a pulsing arrow so that the button matches whether a camp is empty; repeated
 * calls keep a single arrow.
 */
#include "screens/campaign/emptyPlaces.h"

#include "engine/draw/Sprite.h"
#include "engine/scene/Action.h"
#include "model/formations.h"

void pointAtEmptyPlaces(Widget& button, const std::vector<CardSlot>& camps) {
    constexpr const char* mark = "emptyPlaces";
    const bool hasEmpty = hasEmptyCamp(camps);
    Node* there = button.findNode(mark);
    if (there && !hasEmpty) there->removeFromParent();
    // After a removal the pointer is still not null, so the function ends here as well and adds no
    // new arrow.
    if (there || !hasEmpty) return;
    Sprite& arrow = button.add(make<Sprite>("res/icons/hougong/pc_jiantou.png"), 5);
    arrow.name = mark;
    arrow.setPosition({button.size().width - 6, 0});
    arrow.setScale(0.4);
    arrow.run(forever(sequence({spawn({scaleTo(1, 0.6), fadeTo(1, 125)}), spawn({scaleTo(1, 0.4), fadeIn(1)})})));
}
