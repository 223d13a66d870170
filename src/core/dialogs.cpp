#include "core/dialogs.h"

#include "core/MLayoutProt.h"

#include <algorithm>

namespace {

// Chat, announcements, lessons and notices stand above the pages as well, each on a layer of its own.
bool isDialog(const Node& node) {
    const int z = node.z();
    const bool hasOwnLayer = (z >= Layers::loginFailed && z < Layers::dialog) || z >= Layers::touchBlocker;
    return !hasOwnLayer && node.isVisible() && dynamic_cast<const MLayoutProt*>(&node);
}

} // namespace

void dialogs::closeAll() {
    const std::vector<Ref<Node>> above = game.getCurScene()->children();
    for (const Ref<Node>& node : above)
        if (isDialog(*node) && node->z() < news) node->removeFromParent();
}

int dialogs::inFront(int z) {
    const Scene* scene = director.running();
    if (!scene) return z; // nothing opens
    for (const Ref<Node>& node : scene->children())
        if (isDialog(*node)) z = std::max(z, node->z());
    return z;
}
