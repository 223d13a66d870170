#pragma once

#include "engine/draw/Texture.h"
#include "engine/scene/Node.h"

#include <memory>
#include <string_view>

// Shows its children only within its own box.
class ClipNode : public Node {
protected:
    Ref<Node> makeTwin() const override { return make<ClipNode>(); }
    void visit(Canvas& canvas) override;
};

// Shows its children only where the shape is, or, inverted, only where it isn't: the hole in a dark cover.
class StencilNode : public Node {
public:
    explicit StencilNode(Ref<Node> shape, bool inverted = false, double alphaThreshold = 0.05);
    Node& shape() const { return *shape_; }

protected:
    void draw(Canvas& canvas) override;
    void visit(Canvas& canvas) override;

private:
    Ref<Node> shape_;
    bool inverted_;
    double alphaThreshold_;
};

// A picture that nodes are drawn into, such as what a finger writes. Drawing may happen in any callback; it shows in
// the next frame.
class RenderTexture : public Object {
public:
    RenderTexture(int width, int height, Color background = colors::clear);
    void clear(Color color);
    void stamp(Ref<Node> node); // as it is placed now, with the lower left corner of the texture as the origin
    Ref<Texture> texture() const { return texture_; }

    static void drawAll(Canvas& canvas); // what has gathered since the last frame

private:
    struct Stamp {
        Ref<Node> node; // none: a clearing
        Vec2 position, scale;
        double rotation = 0, opacity = 0;
        Color color;
    };
    void order(Stamp stamp);
    void draw(Canvas& canvas, const Stamp& stamp);
    static Stamp placeOf(Ref<Node> node);
    static void putBack(const Stamp& stamp);
    Ref<Texture> texture_;
    std::vector<Stamp> stamps_;
};

// Sparks, petals, smoke: many small pictures that fly by the rules of a file.
class Particles : public Node {
public:
    explicit Particles(std::string_view file);
    ~Particles() override;

protected:
    void draw(Canvas& canvas) override;
    void animate(double seconds) override;

private:
    struct State;
    std::unique_ptr<State> state_;
};
