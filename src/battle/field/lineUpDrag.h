#pragma once

#include "battle/field/Battlefield.h"

#include <array>
#include <vector>

// Between two floors of the tower the player drags the line-up's cards from place to place, and lights show where. The
// order that comes of it is the player's own from then on; the next floor is fought in it, and its record puts
// everybody there for good.
class lineUpDrag {
public:
    explicit lineUpDrag(Battlefield& field);
    ~lineUpDrag();
    lineUpDrag(const lineUpDrag&) = delete;
    lineUpDrag& operator=(const lineUpDrag&) = delete;

    bool pickUp(Vec2 point); // on the screen; false where nobody stands
    void drag(Vec2 from, Vec2 to);
    void drop();
    void putBack(); // whoever is in the player's hand

private:
    static constexpr int places = 5, none = -1;

    Vec2 placeOf(int place) const { return field_.homeOf(FU::friends, place + 1); }
    int placeUnder(Vec2 card) const;
    void stand(int place);

    Battlefield& field_;
    std::array<Ref<cardModel>, places> cards_; // by place
    std::vector<Ref<Node>> lights_;
    int held_ = none, heldZ_ = 0;
};
