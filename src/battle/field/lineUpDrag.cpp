/*
 * Lets the player swap two cards of the line-up by dragging. pickUp takes the card under the
 * finger, drag moves it by the finger's steps, and drop swaps it with the place it covers most or
 * sends it home. held_ tells whether a card is in hand, and the other calls do nothing without
 * one. The cards here and the player's saved order are swapped together, so both keep the same
 * places.
 */
#include "battle/field/lineUpDrag.h"

#include "engine/draw/Sprite.h"
#include "model/PlayerRecord.h"

#include <utility>

using namespace FU;

namespace {

constexpr Size reach{160, 192}; // of a finger, and of a card over a place

Rect boxAround(Vec2 centre) {
    return {centre.x - reach.width / 2, centre.y - reach.height / 2, reach.width, reach.height};
}

} // namespace

lineUpDrag::lineUpDrag(Battlefield& field) : field_(field) {
    for (int place = 0; place < places; ++place) {
        if (const Ref<cardData>& card = field.friendCardData[std::size_t(place)])
            cards_[std::size_t(place)] = card->model;
        const Ref<Sprite> light = make<Sprite>("res/icons/ui_icon/pc_zhandou_kapaibianyuan.png");
        light->setPosition(placeOf(place));
        light->setScale(place == places - 1 ? 1.2 : 1);
        light->run(forever(sequence({fadeOut(1), fadeIn(1)})));
        field.uiLayoutMap().add(light, Layer::L_CardBase);
        lights_.push_back(light);
    }
}

lineUpDrag::~lineUpDrag() {
    for (const Ref<Node>& light : lights_) light->removeFromParent();
}

bool lineUpDrag::pickUp(Vec2 point) {
    // A card still in hand goes home first, or its own drawing order would be lost when heldZ_ is
    // overwritten.
    putBack();
    for (int place = 0; place < places; ++place) {
        const Ref<cardModel>& card = cards_[std::size_t(place)];
        if (!card || !boxAround(card->position()).contains(field_.uiLayoutMap().toLocal(point))) continue;
        held_ = place;
        heldZ_ = card->z();
        card->setZ(Layer::L_Blood);
        return true;
    }
    return false;
}

void lineUpDrag::drag(Vec2 from, Vec2 to) {
    if (held_ == none) return;
    cardModel& card = *cards_[std::size_t(held_)];
    const Node& map = field_.uiLayoutMap();
    // Moving by the difference, not to the finger itself, keeps the card where it was gripped.
    card.setPosition(card.position() + map.toLocal(to) - map.toLocal(from));
}

void lineUpDrag::drop() {
    if (held_ == none) return;
    // The target is read before putBack, which moves the card home and would make each drop end
    // where it began.
    const int from = held_, target = placeUnder(cards_[std::size_t(from)]->position());
    putBack();
    std::vector<int>& order = player().m_uiBattleForm;
    if (target == none || target == from || order.size() != places) return;
    std::swap(order[std::size_t(from)], order[std::size_t(target)]);
    std::swap(cards_[std::size_t(from)], cards_[std::size_t(target)]);
    stand(from);
    stand(target);
}

void lineUpDrag::putBack() {
    if (held_ == none) return;
    const int place = std::exchange(held_, none);
    cards_[std::size_t(place)]->setZ(heldZ_);
    stand(place);
}

int lineUpDrag::placeUnder(Vec2 card) const {
    int best = none;
    double largest = 0;
    for (int place = 0; place < places; ++place) {
        // A card 40 to the right of a place shares 120 x 192 = 23040 with it. No overlap at all
        // leaves none.
        const Size shared = boxAround(placeOf(place)).intersection(boxAround(card)).size();
        if (shared.width * shared.height <= largest) continue;
        best = place;
        largest = shared.width * shared.height;
    }
    return best;
}

void lineUpDrag::stand(int place) {
    const Ref<cardModel>& card = cards_[std::size_t(place)];
    if (!card) return;
    card->setAllScales(place == places - 1 ? _roleCardScaleFactor : _normalCardScaleFactor);
    card->setPosition(placeOf(place));
}
