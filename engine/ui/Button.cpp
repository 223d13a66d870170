/*
 * Draws the picture for the button's state and keeps its title between the margins. A new title or
 * style ends in onSizeChanged, which fits the label to the button again. A state without a picture
 * of its own falls back to the normal one, and shade then colours it.
 */
#include "engine/draw/Canvas.h"
#include "engine/ui/Widget.h"
#include "engine/ui/shrinkToFit.h"

#include <algorithm>

namespace {
constexpr Color pressedShade{205, 205, 205};
constexpr double margin = 10; // beside the title
} // namespace

Button::Button() : title_(make<Label>("", TextStyle{.align = Align::centre})) {
    add(title_);
    setTouchable(true);
    setYielding(true);
}

void Button::setPictures(const Pictures& pictures) {
    normal_ = textures.frame(pictures.normal);
    pressedLook_ = textures.frame(pictures.pressed);
    disabledLook_ = textures.frame(pictures.disabled);
    caps_ = pictures.caps;
    refit();
}

void Button::setTitle(const std::string& text) {
    title_->setText(text);
    onSizeChanged();
}

void Button::setTitleStyle(TextStyle style) {
    title_->setStyle(std::move(style));
    onSizeChanged();
}

void Button::onSizeChanged() {
    const Size own = Node::size();
    // At least 1 wide, since a button of 15 would leave 15 - 20 = -5.
    shrinkToFit(*title_, {margin, 0, std::max(own.width - 2 * margin, 1.0), own.height});
}

Ref<Node> Button::makeTwin() const {
    auto twin = make<Button>();
    twin->caps_ = caps_;
    twin->normal_ = normal_;
    twin->pressedLook_ = pressedLook_;
    twin->disabledLook_ = disabledLook_;
    // The twin's constructor has already made its title, so settings are copied into that label.
    twin->title_->setStyle(title_->style());
    twin->title_->setText(title_->text());
    twin->title_->setVisible(title_->isVisible());
    twin->title_->setColor(title_->color());
    return twin;
}

Color Button::shade() const {
    // A picture made for the disabled state needs no further colouring.
    if (isDimmed()) return disabledLook_ ? colors::white : Widget::shade();
    return isPressed() && !pressedLook_ ? pressedShade : colors::white;
}

void Button::draw(Canvas& canvas) {
    // Dimmed is asked before pressed.
    const Frame& look = isDimmed() && disabledLook_   ? disabledLook_
                        : isPressed() && pressedLook_ ? pressedLook_
                                                      : normal_;
    if (look) canvas.nineSlice(look, {0, 0, size().width, size().height}, caps_);
}
