#include "core/dialogs.h"

#include "core/Layers.h"
#include "engine/scene/Scene.h"

#include <algorithm>

namespace {

// Chat, announcements, lessons and notices stand above the pages as well, each on a layer of its own.
bool isForDialogs(int z) {
    return (z >= Layers::page && z < Layers::loginFailed) || (z >= Layers::dialog && z < Layers::touchBlocker);
}

} // namespace

void dialogs::closeAll(const Scene& scene) {
    const std::vector<Ref<Node>> above = scene.children();
    for (const Ref<Node>& node : above)
        if (isForDialogs(node->z()) && node->z() != Layers::news && node->isVisible()) node->removeFromParent();
}

int dialogs::inFront(const Scene& scene, int z) {
    if (!isForDialogs(z) || z == Layers::news) return z;
    for (const Ref<Node>& node : scene.children())
        if (isForDialogs(node->z()) && node->isVisible())
            z = std::max(z, node->z() == Layers::news ? Layers::news + 1 : node->z());
    return z;
}
