#pragma once

#include "engine/scene/Node.h"

// A full screen of the game on the scene stack, such as its title or its map. It fills what is visible, its origin is
// the lower left corner.
class Scene : public Node {
public:
    Scene();
};
