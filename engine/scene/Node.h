#pragma once

#include "engine/base/Ref.h"
#include "engine/base/geometry.h"

#include <any>
#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

class Action;
class Canvas;
class TouchTarget;
struct TouchListener;

// `mask` draws nothing: it keeps what is there as far as the picture is opaque, and wipes the rest.
enum class Blend { normal, add, multiply, replace, mask };

// Anything that stands on the screen or groups what does: it has a place in its parent, children that move with it, and
// actions, delays and updates that end with it.
//
//   Sprite& coin = page.add(make<Sprite>("res/icons/coin.png"), 5);
//   coin.setPosition({320, 480});
//   coin.run(sequence({moveBy(0.3, {0, 80}), fadeOut(0.2), removeSelf()}));
//   coin.after(1, [this] { redraw(); });
//
// A node may remove itself, its page or its scene inside its own callback and go on: what is removed lives until the
// end of the frame. Removing a node ends its actions and delays without calling them back. Whoever keeps a node that
// may go keeps a Weak of it.
class Node : public Object {
public:
    Node();
    ~Node() override;

    // ---- the tree --------------------------------------------------------------------------------------------------
    // Draws above siblings with a lower z, and above equal ones that were added before it.
    template <class T> T& add(Ref<T> child, int z = 0) {
        attach(child, z);
        return *child;
    }
    void removeFromParent();
    void removeChildren();
    Node* parent() const { return parent_; }
    const std::vector<Ref<Node>>& children() const { return children_; } // in drawing order
    int z() const { return z_; }
    void setZ(int z);
    bool isRunning() const { return running_; } // between enter and exit
    bool isInside(const Node& ancestor) const;

    // The first match in the subtree below this node: children before grandchildren, and in the order of the tree.
    // Names and tags repeat; tags may be changed at any time and may be negative.
    Node* findNode(std::string_view name) const;
    Node* findNode(std::int64_t tag) const;
    template <class T = Node> T* find(std::string_view name) const { return dynamic_cast<T*>(findNode(name)); }
    template <class T = Node> T* find(std::int64_t tag) const { return dynamic_cast<T*>(findNode(tag)); }
    // The same for what must be there: throws with the names of the node and of what is missing.
    template <class T = Node, class Key> T& get(const Key& key) const {
        if (T* node = find<T>(key)) return *node;
        throwMissing(key);
    }

    std::string name;
    std::int64_t tag = 0;
    std::any data; // a typed value of the game's: what a row shows, what a button stands for

    // ---- enter and exit --------------------------------------------------------------------------------------------
    // Called as the node joins or leaves what is shown: attached to a running tree, its scene pushed, covered,
    // uncovered. A screen's page stack calls the first two by hand as well: they are safe to run twice.
    virtual void onEnter() {}
    virtual void onExit() {}
    virtual void onCleanup() {} // once, when the node goes for good

    // The same once more, with everything below it as it looks now: names, tags, pictures, sizes. What code has hooked
    // up (touch functions, actions, data) is the caller's to hook up again, as are armatures and particles.
    Ref<Node> clone() const;

    // ---- place and look --------------------------------------------------------------------------------------------
    Vec2 position() const { return position_; }
    void setPosition(Vec2 position);
    void setX(double x) { setPosition({x, position_.y}); }
    void setY(double y) { setPosition({position_.x, y}); }
    virtual Size size() const { return size_; }
    virtual void setSize(Size size);
    Vec2 anchor() const { return anchor_; } // the point of the node that stands at its position, as shares of its size
    void setAnchor(Vec2 anchor);
    Vec2 scale() const { return scale_; } // a negative one mirrors
    void setScale(double scale) { setScale(Vec2{scale, scale}); }
    void setScale(Vec2 scale);
    double rotation() const { return rotation_; } // degrees, clockwise
    void setRotation(double degrees);
    double turn() const { return turn_; } // degrees about the vertical axis; from 90 to 270 the back shows, unmirrored
    void setTurn(double degrees);
    double depth() const { return depth_; } // towards the viewer, who looks at the middle of the screen; 0 is exact
    void setDepth(double depth);

