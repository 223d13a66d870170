#pragma once

#include "engine/scene/Node.h"

#include <string>

// Where a battle takes place: a stage's map, and how many floors are fought on.
struct Terrain {
    std::string sceneMap = "n01";
    int waves = 1;
    bool isTower = false, isBossStage = false;
};

// The tall map of a battle. Each wave is fought on a floor of its own, above the last; cards and effects stand on it.
class battleMap : public Node {
public:
    explicit battleMap(const Terrain& terrain);
    const std::string sceneMap;

    double flySpan() const { return flySpan_; } // from one floor to the next
    double totalMapHeight() const { return totalMapHeight_; }
    double topSpriteY() const { return top_ ? top_->position().y : 0; } // the middle of the uppermost piece
    void removeLastFloor();                                             // a boss breaks through it

    static constexpr double topBottomShift = 40; // lies beyond the lower edge of the screen

private:
    void stackFloors(int count);

    Ref<Node> ground_;
    Node* top_ = nullptr;
    double totalMapHeight_ = 0, flySpan_ = 0;
};
