#pragma once

#include "engine/base/geometry.h"
#include "engine/scene/Node.h"

#include <map>
#include <set>
#include <string>

// What the player sees at one moment, node by node. Chat and announcements are left out: they come and go by
// themselves.
class Glance {
public:
    Glance(); // at the scene that runs
    bool shows(const Node* node) const { return looks_.contains(node); }
    std::size_t count() const { return looks_.size(); }             // of nodes
    std::set<const Node*> changedSince(const Glance& before) const; // also those that have come or gone

private:
    struct Look {
        std::string content; // words or a picture
        Rect box{};
        double opacity = 255, share = 0; // of a bar
        Color color{};
        bool isBright = true, isSelected = false, isGrey = false;
        friend bool operator==(const Look&, const Look&) = default;
    };
    static Look lookOf(const Node& node);
    void add(const Node& node);

    std::map<const Node*, Look> looks_;
};
