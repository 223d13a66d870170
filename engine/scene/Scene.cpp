/*
 * Sizes a scene once, at construction, from what the director shows.
 */
#include "engine/scene/Scene.h"

#include "engine/scene/Director.h"

Scene::Scene() {
    setAnchor({0, 0});
    setSize(director.visibleSize());
}
