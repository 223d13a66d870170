#pragma once

#include "engine/scene/Node.h"

// A full screen of the game on the scene stack: login, main scene, battle. It fills what is visible, its origin is the
// lower left corner.
class Scene : public Node {
public:
    Scene();
};