    bool isVisible() const { return visible_; } // its own flag: a parent may hide it all the same
    void setVisible(bool visible) { visible_ = visible; }
    bool isShown() const;                    // it and all its ancestors are visible and it runs
    int opacity() const { return opacity_; } // 0 to 255
    void setOpacity(double opacity);
    Color color() const { return color_; } // tint
    void setColor(Color color) { color_ = color; }
    void setCascade(bool on) { cascade_ = on; } // whether opacity and tint reach the children, as they do at first
    void setGrey(bool on) { grey_ = on; }       // draws the subtree without colour
    bool isGrey() const { return grey_; }

    Vec2 toWorld(Vec2 local) const;
    Vec2 toLocal(Vec2 world) const;
    Rect box() const;      // what it covers in its parent's coordinates
    Rect worldBox() const; // and on the screen

    // ---- time ------------------------------------------------------------------------------------------------------
    // Everything here follows the global time scale, rests while the node's scene is covered, and ends with the node.
    // Nothing timed completes inside the call that starts it: 0 seconds means the next frame.
    Action& run(Ref<Action> action);
    void stop(Action& action);
    void stopActions();
    int actionCount() const;
    Action& after(double seconds, std::function<void()> call);
    Action& nextFrame(std::function<void()> call) { return after(0, std::move(call)); }
    // First after one interval. An interval shorter than a frame is caught up with several calls in one frame.
    Action& every(double seconds, std::function<void()> call);
    // Once a frame, with the seconds since the last; lower priorities first. Another one takes the place of the first,
    // an empty one ends it.
    void onUpdate(std::function<void(double seconds)> call, int priority = 0);

    // ---- touch -----------------------------------------------------------------------------------------------------
    // Listens for single touches that begin anywhere on the screen; see TouchListener. An empty one ends it.
    void listenTouch(TouchListener listener);

protected:
    // Draws the node itself, without its children, with the lower left corner of its box at the origin.
    virtual void draw(Canvas&) {}
    // Draws the node and its children; clipping panels and the like set up the canvas around it.
    virtual void visit(Canvas& canvas);
    // For clone: one of its kind with the parts that it makes itself, or none when it can't be copied.
    virtual Ref<Node> makeTwin() const;
    virtual bool isOwnPart(const Node&) const { return false; } // a child that every node of the kind makes itself
    virtual void copyLook(const Node& from);
    virtual void onSizeChanged() {}
    virtual void onChildrenChanged() {}
    // Animations go on after actions and before updates; a node that plays one asks to be called.
    void setAnimated(bool on);
    virtual void animate(double) {}
    // Its listener, which may be replaced in its own call; widgets answer for themselves.
    virtual std::shared_ptr<TouchTarget> touchTarget();

private:
    friend class Canvas;
    friend class Director;
    friend struct TouchDispatcher;
    struct Extras; // what only few nodes have: actions, update, touch listener

    void attach(const Ref<Node>& child, int z);
    void detach(Node& child);
    void enterTree();
    void exitTree();
    void cleanupTree();
    void advanceActions(double seconds);
    Extras& extras();
    [[noreturn]] void throwMissing(std::string_view name) const;
    [[noreturn]] void throwMissing(std::int64_t tag) const;

    Node* parent_ = nullptr;
    std::vector<Ref<Node>> children_;
    std::unique_ptr<Extras> extras_;
    Vec2 position_, anchor_{0.5, 0.5}, scale_{1, 1};
    Size size_;
    double rotation_ = 0, turn_ = 0, depth_ = 0, opacity_ = 255;
    Color color_;
    int z_ = 0;
    bool running_ = false, visible_ = true, cascade_ = true, grey_ = false;
};
