#pragma once

#include "engine/base/geometry.h"
#include "engine/draw/Program.h"
#include "engine/draw/Texture.h"
#include "engine/scene/Node.h"

#include <memory>
#include <string>

// A placement in the plane: x' = a x + c y + tx, y' = b x + d y + ty.
struct Transform {
    double a = 1, b = 0, c = 0, d = 1, tx = 0, ty = 0;

    Vec2 operator()(Vec2 p) const { return {a * p.x + c * p.y + tx, b * p.x + d * p.y + ty}; }
    friend Transform operator*(const Transform& outer, const Transform& inner);
    Transform inverse() const;
};

// What nodes draw on: the window, an offscreen picture or a render texture, all through OpenGL ES 2. Quads are gathered
// and sent in one call as long as texture, program and blending stay the same.
class Canvas {
public:
    Canvas(int pixelWidth, int pixelHeight); // needs a current GL context
    ~Canvas();

    void begin(Size visible, Color background = colors::black);
    void end();

    // ---- for nodes
    // --------------------------------------------------------------------------------------------------- `target` is
    // in the node's own units; `source` in pixels of the texture from the top left, and larger than the texture where
    // it repeats.
    void quad(const Frame& frame, Rect target, Color tint = {});
    void nineSlice(const Frame& frame, Rect target, Insets caps, Color tint = {});
    void fill(Rect target, Color color);
    void fill(const Vec2 (&corners)[4], const Color (&tints)[4]);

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
    const Look& look() const;
    const Transform& transform() const;

    // The shape drawn between the two calls decides where what follows may show: where its alpha is above the
    // threshold, or, inverted, everywhere else.
    void beginStencil(bool inverted, double alphaThreshold);
    void useStencil();
    void endStencil();

    int drawCalls() const; // of the frame that ended last
    // The pixels as they stand: four bytes each, rows from the top.
    std::string pixels() const;
    int pixelWidth() const;
    int pixelHeight() const;
    bool save(const std::string& file) const; // .png or .jpg

private:
    struct State;
    std::unique_ptr<State> state_;
};
