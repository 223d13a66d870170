#pragma once

#include "engine/scene/Node.h"

#include <string_view>

// What moves over and under a battlefield, for the eye alone: clouds and fog from side to side above the map, petals
// and embers down the screen, a river below a bridge. A map that lacks one gets none.
namespace cloudModel {

Ref<Node> overMap(std::string_view sceneMap, double totalMapHeight); // scrolls with the map
Ref<Node> overScreen(std::string_view sceneMap);
Ref<Node> underMap(std::string_view sceneMap); // shows where the map is clear

} // namespace cloudModel
