#pragma once

#include "engine/base/geometry.h"
#include "engine/draw/Program.h"
#include "engine/draw/Texture.h"
#include "engine/scene/Node.h"

#include <functional>
#include <memory>
#include <string>

class Loader;

// A placement in the plane: x' = a x + c y + tx, y' = b x + d y + ty.
struct Transform {
    double a = 1, b = 0, c = 0, d = 1, tx = 0, ty = 0;

    Vec2 operator()(Vec2 p) const { return {a * p.x + c * p.y + tx, b * p.x + d * p.y + ty}; }
    friend Transform operator*(const Transform& o, const Transform& i) { // first the inner one, then the outer
        return {o.a * i.a + o.c * i.b, o.b * i.a + o.d * i.b,          o.a * i.c + o.c * i.d,
                o.b * i.c + o.d * i.d, o.a * i.tx + o.c * i.ty + o.tx, o.b * i.tx + o.d * i.ty + o.ty};
    }
    // Of a placement that squeezes all into a line, as a scale of 0 does: one that leads far away from everything.
    Transform inverse() const {
        const double det = a * d - b * c;
        if (det == 0) return {0, 0, 0, 0, -1e9, -1e9};
        return {d / det, -b / det, -c / det, a / det, (c * ty - d * tx) / det, (b * tx - a * ty) / det};
    }
};

// What nodes draw on: the window, an offscreen picture or a render texture, all through OpenGL ES 2. Quads are gathered
// and sent in one call while program and blending stay the same and few textures are needed.
class Canvas {
public:
    Canvas(int pixelWidth, int pixelHeight); // needs a current GL context
    ~Canvas();
    // Who puts large pictures on the GPU while others work beside the game; made when the first one comes.
    void helpedBy(std::function<std::unique_ptr<Loader>()> makeLoader);

    void begin(Size visible, Color background = colors::black);
    void end();

    // ---- for nodes -------------------------------------------------------------------------------------------------
    void draw(Node& node); // with its children, placed within what is drawn now: for nodes that aren't in the tree
    bool isReady(Texture& texture);
    bool hasPicturesOf(Node& node); // all that it would draw: none is still in the making

    // `target` is in the node's own units. `part` is in the picture's units from its top left; where it is larger than
    // the picture, that repeats.
    void quad(const Frame& frame, Rect target, Color tint = {});
    void quad(const Frame& frame, Rect part, Rect target, Color tint);
    void nineSlice(const Frame& frame, Rect target, Insets caps, Color tint = {});
    void fill(Rect target, Color color);

    void setBlend(Blend blend);
    void setProgram(Program* program); // none: the usual one

    // Everything up to the matching pop is placed, tinted and clipped by what was pushed.
    struct Look {
        double opacity = 1; // 0 to 1
        Color tint{};
        bool grey = false;
    };
    void push(const Transform& transform);
    void pushLook(const Look& look);
    void pushClip(Rect box); // in the current node's units
    void pop();
    const Transform& transform() const;

    // The shape drawn between the two calls decides where what follows may show: where its alpha is above the
    // threshold, or, inverted, everywhere else.
    void beginStencil(bool inverted, double alphaThreshold);
    void useStencil();
    void endStencil();

    // What `draw` draws goes into the texture, whose lower left corner is the origin; what is there already stays. For
    // render textures, as a frame begins.
    void drawInto(Texture& target, const std::function<void()>& draw);

    int drawCalls() const; // of the frame that ended last
    // The pixels as they stand: four bytes each, rows from the top.
    std::string pixels() const;
    int pixelWidth() const;
    int pixelHeight() const;
    double pixelsPerUnit() const;             // of what is drawn on now: texts are made for that
    bool save(const std::string& file) const; // .png or .jpg

private:
    struct State;
    class OnGpu;
    void settle();
    bool isLate(Texture& texture, Rect part);
    unsigned use(Program& program);
    void gather(Texture& texture, Vec2 (&corners)[4], Vec2 (&texels)[4], Color tint); // changes both
    void send();
    std::unique_ptr<State> state_;
};
