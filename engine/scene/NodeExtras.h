#pragma once

#include "engine/scene/Action.h"
#include "engine/scene/Node.h"
#include "engine/scene/Touch.h"

#include <functional>
#include <memory>
#include <vector>

// A TouchListener as the dispatcher asks it.
struct ListeningTarget : TouchTarget {
    explicit ListeningTarget(TouchListener functions) : listener(std::move(functions)) {}
    virtual ~ListeningTarget() = default;
    bool touchBegan(const Touch& touch) override { return listener.began(touch); }
    void touchMoved(const Touch& touch) override {
        if (listener.moved) listener.moved(touch);
    }
    void touchEnded(const Touch& touch) override {
        if (listener.ended) listener.ended(touch);
    }
    bool letsPass(const Touch& touch) const override {
        return listener.letsPass ? listener.letsPass(touch) : !listener.swallow;
    }
    TouchListener listener;
};

// What only few nodes have.
struct Node::Extras {
    std::vector<Ref<Action>> actions;
    std::shared_ptr<std::function<void(double)>> update; // shared, so that one replaced in its own call lives on
    int updatePriority = 0;
    int busyPlace = -1; // in the director's list, while it is on it
    bool animated = false;
    std::shared_ptr<ListeningTarget> touch;
};
