#pragma once

#include "engine/base/geometry.h"
#include "engine/scene/Node.h"

#include <map>
#include <set>
#include <string>

// What the player sees at one moment, node by node. What lies below a dialog isn't seen, nor what a list has cut away.
// Chat and announcements are left out: they come and go by themselves.
class Glance {
public:
    Glance();                                                       // at the scene that runs
    std::size_t count() const { return looks_.size(); }             // of nodes
    std::set<const Node*> changedSince(const Glance& before) const; // where one has come or gone: its place
    bool hasOpened(const Glance& before) const;                     // a page, a dialog or a scene that the player sees
    bool hasOpenedUnseen(const Glance& before) const;               // or one beneath another

private:
    struct Look {
        const Node* place = nullptr; // what changes when it comes or goes
        std::string content;         // words or a picture
        Rect box{};
        double opacity = 255, share = 0; // of a bar
        Color color{};
        bool isBright = true, isSelected = false, isGrey = false;
        friend bool operator==(const Look&, const Look&) = default;
    };
    static Look lookOf(const Node& node);
    void add(const Node& node, Rect window); // which a list or a panel has left of the screen
    void addUnseen(const Node& node);
    bool isNew(const Node* screen) const { return !seen_.contains(screen) && !unseen_.contains(screen); }

    std::map<const Node*, Look> looks_;
    std::set<const Node*> seen_, unseen_; // screens, and the scene
};

std::string place(); // the scene with its pages and dialogs, but for what comes and goes by itself
