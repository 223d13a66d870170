/*
 * Records what the player can see at one moment, so that two moments can be compared. The
 * constructor walks the running scene's layers from the top down: add collects looks and screens
 * until a layer covers everything, and addUnseen collects only the screens below it. changedSince
 * compares the looks, while hasOpened and hasOpenedUnseen look for new screens in the two sets.
 * place names the visible screens as a path.
 */
#include "drive/Glance.h"

#include "core/Layers.h"
#include "core/game.h"
#include "engine/scene/Director.h"
#include "engine/ui/Widget.h"
#include "widgets/Screen.h"

#include <algorithm>
#include <ranges>

namespace {

Rect screen() {
    const Size size = director.visibleSize();
    return {0, 0, size.width, size.height};
}

// Chat, announcements, the show of a new level, and the veil over a running request.
bool comesByItself(const Node& node) {
    // Both bounds are exclusive, so the 1 taken off lets touchBlocker itself count while
    // reconnection doesn't.
    const auto liesBetween = [z = node.z()](int low, int high) { return z > low && z < high; };
    return node.name == "Barrage" || node.name == "AnnouncementLayout" ||
           liesBetween(Layers::loginFailed, Layers::barrage) ||
           liesBetween(Layers::touchBlocker - 1, Layers::reconnection);
}

// A page, or a dialog with its veil: no finger reaches what lies below.
bool coversAll(const Node& node) {
    if (!node.isVisible()) return false;
    const auto* widget = dynamic_cast<const Widget*>(&node);
    // The box is cut to the screen first, so a widget larger than the screen covers it as well. A
    // covering descendant is enough.
    return (widget && widget->isTouchable() && widget->worldBox().intersection(screen()) == screen()) ||
           std::ranges::any_of(node.children(), [](const Ref<Node>& child) { return coversAll(*child); });
}

} // namespace

// The running scene itself is in seen_, so a change of scene can count as something opened.
Glance::Glance() : seen_{director.running()} {
    bool isCovered = false;
    for (const Ref<Node>& layer : director.running()->children() | std::views::reverse) {
        if (comesByItself(*layer)) continue;
        isCovered ? addUnseen(*layer) : add(*layer, screen());
        // Updated after the layer was added: the covering layer is still seen, and only those
        // beneath it are not.
        isCovered = isCovered || coversAll(*layer);
    }
    // Screens that open on the main scene while another one runs are out of sight, so they count
    // as unseen.
    const Scene* hub = game.mainScene.get(); // to which the player may come back
    if (!hub || hub == director.running()) return;
    unseen_.insert(hub);
    addUnseen(*hub);
}

void Glance::add(const Node& node, Rect window) {
    if (!node.isVisible() || node.opacity() == 0) return;
    const auto* widget = dynamic_cast<const Widget*>(&node);
    const Rect box = node.worldBox();
    // A clipping widget narrows the window for its whole subtree, so rows scrolled out of a list
    // leave no look.
    if (widget && widget->clips()) window = window.intersection(box);
    if (window.empty()) return;
    // A node outside the window is skipped alone; its children are still visited, as they may
    // reach beyond its box.
    if (!box.intersection(window).empty()) looks_.emplace(&node, lookOf(node));
    if (dynamic_cast<const Screen*>(&node)) seen_.insert(&node);
    for (const Ref<Node>& child : node.children()) add(*child, window);
}

void Glance::addUnseen(const Node& node) {
    if (!node.isVisible()) return;
    if (dynamic_cast<const Screen*>(&node)) unseen_.insert(&node);
    for (const Ref<Node>& child : node.children()) addUnseen(*child);
}

// Sparks and the like come anew all the time, always on the same parent. On the scene stand dialogs and notices.
Glance::Look Glance::lookOf(const Node& node) {
    // The place stands in for a node that comes or goes. For a direct child of the scene it is the
    // node itself, otherwise every new dialog would be reported as the scene.
    Look look{.place = node.parent() == director.running() ? &node : node.parent(),
              .box = node.worldBox(),
              .opacity = double(node.opacity()),
              .color = node.color(),
              .isGrey = node.isGrey()};
    if (const auto* widget = dynamic_cast<const Widget*>(&node)) look.isBright = widget->isBright();
    if (const auto* label = dynamic_cast<const Label*>(&node)) {
        look.content = label->text();
        // Replaces the node's colour, since a label's text is drawn in that of its style.
        look.color = label->style().color;
    }
    if (const auto* image = dynamic_cast<const Image*>(&node)) look.content = image->picture();
    if (const auto* box = dynamic_cast<const CheckBox*>(&node)) look.isSelected = box->isSelected();
    if (const auto* bar = dynamic_cast<const LoadingBar*>(&node)) look.share = bar->percent();
    return look;
}

// A node in both glances is reported itself when its look differs; one that came or went is
// reported by its place. If one spark replaces another on the same parent, the result is that
// parent alone, which matches the next such swap too.
std::set<const Node*> Glance::changedSince(const Glance& before) const {
    std::set<const Node*> changed;
    for (const auto& [node, look] : looks_)
        if (const auto was = before.looks_.find(node); was == before.looks_.end())
            changed.insert(look.place);
        else if (!(was->second == look))
            changed.insert(node);
    for (const auto& [node, look] : before.looks_)
        if (!looks_.contains(node)) changed.insert(look.place);
    return changed;
}

bool Glance::hasOpened(const Glance& before) const {
    return std::ranges::any_of(seen_, [&before](const Node* screen) { return before.isNew(screen); });
}
bool Glance::hasOpenedUnseen(const Glance& before) const {
    return std::ranges::any_of(unseen_, [&before](const Node* screen) { return before.isNew(screen); });
}

// A visible mailLayout on mainScene gives "/mainScene/mailLayout". Passing notices add no name, so
// that a place doesn't change with them, but their children are still walked.
static std::string placeOf(const Node& node) {
    if (!node.isVisible()) return {};
    const bool passes = node.name == "popThreeLayout" || node.name == "Barrage" || node.name == "AnnouncementLayout";
    std::string place;
    if (!passes && (dynamic_cast<const Screen*>(&node) || dynamic_cast<const Scene*>(&node))) place = "/" + node.name;
    for (const Ref<Node>& child : node.children()) place += placeOf(*child);
    return place;
}
std::string place() { return placeOf(*director.running()); }
