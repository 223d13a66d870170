#include "drive/Glance.h"

#include "engine/scene/Director.h"
#include "engine/ui/Widget.h"

Glance::Glance() { add(*director.running()); }

void Glance::add(const Node& node) {
    if (!node.isVisible() || node.opacity() == 0 || node.name == "Barrage" || node.name == "AnnouncementLayout") return;
    looks_.emplace(&node, lookOf(node));
    for (const Ref<Node>& child : node.children()) add(*child);
}

Glance::Look Glance::lookOf(const Node& node) {
    Look look{
        .box = node.worldBox(), .opacity = double(node.opacity()), .color = node.color(), .isGrey = node.isGrey()};
    if (const auto* widget = dynamic_cast<const Widget*>(&node)) look.isBright = widget->isBright();
    if (const auto* label = dynamic_cast<const Label*>(&node)) look.content = label->text();
    if (const auto* image = dynamic_cast<const Image*>(&node)) look.content = image->picture();
    if (const auto* box = dynamic_cast<const CheckBox*>(&node)) look.isSelected = box->isSelected();
    if (const auto* bar = dynamic_cast<const LoadingBar*>(&node)) look.share = bar->percent();
    return look;
}

std::set<const Node*> Glance::changedSince(const Glance& before) const {
    std::set<const Node*> changed;
    for (const auto& [node, look] : looks_)
        if (const auto was = before.looks_.find(node); was == before.looks_.end() || !(was->second == look))
            changed.insert(node);
    for (const auto& [node, look] : before.looks_)
        if (!looks_.contains(node)) changed.insert(node);
    return changed;
}
