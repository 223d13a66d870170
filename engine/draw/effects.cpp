/*
 * Nodes that limit where their children show, and textures that nodes are drawn into. Clip and
 * stencil wrap the usual visit in canvas state that must be closed again afterwards. A
 * RenderTexture only records stamps when asked; drawAll() later carries them out for every texture
 * on a shared waiting list.
 */
#include "engine/draw/effects.h"

#include "engine/draw/Canvas.h"

#include <algorithm>

void ClipNode::visit(Canvas& canvas) {
    canvas.pushClip(box());
    Node::visit(canvas);
    canvas.pop();
}

StencilNode::StencilNode(Ref<Node> shape, bool inverted, double alphaThreshold)
    : shape_(shape), inverted_(inverted), alphaThreshold_(alphaThreshold) {}

void StencilNode::draw(Canvas& canvas) {
    canvas.beginStencil(inverted_, alphaThreshold_);
    canvas.draw(*shape_);
    canvas.useStencil();
}

void StencilNode::visit(Canvas& canvas) {
    // Leaves before endStencil(), which must only follow a beginStencil() from draw().
    if (!isVisible()) return;
    Node::visit(canvas);
    canvas.endStencil();
}

// ---- pictures that are drawn into -----------------------------------------------------------------------------------

namespace {
std::vector<Weak<RenderTexture>>& waiting() {
    static std::vector<Weak<RenderTexture>> all;
    return all;
}
} // namespace

RenderTexture::RenderTexture(int width, int height, Color background) : texture_(make<Texture>(width, height)) {
    if (background.a > 0) clear(background);
}

void RenderTexture::clear(Color color) {
    // Earlier stamps would be painted over anyway.
    stamps_.clear();
    order({.color = color});
}

void RenderTexture::stamp(Ref<Node> node) { order(placeOf(node)); }

// Only these five values are recorded; anything else about the node shows as it is when drawAll()
// runs.
RenderTexture::Stamp RenderTexture::placeOf(Ref<Node> node) {
    return {node, node->position(), node->scale(), node->rotation(), double(node->opacity()), node->color()};
}

void RenderTexture::putBack(const Stamp& stamp) {
    Node& node = *stamp.node;
    node.setPosition(stamp.position);
    node.setScale(stamp.scale);
    node.setRotation(stamp.rotation);
    node.setOpacity(stamp.opacity);
    node.setColor(stamp.color);
}

void RenderTexture::order(Stamp stamp) {
    if (stamps_.empty()) waiting().push_back(this);
    stamps_.push_back(std::move(stamp));
}

void RenderTexture::drawAll(Canvas& canvas) {
    // The list is emptied first, so textures that must wait, or get new stamps while drawing, can
    // join it again without disturbing this loop.
    for (const Weak<RenderTexture>& one : std::exchange(waiting(), {})) {
        const Ref<RenderTexture> target(one.get()); // the last to hold it may be a stamp
        if (!target) continue;
        if (!canvas.isReady(*target->texture_)) { // it is on its way to the GPU
            waiting().push_back(one);
            continue;
        }
        for (const Stamp& stamp : std::exchange(target->stamps_, {})) target->draw(canvas, stamp);
    }
}

void RenderTexture::draw(Canvas& canvas, const Stamp& stamp) {
    if (!stamp.node)
        return canvas.drawInto(*texture_, [&] {
            // Replaces instead of blending, so a see-through colour really clears what was there.
            canvas.setBlend(Blend::replace);
            canvas.fill({0, 0, texture_->size().width, texture_->size().height}, stamp.color);
        });
    // The node may have moved since it was stamped: it takes its recorded values for the drawing
    // and gets the present ones back after it.
    const Stamp place = placeOf(stamp.node);
    putBack(stamp);
    canvas.drawInto(*texture_, [&] { canvas.draw(*stamp.node); });
    putBack(place);
}
