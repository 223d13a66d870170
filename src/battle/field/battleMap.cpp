/*
 * Builds the map from a layout and works out how far it scrolls from one wave to the next. Total
 * height comes first, then a tower's extra floors, which change it, and last the step between
 * floors, which depends on both.
 */
#include "battle/field/battleMap.h"

#include "battle/FU.h"
#include "engine/scene/Director.h"
#include "engine/ui/Layout.h"

#include <algorithm>

namespace {

enum Piece { bottom = 90001, lower, repeated, top }; // tags in the map's layout
const std::string folder = "res/fight/scene/";

// What shows once the boss has broken through the floor below it.
std::string depthsOf(const std::string& map) {
    return map == "n06" ? folder + "n06/n06_0104.png" : map == "n06_02" ? folder + "n06_02/n06_0204.png" : "";
}

} // namespace

battleMap::battleMap(const Terrain& terrain) : sceneMap(terrain.sceneMap) {
    setAnchor({0, 0});
    setSize(director.visibleSize());
    setPosition({0, -topBottomShift});

    const std::string layout = folder + "publish/" + terrain.sceneMap + ".json";
    // A map without a layout of its own falls back on n01.
    ground_ = buildLayout(layoutExists(layout) ? layout : folder + "publish/n01.json");
    add(ground_);
    for (const int piece : {bottom, lower, repeated, top})
        if (const Node* found = ground_->findNode(piece)) totalMapHeight_ += found->size().height;
    top_ = ground_->findNode(top);
    // A tower of 10 waves gets 7 copies of the repeated piece; with 3 or fewer the layout stays as
    // it is.
    if (terrain.isTower) stackFloors(terrain.waves - 3);
    if (const std::string depths = depthsOf(terrain.sceneMap); terrain.isBossStage && top_ && !depths.empty())
        ground_->add(make<Sprite>(depths), -1).setPosition(top_->position());

    const double scrolls = totalMapHeight_ - 2 * topBottomShift - director.visibleSize().height;
    // A map 2000 high on a screen of 960 can scroll 960, which is 320 per step for 4 waves. One
    // too low to scroll shares out 200 instead.
    flySpan_ = (scrolls < 0 ? 200 : scrolls) / std::max(terrain.waves - 1, 1);
}

void battleMap::stackFloors(int count) {
    const Widget* piece = ground_->find<Widget>(repeated);
    if (!piece || !top_) return;
    const double height = piece->size().height;
    for (int i = 1; i <= count; ++i) ground_->add(piece->clone()).setPosition(piece->position() + Vec2{0, i * height});
    if (count <= 0) return;
    // Sets the top right on the last copy, from middle to middle: 900 + 2 * 300 + (200 + 300) / 2
    // = 1750.
    top_->setY(piece->position().y + count * height + (top_->size().height + height) / 2);
    totalMapHeight_ = top_->position().y; // so that a floor is as high as its piece
}

void battleMap::removeLastFloor() {
    if (top_) top_->setVisible(false);
}
